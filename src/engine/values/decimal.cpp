/*
 * Does decimal arithmetic on an integer and a count of decimals, so 4.99 is 499 with 2. Operators
 * bring their operands to 128-bit integers, compute there and hand the result to fit, which rounds
 * it to 18 digits, drops needless zeros and throws if the whole part is too long. Reals come in by
 * way of their printed text and parse, and go out by way of ToString.
 */
#include "engine/values/decimal.h"

#include "engine/values/text.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace engine {

namespace {

using Wide = __int128;

// The product of two numbers of so many digits still fits into 128 bits.
constexpr int mostDigits = 18;

constexpr Wide power10(int exponent) {
    Wide power = 1;
    for (; exponent > 0; --exponent) {
        power *= 10;
    }
    return power;
}

// Division truncates, so the rest decides whether to step away from zero: 25 / 10 stays 2, 35 / 10
// becomes 4. The step's direction comes from the operands' signs, since a quotient of 0 has none.
Wide divideToEven(Wide dividend, Wide divisor) {
    Wide quotient = dividend / divisor;
    Wide rest = dividend % divisor;
    Wide twice = 2 * (rest < 0 ? -rest : rest);
    Wide whole = divisor < 0 ? -divisor : divisor;
    if (twice > whole || (twice == whole && quotient % 2 != 0)) {
        quotient += (dividend < 0) == (divisor < 0) ? 1 : -1;
    }
    return quotient;
}

// Prints just the digits that the type is good for, then moves the point by the exponent, one
// power of ten at a time.
template <class Real> Decimal fromReal(Real value, int goodDigits) {
    char text[64];
    auto [end, error] = std::to_chars(text, text + sizeof text, value,
                                      std::chars_format::scientific, goodDigits - 1);
    std::string_view written(text, static_cast<std::size_t>(end - text)); // such as -4.990000e+00
    std::size_t e = written.find('e');
    auto mantissa = Decimal::parse(written.substr(0, e));
    auto exponent = parseNumber<int>(e == written.npos ? "" : written.substr(e + 1));
    if (!mantissa || !exponent || *exponent >= mostDigits) {
        throw std::overflow_error("this is no amount");
    }
    for (int i = 0; i < *exponent; ++i) {
        mantissa = *mantissa * 10;
    }
    // A mantissa below 10 with at most 18 decimals is 0 long before 36 divisions, so smaller
    // exponents needn't loop further.
    for (int i = std::max(*exponent, -2 * mostDigits); i < 0; ++i) {
        mantissa = *mantissa / 10;
    }
    return *mantissa;
}

} // namespace

// The nearest number that has no more digits than fit, and no zeros at the end of its fraction.
Decimal Decimal::fit(Wide digits, int decimals) {
    // Counts the digits to cut: those beyond 18 decimals, then as many as leave 18 digits in all.
    // Only decimals may go, hence the throw below.
    int tooMany = std::max(decimals - mostDigits, 0);
    while ((digits < 0 ? -digits : digits) / power10(tooMany) >= power10(mostDigits)) {
        ++tooMany;
    }
    if (tooMany > decimals) {
        throw std::overflow_error("the number has too many digits");
    }
    Decimal made;
    Wide kept = divideToEven(digits, power10(tooMany));
    made.decimals_ = decimals - tooMany;
    // 1.50 becomes 15 with 1 decimal. Zeros of a whole number stay, as in 100.
    while (made.decimals_ > 0 && kept % 10 == 0) {
        kept /= 10;
        --made.decimals_;
    }
    made.digits_ = static_cast<std::int64_t>(kept);
    return made;
}

// `decimals` must not be below decimals_, because power10 gives 1 for a negative exponent and the
// value would change.
Decimal::Wide Decimal::scaled(int decimals) const {
    return digits_ * power10(decimals - decimals_);
}

Decimal Decimal::of(float value) { return fromReal(value, 7); }
Decimal Decimal::of(double value) { return fromReal(value, 15); }

std::optional<Decimal> Decimal::parse(std::string_view text) {
    text = trimmed(text);
    std::size_t point = text.find('.');
    std::string digits(text.substr(0, point));
    int decimals = 0;
    if (point != text.npos) {
        digits += text.substr(point + 1);
        decimals = static_cast<int>(text.size() - point - 1);
    }
    // The point is taken out first: "4.99" is read as 499 with 2 decimals, ".5" as 5 with 1. "5."
    // is refused.
    auto whole = parseNumber<std::int64_t>(digits);
    if (!whole || decimals > mostDigits || (point != text.npos && decimals == 0)) {
        return std::nullopt;
    }
    return fit(*whole, decimals);
}

Decimal operator+(Decimal a, Decimal b) {
    int decimals = std::max(a.decimals_, b.decimals_);
    return Decimal::fit(a.scaled(decimals) + b.scaled(decimals), decimals);
}

Decimal operator-(Decimal a, Decimal b) {
    b.digits_ = -b.digits_;
    return a + b;
}

Decimal operator*(Decimal a, Decimal b) {
    // Widened before multiplying, as the product can have 36 digits. 1.5 * 0.25 is 375 with 3
    // decimals.
    return Decimal::fit(Decimal::Wide(a.digits_) * b.digits_, a.decimals_ + b.decimals_);
}

Decimal operator/(Decimal a, Decimal b) {
    if (b.digits_ == 0) {
        throw std::domain_error("division by zero");
    }
    // The dividend gets 18 more digits to leave room for a fraction: 1 / 0.25 is 10^18 / 25 with
    // 16 decimals, which fit shortens to 4.
    return Decimal::fit(divideToEven(a.digits_ * power10(mostDigits), b.digits_),
                        a.decimals_ + mostDigits - b.decimals_);
}

// Compares at the larger count of decimals without fit, so nothing is rounded.
std::strong_ordering operator<=>(Decimal a, Decimal b) {
    int decimals = std::max(a.decimals_, b.decimals_);
    Decimal::Wide left = a.scaled(decimals);
    Decimal::Wide right = b.scaled(decimals);
    return left < right   ? std::strong_ordering::less
           : left > right ? std::strong_ordering::greater
                          : std::strong_ordering::equal;
}

Decimal Decimal::rounded(int decimals) const {
    // 0.125 to 2 decimals is 125 / 10, a half, and stays at the even 12: 0.12.
    return decimals_ <= decimals
               ? *this
               : fit(divideToEven(digits_, power10(decimals_ - decimals)), decimals);
}

double Decimal::toDouble() const { return parseNumber<double>(ToString()).value(); }

std::string Decimal::ToString() const {
    std::string text = std::to_string(digits_ < 0 ? -digits_ : digits_);
    auto decimals = static_cast<std::size_t>(decimals_);
    if (decimals > 0) {
        // Pads so that a digit stands before the point: 5 with 2 decimals turns into "005", then
        // "0.05". The sign comes last, or it would count as a digit here.
        text.insert(0, decimals >= text.size() ? decimals + 1 - text.size() : 0, '0');
        text.insert(text.size() - decimals, ".");
    }
    return digits_ < 0 ? "-" + text : text;
}

} // namespace engine
