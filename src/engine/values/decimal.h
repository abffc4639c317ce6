#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// An exact decimal number, for amounts of money: a tenth is a tenth, and 0.1 + 0.2 is 0.3. It keeps
// 18 digits. What needs more is rounded, as by `rounded`; what is larger than that throws
// std::overflow_error.
class Decimal {
public:
    constexpr Decimal() = default;
    constexpr Decimal(int whole) : digits_(whole) {}
    // The digits that a number of this type is good for: 4.99F is 4.99. Throws std::overflow_error
    // when it is no number at all.
    static Decimal of(float value);
    static Decimal of(double value);
    // Digits with an optional sign and fraction. Nothing for any other text.
    static std::optional<Decimal> parse(std::string_view text);

    friend Decimal operator+(Decimal a, Decimal b);
    friend Decimal operator-(Decimal a, Decimal b);
    friend Decimal operator*(Decimal a, Decimal b);
    friend Decimal operator/(Decimal a, Decimal b); // by 0 throws std::domain_error
    Decimal operator-() const { return 0 - *this; }
    friend bool operator==(Decimal a, Decimal b) { return (a <=> b) == 0; }
    friend std::strong_ordering operator<=>(Decimal a, Decimal b);

    // To so many decimals; a half goes to the even digit.
    Decimal rounded(int decimals) const;

    double toDouble() const;
    float toFloat() const { return static_cast<float>(toDouble()); }
    std::string ToString() const; // with only the decimals that it has: 1.5

private:
    using Wide = __int128;
    static Decimal fit(Wide digits, int decimals);
    Wide scaled(int decimals) const;

    std::int64_t digits_ = 0;
    int decimals_ = 0; // of these digits
};

} // namespace engine
