#include "screens/Notices.h"

#include "engine/core/Text.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/StoryState.h"
#include "runstate/UserDataManager.h"
#include "screens/WindowNotice_Relic.h"

// ---- titles and relics --------------------------------------------------------------------------------------------

bool Notices::ShowAppellation()
{
    if (!UserDataManager::sInstance || Run().addAppellationNoticeList.empty())
        return false;
    const AppellationNoticeText notice = Run().addAppellationNoticeList.front();
    Run().addAppellationNoticeList.erase(Run().addAppellationNoticeList.begin());
    if (notice.getRelicID.empty() || !WindowNotice_Relic::sInstance)
        return false;
    WindowNotice_Relic::sInstance->Show(notice.getRelicID);
    return true;
}

// ---- achievements -------------------------------------------------------------------------------------------------

RoutineHandle Notices::ViewNewAchievement()
{
    if (!sInstance)
        return {};
    if (sInstance->achievements.IsDone())
        sInstance->achievements = sInstance->StartRoutine(sInstance->coNewAchievement());
    return sInstance->achievements;
}

Routine Notices::coNewAchievement() { co_return; }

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
        if (WindowMessageBox::sInstance)
        {
            const GameDataManager& texts = GameDataManager::Instance();
            const std::string name = texts.CheckAndSetLanguageStr(soldier->originalGameData->name);
            WindowMessageBox::sInstance->Show(Format(texts.GetText("text_noroom_unit"), name));
            co_await While([] { return ::IsShown<WindowMessageBox>(); });
        }
        std::erase(Run().discardUnit, soldier);
        co_await NextFrame();
    }
    if (std::exchange(closesStory, false) && StoryShown().isShown)
        RunHostNow().RequestStoryEncounter_End();
}

// -------------------------------------------------------------------------------------------------------------------

bool Notices::IsShown()
{
    const bool isRunning = sInstance && (!sInstance->achievements.IsDone() || !sInstance->discards.IsDone());
    return isRunning || ::IsShown<WindowNotice_Relic>();
}

void Notices::OnCreate() { sInstance = this; }
void Notices::OnDestroy()
{
    if (sInstance == this)
        sInstance = nullptr;
}
