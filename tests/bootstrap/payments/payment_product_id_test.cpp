#include "bootstrap/payments/payment_product_id.h"

#include "engine/values/ordered_map.h"

#include <gtest/gtest.h>

namespace bootstrap {
namespace {

struct Coins : IPaymentBenefit {
    explicit Coins(int amount) : amount(amount) {}
    int amount;
};

struct Kind final : IPaymentChildProduct<Coins> {
    std::string childProductId() const override { return "gold"; }
    const Coins& benefit() const override { return coins; }
    Coins coins{500};
};

struct Pack final : IPaymentProduct<Coins, Kind> {
    std::string productId() const override { return "pack"; }
    const Coins& benefit() const override { return coins; }
    const Kind* getChildProduct(const std::string& id) const override {
        return id == gold.childProductId() ? &gold : nullptr;
    }
    Coins coins{100};
    Kind gold;
};

struct Prices final : IPaymentPriceList<Pack> {
    const Pack* getProductById(const std::string& id) const override {
        return id == pack.productId() ? &pack : nullptr;
    }
    Pack pack;
};

TEST(PaymentProductIdTest, NamesAProductOrOneOfItsKinds) {
    const Prices prices;
    const struct {
        PaymentProductId id;
        std::string text;
        int coins; // 0 for what isn't sold
    } cases[] = {
        {{"pack"}, "pack", 100},
        {{"pack", "gold"}, "pack:gold", 500},
        {{"pack", "silver"}, "pack:silver", 0},
        {{"box", "gold"}, "box:gold", 0},
    };
    engine::OrderedMap<PaymentProductId, int> sold;
    for (const auto& [id, text, coins] : cases) {
        EXPECT_EQ(id.toString(), text);
        const Coins* benefit = PaymentProductExtensions::getBenefit(prices, id);
        EXPECT_EQ(benefit ? benefit->amount : 0, coins) << text;
        sold.set(id, coins);
    }
    EXPECT_EQ(sold.size(), std::size(cases));
    EXPECT_EQ(sold.find(PaymentProductId("pack", "gold"))->second, 500);
}

} // namespace
} // namespace bootstrap
