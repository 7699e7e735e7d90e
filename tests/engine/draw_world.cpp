// What cameras see of the world, drawn without a display.

#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Frame.h"
#include "engine/draw/Glyphs.h"

#include <gtest/gtest.h>

namespace {

// A plain square, 20 units wide.
class Square : public Drawable
{
public:
    // Drawn with both corners in this one colour, so a sample inside the square tells which square
    // lies on top there.
    Colour colour;
    void Draw(Batch& batch) override
    {
        batch.DrawRectangle(object->WorldMatrix(), {-10, -10}, {10, 10}, colour, colour);
    }
};

// The square reaches 10 units each way from its place, which is what the sampled positions below
// count on. Squares of equal order are told apart by when they were made, so the order of calls
// matters. The tests make their Host before they call this.
Square& AddSquare(Vec3 at, Colour colour, int order = 0, int layer = 0)
{
    Object* object = Object::Create("square");
    object->SetLocalPosition(at);
    object->layer = layer;
    auto& square = object->Add<Square>();
    square.colour = colour;
    square.SetSortingOrder(order);
    return square;
}

Camera& AddCamera(Vec3 at = {})
{
    Object* object = Object::Create("camera");
    object->SetLocalPosition(at);
    return object->Add<Camera>();
}

constexpr Colour kRed{1, 0, 0, 1}, kGreen{0, 1, 0, 1}, kBlue{0, 0, 1, 1};

// Drawing happens in the constructor, so one Seen is a snapshot: what changes afterwards shows
// only in the next one. A temporary such as Seen().At(0, 0) therefore draws a frame of its own,
// without a step of the host.
class Seen
{
public:
    Seen() : picture(DrawFrame()) {}
    std::string At(float x, float y)
    {
        // The canvas has its origin in the middle and y upward, the picture has it at the top left
        // with y downward. With 720 by 1280 pixels, (60, 180) becomes column 420 in row 460.
        const std::uint32_t pixel = picture.At(static_cast<int>(x + 360), static_cast<int>(640 - y));
        // Red is in the lowest byte, then green, then blue. The top byte is left out, so how
        // opaque a pixel is doesn't count in the comparisons.
        return Colour{(pixel & 255) / 255.0f, (pixel >> 8 & 255) / 255.0f, (pixel >> 16 & 255) / 255.0f}.ToRRGGBB();
    }

private:
    Raster picture;
};

} // namespace

TEST(Cameras, ShowHeightLayersAndOrder)
{
    Host host;
    AddCamera();
    // Red covers x from -10 to 10 and green from -5 to 15. At 8 they overlap and the higher order
    // 5 wins although green was made later; at 12 there is green alone.
    AddSquare({0, 0, 0}, kRed, 5);
    AddSquare({5, 0, 0}, kGreen, 4);    // behind
    // Height is added to y on the canvas, so this square covers y from 40 to 60 and leaves (100,
    // 0) black.
    AddSquare({100, 0, 50}, kBlue);     // 50 above the ground
    AddSquare({200, 0, 0}, kRed, 0, 3); // on a layer that nobody sees
    AddSquare({300, 0, 0}, kGreen).object->SetActive(false);
    // Orders are cut to at most 32,767, which makes these two equal. Among equals the later one is
    // drawn on top, hence green.
    AddSquare({-100, 0, 0}, kRed, 40'000);
    AddSquare({-100, 0, 0}, kGreen, 32'767); // the same after the cut, and made later
    host.Step();
    Seen seen;
    EXPECT_EQ(seen.At(8, 0), "FF0000");
    EXPECT_EQ(seen.At(12, 0), "00FF00");
    EXPECT_EQ(seen.At(100, 50), "0000FF");
    EXPECT_EQ(seen.At(100, 0), "000000");
    EXPECT_EQ(seen.At(200, 0), "000000");
    EXPECT_EQ(seen.At(300, 0), "000000");
    EXPECT_EQ(seen.At(-100, 0), "00FF00");
}

// What stands still behind everything is copied from its second frame on, and drawn anew as soon as it changes.
TEST(Cameras, TheBackdropLooksTheSameWhenItIsCopied)
{
    Host host;
    AddCamera();
    Camera& fighters = AddCamera();
    fighters.depth = 1;
    // A mask with one bit for each layer: 2 is the bit of layer 1, where only the green square is.
    fighters.layers = 2;
    Square& still = AddSquare({0, 0}, kRed);
    AddSquare({100, 30}, Colour{0, 0, 1, 0.5f});
    Square& before = AddSquare({0, 5}, kGreen, 0, 1);
    for (float x : {0.0f, 1.0f, 2.0f, 3.0f})
    {
        // The sample at x + 9 lies one unit inside the right edge. In the last round that is 12,
        // which a green square left standing at 0 would not reach.
        before.object->SetLocalX(x);
        host.Step();
        Seen seen;
        EXPECT_EQ(seen.At(x + 9, 14), "00FF00") << x;
        EXPECT_EQ(seen.At(0, -9), "FF0000") << x;
        // Half of blue over black is 0.5 * 255, rounded to 128 or 80 in hex. Blending the square a
        // second time over its own copy would make it brighter. The samples at 39, 21 and 41 lie
        // close to its edges at 20 and 40, so a copy that is shifted by a few pixels shows as
        // well.
        EXPECT_EQ(seen.At(100, 39), "000080") << x;
        EXPECT_EQ(seen.At(100, 21), "000080") << x;
        EXPECT_EQ(seen.At(100, 41), "000000") << x;
    }
    // Only the colour changes, not place or order, and that has to be enough to give up the copy.
    still.colour = kBlue;
    host.Step();
    EXPECT_EQ(Seen().At(0, -9), "0000FF");
}

TEST(Cameras, PlacesGoToTheCanvasAndBack)
{
    Host host;
    Camera& camera = AddCamera({100, 40, 0});
    camera.size = 320; // twice as large
    camera.viewportY = 0.125f;
    AddSquare({130, 20, 30}, kRed);
    host.Step();
    // Height 30 joins y to make 50. Seen from the camera that is (30, 10), twice as large (60,
    // 20), and an eighth of 1280 lifts it by 160 to (60, 180).
    const Vec3 canvas = camera.ToCanvas({130, 20, 30});
    EXPECT_EQ(canvas, Vec3(60, 180, 0));
    // The way back can't tell height from y, so the point returns as 50 on the ground and not as
    // 20 with 30 above it.
    EXPECT_EQ(camera.ToWorld(canvas), Vec3(130, 50, 0));
    Seen seen;
    EXPECT_EQ(seen.At(60, 180), "FF0000");
    EXPECT_EQ(seen.At(60 + 19, 180 - 19), "FF0000");
    EXPECT_EQ(seen.At(60 + 21, 180), "000000");
}

TEST(Cameras, GiveTheNumbersOfTheirPicturesBack)
{
    // Nobody keeps the picture, so it is gone at the end of the statement and its number is free
    // again. The next one gets it even with another size.
    const int first = RenderTexture::Create({10, 10})->Shown().id;
    EXPECT_EQ(RenderTexture::Create({200, 100})->Shown().id, first) << "a long journey makes thousands";
}

// Upright, drawn anew in every frame, and after what was drawn into it.
TEST(Cameras, DrawIntoPicturesThatOthersShow)
{
    class Screen : public Drawable
    {
    public:
        std::shared_ptr<RenderTexture> shown;
        void Draw(Batch& batch) override { batch.DrawPicture(shown->Shown(), object->WorldMatrix()); }
    };
    Host host;
    AddCamera();
    Camera& other = AddCamera({1000, 0, 0});
    other.target = RenderTexture::Create({200, 100});
    // 50 units up and down fill the 100 pixels, so a unit in the picture is a unit on the screen.
    // The square at (1000, 30) must appear at (0, 30); upside down it would be at -30. The first
    // camera is too far away to see the square itself.
    other.size = 50;
    other.depth = 1;
    Square& square = AddSquare({1000, 30, 0}, kRed);
    Object::Create("screen")->Add<Screen>().shown = other.target;
    host.Step();
    Seen first;
    EXPECT_EQ(first.At(0, 30), "FF0000");
    EXPECT_EQ(first.At(0, -30), "000000");

    // No step of the host lies between this and the next picture. The camera has to fill its
    // target while the frame is drawn, and before the screen shows it.
    square.object->SetLocalPosition({1060, -30, 0});
    Seen second;
    EXPECT_EQ(second.At(60, -30), "FF0000");
    EXPECT_EQ(second.At(0, 30), "000000");

    square.object->SetActive(false);
    // With nothing to draw, the target must still be cleared, or the red of the last frame would
    // stay.
    EXPECT_EQ(Seen().At(60, -30), "000000") << "what an empty camera sees";
    square.object->SetActive(true);

    // A camera that is switched off leaves its target as it is, so the moved square shows only
    // after RenderNow.
    other.SetEnabled(false);
    square.object->SetLocalPosition({1000, 0, 0});
    EXPECT_EQ(Seen().At(0, 0), "000000");
    other.RenderNow();
    EXPECT_EQ(Seen().At(0, 0), "FF0000");
    // This screen lies over the first one. Its picture has never been drawn into and must be
    // transparent, or the red below would be covered.
    Object::Create("new")->Add<Screen>().shown = RenderTexture::Create({200, 100});
    EXPECT_EQ(Seen().At(0, 0), "FF0000") << "nothing hides behind what no camera has seen yet";
}

TEST(Cameras, OrderOnTheFieldFollowsTheHeight)
{
    // The numbers here fit -1000 - 3 * height plus the second argument: -1000 - 1200 - 5 = -2205.
    // For -100.5 that gives -698.5, which rounding down would turn into -699.
    EXPECT_EQ(SortingOrderAt(400, -5), -2205);
    EXPECT_EQ(SortingOrderAt(-100.5f), -698); // cut toward zero
    EXPECT_LT(SortingOrderAt(50), SortingOrderAt(-50));
}

// Where letters are measured they are drawn, at any size of the window.
TEST(Glyphs, StandWhereTheyAreMeasured)
{
    for (auto [scale, outline] : {std::pair(1.0f, 0.0f), {1.5f, 0.0f}, {1.0f, 5.0f}})
    {
        const Glyph& letter = FindGlyph(U'H', 60, true, false, outline);
        const Raster drawn = DrawOffscreen(
            [&](Batch& batch) {
                batch.DrawGlyph(letter, {}, {-100, 50}, Colour::white);
            },
            static_cast<int>(720 * scale), static_cast<int>(1280 * scale));
        // The edges start inside out, so the first bright pixel sets all four. If nothing is drawn
        // they keep these values and the comparisons fail.
        float left = 1e9f, right = -1e9f, top = -1e9f, bottom = 1e9f;
        for (int y = 0; y < drawn.height; ++y)
            for (int x = 0; x < drawn.width; ++x)
                if ((drawn.pixels[static_cast<std::size_t>(y * drawn.width + x)] & 255) > 128)
                {
                    left = std::min(left, static_cast<float>(x) / scale - 360);
                    // A pixel has a width: its right edge is at x + 1, its lower edge at y + 1.
                    // Dividing by the scale leads back from window pixels to units of the canvas.
                    right = std::max(right, static_cast<float>(x + 1) / scale - 360);
                    top = std::max(top, 640 - static_cast<float>(y) / scale);
                    bottom = std::min(bottom, 640 - static_cast<float>(y + 1) / scale);
                }
        const Vec2 corner = Vec2{-100, 50} + letter.offset;
        EXPECT_NEAR(left, corner.x, 1);
        EXPECT_NEAR(right, corner.x + letter.picture.size.x, 1);
        EXPECT_NEAR(top, corner.y, 1);
        // The line is at y = 50 and the outline reaches below it, so with an outline of 5 the
        // lowest edge is at 45.
        EXPECT_NEAR(bottom, 50 - outline, 1) << "an H stands on the line";
    }
}

TEST(Glyphs, AreMeasuredForTheLayout)
{
    EXPECT_LT(Kerning(U'A', U'V', 100, false), -0.5f);
    EXPECT_EQ(Kerning(U'밤', U'길', 100, false), 0);
    // Advances grow in proportion to the size, without rounding to whole pixels.
    EXPECT_FLOAT_EQ(FindGlyph(U'가', 50, false).advance * 2, FindGlyph(U'가', 100, false).advance);
    EXPECT_GT(FindGlyph(U'W', 30, true).advance, FindGlyph(U'i', 30, true).advance * 2);
    const Glyph& blank = FindGlyph(U' ', 30, false);
    EXPECT_GT(blank.advance, 0);
    // A space moves the pen on but has no picture, which is told by the number 0.
    EXPECT_EQ(blank.picture.id, 0);
    EXPECT_GT(FindGlyph(0x10ffff, 30, false).advance, 0); // no font has it

    // The same character is another picture in Japanese and in Chinese.
    SetGlyphLanguage("ja");
    const int japanese = FindGlyph(U'直', 30, false).picture.id;
    SetGlyphLanguage("zh");
    EXPECT_NE(FindGlyph(U'直', 30, false).picture.id, japanese);
    // The language outlives the test, so it is set back for those that run after it.
    SetGlyphLanguage("en");
}
