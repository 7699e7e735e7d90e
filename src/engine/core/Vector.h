/*
 * Value types for points and directions in two and three dimensions, with their arithmetic, and
 * the small number helpers that go with them. Comparison and normalizing work with tolerances, so
 * results that differ by rounding alone don't matter.
 */
#pragma once

#include <cmath>

// Two vectors are the same point below this squared distance.
inline constexpr float kSamePointSquared = 9.99999944e-11f;
// At or below this length Normalized returns the zero vector instead of dividing by almost
// nothing.
inline constexpr float kShortestDirection = 1e-5f;

struct Vec2
{
    float x = 0, y = 0;

    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator*(float s) const { return {x * s, y * s}; }
    Vec2 operator/(float s) const { return {x / s, y / s}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    Vec2& operator*=(float s) { return *this = *this * s; }
    // Equal means closer than about 0.00001. This can't be chained: a may equal b and b equal c
    // while a and c differ.
    bool operator==(Vec2 o) const { return (*this - o).SquaredLength() < kSamePointSquared; }

    float SquaredLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquaredLength()); }
    Vec2 Normalized() const
    {
        float length = Length();
        return length > kShortestDirection ? *this / length : Vec2{};
    }
};

struct Vec3
{
    float x = 0, y = 0, z = 0;

    Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Converts without a cast, so a Vec2 fits where a Vec3 is wanted, with z at 0. The way back is
    // XY().
    Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

    Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec3 operator*(float s) const { return {x * s, y * s, z * s}; }
    Vec3 operator/(float s) const { return {x / s, y / s, z / s}; }
    Vec3 operator-() const { return {-x, -y, -z}; }
    Vec3& operator+=(Vec3 o) { return *this = *this + o; }
    Vec3& operator-=(Vec3 o) { return *this = *this - o; }
    Vec3& operator*=(float s) { return *this = *this * s; }
    bool operator==(Vec3 o) const { return (*this - o).SquaredLength() < kSamePointSquared; }

    Vec2 XY() const { return {x, y}; }
    float SquaredLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquaredLength()); }
    Vec3 Normalized() const
    {
        float length = Length();
        return length > kShortestDirection ? *this / length : Vec3{};
    }
};

inline constexpr float kPi = 3.14159265f;
// A quarter turn, kPi / 2, gives 90; dividing by it leads back to radians.
inline constexpr float kDegrees = 180.0f / kPi; // times radians

// The lower bound is tested first and wins if the bounds are swapped. NaN passes through, as both
// comparisons fail.
inline float Clamp(float value, float low, float high) { return value < low ? low : value > high ? high : value; }
inline float Clamp01(float value) { return Clamp(value, 0, 1); }
// Never overshoots: from 10 to 20, a t of 0.25 gives 12.5 and a t of 1.5 gives 20.
inline float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }
inline Vec2 Lerp(Vec2 a, Vec2 b, float t) { return a + (b - a) * Clamp01(t); }
inline Vec3 Lerp(Vec3 a, Vec3 b, float t) { return a + (b - a) * Clamp01(t); }
