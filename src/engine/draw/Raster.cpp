/*
 * Draws SVG art into premultiplied pixels and keeps the results compressed on disk. PlanArt comes
 * first and settles the measures; DrawArt fills such a plan from the cache or through DrawSvg, and
 * hands back a path only when fresh pixels are worth storing, which is then the caller's task with
 * WriteCached. Cache files are named after the art's text and measures, so changed art misses its
 * old file and is drawn anew. Art that can't be drawn becomes a placeholder and isn't stored.
 */
#include "engine/draw/Raster.h"

#include "engine/core/Files.h"
#include "engine/core/Log.h"

#include <SDL_image.h>
#include <algorithm>
#include <charconv>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <memory>
#include <mutex>
#include <thread>
#include <zlib.h>

using SurfacePointer = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// The vector starts with zeros, which is fully transparent. Widening the width first keeps the
// product from overflowing an int.
Raster::Raster(int width, int height)
    : width(width), height(height), pixels(static_cast<std::size_t>(width) * height),
      to(static_cast<float>(width), static_cast<float>(height))
{}

bool Raster::SavePng(const std::filesystem::path& file) const
{
    std::vector<std::uint32_t> plain = pixels;
    // The colours are premultiplied, so making a pixel opaque without touching them shows it as if
    // over black.
    for (std::uint32_t& pixel : plain)
        pixel |= 0xff000000u; // a screen has no holes
    // The surface borrows the memory of `plain`, which therefore has to be declared before it and
    // outlive it.
    SurfacePointer surface(
        SDL_CreateRGBSurfaceWithFormatFrom(plain.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32),
        SDL_FreeSurface);
    if (surface && IMG_SavePNG(surface.get(), file.c_str()) == 0)
        return true;
    LogError("Can't write the picture " + file.string() + ": " + SDL_GetError());
    return false;
}

// ---- art files ---------------------------------------------------------------------------------------------------

static bool ReadNumbers(std::string_view tag, std::string_view attribute, float* numbers, int count)
{
    // The blank in front keeps "width" from matching inside "stroke-width".
    std::size_t at = tag.find(' ' + std::string(attribute) + "=\"");
    if (at == tag.npos)
        return false;
    // Skips the blank, the name, the equals sign and the quote: 8 characters for "width".
    const char* next = tag.data() + at + attribute.size() + 3;
    const char* end = tag.data() + tag.size();
    for (int i = 0; i < count; ++i)
    {
        while (next < end && (*next == ' ' || *next == ','))
            ++next;
        // Reading stops at the first character that belongs to no number, so "64px" gives 64.
        auto [after, error] = std::from_chars(next, end, numbers[i]);
        if (error != std::errc())
            return false;
        next = after;
    }
    return true;
}

bool ReadSvgHead(std::string_view svg, SvgHead& head)
{
    std::size_t start = svg.find("<svg"), end = svg.find('>', start);
    if (start == svg.npos || end == svg.npos)
        return false;
    std::string_view tag = svg.substr(start, end - start);
    // DrawSvg puts its own head in place of the old one and goes on with the text from here.
    head.end = end + 1;
    if (!ReadNumbers(tag, "width", &head.size.x, 1) || !ReadNumbers(tag, "height", &head.size.y, 1))
        return false;
    // Without a viewBox the view is the whole size from 0, 0, which is why the result of the next
    // call doesn't matter.
    float view[4] = {0, 0, head.size.x, head.size.y};
    ReadNumbers(tag, "viewBox", view, 4);
    head.viewFrom = {view[0], view[1]};
    head.viewSize = {view[2], view[3]};
    return head.size.x > 0 && head.size.y > 0 && view[2] > 0 && view[3] > 0;
}

Raster PlanArt(const PictureSource& source, float pixelsPerUnit)
{
    const Vec2 exact = source.size * pixelsPerUnit;
    auto whole = [&](float side) {
        // Rounds up so that a partly covered last pixel has room, but forgives 0.01 for inexact
        // floats: 48.005 stays 48, 49.5 becomes 50. Seamless art is rounded to the nearest pixel
        // instead, and no side is less than 1.
        return std::max(1, static_cast<int>(source.seamless ? std::round(side) : std::ceil(side - 0.01f)));
    };
    Raster raster;
    raster.width = whole(exact.x) + 2 * Raster::kMargin;
    raster.height = whole(exact.y) + 2 * Raster::kMargin;
    raster.from = {Raster::kMargin, Raster::kMargin};
    // Keeps the fraction: a side of 33 units at 1.5 pixels takes 50 pixels and 4 of margin, but
    // ends at 2 + 49.5 = 51.5. Seamless art ends at a whole pixel, where its neighbour begins.
    raster.to = raster.from + (source.seamless ? Vec2{std::round(exact.x), std::round(exact.y)} : exact);
    return raster;
}

static std::uint32_t Premultiplied(std::uint32_t pixel)
{
    std::uint32_t alpha = pixel >> 24;
    if (alpha == 255)
        return pixel;
    // Adding 127 rounds to the nearest: a channel of 200 at alpha 128 gives 25727 / 255 = 100.
    auto times = [&](int shift) { return (((pixel >> shift & 255) * alpha + 127) / 255) << shift; };
    return times(0) | times(8) | times(16) | alpha << 24;
}

// What lies beside itself must not fade at its edges: its outermost pixels go on into the margin.
static void ContinueEdges(Raster& raster)
{
    constexpr int kMargin = Raster::kMargin;
    const int right = raster.width - kMargin, bottom = raster.height - kMargin;
    // The sides come first, and then whole rows are copied with their side margins, which fills
    // the corners too.
    for (int y = kMargin; y < bottom; ++y)
    {
        std::fill_n(&raster.At(0, y), kMargin, raster.At(kMargin, y));
        std::fill_n(&raster.At(right, y), kMargin, raster.At(right - 1, y));
    }
    for (int i = 0; i < kMargin; ++i)
    {
        std::copy_n(&raster.At(0, kMargin), raster.width, &raster.At(0, i));
        std::copy_n(&raster.At(0, bottom - 1), raster.width, &raster.At(0, bottom + i));
    }
}

// Expects a raster planned by PlanArt whose pixels already have their full size; it writes into
// them but doesn't make them.
bool DrawSvg(std::string_view svg, const PictureSource& source, float pixelsPerUnit, Raster& raster)
{
    SvgHead head;
    // The closing tag is looked for because a file cut short may still have a good head.
    if (!ReadSvgHead(svg, head) || svg.rfind("</svg>") == svg.npos)
        return false;

    // The loader fits a picture into whole pixels. Given a view that ends with the last pixel instead of the picture,
    // it draws at the exact scale, and lines stay where the pixels are.
    const int width = raster.width - 2 * Raster::kMargin, height = raster.height - 2 * Raster::kMargin;
    const Vec2 pixels{static_cast<float>(width), static_cast<float>(height)};
    // In units, what the whole pixels cover: 50 pixels at 1.5 are 33.33 units of a picture of 33,
    // so the view grows by 33.33 / 33. Seamless art is stretched to fill its pixels instead.
    const Vec2 covered = source.seamless ? source.size : pixels / pixelsPerUnit;
    char text[300];
    std::snprintf(text, sizeof text,
                  "<svg width=\"%d\" height=\"%d\" viewBox=\"%.5f %.5f %.5f %.5f\" preserveAspectRatio=\"none\">",
                  width, height, head.viewFrom.x, head.viewFrom.y, head.viewSize.x * covered.x / source.size.x,
                  head.viewSize.y * covered.y / source.size.y);
    std::string whole = text;
    whole += svg.substr(head.end);

    // The reader doesn't copy the text, so `whole` must stay unchanged until the loader is done.
    SDL_RWops* reader = SDL_RWFromConstMem(whole.data(), static_cast<int>(whole.size()));
    SurfacePointer surface(IMG_LoadSizedSVG_RW(reader, width, height), SDL_FreeSurface);
    // The loader leaves the reader open, whether it succeeds or not.
    SDL_RWclose(reader);
    // The new surface is made from the old one before reset frees that.
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    // A smaller surface is refused, since the loop below reads the full width and height from it.
    if (!surface || surface->w < width || surface->h < height)
        return false;
    for (int y = 0; y < height; ++y)
    {
        // Rows are found by the pitch in bytes, as a surface may pad them.
        auto* row = reinterpret_cast<const std::uint32_t*>(static_cast<const char*>(surface->pixels) +
                                                           static_cast<std::size_t>(y) * surface->pitch);
        std::transform(row, row + width, &raster.At(Raster::kMargin, y + Raster::kMargin), Premultiplied);
    }
    if (source.seamless)
        ContinueEdges(raster);
    return true;
}

// ---- the cache on disk -------------------------------------------------------------------------------------------

static constexpr std::uint32_t kCacheFormat = 0x4c575032; // a new number when drawing changes

// Stands at the start of a cache file as it lies in memory, followed by `packedSize` bytes of
// compressed pixels.
struct CacheHead
{
    std::uint32_t format, packedSize;
};

static std::string CacheName(std::string_view svg, const PictureSource& source, const Raster& raster)
{
    std::uint64_t hash = 0xcbf29ce484222325u;
    auto add = [&](const void* data, std::size_t size) {
        for (std::size_t i = 0; i < size; ++i)
            hash = (hash ^ static_cast<const unsigned char*>(data)[i]) * 0x100000001b3u;
    };
    add(svg.data(), svg.size());
    // The exact end is part of the name because widths of 49.2 and 49.5 both take 50 pixels but
    // are drawn differently.
    float numbers[] = {source.size.x, source.size.y, raster.to.x, raster.to.y};
    add(numbers, sizeof numbers);
    char name[40];
    std::snprintf(name, sizeof name, "%016llx-%dx%d", static_cast<unsigned long long>(hash), raster.width,
                  raster.height);
    return name;
}

// zlib's own check sum tells whether the pixels are whole.
static bool ReadCached(const std::filesystem::path& path, Raster& raster)
{
    std::ifstream file(path, std::ios::binary);
    CacheHead head{};
    // The size is checked before memory is taken for it, so a damaged head can't ask for more than
    // such a raster could ever pack into.
    if (!file.read(reinterpret_cast<char*>(&head), sizeof head) || head.format != kCacheFormat ||
        head.packedSize > compressBound(raster.pixels.size() * 4))
        return false;
    std::vector<Bytef> packed(head.packedSize);
    if (!file.read(reinterpret_cast<char*>(packed.data()), static_cast<std::streamsize>(packed.size())))
        return false;
    // Goes in as the room there is and comes out as the bytes unpacked. Fewer than the raster
    // needs count as a failure, after which the pixels may be partly overwritten.
    uLongf size = raster.pixels.size() * 4;
    return uncompress(reinterpret_cast<Bytef*>(raster.pixels.data()), &size, packed.data(), packed.size()) == Z_OK &&
           size == raster.pixels.size() * 4;
}

// Every size of the window has its own files: the oldest make room.
static void TidyCache(const std::filesystem::path& folder)
{
    constexpr std::uintmax_t kLargest = 200'000'000;
    std::vector<std::pair<std::filesystem::file_time_type, std::filesystem::path>> files;
    std::uintmax_t size = 0;
    std::error_code error;
    for (const auto& file : std::filesystem::directory_iterator(folder, error))
    {
        files.emplace_back(file.last_write_time(error), file.path());
        size += file.file_size(error);
    }
    if (size < kLargest)
        return;
    // Sorted by the time of writing. Reading a file doesn't renew it, so one in daily use can be
    // among the oldest.
    std::sort(files.begin(), files.end());
    // Half of the files by number, not by bytes: of 5 the 2 oldest go.
    for (std::size_t i = 0; i < files.size() / 2; ++i)
        std::filesystem::remove(files[i].second, error);
}

// Not flushed: a file that a power loss leaves unfinished is drawn again.
void WriteCached(const std::filesystem::path& path, const Raster& raster)
{
    // The bound covers the worst case, so the packing has room; afterwards `size` is the true
    // length. Level 1 prefers speed to small files.
    uLongf size = compressBound(raster.pixels.size() * 4);
    std::vector<Bytef> packed(size);
    if (compress2(packed.data(), &size, reinterpret_cast<const Bytef*>(raster.pixels.data()), raster.pixels.size() * 4,
                  1) != Z_OK)
        return;

    std::error_code error;
    std::filesystem::create_directories(path.parent_path(), error);
    static std::once_flag tidied;
    // Once in a run, before this file is added. Other threads that arrive meanwhile wait for it.
    std::call_once(tidied, TidyCache, path.parent_path());
    std::filesystem::path unfinished = path;
    // Each thread writes under a name of its own, so two that draw the same art don't mix their
    // bytes. The rename then puts the finished file in place, and ReadCached doesn't meet a half
    // written one under the final name.
    unfinished += "." + std::to_string(std::hash<std::thread::id>{}(std::this_thread::get_id())) + ".part";
    CacheHead head{kCacheFormat, static_cast<std::uint32_t>(size)};
    std::ofstream file(unfinished, std::ios::binary);
    file.write(reinterpret_cast<const char*>(&head), sizeof head);
    file.write(reinterpret_cast<const char*>(packed.data()), static_cast<std::streamsize>(size));
    // Closed before the check, because the last bytes may fail to be written only now.
    file.close();
    if (file)
        std::filesystem::rename(unfinished, path, error);
    if (!file || error)
        std::filesystem::remove(unfinished, error);
}

std::filesystem::path DrawArt(const PictureSource& source, float pixelsPerUnit, const std::filesystem::path& cache,
                              Raster& raster)
{
    const std::string svg = ReadFile(source.file).value_or("");
    // The name depends on the plan's width, height and end, so PlanArt must have filled them.
    std::filesystem::path cached = cache / CacheName(svg, source, raster);
    raster.pixels.resize(static_cast<std::size_t>(raster.width) * raster.height);
    // An empty path tells the caller that there is nothing to store.
    if (ReadCached(cached, raster))
        return {};
    std::fill(raster.pixels.begin(), raster.pixels.end(), 0); // a damaged file may have left something
    if (DrawSvg(svg, source, pixelsPerUnit, raster))
        return cached;
    LogErrorOnce("The picture " + source.name + " is broken: " + source.file.string());
    raster.pixels = DrawPlaceholder(source.size, pixelsPerUnit).pixels;
    return {};
}

// ---- what needs no file ------------------------------------------------------------------------------------------

static std::uint32_t Pixel(float r, float g, float b, float a)
{
    // The channel is multiplied by alpha and rounded: 0.1 at alpha 0.8 gives 20. A channel of 1
    // gives alpha itself, which is how the last byte is made.
    auto byte = [a](float channel) { return static_cast<std::uint32_t>(channel * a * 255 + 0.5f); };
    return byte(r) | byte(g) << 8 | byte(b) << 16 | byte(1) << 24;
}

// Goes through PlanArt so that pictures without a file get the same margin and rounding as art.
// The pixels start out transparent.
static Raster WithMargin(Vec2 size, float pixelsPerUnit)
{
    PictureSource plain;
    plain.size = size;
    Raster raster = PlanArt(plain, pixelsPerUnit);
    raster.pixels.resize(static_cast<std::size_t>(raster.width) * raster.height);
    return raster;
}

Raster DrawPlaceholder(Vec2 size, float pixelsPerUnit)
{
    constexpr int kMargin = Raster::kMargin;
    Raster raster = WithMargin(size, pixelsPerUnit);
    const std::uint32_t light = Pixel(1, 0.2f, 0.8f, 1), dark = Pixel(0.1f, 0, 0.1f, 0.8f);
    // Squares of 8 units, 12 pixels at a scale of 1.5, but at least 2 pixels, so that the division
    // below never meets 0.
    const int side = std::max(2, static_cast<int>(8 * pixelsPerUnit));
    // The margin is left out and stays transparent.
    for (int y = kMargin; y < raster.height - kMargin; ++y)
        for (int x = kMargin; x < raster.width - kMargin; ++x)
            raster.At(x, y) = (x / side + y / side) % 2 ? dark : light;
    return raster;
}
