#include "Detours.h"

#include "../players/Breaches.h"
#include "../players/RandomHand.h"
#include "Onlooker.h"
#include "Reload.h"
#include "Views.h"
#include "engine/core/Engine.h"
#include "framework/Localize.h"
#include "framework/WindowMessageBox.h"
#include "frontend/Lobby.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"
#include "screens/WindowConfig.h"
#include "screens/WindowRelicInfo.h"
#include "screens/march/March_Unit.h"
#include "screens/stores/StoreMenu.h"

#include <algorithm>
#include <iterator>

namespace {

constexpr float kSettled = 8; // seconds after which nothing comes by itself any more

bool Nothing(const Onlooker&) { return true; }
bool SaveAndContinue(const Onlooker&) { return GoesOnUnchanged(); }

bool IsAtTitle() { return Lobby::Instance && Lobby::Instance->object->IsActive(); }

// A player chooses his language at the title.
bool LeaveAndSpeak(eLanguages language, const Onlooker& onlooker)
{
    constexpr float kLongest = 20;
    const Views::Place place = Views::WhereHeIs();
    if (!SaveLoadHelper::Save(true, SaveLoadHelper::kSlot))
        return true; // nothing is saved here
    WindowConfig::sInstance->Show();
    WindowConfig::sInstance->Restart();
    if (!onlooker.host.StepUntil(IsAtTitle, kLongest))
        return false;
    ChangeLanguage(language);
    Lobby::Instance->OnChangeLanguage();
    onlooker.Wait(kSettled);
    for (int i = 0; i < kLongest && IsAtTitle(); ++i)
    {
        IsShown<WindowMessageBox>() ? WindowMessageBox::sInstance->OnClick_Hide() : Lobby::Instance->OnClick_Continue();
        onlooker.Wait(1);
    }
    return onlooker.host.StepUntil([place] { return Views::WhereHeIs() == place; }, kLongest);
}

bool LeaveAndComeBack(const Onlooker& onlooker)
{
    return LeaveAndSpeak(GameDataManager::Instance().selectLanguage, onlooker);
}

bool ReadInOtherLanguages(const Onlooker& onlooker)
{
    constexpr int kFrames = 50;
    const eLanguages own = GameDataManager::Instance().selectLanguage;
    for (const auto& [name, language] : EnumNames<eLanguages>::list)
    {
        ChangeLanguage(language);
        onlooker.host.Step(kFrames);
    }
    ChangeLanguage(own);
    return true;
}

struct Detour
{
    const char* rule;
    bool (*take)(const Onlooker&); // false: there was no way back
};

// Stories aren't saved: whoever leaves one comes back to the camp before it.
constexpr Detour kDetours[] = {
    {"Who looks at all screens again sees the same", Nothing},
    {"Who has read another language finds all as it was", ReadInOtherLanguages},
    {"Who saves and continues finds all as it was", SaveAndContinue},
    {"Who leaves and comes back finds all as it was", LeaveAndComeBack},
};

std::size_t KindsAt(Views::Place place) { return place == Views::Place::Story ? 2 : std::size(kDetours); }

// One for the road, of all that there are. What can't be used here is given back.
void UseAnyRelic(int which)
{
    const auto countOf = [](const std::string& id) {
        return Run().hasRelic(id) ? (*Run().relicDict.Get(id))->count : 0;
    };
    std::vector<std::string> relics;
    for (const auto& [id, row] : GameDataManager::Instance().relicDict)
        if (!row->inBattle)
            relics.push_back(id);
    const std::string& id = relics[static_cast<std::size_t>(which) % relics.size()];
    const int had = countOf(id);
    Run().AddRelic(id, false, true); // nobody has found it
    WindowRelicInfo::sInstance->Show_Relic(*Run().relicDict.Get(id), id, false, {}, {});
    WindowRelicInfo::sInstance->OnClikc_ExecuteRelic();
    if (countOf(id) > had)
        Run().RemoveRelic(id);
}

// But for what ends the stay, and the ways on the map: one that was chosen isn't kept.
void TouchAnything(Host& host, int seed)
{
    constexpr float kFrame = 0.02f, kLongest = 20;
    const Views::Place place = Views::WhereHeIs();
    RandomHand hand(static_cast<std::uint64_t>(seed), {"Crash", "MainMenu", "moveButton", "Button_Next", "button_Move",
                                                       "button_Back", "Restart", "toTitle", "leave", "mapView"});
    for (float time = 0; time < kLongest && Views::WhereHeIs() == place; time += kFrame)
    {
        hand.Pass(host, kFrame);
        host.Step(1, kFrame);
    }
    hand.Lift(host);
    // What was touched last answers, too.
    host.Step();
    if (place == Views::Place::Store && Views::WhereHeIs() == place) // nothing is marked any more
        StoreMenu::shown->Show(StoreMenu::shown->storeData);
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

void TakeDetour(const Onlooker& onlooker, Breaches& breaches, int which)
{
    constexpr int kRelicEvery = 5; // camp
    const Views::Place place = Views::WhereHeIs();
    const Detour& detour = kDetours[static_cast<std::size_t>(which) % KindsAt(place)];
    if (place == Views::Place::Camp && which % kRelicEvery == 0)
        UseAnyRelic(which / kRelicEvery);
    if (place != Views::Place::Story)
        TouchAnything(onlooker.host, which);
    onlooker.Wait(kSettled);
    if (Views::WhereHeIs() != place || !Views::GoBack(onlooker))
        return; // a story or a deed is told first
    const std::string who = Explore().encounter.empty() ? "the camp" : Explore().encounter;
    if (const std::string amiss = WhoIsAmiss(); !amiss.empty() && place != Views::Place::Store)
        breaches.Tell("The whole band is there", who, amiss);
    const auto before = Views::Of(onlooker);
    if (!before)
        return breaches.Tell("Escape closes what is open", who, "it didn't");
    if (!detour.take(onlooker))
        return breaches.Tell(detour.rule, who, "there was no way back");
    onlooker.Wait(kSettled);
    const auto after = Views::GoBack(onlooker) ? Views::Of(onlooker) : std::nullopt;
    const std::string difference = after ? before->DifferenceTo(*after) : "he is somewhere else";
    if (!difference.empty())
        breaches.Tell(detour.rule, who, difference);
    if (detour.take == LeaveAndComeBack) // and goes on in another one
    {
        const auto& languages = EnumNames<eLanguages>::list;
        LeaveAndSpeak(languages[static_cast<std::size_t>(which) / std::size(kDetours) % languages.size()].second,
                      onlooker);
    }
}
