// What single pixels show: pictures of a small art folder of its own, drawn without a display.

#include "TestFolder.h"
#include "engine/core/Log.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Frame.h"
#include "engine/draw/PictureSources.h"

#include <fstream>
#include <gtest/gtest.h>

namespace fs = std::filesystem;

namespace {

constexpr Colour kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1}, kGrey{0.4f, 0.4f, 0.4f, 1};

// The view box equals the size, so one unit in the shapes is one pixel of the picture.
std::string Svg(int width, int height, const std::string& shapes)
{
    const std::string w = std::to_string(width), h = std::to_string(height);
    return "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"" + w + "\" height=\"" + h + "\" viewBox=\"0 0 " + w +
           " " + h + "\">" + shapes + "</svg>";
}

// SetUp writes a small art folder, points the game's folders at it and has the pictures read
// again. A test then calls Draw, which keeps the result in drawn, and looks at it through Expect
// or Pixel, in canvas coordinates.
class Pictures : public testing::Test
{
protected:
    void SetUp() override
    {
        GameFolders().content = folder;
        GameFolders().cache = folder / "cache";
        fs::create_directories(folder / "art" / "interface");
        // A red frame of 10 round a green middle, in the corner a blue stud.
        Write("frame", Svg(30, 30,
                           "<path fill=\"#f00\" d=\"M0 0H30V30H0Z\"/><path fill=\"#0f0\" d=\"M10 10H20V20H10Z\"/>"
                           "<path fill=\"#00f\" d=\"M2 2H6V6H2Z\"/>"));
        Write("white", Svg(40, 40, "<path fill=\"#fff\" d=\"M0 0H40V40H0Z\"/>"));
        Write("disc", Svg(40, 40, "<circle cx=\"20\" cy=\"20\" r=\"17\" fill=\"#fff\" fill-opacity=\"0.5\"/>"));
        Write("tile", Svg(33, 33, "<path fill=\"#fff\" d=\"M0 0H33V33H0Z\"/>"));
        // Cut before the closing svg tag, so this file exists but is not well formed.
        Write("cut-off", Svg(40, 40, "<path fill=\"#fff\" d=\"M0 0H40V40H0Z\"/>").substr(0, 120));
        // The other art folders get an empty list, so that each has an index to read.
        for (const char* other : {"icons", "effects", "scenery", "pictures", "title"})
        {
            fs::create_directories(folder / "art" / other);
            std::ofstream(folder / "art" / other / "index.json") << "[]";
        }
        std::ofstream(folder / "art" / "interface" / "index.json")
            << R"([{"name": "frame", "size": [30, 30], "slice": [10, 10, 10, 10]},
                   {"name": "tile", "size": [33, 33], "repeat": true}])";
        // Comes last, when the pictures and their indexes have been written.
        RereadPictures();
    }
    // The folder still exists here, because members are destroyed only after TearDown.
    void TearDown() override { RereadPictures(); }
    void Write(const std::string& name, const std::string& svg) const
    {
        std::ofstream(folder / "art" / "interface" / (name + ".svg")) << svg;
    }

    void Draw(const std::function<void(Batch&)>& gather, float scale = 1)
    {
        // Pixel needs the scale of the latest drawing to find its place in it.
        drawnScale = scale;
        drawn = DrawOffscreen(gather, static_cast<int>(720 * scale), static_cast<int>(1280 * scale));
    }
    // The colour at a point of the canvas, as "RRGGBB", give or take the last bits.
    void Expect(float x, float y, std::string_view colour)
    {
        const std::uint32_t pixel = Pixel(x, y);
        // Red is in the lowest byte, then green, then blue.
        const Colour found{(pixel & 255) / 255.0f, (pixel >> 8 & 255) / 255.0f, (pixel >> 16 & 255) / 255.0f};
        const Colour wanted = Colour::Parse(colour).value();
        const float off =
            std::max({std::abs(found.r - wanted.r), std::abs(found.g - wanted.g), std::abs(found.b - wanted.b)});
        // Two steps of 255 off still pass, three don't.
        EXPECT_LE(off, 2.5f / 255) << x << ", " << y << " is " << found.ToRRGGBB() << ", not " << colour;
    }
    // The canvas has its origin in the middle and y upwards, the raster begins at the top left. At
    // scale 1 the point (-95.5, 45.5) is pixel (264, 594). Points must lie within the canvas, as
    // nothing is checked here.
    std::uint32_t Pixel(float x, float y)
    {
        return drawn.At(static_cast<int>((x + 360) * drawnScale), static_cast<int>((640 - y) * drawnScale));
    }

    // Must be declared before folder, which refers into it: members are set up in the order of
    // their declaration.
    TestFolder own;
    const fs::path& folder = own.path;
    Raster drawn;
    float drawnScale = 1;
};

// Turns by an angle in radians, scales evenly and then moves to x, y. Without turn and scale the
// matrix is 1, 0, 0, 1.
Affine At(float x, float y, float turn = 0, float scale = 1)
{
    const float c = std::cos(turn) * scale, s = std::sin(turn) * scale;
    return {c, s, -s, c, {x, y}};
}

} // namespace

TEST_F(Pictures, SlicesKeepTheirSize)
{
    Draw([](Batch& batch) {
        // Covers x from -100 to 100 and y from -50 to 50. The borders stay 10 wide, so red changes
        // to green at x = -90, and the stud stays at -98 to -94 instead of growing with the width.
        batch.DrawPicture(FindPicture("frame"), {}, {}, Colour::clear, {200, 100});
        // Two borders of 10 don't fit into a width of 10, so they share it: red from -5 to 5, with
        // no green and nothing beyond.
        batch.DrawPicture(FindPicture("frame"), At(0, 200), {}, Colour::clear, {10, 100}); // narrower than its borders
    });
    struct
    {
        float x, y;
        const char* colour;
    } const expected[] = {
        {-95.5f, 45.5f, "0000FF"}, // the stud, as large as ever
        {-92.5f, 40.5f, "FF0000"}, {-90.5f, 0, "FF0000"},  {-89.5f, 0, "00FF00"}, {89.5f, 0, "00FF00"},
        {90.5f, 0, "FF0000"},      {0, 40.5f, "FF0000"},   {0, 39.5f, "00FF00"},  {-100.5f, 0, "000000"},
        {100.5f, 0, "000000"},     {-4.5f, 200, "FF0000"}, {4.5f, 200, "FF0000"}, {5.5f, 200, "000000"},
    };
    for (auto [x, y, colour] : expected)
        Expect(x, y, colour);
}

TEST_F(Pictures, TintFillAndLightMix)
{
    Draw([](Batch& batch) {
        const Picture& white = FindPicture("white");
        // The second colour's alpha says how far the tint moves towards it: half way from (0.2,
        // 0.4, 0.6) to red is (0.6, 0.2, 0.3), or 99334D.
        batch.DrawPicture(white, At(-200, 0), {0.2f, 0.4f, 0.6f, 1}, {1, 0, 0, 0.5f}); // half way to red
        // The tint's alpha still counts when the colour is replaced: half of red over black is
        // 800000.
        batch.DrawPicture(white, At(-100, 0), {1, 1, 1, 0.5f}, kRed);                  // all red, half there
        batch.DrawRectangle(At(0, 0), {-20, -20}, {20, 20}, kGrey, kGrey);
        batch.SetAdditive(true);
        // Added to the grey beneath: 0.4 + 0.2 = 0.6 in red, and 0.4 stays in the others, hence
        // 996666.
        batch.DrawPicture(white, {}, {0.2f, 0, 0, 1});
        batch.SetAdditive(false);
        batch.DrawPicture(FindPicture("disc"), At(100, 0), {}, kBlue); // no colour where there is no picture
    });
    Expect(-200, 0, "99334D");
    Expect(-100, 0, "800000");
    Expect(0, 0, "996666");
    Expect(100, 0, "000080");
    // Inside the picture's square but outside the disc of radius 17, so the fill must leave it
    // black.
    Expect(118, 18, "000000");
}

TEST_F(Pictures, PartsAndSectorsShowTheirShare)
{
    Draw([](Batch& batch) {
        const Picture &white = FindPicture("white"), &frame = FindPicture("frame");
        // At its full size of 100 the picture would reach from -150 to -50. Showing 0.6 of it cuts
        // it off at -90 instead of squeezing it, so -91 is still green and -89 is empty.
        batch.DrawPart(frame, At(-100, 0), {100, 40}, {0, 0}, {0.6f, 1}, {}); // its right border is gone
        // Sectors run clockwise from the top in parts of a full turn, so 0 to 0.25 is the upper
        // right quarter. It is filled to the corners of the square, not to a circle.
        batch.DrawSector(white, At(100, 0), {100, 100}, 0, 0.25f, {});
        batch.DrawSector(white, At(100, 200), {100, 100}, 0.3f, 0.9f, {});
    });
    Expect(-145, 0, "FF0000");
    Expect(-91, 0, "00FF00");
    Expect(-89, 0, "000000");
    // For the second sector, (52, 200) lies straight left of the centre, at 0.75 of a turn, and
    // shows. (95, 248) is at about 0.98 and (148, 210) at about 0.22, both outside 0.3 to 0.9.
    for (auto [x, y, colour] : {std::tuple{102.f, 45.f, "FFFFFF"},
                                {148.f, 48.f, "FFFFFF"},
                                {148.f, 2.f, "FFFFFF"},
                                {98.f, 45.f, "000000"},
                                {148.f, -2.f, "000000"},
                                {102.f, -40.f, "000000"},
                                {105.f, 160.f, "FFFFFF"},
                                {52.f, 200.f, "FFFFFF"},
                                {95.f, 248.f, "000000"},
                                {148.f, 210.f, "000000"}})
        Expect(x, y, colour);
}

TEST_F(Pictures, ClipsHoldWithinEachOther)
{
    Draw([](Batch& batch) {
        // Larger than the clips, so their edges alone decide what is seen.
        auto fill = [&](Colour colour) { batch.DrawRectangle({}, {-300, -300}, {300, 300}, colour, colour); };
        batch.PushClip({-100, -100}, {100, 100});
        fill(kRed);
        // Only the overlap with the outer clip counts, 0 to 100 both ways. That is why (100.5, 50)
        // stays black although this clip alone would include it.
        batch.PushClip({0, 0}, {200, 200});
        fill(kGreen);
        batch.PopClip();
        // An empty overlap must let nothing through; taken for no clip at all, it would paint
        // everything blue.
        batch.PushClip({150, 150}, {200, 200}); // nothing is left of it
        fill(kBlue);
        batch.PopClip();
        batch.PopClip();
        // Outside the first clip, so it shows only if the pops have lifted both.
        batch.DrawRectangle({}, {110, 110}, {120, 120}, kBlue, kBlue);
    });
    Expect(-99.5f, -99.5f, "FF0000");
    Expect(0.5f, 99.5f, "00FF00");
    Expect(100.5f, 50, "000000");
    Expect(160, 160, "000000");
    Expect(115, 115, "0000FF");
}

// White on white must stay white wherever a picture ends, turned and resized too; what lies side by side shows no gap.
TEST_F(Pictures, EdgesNeitherBleedNorPart)
{
    // The uneven scale makes edges fall between pixels, where blending goes wrong first.
    for (float scale : {1.0f, 1.37f})
    {
        Draw(
            [](Batch& batch) {
                batch.DrawRectangle({}, {-360, -640}, {360, 640}, Colour::white, Colour::white);
                for (int i = 0; i < 40; ++i)
                {
                    // Eight columns and five rows, 80 apart, which keeps the pictures in the upper
                    // half at y from 100 to 420. Sizes go from 0.4 to 1.96.
                    const float x = static_cast<float>(i % 8) * 80 - 280, y = static_cast<float>(i / 8) * 80 + 100;
                    const float turn = static_cast<float>(i) * 0.7f, size = 0.4f + static_cast<float>(i) * 0.04f;
                    batch.DrawPicture(FindPicture(i % 2 ? "white" : "disc"), At(x, y, turn, size));
                    batch.Place(FindPicture("frame")); // their neighbour in the texture
                }
                // Black beneath the row of tiles, so that a gap between two of them would show
                // dark.
                batch.DrawRectangle({}, {-360, -400}, {360, -100}, Colour::black, Colour::black);
                // Tiles of 33 set 33 apart touch exactly, and the start at -330.3 keeps the seams
                // off whole pixels.
                for (int i = 0; i < 20; ++i)
                    batch.DrawPicture(FindPicture("tile"), At(-330.3f + static_cast<float>(i) * 33, -200));
            },
            scale);
        // The rows above the middle of the canvas, which leaves out the black band. Red alone is
        // enough, since a dark or coloured fringe of the neighbouring stud or middle lowers it.
        for (int y = 0; y < static_cast<int>(640 * scale); ++y)
            for (int x = 0; x < drawn.width; ++x)
                ASSERT_GE(drawn.At(x, y) & 255, 253u) << x << ", " << y << " at scale " << scale;
        // Steps shorter than a pixel, so that no seam is jumped over. The tiles reach from -346.8
        // to 313.2, beyond both ends of this walk.
        for (float x = -330; x < 290; x += 0.7f)
            ASSERT_GE(Pixel(x, -200) & 255, 253u) << x << " at scale " << scale;
    }
}

TEST_F(Pictures, WhatIsMissingOrBrokenIsSeenAndNamedOnce)
{
    LogCapture log;
    // Drawn twice, yet each name may be in the log once.
    for (int i = 0; i < 2; ++i)
        Draw([](Batch& batch) {
            batch.DrawPicture(FindPicture("no-such-picture"), At(-100, 0));
            // A name that leads out of the art folder is treated like a missing picture.
            batch.DrawPicture(FindPicture("../../secret"), At(0, 0));
            batch.DrawPicture(FindPicture("cut-off"), At(100, 0));
        });
    EXPECT_EQ(log.Count("no-such-picture"), 1) << log.Text();
    EXPECT_EQ(log.Count("secret"), 1) << log.Text();
    EXPECT_EQ(log.Count("cut-off"), 1) << log.Text();
    // Not the black of the empty canvas: something visible stands in for each of them.
    for (float x : {-100.f, 0.f, 100.f})
        EXPECT_NE(Pixel(x + 2, 2), 0xff000000u) << x;
    EXPECT_FALSE(HasPicture("no-such-picture"));
    // Longer than the 255 bytes common file systems allow for a name; the answer must be a plain
    // no, not an exception.
    EXPECT_FALSE(HasPicture(std::string(300, 'x')));
    EXPECT_TRUE(HasPicture("frame"));
}

TEST_F(Pictures, ADamagedCacheIsDrawnAgain)
{
    auto draw = [this] {
        // Without this the picture would come from memory and the files in the cache would not be
        // read.
        TheAtlas().Forget();
        Draw([](Batch& batch) { batch.DrawPicture(FindPicture("frame"), {}, {}, Colour::clear, {200, 100}); });
        // Waits for the workers, so the cache files are complete before the test reads or damages
        // them.
        TheAtlas().StopWorkers(); // they have written what they had to
        return drawn.pixels;
    };
    const auto first = draw();
    std::vector<fs::path> files(fs::directory_iterator(folder / "cache" / "pictures"), fs::directory_iterator{});
    ASSERT_FALSE(files.empty());

    const std::string whole = ReadFile(files[0]).value();
    std::string flipped = whole;
    // Changes the bytes from a third to half of the file and keeps its length, so the size alone
    // can't give the damage away.
    for (std::size_t i = flipped.size() / 3; i < flipped.size() / 2; ++i)
        flipped[i] ^= 0x55;
    for (const std::string& damaged : {whole.substr(0, whole.size() / 2), std::string("x"), flipped, std::string()})
    {
        // The temporary stream closes at the end of this statement, so the damage is on disk
        // before the next drawing.
        std::ofstream(files[0], std::ios::binary) << damaged;
        EXPECT_EQ(draw(), first) << "with " << damaged.size() << " bytes";
        // The damaged file must also have been replaced, byte for byte as it was.
        EXPECT_EQ(ReadFile(files[0]), whole);
    }
}
