#include "runstate/ExploreState.h"

#include "area/PlayData_Area.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Stage.h"

ExploreState exploreState;

void JourneyPosition::Choose(PlayData_SiteInArea& firstOfRoute)
{
    const PlayData_SiteInArea& here = *currentSite;
    if (!here.mainRoute())
        return;
    nextTargetSite = &firstOfRoute;
    currentArea->ResetSelectSite_Dark();
    for (PlayData_SiteInArea* way : {here.subRoute_Up, here.subRoute_Down, here.nextSite})
        if (way && way != &firstOfRoute)
            currentArea->SelectSite_Dark(*way, true);
    currentArea->SelectSite_Dark(firstOfRoute, false); // the ways meet again further on
}

void JourneyPosition::TakeOnlyWay()
{
    nextTargetSite = currentSite->OnlyWay();
    currentArea->ResetSelectSite_Dark();
}

void ExploreState::ResetJourney()
{
    const GraphicsSwitches graphics = *this;
    const MapSettings map = *this;
    const DeveloperSwitches developer = *this;
    const std::string version = startVer; // until the lobby asks for it anew
    *this = {};
    startVer = version;
    static_cast<GraphicsSwitches&>(*this) = graphics;
    static_cast<MapSettings&>(*this) = map;
    static_cast<DeveloperSwitches&>(*this) = developer;
}

void ExploreState::RegisterBattleReward(std::string_view success, std::string_view runaway)
{
    nextBattleRewards = {std::string(success), std::string(runaway)};
}

bool ExploreState::CheckLastPlayedStageSpawn(std::string_view stageID) const
{
    if (lastPlayedStageSpawnID.empty())
        return false;
    TableRow<OriginalGameData_Stage> stage = GameDataManager::Instance().GetStageData(stageID, false);
    return stage && !stage->wave1List.empty() && stage->wave1List.front() == lastPlayedStageSpawnID;
}
