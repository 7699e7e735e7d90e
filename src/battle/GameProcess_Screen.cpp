#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "battle/hud/KeptTap.h"
#include "battle/hud/UICallUnit.h"
#include "battle/hud/UIRelicButton.h"
#include "battle/hud/UISkills2Info.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetTweens.h"
#include "framework/ConsoleManager.h"
#include "framework/TextInfo.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/KoreanParticles.h"
#include "gamedata/NameList.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/RunData.h"
#include "runstate/RunHost.h"
#include "runstate/TutorialState.h"
#include "units/Unit.h"

#include <algorithm>
#include <cmath>
#include <functional>

// What the battle writes on the screen. All of it may be missing.

static void Show(Object* object, bool on)
{
    if (object)
        object->SetActive(on);
}
static void Show(Component* part, bool on) { Show(part ? part->object : nullptr, on); }

static void Write(Label* label, std::string_view text)
{
    if (label)
        label->SetText(text);
}

static void Fill(Sprite* gauge, float share)
{
    if (gauge)
        gauge->SetFillAmount(share);
}

// What is left of a time; full where there is none.
static float ShareDone(float left, float whole) { return whole > 0 ? 1 - left / whole : 1; }

// --- In and out of scenes

// What is pressed in a scene is kept, so the buttons look as ever. Only the end heeds none.
void GameProcess::ShowHud(bool on)
{
    constexpr float kComes = 0.1f, kGoes = 0.3f, kFaint = 0.25f;
    const bool listens = on || !viewEndDirection;
    Show(hudCover, !on);
    if (panel_UI) // a battle begins without it
        TweenAlpha::Begin(*panel_UI->object, listens ? kComes : kGoes, listens ? 1 : kFaint);
    if (hudCover)
        on ? hudCover->Press() : hudCover->Forget();
}

void GameProcess::EndSkillChoice()
{
    if (skill2Button1)
        skill2Button1->HideViewButton();
    SetTimeScale(1);
}

void GameProcess::BeginScene()
{
    EndSkillChoice();
    Show(callBackButton, false);
    ShowHud(false);
}

void GameProcess::EndScene()
{
    ShowHud(!IsSceneRunning());
    if (!HasFocus())
        OnFocus(false); // who has left during the scene misses nothing
}

void GameProcess::StopScenes()
{
    for (RoutineHandle* scene : {&startScene, &nextWaveScene, &arrivalScene})
        scene->Stop();
    viewStartDirection = viewNextWaveDirection = viewSpawnUnitDirection = false;
    ShowBanner("");
}

void GameProcess::ShowBanner(std::string_view text)
{
    const bool isEnglish = GameDataManager::Instance().selectLanguage == eLanguages::ENGLISH;
    for (Label* label : {label_NextWave, label_NextWave2})
    {
        Write(label, text);
        Show(label, !text.empty() && (label == label_NextWave2) == isEnglish);
    }
}

void GameProcess::ShowBlack(bool on) { Show(sprite_Black, on); }

// --- When a battle begins

void GameProcess::RefreshScreen()
{
    const bool allowBack = currentBattleStagedata->allowBack;
    const auto& relics = ReadRun()->relicDict;
    const bool hasRetreatRelic =
        std::ranges::any_of(relics, [](const auto& held) { return held.second->originalGameData->retreat; });
    Show(backButton, allowBack);
    Show(retreatButton, allowBack && !hasRetreatRelic);
    Show(retreatButton_Relic, allowBack && hasRetreatRelic);
    Write(label_unitCount, "");
    for (Object* button : cheatButtonList)
        Show(button, !ConsoleManager::noCheat);
    Show(particle_ArrowAdd, false);
    Show(evilEffectRender, Explore().weather == eWeather::EVIL);
    ShowUnit0Window(false);
    ShowPauseButtonAs(1);
    RefreshPauseButton();
    RefreshBattleSlotButton();
    ShowSkillReady();
    ShowNextFoes();
    RefreshGauges();
}

// --- In each frame

// Who calls the next wave takes all the time that is left. It comes back if he is kept from it.
void GameProcess::ShowStageTime()
{
    float left = 1;
    for (const Enemy* enemy : enemyList)
        left = std::min(left, enemy->ShareOfCallLeft());
    Fill(sprite_StageTime, left * ShareDone(stageTime, currentWaveMaxStageTime));
    Write(stageTimeText, GameDataManager::Instance().GetText("Beat this wave in time, and the next stays away"));
}

void GameProcess::RefreshGauges()
{
    const OriginalGameData_PlayerData& data = playerData();
    if (sprite_StageTime) // in its frame
        Show(sprite_StageTime->object->Parent(),
             currentWaveMaxStageTime > 0 && !currentBattleStagedata->hideStageTimeGauge);
    ShowStageTime();
    Show(callBackButton, isRetreating && std::ranges::any_of(battleUnitList, &Unit::backAction));
    Show(sprite_parringGauge, data.viewParryingAbleCoolTime_Shield);
    Fill(sprite_parringGauge, ShareDone(parrying.WaitTime(), data.parryingWaitTime));

    const bool hasCharges = data.parryingMaxCount > 0;
    Show(sprite_parringAddCountGauge, hasCharges);
    Show(sprite_parringAbleCount, hasCharges);
    Fill(sprite_parringAddCountGauge, ShareDone(parrying.AddTime(), data.parryingAddCountTime));
    if (sprite_parringAbleCount)
        Write(sprite_parringAbleCount, ToText(parrying.AbleCount()));
    if (label_unitCount && Explore().battleViewMode)
        Write(label_unitCount,
              Format("{0} vs {1}", std::ranges::count_if(battleUnitList, [](Unit* unit) { return unit->hp > 0; }),
                     enemyList.size()));
}

// --- The window of the empty field

void GameProcess::ShowUnit0Window(bool on, bool offersRetreat)
{
    if (on)
        EndSkillChoice(); // those who wait are ready the sooner
    viewUnit0Window = on;
    Show(unit0Window, on);
    Show(unit0Window_RetreatButton, on && offersRetreat);
    for (const Object* wayOut : {unit0Window, retreatButton, retreatButton_Relic})
        if (wayOut && on)
            WakeButtonsLater(*wayOut); // whoever wanted to save the last one hasn't seen that he fell
    constexpr float kWithRetreat = 424, kAlone = 200;
    if (unit0Panel)
        unit0Panel->SetHeight(offersRetreat ? kWithRetreat : kAlone);
    Write(label_Unit0RetreatInfo, on && offersRetreat ? WarningOfRetreat() : "");
    if (Object* advice = unit0Panel && on ? unit0Panel->object->Child("unit0Text") : nullptr)
        advice->Get<Label>()->SetText(GameDataManager::Instance().GetText(
            WhatDefeatIs(offersRetreat) == Defeat::EndsJourney ? "text_unit0_end"
                                                               : "Call your reserves in, or retreat."));
}

// Names those who would not come back.
std::string GameProcess::WarningOfRetreat() const
{
    if (WhatDefeatIs(true) == Defeat::ComesAgain)
        return "";
    const GameDataManager& data = GameDataManager::Instance();
    std::string names;
    for (const Unit* unit : battleUnitList_all)
        if (unit->hp <= 0 && unit->battleSlotID.empty())
            AddName(names, data.CheckAndSetLanguageStr(unit->originalUnitData->name));
    if (names.empty())
        return "";
    std::string text = data.GetLanguageText("text_unit0_retreat", false, true);
    return Format(text.empty() ? "중간퇴각시 기사 {0}들은 완전히 사망합니다." : text, names);
}

// Who falls is named, however fast it went.
void GameProcess::NameFallen(const Unit& unit)
{
    constexpr int kSize = 17;
    constexpr float kMargin = 6, kComes = 0.1f, kStays = 2.2f, kGoes = 0.6f;
    constexpr Colour kInk{1, 0.55f, 0.45f};
    TextInfo* name = RequestGameOver ? nullptr : TextInfo::PutBelow(fieldWords, {});
    if (!name)
        return;
    const GameDataManager& data = GameDataManager::Instance();
    name->ShowText(kSize,
                   FixKoreanParticles(Format(data.GetLanguageText("text_field_fallen", false, true),
                                             data.CheckAndSetLanguageStr(unit.originalUnitData->name))),
                   kInk, kComes, kStays, kGoes, 0, kComes, kComes);
    const float half = name->label->PrintedWidth() / 2 + kMargin;
    const Vec3 place = unit.Sprite_GaugeHPBG->object->Position();
    name->object->SetLocalPosition({Clamp(place.x, camera_Unit->Left() + half, camera_Unit->Right() - half), place.y});
    name->label->SetOffset({});
    std::erase_if(fallenNames, std::logical_not<>{});
    fallenNames.emplace_back(name);
}

// --- Buttons

void GameProcess::Refuse(std::string_view reason, float seconds) const
{
    PlayDeniedSound();
    Tell(IsDecided() ? "text_refusal_too_late" : reason, seconds);
}

void GameProcess::Tell(std::string_view text, float seconds) const
{
    constexpr float kStays = 1.2f, kFades = 0.4f;
    if (!label_Refusal)
        return;
    Write(label_Refusal,
          Format(GameDataManager::Instance().GetLanguageText(text, true, false), static_cast<int>(std::ceil(seconds))));
    label_Refusal->SetAlpha(1);
    TweenAlpha::Begin(*label_Refusal->object, kFades, 0, kStays);
}

void GameProcess::RefreshPauseButton()
{
    const bool canSkip = Tutorial().viewSkipButton();
    Show(skipButton, canSkip);
    Show(pauseButton, !canSkip);
}

// There is nothing to pause once a battle is over.
void GameProcess::ShowPauseButtonAs(float alpha)
{
    if (pauseButtonTween)
    {
        pauseButtonTween->ResetToBeginning();
        pauseButtonTween->SetEnabled(false);
    }
    if (Widget* button = pauseButton ? pauseButton->Get<Widget>() : nullptr)
        button->SetAlpha(alpha);
}

void GameProcess::Test1() { BattleHostNow().Wind2(testWind = !testWind); }

// Nobody waits for his moment in the menu.
void GameProcess::OnClick_Config()
{
    if (viewEndDirection)
        return;
    parrying.LoseMoment(playerData());
    BattleHostNow().ShowConfig_InBattle();
}

void GameProcess::OnClick_ViewUniInfo() { viewUnitInfo = (viewUnitInfo + 1) % 3; }
void GameProcess::ViewSelectStage() { BattleHostNow().ShowBattleView(true); }

bool GameProcess::testModePause() const { return toggle_TestPause && toggle_TestPause->Value(); }
void GameProcess::SetTestModePause(bool on)
{
    if (!toggle_TestPause)
        return;
    toggle_TestPause->Set(on, false);
    if (on)
        toggle_TestPause->object->Parent()->SetActive(true); // also without the other tools: the battle must go on
}

// --- What the layout names

void GameProcess::Describe(TypeBuilder<GameProcess>& type)
{
    FIELDS(type, panel_UI, hudCover, label_NextWave, label_NextWave2, sprite_Black, sprite_StageTime, stageTimeSign,
           stageTimeText, pauseButton, pauseButtonTween, skipButton, backButton, retreatButton, retreatButton_Relic,
           callBackButton, sprite_parringGauge, sprite_parringAddCountGauge, sprite_parringAbleCount, label_unitCount,
           label_skillReady, label_Refusal, parryReady, parryMissed, skill2Button1, battleSlot1List, battleSlot2aList,
           relicPanel, relicButtonParent, particle_ArrowAdd, label_RelicCount, label_RelicCount2, evilEffectRender,
           unit0Window, unit0Window_RetreatButton, unit0Panel, label_Unit0RetreatInfo, cheatButtonList,
           toggle_TestPause);
    FIELDS(type, UnitDamageColor, UnitShieldDamageColor, EnemyDamageColor, EnemyShieldDamageColor,
           EnemyFireStatusDamageColor, damageColorMaxTime1, damageColorMaxTime2, ParryingEnemyColor,
           enemyParryingTargetColor, parryingColorMaxTime1, parryingColorMaxTime2, slowPlayTimeScale, selectUnitFO,
           range2TimeCheckScale, range2TimeCheckAddTime, enemyDeleyMaxCount, enemyDeleyMinCount, cameraLock,
           orthographicSizeSpeed, cameraMoveSpeed);
    HANDLERS(type, OnClick_Config, OnClick_SkipTutorail, OnClick_Unit0Retreat, OnClick_CallBack, OnClickRelcPanel,
             OnClick_Clear, OnClick_ViewUniInfo, Test1);
}
