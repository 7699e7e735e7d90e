#include "Views.h"

#include "Onlooker.h"
#include "StopSight.h"
#include "engine/core/Engine.h"
#include "engine/sound/Audio.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/WindowManager.h"
#include "frontend/TutorialManager.h"
#include "runstate/ExploreState.h"
#include "runstate/TutorialState.h"
#include "screens/WeatherView.h"
#include "screens/band/UnitListScreen.h"
#include "screens/band/UnitPosScreen.h"
#include "screens/band/UnitPosScreen_ManyUnit.h"
#include "screens/camp/RepairMenu.h"
#include "screens/forge/UpgradeScreen.h"
#include "screens/map/MapScreen.h"
#include "screens/march/March_Unit.h"
#include "screens/stores/StoreMenu.h"
#include "story/Window_StoryEncounter.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

static constexpr const char* kButtons[] = {"UI2_Button_Map", "UI2_Button_Upgrade", "UI2_Button_UnitList",
                                           "UI2_Button_Config", "button_Repair"};

Views::Place Views::WhereHeIs()
{
    const ExploreState& state = Explore();
    if (IsShown<UnitPosScreen_ManyUnit>()) // somebody has to go
        return Place::Road;
    if (state.phase == Phase::Orders)
        return state.moveAndNoCamping() ? Place::Road : Place::Camp;
    if (state.playing == Playing::Battle)
        return Place::Road;
    if (StoreMenu::shown)
        return Place::Store;
    const bool waits = IsShown<Window_StoryEncounter>() && !Window_StoryEncounter::sInstance->OpenChoices().empty();
    return waits ? Place::Story : Place::Road;
}

// Over that place, but for what goes by itself
static bool IsSomethingOpen(Views::Place place)
{
    const bool isAtCamp = place == Views::Place::Camp;
    const auto isOver = [&](const Object* window) {
        return window->IsActive() && !window->Name().starts_with("WindowNotice") &&
               window->Name() != "Window_Autosave" && (isAtCamp || window->Name() != "Window_StoryEncounter");
    };
    return std::ranges::any_of(WindowManager::instance->object->Children(), isOver) || IsShown<MapScreen>() ||
           IsShown<UpgradeScreen>() || IsShown<UnitPosScreen>() || IsShown<UnitListScreen>() || IsShown<RepairMenu>() ||
           (isAtCamp && StoreMenu::shown);
}

bool Views::GoBack(const Onlooker& onlooker)
{
    constexpr int kDeepest = 8;
    const Place place = WhereHeIs();
    for (int i = 0; i < kDeepest && Tutorial().currentPage && TutorialManager::Instance; ++i)
    {
        TutorialManager::Instance->OnClick_BesideLight();
        onlooker.Wait(1);
    }
    for (int i = 0; i < kDeepest && WhereHeIs() == place && IsSomethingOpen(place); ++i)
    {
        onlooker.host.Key("Escape");
        onlooker.Wait(1);
    }
    return place != Place::Road && WhereHeIs() == place && !IsSomethingOpen(place);
}

// What moves or comes and goes by itself is left out.
static bool IsSteady(const Object& object)
{
    static const std::set<std::string> passing{"TextInfo",        "Campfire",        "CampfireManager",
                                               "ConsoleManager",  "needRest",        "upgradeAble",
                                               "noSwordNoArcher", "TutorialManager", "Window_Autosave"};
    return !passing.contains(object.Name()) && !object.Name().starts_with("WindowNotice") && !object.Get<March_Unit>();
}

static void Note(const Object& object, const std::string& above, std::multiset<std::string>& seen)
{
    constexpr float kSeen = 0.05f, kSteps = 50;
    const auto* widget = object.Get<Widget>();
    if (!object.IsActive() || !IsSteady(object) || (widget && widget->Alpha() < kSeen))
        return;
    const std::string path = above + "/" + (object.Name().starts_with("site_") ? "site" : object.Name());
    if (const auto* label = object.Get<Label>(); label && !label->Text().empty())
        seen.insert(path + " \"" + label->Text() + "\"");
    if (const auto* sprite = object.Get<Sprite>(); sprite && !sprite->Picture().empty())
        seen.insert(Format("{0} {1} {2}", path, sprite->Picture(), std::lround(sprite->FillAmount() * kSteps)));
    for (const Object* child : object.Children())
        Note(*child, path, seen);
}

static std::multiset<std::string> WhatIsSeen()
{
    std::multiset<std::string> seen;
    for (const Object* root : RootObjects())
        Note(*root, "", seen);
    return seen;
}

// The march beside the fire, the weather and its sounds
static std::multiset<std::string> WhatIsAbout()
{
    constexpr float kSeen = 0.05f;
    const auto place = StopSight::Picture();
    std::multiset<std::string> seen(place.begin(), place.end());
    for (const March_Unit* figure : FindComponents<March_Unit>())
        if (figure->alpha() > kSeen && !figure->IsLeaving())
            seen.insert("on the road: " + figure->MarchKey());
    const WeatherView& weather = *WeatherView::sInstance;
    for (const auto& [name, isSeen] :
         {std::pair{"rain", weather.viewRain}, {"wind", weather.viewWind}, {"evil", weather.viewEvil}})
        if (isSeen)
            seen.insert(name);
    for (const char* sound : {"Rain", "WindAmb", "NormalAmb"})
        if (Audio::IsLooping(sound))
            seen.insert(std::string("sound of ") + sound);
    return seen;
}

// Stories are written letter by letter.
static std::multiset<std::string> WhatStays(const Onlooker& onlooker)
{
    constexpr int kLongest = 20; // looks
    std::multiset<std::string> last, seen = WhatIsSeen();
    for (int i = 0; i < kLongest && seen != last; ++i)
    {
        onlooker.Wait(1);
        last = std::exchange(seen, WhatIsSeen());
    }
    return seen;
}

std::optional<Views> Views::Of(const Onlooker& onlooker)
{
    Views views;
    const Place place = WhereHeIs();
    views.screens["the place"] = WhatStays(onlooker);
    views.screens["the road"] = WhatIsAbout();
    for (const char* button : kButtons)
    {
        if (!onlooker.host.Click(button))
            continue;
        onlooker.Wait(2);
        views.screens[button] = WhatIsSeen();
        if (!GoBack(onlooker) || WhereHeIs() != place)
            return {};
        onlooker.Wait(1);
    }
    return views;
}

std::string Views::DifferenceTo(const Views& later) const
{
    for (const auto& [screen, before] : screens)
    {
        const auto found = later.screens.find(screen);
        if (found == later.screens.end())
            return screen + " can't be opened any more";
        std::vector<std::string> gone, come;
        std::ranges::set_difference(before, found->second, std::back_inserter(gone));
        std::ranges::set_difference(found->second, before, std::back_inserter(come));
        if (!gone.empty() || !come.empty())
            return Format("{0} showed {1}, and shows {2}", screen, gone.empty() ? "less" : gone.front(),
                          come.empty() ? "less" : come.front());
    }
    return "";
}
