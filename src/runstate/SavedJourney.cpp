#include "engine/services/Records.h"
#include "runstate/Saved_ExploreProcess.h"

// The form of a saved journey. Names are never changed; what is added must be able to be absent.

void JourneyData::ListFields(Fields& fields)
{
    fields("playedEncounterDict", playedEncounterDict);
    fields("playedStageSpawnIDInThisAreaDict", playedStageSpawnIDInThisAreaDict);
    fields("lastPlayedStageSpawnID", lastPlayedStageSpawnID)("executeEncounterList", executeEncounterList);
    fields("executeMoveEncounterList", executeMoveEncounterList);
    fields("executedEncounterDirectionList", executedEncounterDirectionList);
    fields("executedBattleEncounterList_CheckArea", executedBattleEncounterList_CheckArea);
    fields("playedBattleWave1List_CheckArea", playedBattleWave1List_CheckArea);
    fields("withExeucteStoryEncounter_Battle", withExeucteStoryEncounter_Battle)("savedBG", savedBG);
    fields("siteBGID", siteBGID)("weatherList", weatherList)("weather", weather)("rainCount", rainCount);
    fields("windCount", windCount)("evilCount", evilCount)("weahterMaxCount", weahterMaxCount);
    fields("relicWeatherTurn", relicWeatherTurn)("relicWeatherText", relicWeatherText);
    fields("relicWeatherText2", relicWeatherText2)("relicWeatherDesc2", relicWeatherDesc2);
    fields("supportBattleUnit", supportBattleUnit)("tipcheck_paryying_prob", tipcheck_paryying_prob);
    fields("tipcheck_paryying_projectile_prob", tipcheck_paryying_projectile_prob);
    fields("tipcheck_meet_ableparyying", tipcheck_meet_ableparyying);
    fields("tipcheck_meet_ableparyying_projectile", tipcheck_meet_ableparyying_projectile);
    fields("tipcheck_meet_daemon", tipcheck_meet_daemon)("tipcheck_meet_larva", tipcheck_meet_larva);
    fields("tipcheck_meet_zombieboom", tipcheck_meet_zombieboom);
    fields("tipcheck_meet_ghostknight", tipcheck_meet_ghostknight);
    fields("tipcheck_runaway_naemdAndBoss", tipcheck_runaway_naemdAndBoss)("chapterPlayTime", chapterPlayTime);
    fields("gamePlayTime", gamePlayTime)("startVer", startVer);

    // Absent in the saves of the first versions
    fields("hideWeather", hideWeather)("relicWeatherIcon", relicWeatherIcon)("winSite", winSite);
    fields("allowCampingHeal", allowCampingHeal);
    fields("prevFatigue", prevFatigue)("reserveBattleSuccessReward", reserveBattleSuccessReward);
    fields("reserveBattleRunawayReward", reserveBattleRunawayReward);
    fields("playedEncounter_DynamicStoryEncounter_CheckEncounter_List",
           playedEncounter_DynamicStoryEncounter_CheckEncounter_List);
}

void Saved_ExploreProcess::ListFields(Fields& fields)
{
    fields("chaterID", chaterID)("prevSite", prevSite)("currentSite", currentSite);
    JourneyData::ListFields(fields);
    fields("storeDict", storeDict)("currentArea", currentArea)("marchManager", marchManager);
    fields("mainMapview", mainMapview)("currentPlace", currentPlace)("phase", phase)("DevCreateDate", DevCreateDate);
}

void Saved_MarchManager::ListFields(Fields& fields)
{
    fields("lastedBGName", lastedBGName)("DevCreateDate", DevCreateDate);
}

void SupportArrow::ListFields(Fields& fields) { fields("unitID", unitID)("row", row)("col", col); }
