/*
 * Small value types for points and offsets in two and three dimensions, with arithmetic by
 * component. Everything takes and returns copies, so only += changes a vector in place. A Vec2
 * turns into a Vec3 by itself, but the way back has to be asked for with xy().
 */
#pragma once

#include <cmath>

namespace engine {

struct Vec2 {
    float x = 0;
    float y = 0;

    friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vec2 operator*(Vec2 a, float k) { return {a.x * k, a.y * k}; }
    friend constexpr Vec2 operator/(Vec2 a, float k) { return {a.x / k, a.y / k}; }
    // Compares exactly, without tolerance: results of different calculations may differ in the
    // last bit.
    friend constexpr bool operator==(Vec2, Vec2) = default;
    constexpr Vec2& operator+=(Vec2 b) { return *this = *this + b; }
    float length() const { return std::sqrt(x * x + y * y); }
};

struct Vec3 {
    float x = 0;
    float y = 0;
    float z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Not explicit on purpose of use: a Vec2 fits wherever a Vec3 is expected, and lies at z = 0.
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

    constexpr Vec2 xy() const { return {x, y}; }
    friend constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend constexpr Vec3 operator*(Vec3 a, float k) { return {a.x * k, a.y * k, a.z * k}; }
    friend constexpr bool operator==(Vec3, Vec3) = default;
    constexpr Vec3& operator+=(Vec3 b) { return *this = *this + b; }
    float length() const { return std::sqrt(x * x + y * y + z * z); }
};

inline float distance(Vec2 a, Vec2 b) { return (a - b).length(); }
// Also taken for a Vec2 and a Vec3 together; the flat one then counts as z = 0.
inline float distance(Vec3 a, Vec3 b) { return (a - b).length(); }

} // namespace engine
