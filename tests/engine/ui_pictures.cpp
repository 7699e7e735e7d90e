// A handful of screens that must keep their looks. They are compared at a quarter of their size, so that the edges of
// letters and shapes don't count. After a change that is meant, draw them anew:
//
//     KEEP_PICTURES=1 build/checked/bin/test_engine --gtest_filter=Screens.*

#include "SourceFolder.h"
#include "engine/core/Host.h"
#include "engine/draw/Frame.h"
#include "engine/scene/Layout.h"

#include <SDL_image.h>
#include <cstdlib>
#include <cstring>
#include <gtest/gtest.h>

namespace {

constexpr int kWidth = 180, kHeight = 320, kShrink = 4;

// Each pixel the mean of a square of the picture.
Raster Shrunk(Raster picture)
{
    Raster small(kWidth, kHeight);
    for (int y = 0; y < kHeight; ++y)
        for (int x = 0; x < kWidth; ++x)
        {
            unsigned sum[4] = {};
            for (int i = 0; i < kShrink * kShrink; ++i)
            {
                std::uint32_t pixel = picture.At(x * kShrink + i % kShrink, y * kShrink + i / kShrink);
                for (unsigned& channel : sum)
                {
                    channel += pixel & 0xff;
                    pixel >>= 8;
                }
            }
            for (int channel = 3; channel >= 0; --channel)
                small.At(x, y) = small.At(x, y) << 8 | (sum[channel] + 8) / (kShrink * kShrink);
        }
    return small;
}

Raster Load(const std::filesystem::path& file)
{
    SDL_Surface* loaded = IMG_Load(file.c_str());
    SDL_Surface* surface = loaded ? SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
    Raster picture;
    if (surface)
    {
        picture = Raster(surface->w, surface->h);
        for (int y = 0; y < surface->h; ++y)
            std::memcpy(&picture.At(0, y), static_cast<char*>(surface->pixels) + y * surface->pitch,
                        static_cast<std::size_t>(surface->w) * 4);
    }
    SDL_FreeSurface(loaded);
    SDL_FreeSurface(surface);
    return picture;
}

// How many pixels are clearly others.
int Changed(Raster& now, Raster& before)
{
    constexpr int kNotable = 24; // of 255
    int changed = 0;
    for (std::size_t i = 0; i < now.pixels.size(); ++i)
    {
        int worst = 0;
        for (int shift : {0, 8, 16})
            worst = std::max(worst, std::abs(static_cast<int>(now.pixels[i] >> shift & 0xff) -
                                             static_cast<int>(before.pixels[i] >> shift & 0xff)));
        changed += worst > kNotable;
    }
    return changed;
}

class Screens : public testing::TestWithParam<const char*>
{};

TEST_P(Screens, KeepTheirLooks)
{
    const std::string name = GetParam(), layout = name.substr(0, name.find('-'));
    Host::Options options;
    options.folders.content = SourceFolder() / "content";
    Host host(options);
    Layouts::BuildPicture(layout, name.size() > layout.size() ? name.substr(layout.size() + 1) : "");
    host.Step(1, 0);
    Raster now = Shrunk(DrawFrame(kWidth * kShrink, kHeight * kShrink));

    const auto kept = SourceFolder() / "tests/engine/pictures" / (name + ".png");
    if (std::getenv("KEEP_PICTURES"))
    {
        ASSERT_TRUE(now.SavePng(kept));
    }
    Raster before = Load(kept);
    ASSERT_EQ(before.pixels.size(), now.pixels.size()) << kept;
    const int changed = Changed(now, before);
    const auto seen = std::filesystem::temp_directory_path() / (name + "-now.png");
    if (changed > 20)
        now.SavePng(seen);
    EXPECT_LE(changed, 20) << "pixels of " << name << " differ: see " << seen;
}

INSTANTIATE_TEST_SUITE_P(Pictures, Screens,
                         testing::Values("WindowMessageBox-relic", "GameProcess-wave", "UpgradeScreen", "WindowConfig",
                                         "Window_StoryEncounter-costs"),
                         [](const auto& test) {
                             std::string name = test.param;
                             std::erase_if(name, [](char c) { return c == '-' || c == '_'; });
                             return name;
                         });

} // namespace
