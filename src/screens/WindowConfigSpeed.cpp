/*
 * Sets the graphics by single toggles or by three ready choices. While the window is open the
 * toggles alone hold what is chosen: OnEnable fills them from the stored settings, the preset
 * buttons only move them, and Update marks the preset that they match. Hide reads them back
 * through Chosen and hands them to Apply. The static functions need no window; they work on the
 * stored settings directly.
 */
#include "screens/WindowConfigSpeed.h"

#include "battle/GameProcess.h"
#include "engine/ui/Button.h"
#include "gamedata/GameDataManager.h"
#include "runstate/RunHost.h"
#include "screens/GraphicsSettings.h"
#include "screens/Options.h"

// In the order of frames per second, bloom, fog and other effects: normal is 30 frames without
// bloom, but with the other two.
static constexpr GraphicsSettings kHigh{50, true, true, true}, kNormal{30, false, true, true},
    kLow{30, false, false, false};

// ---- the ready choices -------------------------------------------------------------------------------------------

static void Apply(const GraphicsSettings& settings)
{
    // Stored first, since none of the calls below is handed the settings.
    settings.Store();
    ProcesSpecConfig();
    Tell(&Options::Refresh);
    // Outside a battle there is nothing more to refresh.
    if (GameProcess::sInstance)
        GameProcess::sInstance->RefreshLowSpec();
}

void WindowConfigSpeed::SetConfig_High() { Apply(kHigh); }
void WindowConfigSpeed::SetConfig_Normal() { Apply(kNormal); }
void WindowConfigSpeed::SetConfig_Fast() { Apply(kLow); }

bool WindowConfigSpeed::IsSetGraphic_High()
{
    GraphicsSettings stored = GraphicsSettings::Stored();
    // A stored 60 is compared as 50 and can be high; 45 stays 45 and can't.
    stored.framesPerSecond = std::min(stored.framesPerSecond, kHigh.framesPerSecond); // more is high, too
    return stored == kHigh;
}
bool WindowConfigSpeed::IsSetGraphic_Normal() { return GraphicsSettings::Stored() == kNormal; }
bool WindowConfigSpeed::IsSetGraphic_Low() { return GraphicsSettings::Stored() == kLow; }

std::string WindowConfigSpeed::NameOfSettings()
{
    // The three choices differ from each other, so at most one matches. Any other mix gets the
    // last name.
    return GameDataManager::Instance().GetText(IsSetGraphic_High()     ? "text_Graphic_High"
                                               : IsSetGraphic_Normal() ? "text_Graphic_Normal"
                                               : IsSetGraphic_Low()    ? "text_Graphic_Low"
                                                                       : "text_Graphic_Etc");
}

// ---- the window --------------------------------------------------------------------------------------------------

void WindowConfigSpeed::Show()
{
    PlayClickSound();
    object->SetActive(true);
}

void WindowConfigSpeed::OnEnable() { ShowSettings(GraphicsSettings::Stored()); }

void WindowConfigSpeed::Update()
{
    for (const auto& [preset, settings] :
         {std::pair(preset_Fast, kLow), std::pair(preset_Normal, kNormal), std::pair(preset_High, kHigh)})
    {
        // Asked anew in each frame, so the mark also follows toggles that are moved by hand, and
        // goes out when the mix fits no preset.
        const std::string_view look = settings == Chosen() ? "input-active" : "button-normal";
        // The picture is set only when it changes, not in every frame.
        if (preset->normalPicture != look)
            preset->SetNormalPicture(look);
    }
}

void WindowConfigSpeed::ShowSettings(const GraphicsSettings& settings)
{
    // Rates in between go to the next lower toggle: 45 shows as the middle one and is read back by
    // Chosen as 40. Below 40 it is the lowest.
    const int rate = settings.framesPerSecond;
    (rate >= 50 ? toggle_FPS60 : rate >= 40 ? toggle_FPS45 : toggle_FPS30)->Set(true);
    (settings.bloom ? toggle_Bloom : toggle_Bloom_Off)->Set(true);
    (settings.fog ? toggle_Fog : toggle_Fog_Off)->Set(true);
    (settings.otherEffects ? toggle_OtherGraphic : toggle_OtherGraphic_Off)->Set(true);
}

GraphicsSettings WindowConfigSpeed::Chosen() const
{
    return {toggle_FPS60->Value()   ? 50
            : toggle_FPS45->Value() ? 40
                                    : 30,
            toggle_Bloom->Value(), toggle_Fog->Value(), toggle_OtherGraphic->Value()};
}

void WindowConfigSpeed::OnClick_Fast()
{
    PlayClickSound();
    ShowSettings(kLow);
}

void WindowConfigSpeed::OnClick_Normal()
{
    PlayClickSound();
    ShowSettings(kNormal);
}

void WindowConfigSpeed::OnClick_High()
{
    PlayClickSound();
    ShowSettings(kHigh);
}

void WindowConfigSpeed::Hide()
{
    PlayClickSound();
    object->SetActive(false);
    // The back key ends here as well, so there is no way out through it that drops the choice.
    Apply(Chosen());
}

bool WindowConfigSpeed::OnBackKey()
{
    Hide();
    return true;
}

void WindowConfigSpeed::Describe(TypeBuilder<WindowConfigSpeed>& type)
{
    FIELDS(type, toggle_FPS30, toggle_FPS45, toggle_FPS60, toggle_Bloom, toggle_Fog, toggle_OtherGraphic,
           toggle_Bloom_Off, toggle_Fog_Off, toggle_OtherGraphic_Off, preset_Fast, preset_Normal, preset_High);
    HANDLERS(type, Show, Hide, OnClick_Fast, OnClick_Normal, OnClick_High);
}
