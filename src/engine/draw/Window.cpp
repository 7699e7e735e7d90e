/*
 * Opens the game's window and runs its loop: take the system's events, wait until the next frame
 * is due, then let the world run a frame. Events become InputEvents in canvas units, with the
 * origin in the middle and y up. The world calls back through its draw hook, which gathers the
 * frame, waits for pictures, draws and swaps. Closing is only a request: the loop goes on until
 * the world itself has quit. StartWriting and StopWriting reach the window through a pointer that
 * is set while the loop runs.
 */
#include "engine/draw/Window.h"

#include "engine/core/Clock.h"
#include "engine/core/Engine.h"
#include "engine/core/World.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Frame.h"
#include "engine/draw/Graphics.h"
#include "engine/sound/Audio.h"

#include <SDL.h>
#include <algorithm>
#include <cstdio>

// While its edge is being dragged, a window shows the pictures that it has; then they are drawn for the new size.
static constexpr double kResizeRest = 0.25;  // seconds
static constexpr double kPictureWait = 0.05; // for new pictures in the middle of a scene

// After this time the window is shown even if nothing has been drawn yet.
static constexpr double kLongestUnseen = 2; // seconds

// A frame with more steps than this makes the atlas tidy up.
static constexpr std::size_t kManySteps = 60; // draw calls, mostly

namespace {

// Seconds from an arbitrary start, so only differences mean anything. The counter isn't moved by
// changes to the system's clock.
double Now()
{
    return static_cast<double>(SDL_GetPerformanceCounter()) / static_cast<double>(SDL_GetPerformanceFrequency());
}

class Window
{
public:
    Window(SDL_Window* window, InputEvents& input) : window(window), input(input) {}
    ~Window() { SDL_HideWindow(window); } // the rest ends with the process
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    void TakeEvents();
    void DrawFrame();
    void ToggleFullScreen();
    bool IsMinimised() const { return minimised; }
    bool IsLeft() const { return isLeft; } // somebody wants to close it
    void Leave();
    SDL_Rect ToWindow(Vec2 lowerLeft, Vec2 upperRight) const;

private:
    float Scale() const; // points of the window for a unit
    Vec2 Size() const;
    Vec2 ToCanvas(float x, float y) const;
    int NumberFinger(SDL_FingerID finger);
    void Add(InputEvent::Kind kind, Vec2 at, int finger, bool isTouch);
    void AddText(InputEvent::Kind kind, const char* text);
    void AddChange(InputEvent::Kind kind, bool on);
    void TakeFinger(const SDL_TouchFingerEvent& event, InputEvent::Kind kind);
    void TakeKey(const SDL_KeyboardEvent& event);
    void TakeWindowEvent(int event);
    void FitPictures(int width, int height);
    void ShowOnceReady();

    SDL_Window* window;
    InputEvents& input;
    Batch batch;
    // The place in this list is the number that the game sees, so entries are freed but never
    // removed: that would renumber the fingers still down.
    std::vector<SDL_FingerID> fingers; // by number; those that are up have kNone
    std::string shownScene = "?";
    float wantedScale = 0;
    // Below 0 until the first size is known.
    double scaleSince = -1;
    const double opened = Now();
    bool minimised = false, isLeft = false, isShown = false;
};

// Null except while RunWindow has its window open.
Window* openWindow = nullptr;

// ---- places ------------------------------------------------------------------------------------------------------

Vec2 Window::Size() const
{
    int width = 0, height = 0;
    SDL_GetWindowSize(window, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

// The smaller ratio lets the whole canvas fit, with room left over on one axis. The minimum keeps
// ToCanvas from dividing by zero when the window has no size.
float Window::Scale() const
{
    const Vec2 size = Size();
    return std::max(0.01f, std::min(size.x / kCanvas.x, size.y / kCanvas.y));
}

// In a window of 800 by 600 with a scale of 0.5, the point 600, 100 becomes 400, 400: right of the
// middle and above it.
Vec2 Window::ToCanvas(float x, float y) const
{
    const Vec2 size = Size();
    return {(x - size.x / 2) / Scale(), (size.y / 2 - y) / Scale()};
}

// The reverse of ToCanvas. SDL wants the upper left corner with y down, so the left comes from one
// corner and the top from the other.
SDL_Rect Window::ToWindow(Vec2 lowerLeft, Vec2 upperRight) const
{
    const Vec2 size = Size(), extent = (upperRight - lowerLeft) * Scale();
    return {static_cast<int>(lowerLeft.x * Scale() + size.x / 2), static_cast<int>(size.y / 2 - upperRight.y * Scale()),
            static_cast<int>(extent.x), static_cast<int>(extent.y)};
}

// ---- input -------------------------------------------------------------------------------------------------------

void Window::Add(InputEvent::Kind kind, Vec2 at, int finger, bool isTouch)
{
    InputEvent event{kind, at, finger};
    event.isTouch = isTouch;
    input.Add(std::move(event));
}

void Window::AddText(InputEvent::Kind kind, const char* text)
{
    InputEvent event{kind};
    event.text = text;
    input.Add(std::move(event));
}

void Window::AddChange(InputEvent::Kind kind, bool on)
{
    InputEvent event{kind};
    event.on = on;
    input.Add(std::move(event));
}

// A finger that is known keeps its number; a new one takes the first free place, or a new place at
// the end. If fingers 0 and 1 are down and 0 is lifted, the next one becomes 0 while the other
// stays 1.
int Window::NumberFinger(SDL_FingerID finger)
{
    constexpr SDL_FingerID kNone = -1;
    auto place = std::ranges::find(fingers, finger);
    if (place == fingers.end())
        place = std::ranges::find(fingers, kNone);
    if (place == fingers.end())
        place = fingers.insert(fingers.end(), finger);
    *place = finger;
    return static_cast<int>(place - fingers.begin());
}

void Window::TakeFinger(const SDL_TouchFingerEvent& event, InputEvent::Kind kind)
{
    const int number = NumberFinger(event.fingerId);
    // SDL gives finger positions as shares of the window, from 0 to 1, and mouse positions in its
    // points.
    Add(kind, ToCanvas(event.x * Size().x, event.y * Size().y), number, true);
    // Freed only once the release has been sent with its number.
    if (kind == InputEvent::Kind::Release)
        fingers[static_cast<std::size_t>(number)] = -1;
}

void Window::TakeKey(const SDL_KeyboardEvent& event)
{
    const SDL_Keycode key = event.keysym.sym;
    if (key == SDLK_F11 || (key == SDLK_RETURN && event.keysym.mod & KMOD_ALT))
    {
        // A key held down repeats, and would switch back and forth.
        if (!event.repeat)
            ToggleFullScreen();
        return;
    }
    // Pasting arrives as typed text, so the game needs no clipboard of its own. The key press
    // itself isn't passed on.
    if (key == SDLK_v && event.keysym.mod & KMOD_CTRL)
    {
        char* pasted = SDL_GetClipboardText();
        AddText(InputEvent::Kind::Text, pasted ? pasted : "");
        // SDL hands the text over to the caller, who has to free it.
        return SDL_free(pasted);
    }
    InputEvent pressed{InputEvent::Kind::Key};
    // The back button of Android counts as Escape, so one key leads back everywhere.
    pressed.text = key == SDLK_AC_BACK ? "Escape" : SDL_GetKeyName(key);
    pressed.isRepeated = event.repeat;
    input.Add(std::move(pressed));
}

void Window::TakeWindowEvent(int event)
{
    switch (event)
    {
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        return AddChange(InputEvent::Kind::Focus, true);
    case SDL_WINDOWEVENT_FOCUS_LOST:
        return AddChange(InputEvent::Kind::Focus, false);
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_RESTORED:
        if (std::exchange(minimised, event == SDL_WINDOWEVENT_MINIMIZED) != minimised)
            AddChange(InputEvent::Kind::Pause, minimised);
        return;
    default:
        return;
    }
}

// Empties the whole queue, so a frame sees all that has happened since the last one.
void Window::TakeEvents()
{
    using Kind = InputEvent::Kind;
    SDL_Event event;
    while (SDL_PollEvent(&event))
        switch (event.type)
        {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            // The mouse has number 0, which a finger can have too; isTouch tells them apart. Other
            // buttons are dropped.
            if (event.button.button == SDL_BUTTON_LEFT)
                Add(event.type == SDL_MOUSEBUTTONDOWN ? Kind::Press : Kind::Release,
                    ToCanvas(static_cast<float>(event.button.x), static_cast<float>(event.button.y)), 0, false);
            break;
        case SDL_MOUSEMOTION:
            Add(Kind::Move, ToCanvas(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y)), 0, false);
            break;
        case SDL_MOUSEWHEEL:
            // Here the place holds how far the wheel was turned, not a position.
            Add(Kind::Wheel, {event.wheel.preciseX, event.wheel.preciseY}, 0, false);
            break;
        case SDL_FINGERDOWN:
            TakeFinger(event.tfinger, Kind::Press);
            break;
        case SDL_FINGERMOTION:
            TakeFinger(event.tfinger, Kind::Move);
            break;
        case SDL_FINGERUP:
            TakeFinger(event.tfinger, Kind::Release);
            break;
        case SDL_KEYDOWN:
            TakeKey(event.key);
            break;
        case SDL_TEXTINPUT:
            AddText(Kind::Text, event.text.text);
            break;
        // Text that an input method is still composing; the finished text comes as SDL_TEXTINPUT.
        case SDL_TEXTEDITING:
            AddText(Kind::Compose, event.edit.text);
            break;
        case SDL_WINDOWEVENT:
            TakeWindowEvent(event.window.event);
            break;
        case SDL_QUIT:
            Leave();
            break; // the close button, or a signal to end
        default:
            break;
        }
}

// The close button and the time limit both end here, and the limit calls it again in each pass of
// the loop. The flag lets only the first call send a Quit.
void Window::Leave()
{
    if (!std::exchange(isLeft, true))
        AddChange(InputEvent::Kind::Quit, true);
}

void Window::ToggleFullScreen()
{
    // Desktop full screen keeps the display's own mode and stretches the window over it; 0 leads
    // back to a plain window.
    const bool isFull = SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN_DESKTOP;
    SDL_SetWindowFullscreen(window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

// ---- drawing -----------------------------------------------------------------------------------------------------

void Window::FitPictures(int width, int height)
{
    // Counted in real pixels, unlike Scale, which counts window points: on a dense display one
    // point can be several pixels.
    const float scale = std::min(static_cast<float>(width) / kCanvas.x, static_cast<float>(height) / kCanvas.y);
    if (scale != wantedScale)
    {
        wantedScale = scale;
        // Each further change starts the wait anew: with the last one at 10.0 seconds, the
        // pictures are fitted from 10.25 on. The first sets 0, so that the wait counts as long
        // over.
        scaleSince = scaleSince < 0 ? 0 : Now(); // the first size holds at once
    }
    if (Now() - scaleSince >= kResizeRest)
        TheAtlas().SetPixelsPerUnit(scale);
}

// Nobody looks at a black window while the first scene is built, unless something keeps it from coming.
void Window::ShowOnceReady()
{
    // A step that only sets something, or has no triangles, doesn't count as a picture.
    const bool draws = std::ranges::any_of(batch.Steps(), [](const Batch::Step& step) {
        return step.kind == Batch::Step::Kind::Triangles && step.count > 0;
    });
    if (isShown || (!draws && Now() - opened < kLongestUnseen))
        return;
    isShown = true;
    SDL_ShowWindow(window);
}

void Window::DrawFrame()
{
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    // Leaves before the atlas and the batch are touched, so a frame that can't be seen asks for no
    // pictures.
    if (minimised || width < 8 || height < 8)
        return;
    FitPictures(width, height);
    // The first frame of a scene waits for all that it shows; later ones don't stop the game for long.
    const bool isFirst = TheAtlas().PageCount() == 0 || std::exchange(shownScene, CurrentScene()) != CurrentScene();
    // The order matters: the atlas is told of the new frame, gathering it asks for the pictures,
    // and Finish then waits for those before they are drawn.
    TheAtlas().NextFrame(isFirst);
    GatherFrame(batch);
    TheAtlas().Finish(isFirst ? kLongestLoad : kPictureWait);
    TheGraphics().Draw(batch, -1, width, height, TheScreenEffects());
    // Between drawing and swapping, so that the finished picture is there as soon as the window
    // is.
    ShowOnceReady();
    SDL_GL_SwapWindow(window);
    if (batch.Steps().size() > kManySteps)
        TheAtlas().Tidy();
}

// ---- the game's loop ---------------------------------------------------------------------------------------------

// As high as the display allows, if no size is given.
void ChooseSize(int& width, int& height)
{
    // If either measure is missing, both are chosen, as one alone could spoil the proportions.
    if (width > 0 && height > 0)
        return;
    SDL_Rect free;
    if (SDL_GetDisplayUsableBounds(0, &free) != 0)
        free = {0, 0, 1920, 1080};
    constexpr int kTitleBar = 64;
    // The smallest of the three: the canvas never grows beyond its own size and has to fit both
    // ways, with some height kept for the title bar.
    const float scale =
        std::min({1.0f, static_cast<float>(free.h - kTitleBar) / kCanvas.y, static_cast<float>(free.w) / kCanvas.x});
    width = static_cast<int>(kCanvas.x * scale);
    height = static_cast<int>(kCanvas.y * scale);
}

// Sleeps until the next frame is due, and tells how long the last one took.
class Pace
{
public:
    float Wait()
    {
        // Asked anew each time, so a changed rate holds from the next frame on. The minimum of 1
        // avoids a division by zero.
        const double length = 1.0 / std::max(1, TargetFrameRate());
        const double early = due - Now();
        if (early > 0.001)
            SDL_Delay(static_cast<Uint32>(early * 1000));
        const double now = Now();
        // At 50 frames a second, a frame due at 1.00 and on time makes the next one due at 1.02.
        // If it comes only at 1.05, the next is due at once, but no run of hurried frames follows.
        due = std::max(due + length, now); // a late frame isn't made up for
        // The real time since the last call, with the sleep included.
        return static_cast<float>(now - std::exchange(last, now));
    }

private:
    double last = Now(), due = last;
};

} // namespace

int RunWindow(World& world, const WindowOptions& options)
{
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // a finger is no second mouse
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // Filled by whichever of the two steps below fails; both failures leave system at null and end
    // in the same message.
    std::string problem;
    SDL_Window* system = nullptr;
    if (StartVideo(false, problem))
    {
        int width = options.width, height = options.height;
        ChooseSize(width, height);
        system = OpenWindow(options.title.c_str(), width, height, false, problem);
    }
    if (!system)
    {
        std::fprintf(stderr, "%s needs a display to open its window: %s\n", options.title.c_str(), problem.c_str());
        return 1;
    }

    Window window(system, world.input);
    openWindow = &window;
    if (options.fullScreen)
        window.ToggleFullScreen();
    // Swapping waits for the display, so the display's rate limits the game as well as Pace does.
    SDL_GL_SetSwapInterval(1);
    // SDL may start with text input on; it stays off until StartWriting asks for it.
    SDL_StopTextInput();
    // The hook refers to a local variable, so it has to be taken away again before this function
    // returns.
    world.hooks.draw = [&window] { window.DrawFrame(); };
    Audio::Open();

    Pace pace;
    // Without a time limit the end is infinite and never reached.
    const double end = options.seconds > 0 ? Now() + options.seconds : HUGE_VAL;
    while (!world.HasQuit())
    {
        // Taken before the events, so that a change within this pass can be noticed below.
        const bool wasMinimised = window.IsMinimised();
        window.TakeEvents();
        if (Now() >= end)
            window.Leave();
        if (wasMinimised != window.IsMinimised())
            Audio::PauseAll(window.IsMinimised());
        // Called even when no frame is run: it keeps the loop from spinning, and the time spent
        // minimised doesn't reach the world as one huge step.
        const float seconds = pace.Wait();
        // The pass in which the window is put away or comes back still runs a frame, so the world
        // can take in the event. One that is being closed runs on even while minimised, or the
        // world could never quit.
        if (!wasMinimised || !window.IsMinimised() || window.IsLeft())
            world.RunFrame(seconds); // nothing goes on while the window is put away
    }
    Audio::Close();
    world.hooks.draw = nullptr;
    openWindow = nullptr;
    return 0;
}

// Also written to the error stream, for when no box can be shown. It needs no open window.
void ShowMessage(const std::string& text)
{
    std::fprintf(stderr, "%s\n", text.c_str());
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, WindowOptions().title.c_str(), text.c_str(), nullptr);
}

void StartWriting(Vec2 lowerLeft, Vec2 upperRight)
{
    if (!openWindow)
        return;
    // Tells the system where the text field is, so that an input method can put its list beside it
    // and not over it.
    SDL_Rect place = openWindow->ToWindow(lowerLeft, upperRight);
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}

void StopWriting()
{
    if (openWindow)
        SDL_StopTextInput();
}
