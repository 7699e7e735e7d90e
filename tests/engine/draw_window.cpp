// The game's window, on the driver that needs no display: what the system reports reaches the game on the canvas.

#include "engine/core/Engine.h"
#include "engine/core/World.h"
#include "engine/draw/Window.h"

#include <SDL.h>
#include <algorithm>
#include <gtest/gtest.h>

namespace {

void Push(const SDL_Event& event)
{
    // SDL_PushEvent takes a pointer to an event that isn't const, hence the copy.
    SDL_Event copy = event;
    SDL_PushEvent(&copy);
}

void PushButton(std::uint32_t type, int x, int y, std::uint8_t button = SDL_BUTTON_LEFT)
{
    SDL_Event event{};
    event.type = type;
    event.button.button = button;
    event.button.x = x;
    event.button.y = y;
    Push(event);
}

// SDL gives finger positions as parts of the window from 0 to 1, unlike the mouse, which comes in
// pixels.
void PushFinger(std::uint32_t type, SDL_FingerID finger, float x, float y)
{
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = finger;
    event.tfinger.x = x;
    event.tfinger.y = y;
    Push(event);
}

void PushKey(SDL_Keycode key)
{
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = key;
    Push(event);
}

} // namespace

TEST(Window, BringsInputOntoTheCanvas)
{
    // Must be set before the window opens, because SDL chooses its driver when video starts.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    World world({}, 1);
    std::vector<InputEvent> got;
    // Copies the events in each frame, as the list holds those of the current frame alone.
    world.hooks.inputSteps.push_back({"listen", [&] {
                                          for (const InputEvent& event : world.input.OfThisFrame())
                                              got.push_back(event);
                                      }});

    // 600 x 640: the canvas is 360 x 640 pixels in the middle, half of its own size.
    OnMainThread([] {
        // The canvas begins 120 pixels from the left and is drawn at half size: x = (350 - 120) *
        // 2 - 360 = 100 and y = 640 - 220 * 2 = 200.
        PushButton(SDL_MOUSEBUTTONDOWN, 300 + 50, 320 - 100);
        // The right button must leave no trace in the expected list.
        PushButton(SDL_MOUSEBUTTONDOWN, 0, 0, SDL_BUTTON_RIGHT);
        // In the bar beside the canvas: (0 - 120) * 2 - 360 = -600, passed on without being pulled
        // back to the edge.
        PushButton(SDL_MOUSEBUTTONUP, 0, 640);
        PushFinger(SDL_FINGERDOWN, 7001, 0.5f, 0.5f);
        PushFinger(SDL_FINGERDOWN, 7002, 0.2f, 0);
        // Frees number 0, which the next new finger gets, while 7002 keeps number 1. The game sees
        // these small numbers and not SDL's own.
        PushFinger(SDL_FINGERUP, 7001, 0.5f, 0.5f);
        PushFinger(SDL_FINGERDOWN, 7003, 0.5f, 1);
        PushKey(SDLK_ESCAPE);
        PushKey(SDLK_F1);
        SDL_Event event{};
        // Pushed last, so that the input before it is handled before the window closes.
        event.type = SDL_QUIT;
        Push(event);
    });
    WindowOptions options;
    options.width = 600;
    options.height = 640;
    options.seconds = 20;
    EXPECT_EQ(RunWindow(world, options), 0);
    unsetenv("SDL_VIDEODRIVER");

    using Kind = InputEvent::Kind;
    // Other kinds of events, if there are some, would upset the comparison by position.
    std::erase_if(got, [](const InputEvent& event) {
        return event.kind != Kind::Press && event.kind != Kind::Release && event.kind != Kind::Key;
    });
    const struct
    {
        Kind kind;
        Vec2 at;
        int finger;
        const char* text;
    } expected[] = {
        {Kind::Press, {100, 200}, 0, ""}, {Kind::Release, {-600, -640}, 0, ""},
        {Kind::Press, {0, 0}, 0, ""},     {Kind::Press, {-360, 640}, 1, ""},
        {Kind::Release, {0, 0}, 0, ""},   {Kind::Press, {0, -640}, 0, ""},
        {Kind::Key, {}, 0, "Escape"},     {Kind::Key, {}, 0, "F1"},
    };
    // Stops here if the counts differ, since the loop would otherwise read past the end of
    // expected.
    ASSERT_EQ(got.size(), std::size(expected));
    for (std::size_t i = 0; i < got.size(); ++i)
    {
        EXPECT_EQ(got[i].kind, expected[i].kind) << i;
        EXPECT_EQ(got[i].at, expected[i].at) << i << ": " << got[i].at.x << ", " << got[i].at.y;
        EXPECT_EQ(got[i].finger, expected[i].finger) << i;
        EXPECT_EQ(got[i].text, expected[i].text) << i;
    }
}
