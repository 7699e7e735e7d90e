#include "Traveller.h"

#include "area/PlayData_Area.h"
#include "engine/core/Random.h"
#include "engine/ui/Label.h"
#include "explore/Journey.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Place.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"
#include "screens/WindowBattleResult.h"
#include "story/Window_StoryEncounter.h"

#include <algorithm>
#include <vector>

void Traveller::Act()
{
    if (AnswerWindows() || Explore().moveAndNoCamping() || Explore().phase != Phase::Orders)
        return;
    BuyUpgrades();
    if (kind != Kind::Greedy)
        CareForParty();
    if (VisitPlace())
        return;
    if (PlayData_SiteInArea* way = ChooseWay())
        Explore().nextTargetSite = way;
    Journey::sInstance->OnClickNext(false);
}

bool Traveller::AnswerWindows()
{
    if (IsShown<WindowMessageBox>())
    {
        WindowMessageBox& box = *WindowMessageBox::sInstance;
        const bool isQuestion = box.labelText_Button_Yes->object->IsActive();
        isQuestion ? box.OnClick_Yes() : box.OnClick_Hide();
        return true;
    }
    if (IsShown<WindowBattleResult>())
    {
        WindowBattleResult::sInstance->OnClickClose();
        return true;
    }
    if (IsShown<Window_StoryEncounter>())
    {
        ChooseInStory();
        return true;
    }
    return false;
}

void Traveller::BuyUpgrades()
{
    for (const auto& [name, levels] : GameDataManager::Instance().upgradeDict)
        if (Run().AbleUpgrade(name, false))
            Run().Upgrade(name, Run().GetUpgradeLv(name) + 1, false, false);
}

// The greedy pay as little as they can; the others are curious.
void Traveller::ChooseInStory() const
{
    Window_StoryEncounter& story = *Window_StoryEncounter::sInstance;
    const std::vector<std::size_t> open = story.OpenChoices();
    if (open.empty())
        return;
    const auto any = static_cast<std::size_t>(LookRandom().Int(0, static_cast<int>(open.size())));
    const auto price = [&](std::size_t choice) { return story.PriceOf(choice); };
    story.OnClickButton(kind == Kind::Greedy ? *std::ranges::min_element(open, {}, price) : open[any]);
}

// Potions go to the fallen first.
void Traveller::CareForParty()
{
    for (const auto& unit : Run().unitList)
        if (unit->hp() == 0)
            Run().UseHeal2(*unit);
    int missing = 0;
    for (const auto& unit : Run().unitList)
        missing += unit->hp() * 2 < unit->maxHP();
    if (missing > 1 && Run().potion() > 0 && !Run().IsNeedRevivalHeal())
        Run().UseHealAllUnit();
}

bool Traveller::VisitPlace()
{
    const auto place = Explore().currentPlace;
    const int here = Explore().currentSite->uniqueInstanceID;
    if (!place || kind == Kind::Greedy)
        return false;
    if (std::exchange(visitedAt, here) != here)
        button = 0;
    const std::string* encounters[] = {&place->button1EncounterID, &place->button2EncounterID,
                                       &place->button3EncounterID, &place->button4EncounterID};
    const std::vector<std::string>* before[] = {
        &place->button1_beforeEncounterList, &place->button2_beforeEncounterList, &place->button3_beforeEncounterList,
        &place->button4_beforeEncounterList};
    while (button < 4)
    {
        const int pressed = button++;
        if (encounters[pressed]->empty())
            continue;
        const std::vector<std::string> first = *before[pressed];
        Journey::sInstance->PlayEncounter_OnlyPlace(first, std::string(*encounters[pressed]));
        return true;
    }
    return false;
}

// The careful stay on the main road, the greedy leave it wherever they can.
PlayData_SiteInArea* Traveller::ChooseWay() const
{
    const PlayData_SiteInArea& here = *Explore().currentSite;
    std::vector<PlayData_SiteInArea*> side, all;
    for (PlayData_SiteInArea* way : {here.subRoute_Up, here.subRoute_Down})
        if (way)
            side.push_back(way);
    all = side;
    if (here.nextSite)
        all.push_back(here.nextSite);
    if (all.empty() || (kind == Kind::Careful && here.nextSite))
        return here.nextSite;
    const auto& from = kind == Kind::Greedy && !side.empty() ? side : all;
    return from[static_cast<std::size_t>(LookRandom().Int(0, static_cast<int>(from.size())))];
}
