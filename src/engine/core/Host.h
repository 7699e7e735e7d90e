#pragma once

#include "engine/core/Files.h"
#include "engine/core/Vector.h"

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <string>

// The headless host: the whole engine without window, sound and waiting, on a virtual clock. Scenario tests, the
// picture tool and balance runs use it; the game's window drives the same frame.
class Host
{
public:
    struct Options
    {
        Folders folders = GameFolders();
        bool settingsInMemory = true;
        bool drawing = false; // pictures on request need it
        int width = 720, height = 1280;
        std::uint64_t seed = 1;
    };
    Host();
    explicit Host(Options options);
    ~Host();

    void Step(int frames = 1, float seconds = 1 / 50.0f);
    // Steps until the condition holds; false after the given time.
    bool StepUntil(const std::function<bool()>& done, float longest = 60, float seconds = 1 / 50.0f);

    // Input, in canvas units (origin in the centre, y up). Taken up by the next frame.
    void Press(Vec2 at, int finger = 0);
    void Move(Vec2 to, int finger = 0);
    void Release(Vec2 at, int finger = 0);
    void Click(Vec2 at);                     // press, a frame, release, a frame
    bool Click(std::string_view objectName); // the middle of a widget's touch area; false if it can't be hit
    void Key(std::string_view key);          // "Escape", "Return", "F1" …, down for one frame
    void Type(std::string_view text);
    void Focus(bool focused);
    void Pause(bool paused); // as when a phone puts the game into the background
    bool HasQuit() const;

    // The frame as it would be shown now.
    bool SavePicture(const std::filesystem::path& png);

private:
    struct State;
    std::unique_ptr<State> state;
};
