/*
 * Runs a short battle with a fixed party, averages the frame rate and picks one of three speed
 * settings from it. Show() starts the routine coCheck(), which sets up the battle, samples it for
 * five seconds, ends it and calls Choose(). The hide button stays inactive until then, and the
 * back key goes by that button, so the window can't be closed while the battle runs.
 */
#include "screens/WindowSpeedCheck.h"

#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "screens/GraphicsSettings.h"
#include "screens/WindowConfigSpeed.h"

static constexpr float kMeasuredTime = 5, kWarmUp = 0.5f; // seconds

void WindowSpeedCheck::ShowLabels(const Label* one, const Label* other) const
{
    for (const Label* label : {label_Start, label_Progress, label_End})
        label->object->SetActive(label == one || label == other);
}

void WindowSpeedCheck::Show()
{
    object->SetActive(true);
    ShowLabels(label_Start);
    button_Hide->SetActive(false);
    StartRoutine(coCheck());
}

Routine WindowSpeedCheck::coCheck()
{
    GameProcess& battle = *GameProcess::sInstance;
    accum = 0;
    frames = 0;
    // Set before the battle is prepared. The routine later waits for this flag to be cleared by
    // code outside it, and goes on only after that.
    Explore().speedCheckMode = true;
    ProcesSpecConfig();
    battle.PreStartStage();
    co_await NextFrame();
    StartBattle();
    co_await NextFrame();

    ShowLabels(label_Start, label_Progress);
    const double start = RealTime();
    for (double time = 0; time <= kMeasuredTime; time = RealTime() - start)
    {
        // The first half second isn't sampled, though it counts towards the progress: 2.5 seconds
        // in, the label says 50%.
        if (time > kWarmUp)
            Measure();
        label_Progress->SetText(Format("{0}%", static_cast<int>(time / kMeasuredTime * 100)));
        co_await RealSeconds(LookRandom().Float(0.02f, 0.1f));
    }
    battle.EndBattle_SpeedCheckOnly();
    co_await While([] { return Explore().speedCheckMode; });

    battle.object->SetActive(false);
    ProcesSpecConfig();
    ShowLabels(label_End);
    Choose();
    button_Hide->SetActive(true);
    Run().Reset(); // what was used up is there again
}

// They belong to no run: whoever joins one may earn the player a game mode.
void WindowSpeedCheck::StartBattle()
{
    std::vector<std::shared_ptr<PlayData_Unit>> party;
    for (const char* id : {"Unit_Alisi", "Unit_Noel", "Unit_Joseph", "Unit_Hammer", "Unit_Kinnen", "Unit_Ivan"})
    {
        party.push_back(std::make_shared<PlayData_Unit>(id));
        party.back()->militiaPos = party.back()->originalGameData->type == eUnit_Type::MILITIA;
    }
    GameProcess::sInstance->object->SetActive(true);
    GameProcess::sInstance->StartBattle("speedCheck", true, party, true);
}

void WindowSpeedCheck::Measure()
{
    // A frame time of zero would make the rate infinite and spoil the average, so such a frame
    // isn't counted.
    if (UnscaledFrameTime() <= 0)
        return;
    accum += 1 / UnscaledFrameTime();
    ++frames;
}

void WindowSpeedCheck::Choose()
{
    constexpr float kEnoughForHigh = 35, kEnoughForNormal = 20;
    // This is the mean of the sampled rates: 25 ms and 50 ms give 40 and 20, so 30, which means
    // normal. Without samples the rate is 0 and the low setting is chosen.
    const float rate = frames > 0 ? accum / static_cast<float>(frames) : 0;
    auto choose = [this](const char* text, void (*set)()) {
        label_End->SetText(GameDataManager::Instance().GetText(text));
        set();
    };
    // An iPhone never gets the high setting; at 35 or more it falls through to normal.
    if (rate >= kEnoughForHigh && CurrentPlatform() != Platform::IPhone)
        choose("text_checkspeed_high", WindowConfigSpeed::SetConfig_High);
    else if (rate >= kEnoughForNormal)
        choose("text_checkspeed_normal", WindowConfigSpeed::SetConfig_Normal);
    else
        choose("text_checkspeed_low", WindowConfigSpeed::SetConfig_Fast);
}

void WindowSpeedCheck::Hide()
{
    PlayClickSound();
    object->SetActive(false);
    // Stored on closing, which is possible only once a setting has been chosen.
    GameSettings().SetInt("autoConfig", 1);
}

bool WindowSpeedCheck::OnBackKey()
{
    if (button_Hide->IsActive())
        Hide();
    return true; // it can't be left before its end
}

void WindowSpeedCheck::Describe(TypeBuilder<WindowSpeedCheck>& type)
{
    FIELDS(type, label_Start, label_Progress, label_End, button_Hide);
    HANDLERS(type, Hide);
}
