/*
 * Fights two lords on the main route, losing to each first and then winning, and checks that the
 * lord's tag is counted for the win alone. Each lord is put on a site at the end of the route, and
 * the journey moves to the site before it and then to the lord.
 */
#include "area/PlayData_Area.h"
#include "explore/Journey.h"
#include "frontend/GameStart.h"

// Deeds, scores and stories go by who was beaten. Whoever loses to a lord comes back from the Second Fire.
TEST_F(GameStart, ALordWhoWasLostToFirstIsBeatenOnce)
{
    Open("ingame");
    ASSERT_TRUE(ComesToTheLobby());
    Lobby::Instance->OnClick_GameStart({"MODE_OldRoad"});
    ASSERT_TRUE(SetsOut());
    ReachCamp();

    struct Lord
    {
        const char *site, *tag;
        std::size_t beforeLast; // sites of the main route
    };
    for (const Lord& lord : {Lord{"site_king_gate", "gate_open", 1}, Lord{"site_moor_end", "bridge_stands", 0}})
    {
        SCOPED_TRACE(lord.site);
        PlayData_Area& area = *Explore().currentArea;
        // Counted from the end of the route: 1 is the last site but one, 0 the last.
        PlayData_SiteInArea& place = *area.mainRouteSiteList.rbegin()[lord.beforeLast];
        area.ChanageSite(place, lord.site);
        if (Explore().currentSite != place.prevSite)
            Journey::sInstance->MoveSite(*place.prevSite, {.noAddFatigue = true, .skipEncounter = true});
        ReachCamp();
        for (const bool wins : {false, true})
        {
            Journey::sInstance->MoveSite(place, {.noAddFatigue = true});
            ReadOn(IsFighting);
            ASSERT_EQ(Explore().encounter, place.encounterID);
            // In the winning round this also shows that the lost fight set no tag.
            EXPECT_EQ(::Run().GetTagCount(lord.tag), 0);
            if (wins)
                GameProcess::sInstance->OnClick_Clear();
            else
                GameProcess::sInstance->RunawayAllUnit();
            ASSERT_TRUE(Wait([] { return IsShown<WindowBattleResult>(); }));
            EXPECT_EQ(place.success, wins);
            if (!wins || lord.beforeLast > 0) // else the chapter ends
                ReachCamp();
        }
        EXPECT_EQ(::Run().GetTagCount(lord.tag), 1);
    }
}
