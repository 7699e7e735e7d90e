#include "engine/core/Colour.h"

#include "engine/core/Vector.h"

#include <cstdint>

const Colour Colour::white{1, 1, 1, 1};
const Colour Colour::black{0, 0, 0, 1};
const Colour Colour::clear{0, 0, 0, 0};

namespace {

int HexDigit(char c)
{
    if (c >= '0' && c <= '9')
        return c - '0';
    if (c >= 'a' && c <= 'f')
        return c - 'a' + 10;
    if (c >= 'A' && c <= 'F')
        return c - 'A' + 10;
    return -1;
}

void AppendHex(std::string& text, float channel)
{
    auto byte = static_cast<unsigned>(Clamp01(channel) * 255 + 0.5f);
    text += "0123456789ABCDEF"[byte >> 4];
    text += "0123456789ABCDEF"[byte & 15];
}

} // namespace

bool Colour::operator==(const Colour& o) const
{
    float dr = r - o.r, dg = g - o.g, db = b - o.b, da = a - o.a;
    return dr * dr + dg * dg + db * db + da * da < kSamePointSquared;
}

std::optional<Colour> Colour::Parse(std::string_view text)
{
    if (!text.empty() && text[0] == '#')
        text.remove_prefix(1);
    if (text.size() != 6 && text.size() != 8)
        return {};
    float channels[4] = {0, 0, 0, 1};
    for (std::size_t i = 0; i < text.size(); i += 2)
    {
        int high = HexDigit(text[i]), low = HexDigit(text[i + 1]);
        if (high < 0 || low < 0)
            return {};
        channels[i / 2] = static_cast<float>(high * 16 + low) / 255;
    }
    return Colour{channels[0], channels[1], channels[2], channels[3]};
}

std::string Colour::ToRRGGBB() const
{
    std::string text;
    for (float channel : {r, g, b})
        AppendHex(text, channel);
    return text;
}

std::string Colour::ToRRGGBBAA() const
{
    std::string text = ToRRGGBB();
    AppendHex(text, a);
    return text;
}

Colour Lerp(Colour a, Colour b, float t)
{
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}
