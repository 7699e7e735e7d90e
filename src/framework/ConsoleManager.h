#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"

#include <optional>
#include <string_view>

class Label;
class TextInput;
class TextList;
template <class T>
class TypeBuilder;

// The log for developers and testers, over the running game. It collects lines all the time, but is seen only where the
// setting "developer" is 1 and cheats are allowed.
class ConsoleManager : public Component
{
public:
    static inline bool noCheat = false;          // no developer features
    static inline bool noLinkRecentData = false; // runs keep the data that they were started with

    static ConsoleManager& instance(); // each scene's own, made at the first use
    static bool Exists();
    static bool IsAllowed(); // there is a developer at the screen
    void Init();             // hides it; once

    void Log(std::string_view text, bool addTime = true, std::optional<Colour> colour = {});
    void LogError(std::string_view text); // ConsoleLogError() leads here

    void HideLog();
    void ShowShortLog(); // the latest line
    void ShowLog();      // the whole window

    void OnClickFPSView();
    void OnClickLogView();
    void OnSubmit();
    void OnClick_GoGameDataLoaderScene();
    void LoadSafeModeScene();

    ~ConsoleManager() override;
    void OnCreate() override;
    void Update() override;
    static void Describe(TypeBuilder<ConsoleManager>& type);

    TextList* textList = nullptr; // without one only the latest line is kept
    Object* consoleWindow = nullptr;
    TextInput* input = nullptr;
    Label *labelLastLog = nullptr, *labelFPS = nullptr;

private:
    void ShowParts(bool window, bool lastLog);
    void ShowFrameRate();

    bool initCompelte = false;
    int countedFrames = 0; // since the frame rate was last shown
    double countedSince = 0;
};
