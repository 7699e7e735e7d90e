#include "screens/Notices.h"

#include "gamedata/GameDataManager.h"
#include "persistence/AchievementManager.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/StoryState.h"
#include "runstate/UserDataManager.h"
#include "screens/MarchViews.h"
#include "screens/WindowAppellation.h"
#include "screens/WindowNoticeAchievement.h"
#include "screens/WindowNotice_Relic.h"
#include "screens/band/UnitPosScreen_ManyUnit.h"

// ---- titles and relics --------------------------------------------------------------------------------------------

bool Notices::ShowAppellation()
{
    if (!UserDataManager::sInstance)
        return false;
    if (Run().addAppellationNoticeList.empty())
    {
        AchievementManager::Instance().CheckAndProcessInStoryEncounter(); // told the next time
        return false;
    }
    const AppellationNoticeText notice = Run().addAppellationNoticeList.front();
    Run().addAppellationNoticeList.erase(Run().addAppellationNoticeList.begin());
    const bool isTitle = notice.getRelicID.empty();
    if (isTitle ? !WindowAppellation::sInstance : !WindowNotice_Relic::sInstance)
        return false;
    if (isTitle && WindowNotice_Relic::sInstance)
        WindowNotice_Relic::sInstance->object->SetActive(false);
    if (!isTitle && WindowAppellation::sInstance)
        WindowAppellation::sInstance->object->SetActive(false);
    if (isTitle)
        WindowAppellation::sInstance->Show(notice, 0);
    else
        WindowNotice_Relic::sInstance->Show(notice.getRelicID);
    return true;
}

// ---- achievements -------------------------------------------------------------------------------------------------

RoutineHandle Notices::ViewNewAchievement()
{
    if (!sInstance)
        return {};
    if (sInstance->achievements.IsDone())
        sInstance->achievements = sInstance->StartRoutine(coNewAchievement());
    return sInstance->achievements;
}

Routine Notices::coNewAchievement()
{
    AchievementManager& achievements = AchievementManager::Instance();
    while (!achievements.newClearAchievementList.empty())
    {
        const std::string id = achievements.newClearAchievementList.front();
        const auto row = GameDataManager::Instance().GetAchievement(id, false);
        const bool isTold = row && !row->successAlertText.empty();
        if (isTold)
        {
            co_await Seconds(0.3f);
            ShowAchievement(*row);
        }
        achievements.RemoveNewClearAchievement(id); // also for who leaves while it is there
        if (isTold)
            co_await While(IsAchievementShown);
    }
}

void Notices::ShowAchievement(const OriginalGameData_Achievement& row)
{
    if (row.viewAchievementWindow && WindowNoticeAchievement::sInstance)
        WindowNoticeAchievement::sInstance->Show(row.successAlertText, 3);
    else if (!row.viewAchievementWindow && WindowNoticeMainAchievement::sInstance)
        WindowNoticeMainAchievement::sInstance->Show(row.successAlertIcon, row.successAlertText, 4);
}

bool Notices::IsAchievementShown()
{
    return ::IsShown<WindowNoticeAchievement>() || ::IsShown<WindowNoticeMainAchievement>();
}

// ---- soldiers without a place -------------------------------------------------------------------------------------

bool Notices::RefreshNewUnitAndDiscard(bool closeWindowStoryEncounter)
{
    if (!sInstance || !UserDataManager::sInstance || Run().discardUnit.empty())
        return false;
    sInstance->closesStory = sInstance->closesStory || closeWindowStoryEncounter;
    if (sInstance->discards.IsDone())
        sInstance->discards = sInstance->StartRoutine(sInstance->coRefreshNewUnitAndDiscard());
    return true;
}

Routine Notices::coRefreshNewUnitAndDiscard()
{
    while (!Run().discardUnit.empty())
    {
        const auto soldier = Run().discardUnit.front();
        if (!Run().IsPartyFull()) // somebody left meanwhile
        {
            Run().CreateUnit(soldier->originalUnitDataID);
            Tell(&MarchWatcher::ApplyMarch2);
        }
        else if (UnitPosScreen_ManyUnit::sInstance)
        {
            UnitPosScreen_ManyUnit::sInstance->Show(soldier->originalUnitDataID, nullptr);
            co_await While([] { return ::IsShown<UnitPosScreen_ManyUnit>(); });
        }
        Run().TurnAway(soldier);
        co_await NextFrame();
    }
    if (std::exchange(closesStory, false) && StoryShown().isShown)
        RunHostNow().RequestStoryEncounter_End();
}

// -------------------------------------------------------------------------------------------------------------------

bool Notices::IsShown() { return (sInstance && !sInstance->achievements.IsDone()) || CoversScreen(); }

bool Notices::CoversScreen()
{
    const bool isDiscarding = sInstance && !sInstance->discards.IsDone();
    return isDiscarding || ::IsShown<WindowNotice_Relic>() || ::IsShown<WindowAppellation>();
}

void Notices::OnCreate() { sInstance = this; }
void Notices::OnDestroy()
{
    if (sInstance == this)
        sInstance = nullptr;
}
