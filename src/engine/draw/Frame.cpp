#include "engine/draw/Frame.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Graphics.h"
#include "engine/ui/Widget.h"

#include <SDL.h>
#include <algorithm>
#include <string_view>

// ---- what is in a frame ------------------------------------------------------------------------------------------

static void DrawHaze(Batch& batch, Colour colour)
{
    batch.DrawRectangle({}, kCanvas / -2, kCanvas / 2, colour.WithAlpha(0), colour.WithAlpha(colour.a * 0.6f));
}

// Banks of fog that drift over the land at their own pace, the nearest lowest.
static void DrawFog(Batch& batch, Colour colour)
{
    struct Bank
    {
        const char* picture;
        float y, height, speed, alpha; // units and units a second
    };
    static constexpr Bank kBanks[] = {
        {"scenery/weather/fog-1", 100, 150, 7, 1.2f},
        {"scenery/weather/fog-2", -10, 260, -11, 1.3f},
        {"scenery/weather/fog-3", -190, 380, 18, 1.2f},
    };
    const float brightest = std::max({colour.r, colour.g, colour.b, 0.01f});
    const Colour tint = Lerp({colour.r / brightest, colour.g / brightest, colour.b / brightest, colour.a},
                             Colour::white.WithAlpha(colour.a), 0.5f);
    for (const Bank& bank : kBanks)
    {
        const Picture& picture = FindPicture(bank.picture);
        const float width = picture.size.x;
        const float moved = static_cast<float>(std::fmod(GameTime() * bank.speed, width));
        for (float x = moved - 2 * width; x < kCanvas.x / 2 + width / 2; x += width)
        {
            Affine place;
            place.at = {x, bank.y};
            batch.DrawPicture(picture, place, tint.WithAlpha(std::min(1.0f, tint.a * bank.alpha)), Colour::clear,
                              {width, bank.height});
        }
    }
}

void GatherFrame(Batch& batch)
{
    batch.Begin();
    // Fog lies over the land; fighters and their lights stand out of it.
    DrawCameras(batch, [&batch] {
        const ScreenEffects& effects = TheScreenEffects();
        if (effects.fog)
            DrawHaze(batch, effects.fogColour);
        batch.EndBackdrop();
        if (effects.fog)
            DrawFog(batch, effects.fogColour);
    });
    DrawInterface(batch);
}

// ---- windows -----------------------------------------------------------------------------------------------------

// Without a display the system may still offer a driver that shows nothing. Only who asks for it gets it.
static bool ShowsNothing()
{
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return driver == "offscreen" || driver == "dummy" || driver == "evdev";
}

bool StartVideo(bool isHidden, std::string& problem)
{
    const bool isChosen = SDL_getenv("SDL_VIDEODRIVER");
    if (isHidden)
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    else if (!isChosen && !SDL_getenv("XDG_RUNTIME_DIR"))
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11"); // the other one would only complain
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        problem = SDL_GetError();
    else if (!isHidden && !isChosen && ShowsNothing())
        problem = "none was found";
    return problem.empty();
}

SDL_Window* OpenWindow(const char* title, int width, int height, bool isHidden, std::string& problem)
{
    if (!StartVideo(isHidden, problem))
        return nullptr;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    const unsigned flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN;
    SDL_Window* window = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    if (window && SDL_GL_CreateContext(window) && TheGraphics().Open(problem))
        return window;
    if (problem.empty())
        problem = SDL_GetError();
    if (window)
        SDL_DestroyWindow(window);
    return nullptr;
}

// ---- pictures of frames ------------------------------------------------------------------------------------------

// One that stays hidden, for as long as the process lives, if no window is open.
static bool OpenIfNeeded()
{
    static bool hasFailed = false;
    if (TheGraphics().IsOpen() || hasFailed)
        return !hasFailed;
    std::string problem;
    hasFailed = !OpenWindow("", 16, 16, true, problem);
    if (hasFailed)
        LogError("Can't draw: " + problem);
    return !hasFailed;
}

Raster DrawOffscreen(const std::function<void(Batch& batch)>& gather, int width, int height)
{
    if (!OpenIfNeeded())
        return {};
    Atlas& atlas = TheAtlas();
    atlas.SetPixelsPerUnit(std::min(static_cast<float>(width) / kCanvas.x, static_cast<float>(height) / kCanvas.y));
    atlas.NextFrame(true);
    static Batch batch;
    batch.Begin();
    gather(batch);
    atlas.Finish(kLongestLoad);
    const int target = TheGraphics().AddTexture(width, height);
    TheGraphics().Draw(batch, target, width, height, TheScreenEffects());
    Raster picture = TheGraphics().Read(target);
    TheGraphics().DropTexture(target);
    return picture;
}

Raster DrawFrame(int width, int height) { return DrawOffscreen(GatherFrame, width, height); }

bool SaveFrame(const std::filesystem::path& png, int width, int height)
{
    const Raster picture = DrawFrame(width, height);
    return picture.width > 0 && picture.SavePng(png);
}
