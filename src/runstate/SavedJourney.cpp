#include "engine/services/Records.h"
#include "runstate/Saved_ExploreProcess.h"

// The form of a saved journey. Names are never changed; what is added must be able to be absent.

void JourneyData::ListFields(Fields& fields)
{
    KEEP(fields, playedEncounterDict, playedStageSpawnIDInThisAreaDict, lastPlayedStageSpawnID, executeEncounterList,
         executeMoveEncounterList, executedEncounterDirectionList, executedBattleEncounterList_CheckArea,
         playedBattleWave1List_CheckArea, withExeucteStoryEncounter_Battle, savedBG, siteBGID, weatherList, weather,
         rainCount, windCount, evilCount, weahterMaxCount, relicWeatherTurn, relicWeatherText, relicWeatherText2,
         relicWeatherDesc2, supportBattleUnit, tipcheck_paryying_prob, tipcheck_paryying_projectile_prob,
         tipcheck_meet_ableparyying, tipcheck_meet_ableparyying_projectile, tipcheck_meet_daemon, tipcheck_meet_larva,
         tipcheck_meet_zombieboom, tipcheck_meet_ghostknight, tipcheck_runaway_naemdAndBoss, chapterPlayTime,
         gamePlayTime, startVer);

    // Absent in the saves of the first versions
    KEEP(fields, hideWeather, relicWeather, relicWeatherIcon, winSite, allowCampingHeal, prevFatigue,
         reserveBattleSuccessReward, reserveBattleRunawayReward, nextBattleRewards,
         playedEncounter_DynamicStoryEncounter_CheckEncounter_List);
}

void BattleRewards::ListFields(Fields& fields) { KEEP(fields, success, runaway); }

void Saved_ExploreProcess::ListFields(Fields& fields)
{
    KEEP(fields, chaterID, prevSite, currentSite);
    JourneyData::ListFields(fields);
    KEEP(fields, storeDict, currentArea, marchManager, mainMapview, currentPlace, phase, DevCreateDate);
}

void Saved_MarchManager::ListFields(Fields& fields)
{
    KEEP(fields, lastedBGName, unitColor, unitLightColor, DevCreateDate);
}

void SupportArrow::ListFields(Fields& fields) { KEEP(fields, unitID, row, col); }
