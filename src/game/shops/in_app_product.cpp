#include "game/shops/in_app_product.h"

#include "engine/values/log.h"
#include "framework/texts/translation.h"

#include <fmt/format.h>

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

// Halves go to the even unit.
std::int64_t roundedUnits(std::int64_t cents) {
    std::int64_t units = cents / 100;
    std::int64_t rest = cents % 100;
    return units + (rest > 50 || (rest == 50 && units % 2 != 0));
}

// Only as many decimals as there are.
std::string number(std::int64_t cents) {
    std::string text = fmt::format("{}.{:02}", cents / 100, cents % 100);
    text.erase(text.find_last_not_of('0') + 1);
    return text.back() == '.' ? text.substr(0, text.size() - 1) : text;
}

} // namespace

std::string InAppPrice::toString() const {
    if (cents == 0) {
        return Translation::_("Free");
    }
    std::string_view code = currency;
    if (code.empty()) {
        logError(fmt::format("Missing curreny code. Price:{}", number(cents)));
        code = "USD";
    }
    auto found = std::ranges::find(currencies, code, &Currency::code);
    Currency shown = found == std::end(currencies) ? Currency{code, code, Side::After} : *found;
    std::string amount =
        shown.decimals == Decimals::None ? std::to_string(roundedUnits(cents)) : number(cents);
    return shown.side == Side::Before ? std::string(shown.symbol) + amount
                                      : amount + std::string(shown.symbol);
}

} // namespace game
