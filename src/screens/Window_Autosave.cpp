#include "screens/Window_Autosave.h"

#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/RunData.h"
#include "runstate/StoryState.h"
#include "runstate/TutorialState.h"
#include "screens/Notices.h"

#include <algorithm>

void Window_Autosave::Show_Ready()
{
    textMsg->object->SetActive(true);
    object->SetActive(true);
}

void Window_Autosave::Show(bool onlyProcess)
{
    object->SetActive(true);
    StartRoutine(SaveAndHide(onlyProcess));
}

void Window_Autosave::Hide() { object->SetActive(false); }

void Window_Autosave::Update()
{
    const bool isOtherOpen = std::ranges::any_of(
        object->Parent()->Children(), [this](const Object* window) { return window != object && window->IsActive(); });
    SetAlpha(isOtherOpen || Notices::IsShown() || Tutorial().currentPage ? 0 : 1);
}

// Its times are real ones: it must end also while the game stands still.
Routine Window_Autosave::SaveAndHide(bool onlyProcess)
{
    const auto playerData = ReadRun()->playerData;
    co_await NextFrame();
    co_await RealSeconds(playerData->autoSave_StartWaitTime);
    if (StoryShown().isShown)
    {
        Hide();
        co_return;
    }
    textMsg->object->SetActive(true);
    co_await NextFrame();

    const double end = RealTime() + playerData->autoSave_MinSaveTime;
    if (onlyProcess)
        SaveLoadHelper::ProcessSave();
    else
        SaveLoadHelper::Save(true, SaveLoadHelper::kSlot);
    co_await NextFrame();
    co_await Until([end] { return RealTime() >= end; });
    Hide();
}

void Window_Autosave::Describe(TypeBuilder<Window_Autosave>& type) { FIELDS(type, textMsg); }
