#pragma once

namespace engine {

/// Each part in [0, 1]; a is opacity.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    constexpr Color() = default;
    constexpr Color(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
    /// 0xRRGGBB
    static constexpr Color Hex(unsigned rgb, float a = 1) {
        return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
                static_cast<float>(rgb & 255) / 255, a};
    }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr Color operator*(Color b) const { return {r * b.r, g * b.g, this->b * b.b, a * b.a}; }
    constexpr bool operator==(const Color&) const = default;
};

constexpr Color Lerp(Color a, Color b, float share) {
    return {a.r + (b.r - a.r) * share, a.g + (b.g - a.g) * share, a.b + (b.b - a.b) * share, a.a + (b.a - a.a) * share};
}

}  // namespace engine
