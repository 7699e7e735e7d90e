#pragma once

#include "battle/BattleData.h"
#include "battle/BattleScene.h"
#include "battle/BattleSounds.h"
#include "battle/DimmedFighters.h"
#include "engine/core/Component.h"

#include <functional>
#include <optional>
#include <string_view>

class SpriteRange;
class TargetDispersal;
enum class eWeather : int;
enum class eUnitPlace;
struct HitValues;
struct OriginalGameData_BattleSlot;
struct OriginalGameData_EnemySkill;
struct OriginalGameData_PlayerData;
struct OriginalGameData_Relic;
struct PlayData_BattleSlot;
struct PlayData_Relic;
struct PlayData_Unit;
template <class T>
class TypeBuilder;

// The battle: sets the stage, leads it step by step, and ends it. One object of the game's main scene, switched on
// while a battle is on the screen.
class GameProcess : public Component, public BattleScene, public BattleData
{
public:
    static inline GameProcess* sInstance = nullptr; // null while its scene isn't loaded

    GameProcess();
    ~GameProcess() override;

    // A battle: the run controller switches the object on, prepares, waits a frame, starts, then asks for support
    void Init(); // a new run
    void PreStartStage();
    void StartBattle(std::string_view stageid, bool resetValue,
                     const std::vector<std::shared_ptr<PlayData_Unit>>& unitList, bool skipMove);
    void RequestSupportArrow(std::string_view unitID, int row, int col);
    void PlayMusic() const; // the stage's; on a journey the run chooses
    static std::string_view MusicOf(const OriginalGameData_Stage& stage);

    // What follows later in this battle. It is dropped when the battle is over.
    void CallInBattle(float seconds, std::function<void()> call, Object* owner = nullptr);

    // Whether the battle stands still; the second without regard to the tutorial
    bool pause() const;
    bool pause_tutorialIgnore() const;
    bool pause_SelectSkill2() const { return mPause_SelectSkill2; }
    void SetPause_SelectSkill2(bool on);
    bool testModePause() const;
    void SetTestModePause(bool on);

    // Orders go to a whole kind of soldiers.
    void GiveOrder(eUnit_Type unitType, eUnitState_Type setState);
    void RunawayAllUnit();
    void OnClick_CallBack(); // those who haven't gone yet fight on

    // Who can still fight: neither fallen nor on his way out
    int archerLiveCount() const;
    int skillAbleLiveCount() const;        // archers who shoot the player's arrows
    int swordControlAbleLiveCount() const; // militia who take orders

    // Waves
    void NextWave(); // comes with the next step
    std::vector<Enemy*> SpawnEnemy(std::string_view stageid, int wave);

    // Weather
    bool rain() const;
    bool wind() const;
    bool evil() const;
    bool strongWind() const { return windInBattle.IsStrong() && wind(); }

    // Soldiers from battle slots
    void SpawnUnit(std::string_view battleSlotID);
    int ableSpawnUnitCountSlot(std::string_view battleSlotID) const; // who wait there
    bool ableSpawnUnitSlot(std::string_view battleSlotID) const { return waitBattleUnitList.contains(battleSlotID); }
    int spawnMaxUnitCountSlot(std::string_view battleSlotID) const;
    int liveCountSpawnedUnit(std::string_view battleSlotID) const; // on the field
    bool CanCallUnits(const PlayData_BattleSlot& slot) const;      // it is ready, and there is somebody to fight

    // Told by the actors
    void OnRunawayUnit(Unit& unit);
    void OnDeadUnit(Unit& unit, bool skipGameoverCheck);
    void OnFallenEnemy(); // it may still fly, or wait to burst
    void NameFallen(const Unit& unit);
    void OnDeadEnemy(Enemy& enemy);
    void OnDeadEnemy2(bool skipClearCheck); // whether the battle is won
    void LogUnitDamage(const Enemy* enemy, int damageTaken, const Unit& unit) { log.NoteHit(enemy, damageTaken, unit); }

    // Ends of a battle. There is one hand-over, however many are called.
    enum class Defeat { ComesAgain, GoesOn, EndsJourney };
    Defeat WhatDefeatIs(bool leavesFallen) const;                                // if the player gave up now
    bool IsDecided() const { return isWon || RequestGameOver || !IsBattleOn(); } // nothing is spent on it any more
    void GameOver();
    void EndBattle_SpeedCheckOnly();
    void ClearAllUnit_Dev();

    // Who fights whom: fills in disperseTarget and disperseTargetDis of soldiers and foes
    void ProcessDisperseTarget_Unit(bool skipSpawnScreenOutCheck);
    void ProcessDisperseTarget_Enemy();

    // Parrying. Those who ask in a step parry together when all soldiers have acted.
    bool IsAbleParraying() const { return parrying.IsAble(playerData()); }
    void NoteAnnounced(Arrow& arrow); // as it is thrown: whoever has heard of it is ready
    void RequestEnemyParrying(Unit& unit) { parrying.AskAgainstEnemies(unit); }
    void RequestProjectileParrying(Unit& unit) { parrying.AskAgainstProjectiles(unit); }

    // Projectiles. Null, with a log line, where the tables or templates lack something.
    Arrow* CreateProjectile(Unit& caster, Enemy& target, std::string_view projectileID);
    Arrow* CreateProjectile(Enemy& caster, Unit& target, std::string_view projectileID);
    Arrow* CreateProjectile(std::string_view prefab, bool guideProjectile, Unit& caster, Enemy& target,
                            const HitValues& values);
    Arrow* CreateProjectile_Ghost3(Unit& target, Vec3 pos);
    bool CheckAndProcessAbsorbArrow(Arrow& arrow);
    SpriteRange* CreateCircleArea(Object* parent, Vec3 pos);
    // Shows for a moment how far something reaches. Null if it has no colour.
    SpriteRange* ShowCircle(Object* parent, Vec3 middle, float radius, Colour colour);

    // Sounds. Each sounds once in a step; of a list one by lot, or the next where its first entry begins with "#".
    void PlaySound(std::string_view name);
    void PlaySound(const std::vector<std::string>& list);
    void ShakeGround(); // under something heavy: it is seen, and moves nobody
    void PlayAttackSound(eAttackSoundOption option, const std::vector<std::string>& attackSoundList,
                         int selectShiledSound, const ShieldSounds& shieldSounds = {});

    // The player's skills
    bool ReadyUseSkill(std::shared_ptr<UserData_Skill> skill); // uses it at once if it needs no point
    bool UseSkill(Vec2 targetPos);
    std::string_view WhyNobodyShoots() const; // the text that tells it

    // Relics, each once in a battle
    enum class RelicState { Ready, Used, TooLate, LacksArrows, LacksRetreat, LacksFoes, LacksSoldiers, LacksWounded };
    RelicState StateOfRelic(const PlayData_Relic& relic) const;
    bool UseRelic(std::string_view id);                                                 // false: it is of no use now
    void UseSkill_Relic(std::string_view skillID, const OriginalGameData_Relic& relic); // no skill: its buffs only

    // Lightning, which needs rain
    void ResetTargetLightning() { lightning.ResetTargets(); }
    void TargetLightning(const std::vector<Enemy*>& enemies);
    void TargetLightning(Enemy& enemy, bool first);
    void TargetLightningShuffle() { lightning.ShuffleTargets(); }
    void CallLightning(int count, bool onlyFirstTarget, bool directCalc);
    void LightningEnemy(Enemy& enemy, bool ignoreRain);

    // Buffs that a foe keeps on a whole side, newcomers included, as long as it lives
    void AddAlwaysEnemyBuffInSkill(Enemy& caster, const TableRow<OriginalGameData_EnemySkill>& skillData,
                                   float actionTime)
    {
        alwaysBuffs.Add(caster, skillData, actionTime);
    }
    void ProcessAlwaysEnemyBuff_Unit(Unit& unit) { alwaysBuffs.GiveTo(unit); }
    void ProcessAlwaysEnemyBuff_Enemy(Enemy& enemy) { alwaysBuffs.GiveTo(enemy); }
    static bool CheckEnemySkill_Tag(const Unit& unit, const OriginalGameData_EnemySkill& skillData);
    static bool CheckEnemySkill_Tag(const Enemy& enemy, const OriginalGameData_EnemySkill& skillData);
    static bool CheckEnemySkill_Tag(const Unit& unit, const std::vector<std::string>& tagskill);
    static bool CheckEnemySkill_Tag(const Enemy& enemy, const std::vector<std::string>& tagskill);

    // What the screen shows
    bool viewHP() const { return viewUnitInfo != 0; }
    bool viewDebugArea() const { return viewUnitInfo == 1; }
    void ViewSelectStage(); // the developer's choice of battles
    void RefreshBattleSlotButton();
    void RefreshPauseButton();
    void RefreshLowSpec(); // after a change of the graphics settings
    void RefreshFogValue();
    void SetBGColor(Colour colour); // of all grounds
    void RefreshBGColor();
    std::string GetBattleLogText(bool uniqueID);

    void Refuse(std::string_view reason, float seconds = 0) const; // what a button was pressed for
    void Tell(std::string_view text, float seconds = 0) const;     // for a moment, over the buttons

    // Buttons
    void OnClick_Config();
    void OnClick_SkipTutorail();
    void OnClick_Unit0Retreat();
    void OnClick_Clear(); // kills every foe
    void OnClick_ViewUniInfo();
    void Test1(); // the wind of the march, for developers
    void OnClickRelcPanel();

    static const OriginalGameData_PlayerData& playerData(); // of the run

    void OnCreate() override;
    void OnStart() override;
    void Update() override;
    void FixedUpdate() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnFocus(bool focused) override;
    bool OnBackKey() override;
    static void Describe(TypeBuilder<GameProcess>& type);

    // What outlasts a battle
    static inline int battleSerial = 0; // counts up: what was meant for an earlier battle is dropped
    int viewUnitInfo = 2;               // 0 hides the health bars, 1 adds areas for developers
    bool bloomEffect = false;
    std::string lastBattleLogText;
    bool debug_checkUnit2 = false; // a soldier had to be taken off the field in the middle of a battle of this run
    std::string debug_checkUnit2_str;
    float cameraOrthographicSize = 640;
    Vec3 cameraPos, cameraStartPos;
    BattleSounds sounds; // lists that play in turn go on

private:
    // GameProcess.cpp
    bool IsSceneRunning() const;
    bool PausedBesidesUnit0Window() const;
    void SetPace();

    // GameProcess_Start.cpp
    void ForgetLastBattle();
    void GatherBand(const std::vector<std::shared_ptr<PlayData_Unit>>& unitList);
    void CreateParty(const std::vector<std::shared_ptr<PlayData_Unit>>& unitList);
    void CreateWaitingUnits();
    void CreateWaitingUnit(std::string_view battleSlotID, const std::string& unitID, std::optional<Vec2> pos = {});
    Unit* CreateBattleUnit(const std::shared_ptr<PlayData_Unit>& unit, bool supportUnit, std::string_view battleSlotID,
                           std::optional<Vec2> pos = {});
    void LetWait(Unit& unit);
    void StartStage(bool resetValue);
    void PlaceParty();
    void PlaceWaitingUnits();
    void ProcessSupportArrow(const SupportArrow& data);
    void ReadySkills(bool resetValue);
    void ReadySlotsAndRelics();
    Object* SpawnOnField(std::string_view templateName);
    template <class Actor>
    Actor* SpawnActor(std::string_view templateName); // null, with a log line, if that template is none

    // GameProcess_Step.cpp
    void PassTimeOnEmptyField();
    void SpreadEnemies();
    void TellSoldiers();
    void TakeOffOneWhoIsGone();
    void CoolDownBattleSlots();
    void StepProjectiles();
    void GiveParryingHints();
    void StepEnemies();
    void PassTurnOn(std::size_t next);
    void CoolDownSkills();

    // GameProcess_Waves.cpp
    void ChangeWave();
    float SecondsOfWave(int wave) const;
    Routine coNextWaveDirection(std::vector<Ref<Enemy>> spawnEnemyList, int wave);

    // GameProcess_Weather.cpp
    bool IsWeather(eWeather weather, bool OriginalGameData_Stage::*allowed) const;
    void AdvanceWeather();

    // GameProcess_StartScene.cpp
    Routine coStartDirection(bool skipMove);
    void HideBand();
    void ShowFoesOverPage();
    void TakeWhatWasTold();
    Routine coSupportVolley();
    void OrderShield();
    void BeginBattle();

    // GameProcess_End.cpp
    bool IsBattleOn() const { return currentBattleStagedata && !viewEndDirection; }
    void EndBattle(bool win); // the one way into the end scene
    void ProcessClearStageAndNextStage();
    void Move(Unit& unit, eUnitPlace place);
    void JoinField(Unit& unit);
    void PassLightOn();
    void NobodyIsLeft(bool offersRetreat);
    void ClearField();
    void ReturnAll();

    // GameProcess_EndScene.cpp
    Routine coEndDirection(bool win);
    Routine coTutorialFade(bool win);
    void ListFates();
    void NoteParryingTips();
    static void ForgetFoesOfTips();
    void NoteFoesOfTips(bool win);
    void HandOver(bool win);
    void WriteSlotsBack();
    void MarkFinalBattle();
    void EndForDeveloper();
    void LeaveScreen();

    // GameProcess_Field.cpp
    void BuildField();
    void ShowStage();
    void ShowLooks();
    void ShowFog();
    void HideForbiddenWeather();
    void LeaveView();
    void CalculationCameraPosAndSize();
    void MakeRoomForFighters();
    void SeeFrom(Vec3 place, float size);
    void FollowFighters();
    void ShakeView();
    void RaiseView(float share); // of the canvas' height

    // GameProcess_Screen.cpp
    void EndSkillChoice(); // time runs at its own pace again
    void BeginScene();     // every scene but the last ends with EndScene
    void EndScene();
    void StopScenes();
    void ShowHud(bool on);
    void ShowBanner(std::string_view text);
    void ShowBlack(bool on);
    void ShowPauseButtonAs(float alpha);
    void ShowUnit0Window(bool on, bool offersRetreat = false);
    std::string WarningOfRetreat() const;
    void RefreshScreen();
    void ShowStageTime();
    void ShowNextFoes();
    void RefreshGauges();
    std::string WarnOfMissingUnit() const;

    // GameProcess_Calls.cpp
    void CallUnits(std::shared_ptr<PlayData_BattleSlot> slot);
    void CreateCalledUnits(const OriginalGameData_BattleSlot& row);
    std::vector<Unit*> FirstWaitingUnits(const OriginalGameData_BattleSlot& row) const;
    void LetJoin(Unit& unit);
    Routine coSpawnUnit(std::vector<Ref<Unit>> unitList, TableRow<OriginalGameData_BattleSlot> slot);
    void ShowRelicCount(int usable, int all);

    // GameProcess_Projectiles.cpp, _Skills.cpp, _Relics.cpp
    Arrow* AddProjectile(std::string_view prefab);
    void ShowSkillReady();
    void SpendSkill(const UserData_Skill& skill);
    void UseOnField(const UserData_Skill& skill, Vec2 targetPos);
    void ShootSkillArrows(const UserData_Skill& skill);
    void DressSkillArrow(Arrow& arrow, const UserData_Skill& skill, int lightnings);
    RelicState ReachOfRelic(const OriginalGameData_Relic& relic) const;
    void TakeEffect(const OriginalGameData_Relic& relic);
    void SpendRelic(PlayData_Relic& relic);
    void ShowRelicPanel(bool on);

    RoutineHandle startScene, nextWaveScene, arrivalScene;
    Object* field = nullptr; // holds the fighters and the ground; on while the battle is
    bool testWind = false;
    bool allEnemiesKeepTargets = false; // in this step: their targets were just spread
    std::unique_ptr<TargetDispersal> dispersal;
    DimmedFighters dimmed;
    float groundShakes = 0; // for so many seconds
    float viewRaised = 0;   // over the page of a story
};
