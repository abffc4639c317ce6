/*
 * Checks arithmetic with money: exact results, rounding, conversion from binary fractions, and
 * refusal of bad text or of results too large to hold. Amounts mostly come in through amount and
 * go out through ToString, so a lost digit or a trailing zero shows up in the text.
 */
#include "engine/values/decimal.h"

#include <gtest/gtest.h>

#include <limits>
#include <stdexcept>

namespace engine {
namespace {

Decimal amount(const char* text) { return Decimal::parse(text).value(); }

TEST(DecimalTest, CountsMoneyExactly) {
    EXPECT_EQ(Decimal::of(0.1F) + Decimal::of(0.2F), amount("0.3"));
    // 4.99 * 0.25 is 1.2475, and with 4.99 added it is 6.2375.
    EXPECT_EQ((amount("4.99") + amount("4.99") * amount("0.25")).ToString(), "6.2375");
    EXPECT_EQ((amount("19.99") - amount("20")).ToString(), "-0.01");
    EXPECT_EQ((100 - amount("1.5") / amount("2") * 100).ToString(), "25");
    EXPECT_EQ((Decimal(1) / 3).ToString(), "0.333333333333333333");
    EXPECT_LT(amount("0.99"), 1);
    EXPECT_EQ(amount("1.50").ToString(), "1.5");
    EXPECT_FLOAT_EQ(amount("-4.99").toFloat(), -4.99F);
}

TEST(DecimalTest, RoundsAHalfToTheEvenDigit) {
    struct Case {
        const char* amount;
        int decimals;
        const char* rounded;
    };
    // 0.125 lies halfway and goes down to the even 2, 0.135 goes up to the even 4. 2.5001 is past
    // the half, so it becomes 3.
    for (const Case& c : {Case{"0.125", 2, "0.12"}, Case{"0.135", 2, "0.14"}, Case{"2.5", 0, "2"},
                          Case{"-3.5", 0, "-4"}, Case{"2.5001", 0, "3"}, Case{"1.5", 2, "1.5"},
                          Case{"0.999", 2, "1"}}) {
        EXPECT_EQ(amount(c.amount).rounded(c.decimals).ToString(), c.rounded) << c.amount;
    }
}

TEST(DecimalTest, TakesOnlyTheGoodDigitsOfAFloat) {
    EXPECT_EQ(Decimal::of(4.99F).ToString(), "4.99");
    EXPECT_EQ(Decimal::of(1234567.0F).ToString(), "1234567");
    EXPECT_EQ(Decimal::of(0.000125F).ToString(), "0.000125");
    EXPECT_EQ(Decimal::of(1e-40).ToString(), "0");
    // As a double this sum is 0.30000000000000004, and the last digits are noise.
    EXPECT_EQ(Decimal::of(0.1 + 0.2).ToString(), "0.3");
    EXPECT_THROW(Decimal::of(std::numeric_limits<float>::infinity()), std::overflow_error);
    EXPECT_THROW(Decimal::of(1e30F), std::overflow_error);
}

TEST(DecimalTest, RefusesWhatIsNoAmount) {
    for (const char* text : {"", ".", "5.", "1.-5", "1,5", "1e3", "12.5 €"}) {
        EXPECT_FALSE(Decimal::parse(text)) << text;
    }
    EXPECT_THROW(amount("1") / 0, std::domain_error);
    // The first factor itself still fits, ten times as much does not.
    EXPECT_THROW(amount("900000000000000000") * 10, std::overflow_error);
}

} // namespace
} // namespace engine
