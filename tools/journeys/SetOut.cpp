/*
 * Gets a journey under way by pressing the lobby's own buttons and letting the host step in
 * between, so that windows can open and close. One way begins a new run with a road and modes, the
 * other continues the saved one. Both count as done when the lobby exists but is no longer active.
 */
#include "SetOut.h"

#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/ui/HitArea.h"
#include "framework/WindowMessageBox.h"
#include "frontend/Lobby.h"
#include "frontend/LobbyStartGameModeSelect.h"
#include "frontend/LobbyStartHard.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "runstate/Counting.h"
#include "runstate/GameModes.h"
#include "runstate/UserDataManager.h"
#include "screens/HardModeInfo.h"
#include "screens/NormalModeInfo.h"

#include <algorithm>
#include <vector>

static bool IsOnTheWay() { return Lobby::Instance && !Lobby::Instance->object->IsActive(); }

// Those that can be seen and are owned: the wanted ones, then from the one that the seed names on.
template <class Info>
static std::vector<Info*> Choices(const std::vector<Info*>& list, int seed, const std::vector<std::string>& wanted)
{
    std::vector<Info*> owned;
    for (Info* info : list)
        if (info->object->IsActive() && GameModes::HasMode(info->data->id))
            owned.push_back(info);
    // Guards the remainder against a division by zero. With A B C D and seed 6 the order becomes C
    // D A B; if B is wanted, B C D A, as the partition keeps the order of the rest. The seed has
    // to be zero or more.
    if (!owned.empty())
        std::ranges::rotate(owned, owned.begin() + seed % static_cast<int>(owned.size()));
    std::ranges::stable_partition(owned, [&](Info* info) { return Contains(wanted, info->data->id); });
    return owned;
}

static void Press(Component& entry) { entry.object->GetInChildren<HitArea>()->Click(); }

bool SetOut(Host& host, int seed, const Departure& departure)
{
    // Lessons have a fixed mode, so seed and modes play no part.
    if (departure.road == "Lessons")
    {
        const auto isOpen = [] { return Lobby::Instance && Lobby::Instance->panel_Top->object->IsActive(); };
        if (!host.StepUntil(isOpen, 10))
            return false;
        Lobby::Instance->OnClick_GameStart({"MODE_Tutorial"});
        return host.StepUntil(IsOnTheWay, 10);
    }
    static constexpr const char* kRoads[] = {"Normal", "Easy", "Hard"};
    const std::string road = departure.road == "Any" ? kRoads[seed % 3] : departure.road;
    // The click itself is the condition: it is tried again until the button takes it or the time
    // is up.
    if (!host.StepUntil([&] { return host.Click("buttonStart"); }, 5) || !host.Click("button_Start_" + road))
        return false;
    if (IsShown<WindowMessageBox>()) // the hard road asks those who don't know its end
        host.Click("labelText_Button_Yes");

    Lobby& lobby = *Lobby::Instance;
    ModePanel* panel = road == "Hard"   ? static_cast<ModePanel*>(lobby.panel_GameModeSelect_Hard)
                       : road == "Easy" ? lobby.panel_GameModeSelect_Easy
                                        : lobby.panel_GameModeSelect_Normal;
    const auto modes = Choices(panel->infoList, seed, departure.modes);
    // The hard road takes two modes, the others one. If fewer are owned, those are pressed.
    const std::size_t wanted = road == "Hard" ? 2 : 1;
    for (std::size_t i = 0; i < wanted && i < modes.size(); ++i)
        Press(*modes[i]);
    host.Step(30);
    host.Click("buttonStart");
    // Looked for only after the click, since cards count only while they are active; without any,
    // this step is left out.
    if (const auto cards = Choices(lobby.panel_Start_Hard->infoList, seed, departure.modes); !cards.empty())
        Press(*cards.front());
    host.Step();
    host.Click("buttonStart");
    const auto isChosen = [](const std::string& mode) { return Contains(Run().modeList, mode); };
    // Being on the way isn't enough: a wanted mode that wasn't owned or pressed is missing from
    // the run and makes this false.
    return host.StepUntil(IsOnTheWay, 10) && std::ranges::all_of(departure.modes, isChosen);
}

bool ContinueAtTitle(Host& host)
{
    constexpr int kLongest = 20; // seconds
    constexpr int kFrames = 50;  // of each
    const auto isAtTitle = [] { return Lobby::Instance && Lobby::Instance->panel_Top->object->IsActive(); };
    if (!host.StepUntil(isAtTitle, kLongest))
        return false;
    for (int i = 0; i < kLongest && !IsOnTheWay(); ++i)
    {
        // One press a round, then up to 50 frames for it to take effect. A message box is closed
        // first and the next round tries again. Both loops end as soon as the lobby is left, so
        // nothing is pressed after that.
        IsShown<WindowMessageBox>() ? WindowMessageBox::sInstance->OnClick_Hide() : Lobby::Instance->OnClick_Continue();
        for (int frame = 0; frame < kFrames && !IsOnTheWay(); ++frame)
            host.Step();
    }
    return IsOnTheWay();
}
