#include "engine/draw/Glyphs.h"

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/draw/PictureSources.h"

#include <SDL_ttf.h>
#include <algorithm>
#include <cstring>
#include <deque>
#include <unordered_map>
#include <utility>

// Letters are measured at this size, where one pixel is the font's own unit.
static constexpr int kMeasure = 1000;

// They are drawn twice as wide as they are seen, so that they stay sharp wherever between two pixels they stand.
static constexpr int kAcross = 2;

namespace {

enum Face { kJapanese, kKorean, kChinese }; // in the order of the font file

// One weight of the font, in one size at a time.
class Font
{
public:
    Font(bool bold, Face face);
    ~Font()
    {
        if (font)
            TTF_CloseFont(font);
    }
    Font(const Font&) = delete;
    Font& operator=(const Font&) = delete;

    explicit operator bool() const { return font; }
    // In pixels; sizes come in eighths of them.
    TTF_Font* In(float size, bool italic = false, int outline = 0);
    TTF_Font* ForMeasures() { return In(kMeasure); }

private:
    TTF_Font* font = nullptr;
    int eighths = 0, style = 0, outline = 0;
};

Font::Font(bool bold, Face face)
{
    if (!TTF_WasInit() && TTF_Init() != 0)
        LogErrorOnce(std::string("Can't draw text: ") + TTF_GetError());
    const std::string name = bold ? "NotoSansCJK-Bold.ttc" : "NotoSansCJK-Regular.ttc";
    for (const auto& folder :
         {GameFolders().content / "fonts", std::filesystem::path("/usr/share/fonts/opentype/noto")})
        if (!font && std::filesystem::exists(folder / name))
            font = TTF_OpenFontIndex((folder / name).c_str(), kMeasure, face);
    if (!font)
        LogErrorOnce("The font " + name + " is missing: install Noto Sans CJK");
    else
        TTF_SetFontHinting(font, TTF_HINTING_NONE);
}

TTF_Font* Font::In(float size, bool italic, int newOutline)
{
    const int newEighths = std::max(8, static_cast<int>(size * 8 + 0.5f));
    const int newStyle = italic ? TTF_STYLE_ITALIC : TTF_STYLE_NORMAL;
    if (std::exchange(eighths, newEighths) != newEighths)
        TTF_SetFontSizeDPI(font, 9, newEighths, newEighths); // 9 points at 72 dots to the inch are 9 pixels
    if (std::exchange(style, newStyle) != newStyle)
        TTF_SetFontStyle(font, newStyle);
    if (std::exchange(outline, newOutline) != newOutline)
        TTF_SetFontOutline(font, newOutline);
    return font;
}

Face languageFace = kKorean;

Font& FontFor(bool bold, Face face)
{
    static std::unique_ptr<Font> fonts[2][3];
    std::unique_ptr<Font>& font = fonts[bold][face];
    if (!font)
        font = std::make_unique<Font>(bold, face);
    return *font;
}

// What tells one glyph from another.
struct GlyphKey
{
    char32_t character;
    float size, outline;
    bool bold, italic;
    Face face;
    bool operator==(const GlyphKey&) const = default;
};

struct GlyphKeyHash
{
    std::size_t operator()(const GlyphKey& key) const
    {
        std::uint32_t size, outline;
        std::memcpy(&size, &key.size, 4);
        std::memcpy(&outline, &key.outline, 4);
        std::uint64_t mixed = key.character * 0x9e3779b97f4a7c15u ^ size * 0xc2b2ae3d27d4eb4fu ^ outline;
        mixed ^= static_cast<std::uint64_t>(key.bold * 8 + key.italic * 4 + key.face) << 40;
        return mixed ^ mixed >> 29;
    }
};

// ---- drawing -----------------------------------------------------------------------------------------------------

std::uint32_t AlphaAt(const SDL_Surface& surface, int x, int y)
{
    if (x < 0 || y < 0 || x >= surface.w || y >= surface.h)
        return 0;
    std::uint32_t pixel;
    std::memcpy(&pixel, static_cast<const char*>(surface.pixels) + y * surface.pitch + x * 4, 4);
    return pixel >> 24;
}

// The letter at a size, with empty pixels round it. Its box is given in units from the pen, y up.
Raster DrawLetter(const GlyphKey& key, Vec2 upperLeft, Vec2 size, float pixelsPerUnit)
{
    const float fontPixels = key.size * pixelsPerUnit * kAcross;
    const int outline =
        key.outline > 0 ? std::max(1, static_cast<int>(std::lround(key.outline * pixelsPerUnit * kAcross))) : 0;
    Font& face = FontFor(key.bold, key.face);
    const int ascent = TTF_FontAscent(face.In(fontPixels, key.italic)); // with an outline it would hold that twice
    TTF_Font* font = face.In(fontPixels, key.italic, outline);
    SDL_Surface* surface = TTF_RenderGlyph32_Blended(font, key.character, {255, 255, 255, 255});
    if (!surface)
        return {};

    // Where the surface has its pen and base line: it grows for what reaches left of the pen or over the ascent.
    int minX = 0, maxY = 0;
    TTF_GlyphMetrics32(font, key.character, &minX, nullptr, nullptr, &maxY, nullptr);
    const int penX = std::max(0, -minX) + outline;
    const int lineY = ascent + outline + std::max(0, maxY - outline - ascent);

    // Rows are joined in twos, counted from the base line; columns stay, each smoothed with its neighbours.
    const int left = static_cast<int>(std::floor(upperLeft.x * pixelsPerUnit * kAcross)) - 3;
    const int top = static_cast<int>(std::floor(-upperLeft.y * pixelsPerUnit)) - 2;
    Raster raster(static_cast<int>(std::ceil(size.x * pixelsPerUnit * kAcross)) + 7,
                  static_cast<int>(std::ceil(size.y * pixelsPerUnit)) + 5);
    for (int y = 0; y < raster.height; ++y)
        for (int x = 0; x < raster.width; ++x)
        {
            std::uint32_t sum = 4;
            for (int row : {0, 1})
            {
                const int fromY = lineY + (top + y) * 2 + row, fromX = penX + left + x;
                sum += AlphaAt(*surface, fromX - 1, fromY) + 2 * AlphaAt(*surface, fromX, fromY) +
                       AlphaAt(*surface, fromX + 1, fromY);
            }
            raster.At(x, y) = (sum / 8) * 0x01010101u;
        }
    SDL_FreeSurface(surface);
    raster.from = {upperLeft.x * pixelsPerUnit * kAcross - left, -upperLeft.y * pixelsPerUnit - top};
    raster.to = raster.from + Vec2{size.x * pixelsPerUnit * kAcross, size.y * pixelsPerUnit};
    raster.edge = 2;
    return raster;
}

Glyph MakeGlyph(const GlyphKey& key)
{
    Glyph glyph;
    Font& font = FontFor(key.bold, key.face);
    int minX = 0, maxX = 0, minY = 0, maxY = 0, advance = kMeasure / 2;
    if (font)
        TTF_GlyphMetrics32(font.ForMeasures(), key.character, &minX, &maxX, &minY, &maxY, &advance);
    const float unit = key.size / kMeasure;
    glyph.advance = advance * unit;
    if (maxX <= minX || maxY <= minY)
        return glyph;

    constexpr float kSlant = 0.21f; // of italics
    const float leans = key.italic ? kSlant : 0;
    glyph.offset = {(minX + leans * std::min(0, minY)) * unit - key.outline, maxY * unit + key.outline};
    const Vec2 size{(maxX + leans * maxY) * unit + key.outline - glyph.offset.x,
                    (maxY - minY) * unit + 2 * key.outline};
    glyph.picture.size = size;
    glyph.picture.id = AddPictureSource({"letter", size, {}, [key, corner = glyph.offset, size](float pixelsPerUnit) {
                                             return DrawLetter(key, corner, size, pixelsPerUnit);
                                         }});
    return glyph;
}

} // namespace

const Glyph& FindGlyph(char32_t character, float fontSize, bool bold, bool italic, float outline)
{
    static std::unordered_map<GlyphKey, Glyph, GlyphKeyHash> glyphs;
    const GlyphKey key{character, fontSize, outline, bold, italic, languageFace};
    auto found = glyphs.find(key);
    return found != glyphs.end() ? found->second : glyphs.emplace(key, MakeGlyph(key)).first->second;
}

// ---- measures ----------------------------------------------------------------------------------------------------

// The font's own tables of distances are only read when whole texts are laid out. So pairs are measured between two
// characters that keep the same distance to all others.
static int WidthBetweenBars(TTF_Font* font, std::u32string letters)
{
    int width = 0, height = 0;
    TTF_SizeUTF8(font, FromCodePoints(U"\u4e00" + letters + U"\u4e00").c_str(), &width, &height);
    return width - 2 * kMeasure;
}

float Kerning(char32_t left, char32_t right, float fontSize, bool bold)
{
    // Spaces, and the scripts from the East Asian ones on, keep their distances.
    constexpr char32_t kFirstWithout = 0x2e80;
    if (left <= U' ' || right <= U' ' || left >= kFirstWithout || right >= kFirstWithout)
        return 0;
    static std::unordered_map<std::uint64_t, float> pairs, widths;
    const std::uint64_t weight = static_cast<std::uint64_t>(bold) << 63;
    auto known = pairs.find(weight | static_cast<std::uint64_t>(left) << 32 | right);
    if (known == pairs.end())
    {
        Font& font = FontFor(bold, kKorean);
        auto width = [&](char32_t letter) {
            auto [at, isNew] = widths.try_emplace(weight | letter);
            if (isNew)
                at->second = static_cast<float>(WidthBetweenBars(font.ForMeasures(), {letter}));
            return at->second;
        };
        float kerning = 0;
        if (font)
            kerning =
                static_cast<float>(WidthBetweenBars(font.ForMeasures(), {left, right})) - width(left) - width(right);
        known = pairs.emplace(weight | static_cast<std::uint64_t>(left) << 32 | right, kerning).first;
    }
    return known->second * fontSize / kMeasure;
}

FontMetrics MeasureFont(float fontSize, bool bold)
{
    static FontMetrics measured[2]{};
    FontMetrics& font = measured[bold];
    if (font.lineHeight == 0)
    {
        font = {1.16f, 0.288f, 1.448f};
        if (Font& found = FontFor(bold, kKorean))
        {
            TTF_Font* face = found.ForMeasures();
            font = {TTF_FontAscent(face) / float(kMeasure), -TTF_FontDescent(face) / float(kMeasure),
                    TTF_FontLineSkip(face) / float(kMeasure)};
        }
    }
    return {font.ascent * fontSize, font.descent * fontSize, font.lineHeight * fontSize};
}

void SetGlyphLanguage(std::string_view language)
{
    languageFace = language == "ja" ? kJapanese : language == "zh" ? kChinese : kKorean;
}
