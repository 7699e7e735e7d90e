/*
 * Copies the stored sound volumes, the autosave choice and the difficulty into the controls of an
 * options window, and hands a changed control's value straight back to where it is stored.
 * ShowOptions fills the controls and ends in Refresh, which redraws the name of the graphics
 * settings alone.
 */
#include "screens/Options.h"

#include "engine/core/Type.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/SoundManager.h"
#include "gamedata/GameDataManager.h"
#include "persistence/AutoSave.h"
#include "runstate/UserDataManager.h"
#include "screens/WindowConfigSpeed.h"

void Options::ShowOptions()
{
    sliderBGM->Set(SoundManager::instance().bgmVolume(), false);
    sliderSFX->Set(SoundManager::instance().soundVolume(), false);
    // The autosave toggle and both labels may be unbound, so each is tested first; the two sliders
    // have no such test and must be bound.
    if (toggle_AutoSave)
        toggle_AutoSave->Set(AutoSave::IsAutoSave(), false);
    if (label_Difficulty)
        label_Difficulty->SetText(GameDataManager::Instance().GetText(
            ByDifficulty("text_Difficulty_Easy", "text_Difficulty_Normal", "text_Difficulty_Hard")));
    Refresh();
}

void Options::Refresh()
{
    if (label_GraphicSetting)
        label_GraphicSetting->SetText(WindowConfigSpeed::NameOfSettings());
}

void Options::OnChangeBGMStatus() { SoundManager::instance().SetBgmVolume(sliderBGM->Value()); }
void Options::OnChangeSFXStatus() { SoundManager::instance().SetSoundVolume(sliderSFX->Value()); }
void Options::OnChangeAutoSave() { AutoSave::SetAutoSave(toggle_AutoSave->Value()); }

void Options::Describe(TypeBuilder<Options>& type)
{
    FIELDS(type, sliderBGM, sliderSFX, toggle_AutoSave, label_GraphicSetting, label_Difficulty);
    HANDLERS(type, OnChangeBGMStatus, OnChangeSFXStatus, OnChangeAutoSave);
}
