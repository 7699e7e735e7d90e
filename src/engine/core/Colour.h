#pragma once

#include <optional>
#include <string>
#include <string_view>

// A colour with channels from 0 to 1, not premultiplied.
struct Colour
{
    float r = 1, g = 1, b = 1, a = 1;

    Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    Colour operator*(Colour o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    bool operator==(const Colour& o) const;

    // "RRGGBB" or "RRGGBBAA", with or without a leading '#'.
    static std::optional<Colour> Parse(std::string_view text);
    std::string ToRRGGBB() const;
    std::string ToRRGGBBAA() const;

    static const Colour white, black, clear;
};

Colour Lerp(Colour a, Colour b, float t);
