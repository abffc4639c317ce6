#include "game/shops/in_app_product.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "framework/texts/translation.h"

#include <algorithm>
#include <iterator>
#include <string_view>

namespace game {

namespace {

enum class Side { Before, After };
enum class Decimals { Shown, None };

struct Currency {
    std::string_view code;
    std::string_view symbol;
    Side side = Side::Before;
    Decimals decimals = Decimals::Shown;
};

constexpr Currency currencies[] = {
    {"USD", "$"},
    {"SGD", "S$"},
    {"EUR", "€"},
    {"TRY", "₺"},
    {"ZAR", "R"},
    {"BHD", "BD"},
    {"HKD", "HK$"},
    {"NIO", "C$"},
    {"TWD", "NT$"},
    {"NZD", "NZ$"},
    {"CZK", "Kč"},
    {"AUD", "A$"},
    {"THB", "฿"},
    {"BOB", "Bs"},
    {"BRL", "B$"},
    {"MXN", "Mex$"},
    {"ILS", "₪"},
    {"HNL", "L"},
    {"MOP", "MOP$"},
    {"COP", "$"},
    {"UYU", "$U"},
    {"CRC", "₡"},
    {"EGP", "E£"},
    {"CAD", "C$"},
    {"LVL", "Ls"},
    {"INR", "₹"},
    {"GTQ", "Q"},
    {"VEF", "Bs.F."},
    {"DOP", "RD$"},
    {"CNY", "¥"},
    {"ARS", "$"},
    {"GBP", "£"},
    {"MYR", "RM"},
    {"IDR", "Rp"},
    {"JPY", "¥", Side::Before, Decimals::None},
    {"PYG", "₲", Side::Before, Decimals::None},
    {"KRW", "₩", Side::Before, Decimals::None},
    {"CLP", "$", Side::Before, Decimals::None},
    {"RON", "LEU", Side::After},
    {"SEK", "kr", Side::After},
    {"CHF", "Fr.", Side::After},
    {"ISK", "kr;", Side::After},
    {"JOD", "JD", Side::After},
    {"DKK", "kr", Side::After},
    {"QAR", "QR", Side::After},
    {"LTL", "Lt;", Side::After},
    {"AED", "AED", Side::After},
    {"SAR", "SR", Side::After},
    {"NOK", "kr", Side::After},
    {"UAH", "грн.", Side::After},
    {"BGN", "lev", Side::After},
    {"PLN", "zł", Side::After},
    {"PEN", "S/.", Side::After},
    {"PHP", "PhP", Side::After},
    {"RUB", "pyб", Side::After},
    {"RSD", "RSD", Side::After},
    {"HRK", "kn", Side::After},
    {"VND", "₫", Side::After, Decimals::None},
    {"HUF", "Ft", Side::After, Decimals::None},
};

} // namespace

std::string InAppPrice::toString() const {
    if (amount == 0) {
        return Translation::_("Free");
    }
    std::string_view code = currency;
    if (code.empty()) {
        logError("Missing curreny code. Price:" + amount.ToString());
        code = "USD";
    }
    auto found = std::ranges::find(currencies, code, &Currency::code);
    Currency shown = found == std::end(currencies) ? Currency{code, code, Side::After} : *found;
    std::string number = amount.rounded(shown.decimals == Decimals::None ? 0 : 2).ToString();
    return shown.side == Side::Before ? std::string(shown.symbol) + number
                                      : number + std::string(shown.symbol);
}

InAppPrice InAppProduct::price() const {
    const Store::Product* product = platform().store->findProduct(id);
    return product ? InAppPrice{product->price, product->currency} : virtualPrice;
}

bool InAppProduct::isPending() const {
    const Store::Product* product = platform().store->findProduct(id);
    return product && product->isPending;
}

} // namespace game
