#pragma once

#include "engine/core/Vector.h"

#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// A drawn picture: RGBA bytes, premultiplied, rows from the top.
struct Raster
{
    static constexpr int kMargin = 2; // pixels round a picture, so that none shines into its neighbour

    int width = 0, height = 0; // with the margin
    std::vector<std::uint32_t> pixels;
    Vec2 from, to; // where the picture's own corners lie in it, in pixels
    int edge = 1;  // so many pixels round it may be drawn too, to let it end smoothly

    Raster() = default;
    Raster(int width, int height); // clear, without a margin
    std::uint32_t& At(int x, int y) { return pixels[static_cast<std::size_t>(y) * width + x]; }
    bool SavePng(const std::filesystem::path& file) const;
};

// What a picture is drawn from, whenever a size is needed.
struct PictureSource
{
    std::string name;                                // for the log
    Vec2 size;                                       // units
    std::filesystem::path file;                      // an art file: drawn on a worker thread
    std::function<Raster(float pixelsPerUnit)> draw; // anything else: drawn at once
    bool seamless = false;                           // laid side by side with itself
};

// What an art file will need, still without its pixels.
Raster PlanArt(const PictureSource& source, float pixelsPerUnit);

// The pixels for such a plan, out of the cache on disk if they are there; else tells the file of the cache that they
// belong into. Something broken gives a placeholder and a log line. May be called from any thread.
std::filesystem::path DrawArt(const PictureSource& source, float pixelsPerUnit, const std::filesystem::path& cache,
                              Raster& raster);
void WriteCached(const std::filesystem::path& file, const Raster& raster);

// The loader's own part of it: false if the text is no whole picture.
bool DrawSvg(std::string_view svg, const PictureSource& source, float pixelsPerUnit, Raster& raster);

Raster DrawPlaceholder(Vec2 size, float pixelsPerUnit); // for what is missing: nobody overlooks it

// Size and view of an SVG file, out of its first lines.
struct SvgHead
{
    Vec2 size, viewFrom, viewSize;
    std::size_t end; // of the head tag
};
bool ReadSvgHead(std::string_view svg, SvgHead& head);
