#include "Detours.h"

#include "../players/Breaches.h"
#include "../players/RandomHand.h"
#include "Reload.h"
#include "Views.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "framework/Localize.h"
#include "framework/WindowMessageBox.h"
#include "frontend/Lobby.h"
#include "gamedata/GameDataManager.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"
#include "screens/WindowConfig.h"
#include "screens/march/March_Unit.h"

#include <algorithm>
#include <iterator>

namespace {

constexpr float kSettled = 8; // seconds after which nothing comes by itself any more

void Wait(Host& host, float seconds) { host.Step(static_cast<int>(seconds * 50)); }

bool Nothing(Host&) { return true; }
bool SaveAndContinue(Host&) { return GoesOnUnchanged(); }

bool IsAtTitle() { return Lobby::Instance && Lobby::Instance->object->IsActive(); }

bool LeaveAndComeBack(Host& host)
{
    constexpr float kLongest = 20;
    if (!SaveLoadHelper::Save(true, SaveLoadHelper::kSlot))
        return true; // nothing is saved here
    WindowConfig::sInstance->Show();
    WindowConfig::sInstance->Restart();
    if (!host.StepUntil(IsAtTitle, kLongest))
        return false;
    for (int i = 0; i < kLongest && IsAtTitle(); ++i)
    {
        IsShown<WindowMessageBox>() ? WindowMessageBox::sInstance->OnClick_Hide() : Lobby::Instance->OnClick_Continue();
        Wait(host, 1);
    }
    return host.StepUntil([] { return Views::WhereHeIs() == Views::Place::Camp; }, kLongest);
}

bool ReadInOtherLanguages(Host& host)
{
    const eLanguages own = GameDataManager::Instance().selectLanguage;
    for (const auto& [name, language] : EnumNames<eLanguages>::list)
    {
        ChangeLanguage(language);
        Wait(host, 1);
    }
    ChangeLanguage(own);
    return true;
}

struct Detour
{
    const char* rule;
    bool (*take)(Host&); // false: there was no way back
};

// Stories aren't saved, and those who leave a store come back to the camp before it.
constexpr Detour kDetours[] = {
    {"Who looks at all screens again sees the same", Nothing},
    {"Who has read another language finds all as it was", ReadInOtherLanguages},
    {"Who saves and continues finds all as it was", SaveAndContinue},
    {"Who leaves and comes back finds all as it was", LeaveAndComeBack},
};

std::size_t KindsAt(Views::Place place)
{
    return place == Views::Place::Camp ? std::size(kDetours) : place == Views::Place::Store ? 3 : 2;
}

// But for what ends the stay, and the ways on the map: one that was chosen isn't kept.
void TouchAnything(Host& host, int seed)
{
    constexpr float kFrame = 0.02f, kLongest = 20;
    RandomHand hand(static_cast<std::uint64_t>(seed), {"Crash", "MainMenu", "moveButton", "Button_Next", "button_Move",
                                                       "Restart", "toTitle", "leave", "mapView"});
    for (float time = 0; time < kLongest && Views::WhereHeIs() == Views::Place::Camp; time += kFrame)
    {
        hand.Pass(host, kFrame);
        host.Step(1, kFrame);
    }
    hand.Lift(host);
}

// Each soldier once
std::string WhoIsAmiss()
{
    const std::vector<March_Unit*> figures = FindComponents<March_Unit>();
    for (const auto& soldier : Run().unitList)
    {
        const auto times = std::ranges::count_if(figures, [&](const March_Unit* figure) {
            return figure->linkUnitPlayData == soldier && figure->alpha() > 0;
        });
        if (times != 1)
            return Format("{0} stands there {1} times", soldier->originalUnitDataID, times);
    }
    return "";
}

} // namespace

void TakeDetour(Host& host, Breaches& breaches, int which)
{
    const Views::Place place = Views::WhereHeIs();
    const Detour& detour = kDetours[static_cast<std::size_t>(which) % KindsAt(place)];
    if (place == Views::Place::Camp)
        TouchAnything(host, which);
    Wait(host, kSettled);
    if (Views::WhereHeIs() != place || !Views::GoBack(host))
        return; // a story or a deed is told first
    const std::string who = Explore().encounter.empty() ? "the camp" : Explore().encounter;
    if (const std::string amiss = WhoIsAmiss(); !amiss.empty())
        breaches.Tell("The whole band is there", who, amiss);
    const auto before = Views::Of(host);
    if (!before)
        return breaches.Tell("Escape closes what is open", who, "it didn't");
    if (!detour.take(host))
        return breaches.Tell(detour.rule, who, "there was no way back");
    Wait(host, kSettled);
    const auto after = Views::GoBack(host) ? Views::Of(host) : std::nullopt;
    const std::string difference = after ? before->DifferenceTo(*after) : "he is somewhere else";
    if (!difference.empty())
        breaches.Tell(detour.rule, who, difference);
}
