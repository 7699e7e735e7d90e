#include "runstate/UserDataManager.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "framework/Common.h"
#include "framework/ConsoleManager.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Achievement.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "runstate/Counting.h"
#include "runstate/GameModes.h"
#include "runstate/Pick.h"
#include "runstate/PlayData_DynamicCallStoryEncounter.h"
#include "runstate/RowValues.h"
#include "runstate/RunHost.h"
#include "runstate/SafeModeManager.h"
#include "runstate/UserData_Skill.h"

const RunData* ReadRun() { return UserDataManager::sInstance; }

UserDataManager::UserDataManager() { Init(); }

UserDataManager::~UserDataManager()
{
    if (sInstance == this)
        sInstance = nullptr;
}

// The last of the modes that brings player data of its own decides.
std::string UserDataManager::PlayerDataOf(const std::vector<std::string>& modes, std::string id)
{
    for (const std::string& mode : modes)
        if (auto row = GameDataManager::Instance().GetGameMode(mode, false); row && !row->setPlayerDataID.empty())
            id = row->setPlayerDataID;
    return id;
}

std::string UserDataManager::GetPlayerID(const std::vector<std::string>& modeList)
{
    return PlayerDataOf(modeList, playerDataID2.empty() ? playerDataID_origin : playerDataID2);
}

void UserDataManager::Init(std::vector<std::string> modes, std::string playerID)
{
    restoring = false;
    StartRun(std::move(modes), playerID);
}

void UserDataManager::StartRun(std::vector<std::string> modes, const std::string& playerID)
{
    LogInfo("UM - Init");
    sInstance = this;
    static_cast<RunData&>(*this) = {}; // nothing of an earlier run stays, nor rows of earlier tables
    modeList = std::move(modes);
    ChoosePlayerData(playerID);
    TakeSkills(playerData->skills);
    TakeSkills(playerData->skills2);
    TakeResources();
    TakeBelongings();
    TakeGameModes();
    addAppellationNoticeList.clear(); // nobody is told what the run starts with
    for (const std::string& tag : playerData->tags)
        AddTagCount(tag, 1);
    TakeSoldiers();
    ListStoryCalls();
    MarkClearedAchievements();
    SafeModeManager::InitSafeMode();
}

void UserDataManager::ChoosePlayerData(const std::string& playerID)
{
    if (!playerID.empty())
        playerDataID = playerID;
    else if (!playerDataID2.empty())
        playerDataID = playerDataID2;
    else if (!playerDataID_origin.empty())
        playerDataID = playerDataID_origin;
    if (playerDataID_origin.empty())
        playerDataID_origin = playerDataID;
    playerDataID = PlayerDataOf(modeList, playerDataID);
    constexpr Colour kYellow{1, 0.92156863f, 0.015686275f, 1};
    if (ConsoleManager::Exists())
        ConsoleManager::instance().Log("PlayerData - " + playerDataID, true, kYellow);

    playerData = OrEmptyRow(GameDataManager::Instance().GetPlayerData(playerDataID, true));
    chapter = playerData->startChapter;
    MilitiaPos = FormationPlaces(playerData->militiaPos);
    ArcherPos = FormationPlaces(playerData->archerPos);
    MagicianPos = FormationPlaces(playerData->magicianPos);
}

void UserDataManager::TakeSkills(const std::vector<std::string>& skills)
{
    for (const std::string& id : skills)
        if (auto skill = GetSkillData(id, true); skill && !skillWaitTimeDict.contains(id))
        {
            skillWaitTimeDict[id] = skill->startCoolTime();
            skillRemainCountDict[id] = skill->start_count();
            skillFirstUseDict[id] = true;
        }
}

void UserDataManager::TakeResources()
{
    fatigueMax = playerData->fatigueMax;
    SetFatigue(playerData->fatigue);
    fatigue_SiteMove = playerData->fatigue_SiteMove;
    fatigue_FailBattle = playerData->fatigue_FailBattle;
    SetGold(playerData->gold);
    SetPowder(playerData->powder);
}

void UserDataManager::ListRelicsForModes()
{
    for (const auto& relic : GameDataManager::Instance().relicList)
        if (relic->allowGetInGameMode && IsUnlockRelic(relic->id))
            relicList_AllowGetInGameMode.push_back(relic->id);
}

// Calls take(name, count) for each pair of a column; what is no count, or 0, does nothing.
template <class Take>
static void ForEachPair(const std::vector<std::string>& pairs, Take take)
{
    for (std::size_t i = 0; i + 1 < pairs.size(); i += 2)
        if (int count = ParseInt(pairs[i + 1]))
            take(pairs[i], count);
}

// Modes give on top of what the band has. Together they may take more than there is: only their sum counts.
void UserDataManager::TakeGameModes()
{
    ListRelicsForModes();
    std::int64_t moreGold = 0, morePowder = 0, morePotions = 0;
    for (const std::string& mode : modeList)
        if (auto row = GameDataManager::Instance().GetGameMode(mode, false))
        {
            TakeGameMode(*row);
            moreGold += row->gold;
            morePowder += row->powder;
            morePotions += row->potion;
        }
    SetGold(Bounded(gold() + moreGold));
    SetPowder(Bounded(powder() + morePowder));
    SetPotion(Bounded(potion() + morePotions));
}

void UserDataManager::TakeGameMode(const OriginalGameData_GameMode& mode)
{
    for (const std::string& tag : mode.addTags)
        AddTagCount(tag, 1);
    ForEachPair(mode.battleSlots,
                [&](const std::string& slot, int count) { AddBattleSlotUnitAndCallCount(slot, count); });
    for (const std::string& upgrade : mode.Upgrades)
        Upgrade(upgrade, GetUpgradeLv(upgrade) + 1, true, true); // the highest level stays
    TakeRelicsOfMode(mode);
}

std::string UserDataManager::DrawRelicForMode() const
{
    std::vector<std::string> able = relicList_AllowGetInGameMode;
    std::erase_if(able, [&](const std::string& id) { return !AbleGetRelic(id, true); });
    return Pick(able);
}

void UserDataManager::TakeRelicsOfMode(const OriginalGameData_GameMode& mode)
{
    std::vector<std::string> relics = mode.relics;
    if (mode.relicCount > 0)
    {
        Common::ShuffleList(relics);
        relics.resize(std::min(relics.size(), static_cast<std::size_t>(mode.relicCount)));
    }
    for (const std::string& relic : relics)
        AddRelic(relic == "@" ? DrawRelicForMode() : relic, true, true);
}

void UserDataManager::TakeBelongings()
{
    ForEachPair(playerData->upgrades, [&](const std::string& name, int level) { Upgrade(name, level, true, true); });
    for (const std::string& relic : playerData->relics)
        AddRelic(relic, true, true);
    ForEachPair(playerData->battleSlots,
                [&](const std::string& slot, int count) { SetBattleSlotUnitAndCallCount(slot, count); });
}

void UserDataManager::TakeSoldiers()
{
    for (const auto* kind : {&playerData->militias, &playerData->archers, &playerData->magicians})
        for (const std::string& unit : *kind)
            CreateUnit(unit);
    debug_allocDynamicEncounterList = playerData->debug_allocDynamicEncounter;
}

void UserDataManager::ListStoryCalls()
{
    for (const auto& [key, row] : GameDataManager::Instance().dynamicCallStoryEncounterDict)
        dynamcCallStoryEncounterList.push_back(std::make_shared<PlayData_DynamicCallStoryEncounter>(row));
}

// So that the run knows later what was achieved in it.
void UserDataManager::MarkClearedAchievements()
{
    for (const auto& achievement : GameDataManager::Instance().achievementList)
        if (RunHostNow().GetAchievement_Clear(achievement->id))
            tagDict["#~" + achievement->id] = 1;
}

void UserDataManager::CheckNewModes()
{
    if (!restoring)
        GameModes::CheckAndProcessNewMode();
}
