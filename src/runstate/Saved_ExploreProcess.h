#pragma once

#include "area/Saved_MapView.h"
#include "area/Saved_PlayData_Area.h"
#include "engine/core/Colour.h"
#include "runstate/JourneyData.h"
#include "runstate/JourneyPhase.h"
#include "runstate/PlayData_Place.h"
#include "runstate/PlayData_Store.h"

// The march view as it is saved.
struct Saved_MarchManager
{
    std::string lastedBGName;
    Colour unitColor = Colour::white, unitLightColor = Colour::clear; // a story may have put the lantern out
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};

// A journey as it is saved. The sites and pools of its area are in lists beside it.
struct Saved_ExploreProcess : JourneyData
{
    std::string chaterID;
    int prevSite = -1, currentSite = -1;
    OrderedMap<std::string, Saved_PlayData_Store> storeDict;
    Saved_PlayData_Area currentArea;
    Saved_MarchManager marchManager;
    Saved_MapView mainMapview;
    std::optional<Saved_PlayData_Place> currentPlace;
    Phase phase = Phase::Orders; // ChapterStart, Site or Orders
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};
