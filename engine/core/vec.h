/*
 * Plain values for points, rectangles and colours, with mix() to go from one number, point or
 * colour to another.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

struct Vec2 {
    float x = 0, y = 0;

    bool operator==(const Vec2&) const = default;
    Vec2 operator+(Vec2 b) const { return {x + b.x, y + b.y}; }
    Vec2 operator-(Vec2 b) const { return {x - b.x, y - b.y}; }
    // Part by part, as for a scale; this is no dot product.
    Vec2 operator*(Vec2 b) const { return {x * b.x, y * b.y}; }
    Vec2 operator*(float b) const { return {x * b, y * b}; }
    Vec2 operator/(float b) const { return {x / b, y / b}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2& operator+=(Vec2 b) { return *this = *this + b; }
    Vec2& operator-=(Vec2 b) { return *this = *this - b; }
    Vec2& operator*=(float b) { return *this = *this * b; }
    float length() const { return std::hypot(x, y); }
};

// x, y is the corner with the smallest numbers.
struct Rect {
    float x = 0, y = 0, w = 0, h = 0;

    bool operator==(const Rect&) const = default;
    Vec2 middle() const { return {x + w / 2, y + h / 2}; }
    // The far edges are outside, so that rectangles side by side never both hold a point: x 0 with
    // w 10 holds 0 but not 10.
    bool contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + w && p.y < y + h; }
};

struct Colour {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    bool operator==(const Colour&) const = default;
    Colour operator*(Colour o) const {
        // Adding 127 rounds to the nearest: 128 * 127 gives 64, where plain division would give
        // 63. White changes nothing.
        auto times = [](int p, int q) { return static_cast<std::uint8_t>((p * q + 127) / 255); };
        return {times(r, o.r), times(g, o.g), times(b, o.b), times(a, o.a)};
    }
    // Expects alpha from 0 to 1, as nothing is clamped here.
    Colour faded(float alpha) const { return {r, g, b, static_cast<std::uint8_t>(std::lround(a * alpha))}; }
};

template <class T>
T mix(T from, T to, float part) {
    return from + (to - from) * part;
}
template <>
inline Colour mix(Colour from, Colour to, float part) {
    auto one = [part](int p, int q) {
        // Clamped first, so that a part outside 0 to 1 can't wrap around; the added half then
        // rounds, and 127.5 becomes 128.
        return static_cast<std::uint8_t>(std::clamp(p + (q - p) * part, 0.f, 255.f) + 0.5f);
    };
    return {one(from.r, to.r), one(from.g, to.g), one(from.b, to.b), one(from.a, to.a)};
}
