// What a lost journey was: how far it came, what came next, and what nobody made use of.

#include "area/PlayData_SiteInArea.h"
#include "battle/GameProcess.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/ExploreState.h"
#include "runstate/Lessons.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/RunData.h"
#include "runstate/RunHost.h"
#include "screens/GameOverScreen.h"

#include <algorithm>

static std::string TextOf(std::string_view key) { return GameDataManager::Instance().GetText(key); }

static std::string NameOf(const PlayData_SiteInArea& site)
{
    return site.originalInfoGameData ? TextOf(site.originalInfoGameData->text) : "";
}

// Without those of the lessons
static int FightsWon()
{
    int fights = 0;
    for (const auto& [encounter, times] : Explore().playedEncounterDict)
        if (!IsLesson(encounter) && GameDataManager::Instance().GetStageData(encounter, false))
            fights += times;
    return std::max(0, fights - ReadRun()->failcount);
}

static std::string WhatCameNext(const PlayData_SiteInArea& here)
{
    int places = 0;
    const PlayData_SiteInArea* last = &here;
    for (; last->nextSite; last = last->nextSite)
        ++places;
    const char* text = places == 0 ? "text_gameover_last" : places == 1 ? "text_gameover_near" : "text_gameover_far";
    return Format(TextOf(text), NameOf(*last), places);
}

static const GameProcess* LostBattle()
{
    const GameProcess* battle = GameProcess::sInstance;
    return !Explore().winSite && battle && battle->currentBattleStagedata ? battle : nullptr;
}

// It opens only after a while.
static bool HadAWayBack()
{
    const GameProcess* battle = LostBattle();
    return battle && battle->currentBattleStagedata->allowBack &&
           battle->playBatteTime >= GameProcess::playerData().backWaitTime;
}

static int ReservesNobodyCalled()
{
    int count = 0;
    if (const GameProcess* battle = LostBattle())
        for (const auto& [id, slot] : ReadRun()->battleSlotDict)
            if (slot->originalGameData->accumulate && std::ranges::count(battle->spawnBattleSlotIDList, id) == 0)
                count += slot->unitCount();
    return count;
}

// The first thing to do differently next time, if there is one. A way back is told of first to who lost never before.
static std::string WhatWasLeft(bool leftAllLying)
{
    constexpr int kWorthForging = 40; // powder
    const RunData& run = *ReadRun();
    if (leftAllLying)
        return TextOf("text_gameover_lying");
    const std::string back = HadAWayBack() ? TextOf("text_gameover_back") : "";
    if (!back.empty() && RunHostNow().GetGameOverCount() == 1)
        return back;
    if (const int reserves = ReservesNobodyCalled(); reserves > 0)
        return Format(TextOf("text_gameover_reserves"), reserves);
    if (run.potion() > 0)
        return Format(TextOf("text_gameover_potion"), run.potion());
    if (Explore().prevFatigue >= run.warning_Fatigue())
        return TextOf("text_gameover_tired");
    if (run.totalArrow() > 0)
        return Format(TextOf("text_gameover_arrow"), run.totalArrow());
    return run.powder() >= kWorthForging ? Format(TextOf("text_gameover_powder"), run.powder()) : back;
}

void GameOverScreen::ShowJourney(bool leftAllLying)
{
    const PlayData_SiteInArea* here = Explore().currentSite;
    label_Journey->object->SetActive(here != nullptr);
    if (!here)
        return;
    const std::string way = Format(TextOf("text_gameover_way"), NameOf(*here), ReadRun()->day + 1, FightsWon());
    label_Journey->SetText(way + "\n" + WhatCameNext(*here) + "\n" + WhatWasLeft(leftAllLying));
}
