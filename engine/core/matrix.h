#pragma once

#include "engine/core/vec.h"

// Where the axes and the origin of something lie: point * matrix = place outside.
struct Matrix {
    Vec2 x{1, 0}, y{0, 1}, origin{};

    bool operator==(const Matrix&) const = default;
    Vec2 operator()(Vec2 p) const { return x * p.x + y * p.y + origin; }
    Matrix operator*(const Matrix& in) const {
        return {x * in.x.x + y * in.x.y, x * in.y.x + y * in.y.y, (*this)(in.origin)};
    }
    // Flattened things have no inverse; they answer with their origin.
    Vec2 back(Vec2 p) const {
        float size = x.x * y.y - x.y * y.x;
        if (size == 0) return {};
        Vec2 d = p - origin;
        return Vec2{d.x * y.y - d.y * y.x, d.y * x.x - d.x * x.y} / size;
    }
    static Matrix of(Rect place) {
        return {{place.w, 0}, {0, place.h}, {place.x, place.y}};
    }  // from parts of its sides
    // degrees turn against the clock, as y points up
    static Matrix of(Vec2 position, float degrees, Vec2 scale) {
        if (degrees == 0) return {{scale.x, 0}, {0, scale.y}, position};
        float angle = degrees * 0.017453293f, c = std::cos(angle), s = std::sin(angle);
        return {Vec2{c, s} * scale.x, Vec2{-s, c} * scale.y, position};
    }
    float degrees() const { return std::atan2(x.y, x.x) / 0.017453293f; }
};
