#include "screens/WindowConfig_InBattle.h"

#include "battle/GameProcess.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/SoundManager.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "runstate/UserDataManager.h"
#include "screens/WindowConfigSpeed.h"

void WindowConfig_InBattle::Show()
{
    const char* difficulty = ByDifficulty("text_Difficulty_Easy", "text_Difficulty_Normal", "text_Difficulty_Hard");
    label_Difficulty->SetText(GameDataManager::Instance().GetText(difficulty));
    sliderBGM->Set(SoundManager::instance().bgmVolume(), false);
    sliderSFX->Set(SoundManager::instance().soundVolume(), false);
    Refresh();
    object->SetActive(true);
}

void WindowConfig_InBattle::Refresh()
{
    if (label_GraphicSetting)
        label_GraphicSetting->SetText(WindowConfigSpeed::NameOfSettings());
}

void WindowConfig_InBattle::OnChangeBGMStatus() { SoundManager::instance().SetBgmVolume(sliderBGM->Value()); }
void WindowConfig_InBattle::OnChangeSFXStatus() { SoundManager::instance().SetSoundVolume(sliderSFX->Value()); }

void WindowConfig_InBattle::OnClick_Abandon()
{
    auto giveUp = [] {
        sInstance->Hide();
        GameProcess::sInstance->GameOver();
    };
    WindowMessageBox::sInstance->Show_YesNo(GameDataManager::Instance().GetText("text_battle_abandon"), giveUp);
}

bool WindowConfig_InBattle::OnBackKey()
{
    Hide();
    return true;
}

void WindowConfig_InBattle::Describe(TypeBuilder<WindowConfig_InBattle>& type)
{
    FIELDS(type, sliderBGM, sliderSFX, label_Difficulty, label_GraphicSetting);
    HANDLERS(type, Show, Hide, OnClick_Abandon, OnChangeBGMStatus, OnChangeSFXStatus);
}
