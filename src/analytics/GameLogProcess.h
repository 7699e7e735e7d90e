#pragma once

#include "engine/core/Component.h"

#include <string>
#include <string_view>
#include <vector>

// The play log of developers: every notable step of a journey is a row in a sheet of theirs. It is kept only where
// cheats are allowed and the settings say where the sheets are.
class GameLogProcess : public Component
{
public:
    static inline GameLogProcess* instance = nullptr; // null while its scene isn't loaded

    void StartLog(); // a new sheet, for a journey that begins or goes on
    void SendLog(std::string_view content, std::string_view content2, bool autoAddInfo);
    int WaitingCount() const { return static_cast<int>(sendLogList.size()); }
    bool IsWaiting() const { return recvWait || !sendLogList.empty(); } // rows aren't sent yet, or not yet answered

    int restartCount = 0; // journeys that were left or continued in this scene

    void OnCreate() override { instance = this; }
    void Update() override;
    void OnDestroy() override;

private:
    static bool IsOn();
    void SendRows();
    void Send(std::vector<std::pair<std::string, std::string>> form);

    std::string logfilename;
    std::vector<std::string> sendLogList; // oldest first
    bool recvWait = false;
    double gameStartTime = 0;
};
