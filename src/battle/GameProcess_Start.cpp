#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "battle/hud/UISkills2Info.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "framework/SoundManager.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "projectiles/Arrow.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RowValues.h"
#include "runstate/UserDataManager.h"
#include "runstate/UserData_Skill.h"
#include "units/Unit.h"

void GameProcess::PreStartStage()
{
    StopScenes();
    currentBattleStagedata = nullptr;
    ++battleSerial; // the end scene of the last battle may still run: it leaves this one alone
}

void GameProcess::StartBattle(std::string_view stageid, bool resetValue,
                              const std::vector<std::shared_ptr<PlayData_Unit>>& unitList, bool skipMove)
{
    LogInfo("StartBattle1");
    Run().PrepareUpgradeValue();
    ForgetLastBattle();
    SetTimeScale(1);

    stageID = stageid;
    // A battle without a row has no foes: it is won at once, and the run goes on.
    currentBattleStagedata = OrEmptyRow(GameDataManager::Instance().GetStageData(stageid, true));
    ShowStage();
    viewStartDirection = true;
    GatherBand(unitList);
    StartStage(resetValue);
    ReadySlotsAndRelics();
    RefreshScreen();
    if (Explore().battleViewMode)
        PlayMusic();
    else if (!Explore().speedCheckMode)
        BattleHostNow().Log_FireBase_BattleStart();
    startScene = StartRoutine(coStartDirection(skipMove));
}

std::string_view GameProcess::MusicOf(const OriginalGameData_Stage& stage)
{
    return stage.bgmIdx == 1 ? "bossbgm" : stage.bgmIdx == 2 ? "bossbgm2" : "bgm";
}

void GameProcess::PlayMusic() const { SoundManager::instance().PlayBGM(MusicOf(*currentBattleStagedata)); }

void GameProcess::RequestSupportArrow(std::string_view unitID, int row, int col)
{
    requestSupportArrowList.push_back({std::string(unitID), row, col});
}

// The same seed and orders give the same battle, whatever was fought before.
void GameProcess::ForgetLastBattle()
{
    StopScenes();
    ClearField();
    ReturnAll();
    static_cast<BattleData&>(*this) = {};
    ++battleSerial;
    Unit::count = Enemy::count = 0; // fighters take turns by these numbers

    startPotion = Run().potion();
    Run().killEnemyTagCountDict_thisBattle.clear();
    ForgetFoesOfTips();
    SoundManager::instance().PlayStopSound("Wind");
}

// --- Who takes part

// Anew each time: a story told on the field may have changed who comes along, and how they are.
void GameProcess::GatherBand(const std::vector<std::shared_ptr<PlayData_Unit>>& unitList)
{
    for (Unit* unit : std::exchange(battleUnitList_all, {}))
        Despawn(unit->object);
    for (const auto& [slot, units] : std::exchange(waitBattleUnitList, {}))
        for (Unit* unit : units)
            Despawn(unit->object);
    battleUnitList.clear();
    waitUnitIDList.clear();
    hasSwordHero = false;
    CreateParty(unitList);
    CreateWaitingUnits();
    PlaceParty();
    PlaceWaitingUnits();
}

void GameProcess::CreateParty(const std::vector<std::shared_ptr<PlayData_Unit>>& unitList)
{
    for (const auto& unit : unitList)
        if (unit && unit->mHP > 0)
            CreateBattleUnit(unit, false, "");
}

// The soldiers whom slots have gathered come along and wait to be called.
void GameProcess::CreateWaitingUnits()
{
    for (const auto& [id, slot] : Run().battleSlotDict)
    {
        const OriginalGameData_BattleSlot& row = *slot->originalGameData;
        for (int i = 0; row.accumulate && i < slot->mUnitCount; ++i)
            CreateWaitingUnit(id, row.unitID);
    }
}

// The run has no record of him: one is made for the battle.
void GameProcess::CreateWaitingUnit(std::string_view battleSlotID, const std::string& unitID, std::optional<Vec2> pos)
{
    auto record = std::make_shared<PlayData_Unit>(unitID);
    record->militiaPos = record->originalGameData->type == eUnit_Type::MILITIA;
    CreateBattleUnit(record, false, battleSlotID, pos);
    waitUnitIDList.push_back(unitID);
}

// A soldier who stands among those of the other kind takes the form that he has there.
static std::string UnitIDAtHisPlace(const PlayData_Unit& unit)
{
    const OriginalGameData_Unit& row = *unit.originalGameData;
    bool isAmongOthers =
        (row.type == eUnit_Type::ARCHER && unit.militiaPos) || (row.type == eUnit_Type::MILITIA && !unit.militiaPos);
    return isAmongOthers && !row.otherPositionUnitID.empty() ? row.otherPositionUnitID : unit.originalUnitDataID;
}

Unit* GameProcess::CreateBattleUnit(const std::shared_ptr<PlayData_Unit>& unit, bool supportUnit,
                                    std::string_view battleSlotID, std::optional<Vec2> pos)
{
    if (!unit)
        return nullptr;
    std::string id = supportUnit ? unit->originalUnitDataID : UnitIDAtHisPlace(*unit);
    auto row = GameDataManager::Instance().GetUnitData(id, true);
    Unit* created = row ? SpawnActor<Unit>(row->prefab) : nullptr;
    if (!created)
        return nullptr;

    created->object->SetName(id);
    created->Init(id, eUnitState_Type::DEFAULT, unit->uniqueID, unit->isUpgrade(), std::string(battleSlotID));
    created->SetPos(pos ? pos->x : 0, pos ? pos->y : 0);
    created->SetHP(unit->mHP);

    if (supportUnit)
        supportUnitList.push_back(created);
    if (battleSlotID.empty())
        Move(*created, eUnitPlace::FIELD);
    else
        LetWait(*created);
    return created;
}

Object* GameProcess::SpawnOnField(std::string_view templateName)
{
    Object* object = Spawn("Pool", templateName, BattleGroundParent);
    if (object)
    {
        object->SetLocalScale({1, 1, 1});
        object->SetLocalRotation(0);
    }
    return object;
}

template <class Actor>
Actor* GameProcess::SpawnActor(std::string_view templateName)
{
    Object* object = SpawnOnField(templateName);
    Actor* actor = object ? object->Get<Actor>() : nullptr;
    if (object && !actor)
    {
        LogErrorOnce("The template " + std::string(templateName) + " is no fighter or projectile");
        Despawn(object);
    }
    return actor;
}
template Unit* GameProcess::SpawnActor(std::string_view templateName);
template Enemy* GameProcess::SpawnActor(std::string_view templateName);
template Arrow* GameProcess::SpawnActor(std::string_view templateName);

void GameProcess::LetWait(Unit& unit)
{
    unit.Stop(true);
    unit.Process(false, false);
    unit.ResetStat();
    unit.SetAnim_Idle(1);
    Move(unit, eUnitPlace::SLOT);
}

// --- Where they stand

void GameProcess::StartStage(bool resetValue)
{
    currentWaveMaxStageTime = SecondsOfWave(1);
    SpawnEnemy(stageID, 1);
    RequestDisperseTarget_Enemy_EnemyHugeProcess = true;

    ShowBlack(true);
    CallInBattle(0.1f, [this, hasFoes = !enemyList.empty()] {
        if (!hasFoes)
            ProcessClearStageAndNextStage();
        ShowBlack(false);
    });
    ReadySkills(resetValue);
}

void GameProcess::PlaceParty()
{
    PerKind<eUnit_Type, int, 4> counts, next;
    for (const Unit* unit : battleUnitList)
        ++counts[unit->type()];
    for (Unit* unit : battleUnitList)
    {
        eUnit_Type type = unit->type();
        FormationPlace place = Run().GetPos(type, next[type]++, counts[type]);
        unit->SetPos(static_cast<float>(place.x), static_cast<float>(place.y));
        unit->ResetBackAction();
        const OriginalGameData_Unit& row = *unit->originalUnitData;
        bool rushes = row.startRush || row.startRush_IgnoreUserInput;
        unit->SetState(rushes ? eUnitState_Type::RUSH : unit->StandingOrder(), false);
        unit->Stop(false);
    }
}

void GameProcess::PlaceWaitingUnits()
{
    const OriginalGameData_Stage& stage = *currentBattleStagedata;
    for (const auto& [id, units] : waitBattleUnitList)
    {
        const OriginalGameData_BattleSlot& slot = *Run().battleSlotDict[id]->originalGameData;
        int count = static_cast<int>(units.size());
        for (int i = 0; i < count; ++i)
        {
            Unit& unit = *units[static_cast<std::size_t>(i)];
            FormationPlace place = UserDataManager::GetPos_OtherUnit(i, count, slot.posList, slot.autoRange);
            if (slot.limitBoundaryY)
                place.y = std::max(std::min(place.y, static_cast<int>(stage.battleGroundMaxY)),
                                   static_cast<int>(stage.battleGroundMinY));
            unit.SetPos(static_cast<float>(place.x), static_cast<float>(place.y));
            unit.ResetBackAction();
            unit.SetState(eUnitState_Type::DEFAULT, false);
            unit.SetAnim_Idle(1);
            unit.Stop(false);
        }
    }
}

// Archers of a volley that helps once, before the battle: they stand behind the party, ready to shoot.
void GameProcess::ProcessSupportArrow(const SupportArrow& data)
{
    for (int row = 0; row < data.row; ++row)
        for (int col = 0; col < data.col; ++col)
        {
            float x = -420 - 50 * static_cast<float>(col) - RandomFloat(0, 30);
            float y = static_cast<float>(row % 2 == 0 ? -30 * row : 30 * row);
            if (Unit* archer = CreateBattleUnit(std::make_shared<PlayData_Unit>(data.unitID), true, "", Vec2{x, y}))
                archer->SetAttackTime(archer->attackSpeed());
        }
}

// --- What the player may call and use

void GameProcess::ReadySkills(bool resetValue)
{
    const OriginalGameData_PlayerData& data = playerData();
    if (data.nextstage_resetcooltime)
        for (const auto* ids : {&data.skills, &data.skills2})
            for (const std::string& id : *ids)
                if (auto skill = Run().GetSkillData(id, true))
                {
                    Run().skillWaitTimeDict[id] = skill->startCoolTime();
                    Run().skillFirstUseDict[id] = true;
                }
    if (data.autoChargeSkill2)
        for (const std::string& id : data.skills2)
            if (auto skill = Run().GetSkillData(id, true))
                Run().skillRemainCountDict[id] = skill->start_count();
    if (skill2Button1)
    {
        skill2Button1->Reset(resetValue);
        skill2Button1->object->SetActive(!data.skills2.empty() && !data.arrowSkillNoSelectButton);
    }
}

void GameProcess::ReadySlotsAndRelics()
{
    parrying.Begin(playerData());
    for (auto& [id, slot] : Run().battleSlotDict)
    {
        slot->executeCount = 0;
        slot->waitCoolTime = slot->maxCoolTime();
    }
    startUseableRelicCount = 0;
    for (auto& [id, relic] : Run().relicDict)
    {
        relic->useInBattle = false;
        startUseableRelicCount += relic->originalGameData->inBattle && relic->count != 0;
    }
}
