/*
 * Follows a site through its story, its own battle and the stories that reward or punish, and
 * checks which fight counts as the site's victory. Bridge gives the site the battle king and
 * registers a story to play before it. Arrive moves there, Answer lets the shown story end or ask
 * for an encounter, and EndFight reports a result. Since each of them waits for what follows, the
 * list of played encounters reads as the course of events. A last test covers leaving a visited
 * site by a jump.
 */
#include "Road.h"

#include "battle/BattleHost.h"

#include <gtest/gtest.h>

using Texts = std::vector<std::string>;

// A bridge whose king must be beaten, and what else may happen there.
class Bridge : public Road
{
public:
    Bridge()
    {
        tables.BuiltIn("StageTable", R"([{"id": "king"}, {"id": "wolves"}])");
        tables.BuiltIn("SiteTable", R"([{"id": "meadow"}, {"id": "bridge", "autoTag_Win": ["stands"],
            "excute_RegisterEncounter_before": ["shadow"], "successEncounters": ["story_thanks"],
            "failEncounters": ["story_beaten"], "withExeucteStoryEncounter_Battle": "story_toll"}])");
    }
    // The run exists after SetOut and the site looks up shadow on arrival, so the story is
    // registered between the two.
    Journey& Arrive(std::string_view before)
    {
        Journey& journey = SetOut();
        At(1).SetData("bridge", "king");
        run->RegisterEncounter("shadow", before);
        journey.Enter(Phase::Orders);
        journey.MoveSite(At(1), {});
        Wait(1);
        return journey;
    }
    // The story that is shown asks for an encounter; without one it ends.
    void Answer(std::string_view next = {})
    {
        if (next.empty())
            Journey::sInstance->EndSite();
        else
            Journey::sInstance->PlayEncounter(next);
        Wait(1);
    }
    // The result has to be set before the site ends, because EndSite chooses what comes next by
    // it.
    void EndFight(bool win)
    {
        Explore().SetWinSite(win);
        Journey::sInstance->EndSite(true);
        Wait(1);
    }
    void ShowStoryBesideBattle(const std::string& id) override { played.push_back("beside: " + id); }
};

TEST(Victory, IsThatOfTheSitesOwnBattle)
{
    Bridge game;
    Journey& journey = game.Arrive("story_shadow");
    const PlayData_SiteInArea& bridge = game.At(1);
    // This pair belongs to the next battle, the wolves. Winning it plays story_lit and uses the
    // pair up, so the lost fight against the king brings the site's story_beaten and not
    // story_dark.
    Explore().RegisterBattleReward("story_lit", "story_dark");
    game.Answer("wolves");
    game.EndFight(true);
    game.Answer();
    EXPECT_EQ(game.run->GetTagCount("stands"), 0);
    EXPECT_FALSE(bridge.success);

    game.EndFight(false);
    game.Answer("king"); // they let the band try again
    game.EndFight(true);
    EXPECT_EQ(game.played, (Texts{"story_shadow", "wolves", "story_lit", "beside: story_toll", "king", "story_beaten",
                                  "beside: story_toll", "king", "story_thanks"}));
    EXPECT_EQ(game.run->GetTagCount("stands"), 1);
    EXPECT_TRUE(bridge.success);

    game.Answer();
    ASSERT_EQ(Explore().phase, Phase::Orders);
    game.played.clear();
    // The wolves are lost and the king is won once more. Neither brings a story now, and the tag
    // stays at 1, as the site has already been won.
    for (const char* fight : {"wolves", "king"})
    {
        journey.PlayEncounter(fight); // from a door of the camp
        game.Wait(1);
        game.EndFight(fight == std::string("king"));
    }
    EXPECT_EQ(game.played, (Texts{"wolves", "beside: story_toll", "king"})) << "nobody thanks twice";
    EXPECT_EQ(game.run->GetTagCount("stands"), 1);
    EXPECT_TRUE(bridge.success);
}

TEST(Victory, IsRewardedAlsoAfterAStoryWhoseBattleNeverCame)
{
    Bridge game;
    game.Arrive("story_shadow");
    Explore().RegisterBattleReward("story_lit", "story_dark");
    // The story ends without a fight of its own, so the king comes next and the registered pair
    // must not replace the site's thanks.
    game.Answer();
    game.EndFight(true);
    EXPECT_EQ(game.played.back(), "story_thanks");
}

TEST(Victory, IsRewardedByTheSiteWhereTheStoryNamesNothing)
{
    Bridge game;
    game.Arrive("story_shadow");
    game.Answer();
    game.EndFight(false);
    // An empty name for success doesn't silence the site: its own story_thanks is played instead.
    Explore().RegisterBattleReward("", "story_dark");
    game.Answer("king");
    game.EndFight(true);
    EXPECT_EQ(game.played.back(), "story_thanks");
}

TEST(Jump, LeavesASiteThatWasVisited)
{
    Road game;
    game.tables.BuiltIn("LanguageTable", R"([{"id": "#skipSite_AutoOnTagList0", "Korean": "missed/water"}])");
    Journey& journey = game.SetOut();
    // The table pairs the tag missed with the label water. At(1) carries that label but was
    // visited, so the jump completes it and gives no tag, while At(2) is passed over.
    game.At(1).AddLabel("water");
    journey.Enter(Phase::Orders);
    journey.MoveSite(game.At(1), {.skipEncounter = true});
    EXPECT_NE(UserDataManager::lastMoveSiteID(), "");
    journey.Enter(Phase::Site);
    Explore().playing = Playing::Story;
    game.At(1).state = ePlayDataSiteInAreaState::BEFORE; // its story hasn't ended
    journey.GoToSite(game.At(3), {}, {});
    EXPECT_EQ(game.At(1).state, ePlayDataSiteInAreaState::COMPLETE);
    EXPECT_EQ(game.At(2).state, ePlayDataSiteInAreaState::BEFORESKIP);
    EXPECT_EQ(game.run->GetTagCount("missed"), 0);
    EXPECT_EQ(UserDataManager::lastMoveSiteID(), "") << "else a journey that goes on there counts as tried again";
}
