#include "Road.h"
#include "analytics/GameLogProcess.h"
#include "analytics/PlayLogRow.h"
#include "engine/core/Engine.h"
#include "engine/services/SpreadsheetScript.h"
#include "engine/services/Web.h"
#include "framework/ConsoleManager.h"

#include <gtest/gtest.h>

// A journey with a play log, whose requests are noted.
class Logged : public Road
{
public:
    Logged()
    {
        tables.BuiltIn("BattleSlotTable", R"([{"id": "people", "text": "folk", "accumulate": true},
            {"id": "horn", "text": "call", "accumulate": false, "maxCount": 3}])");
        SetOut();
        GameSpreadsheets().address = "https://sheets";
        SetWebStandIn(std::make_unique<WebStandIn>(WebStandIn{[this](const WebRequest& request) {
                                                                  requests.push_back(request.form);
                                                                  return WebReply{Outcome::Done, 200, "", "", 0};
                                                              },
                                                              {.delay = 1}}));
        log = &Object::Create("log")->Add<GameLogProcess>();
    }
    ~Logged() override
    {
        ConsoleManager::noCheat = false;
        GameSpreadsheets().address.clear();
        SetWebStandIn(nullptr);
    }

    GameLogProcess* log = nullptr;
    std::vector<std::vector<std::pair<std::string, std::string>>> requests;
};

TEST(GameLogProcess, SendsItsRowsInPortions)
{
    Logged game;
    game.log->StartLog();
    for (int i = 0; i < 44; ++i)
        game.log->SendLog("step", ToText(i), false);
    EXPECT_TRUE(game.log->IsWaiting());
    game.host.Step(500);
    EXPECT_FALSE(game.log->IsWaiting());

    // The header takes one of the 20 places in the second request: 19 steps go with it, then 20,
    // then 5, which makes the 44.
    std::vector<std::size_t> rows;
    for (const auto& form : game.requests)
        rows.push_back(form.size() - 3); // with the sheet's name, the id and the password
    EXPECT_EQ(rows, (std::vector<std::size_t>{1, 20, 20, 5}));
    const auto& second = game.requests[1];
    EXPECT_EQ(second[0].first, "logfile");
    EXPECT_TRUE(second[0].second.starts_with("Log_") && second[0].second.ends_with("_player")) << second[0].second;
    EXPECT_EQ(second[1], std::pair(std::string("log1"), PlayLogRow::Header() + ";"));
    EXPECT_EQ(second[2], std::pair(std::string("log2"), std::string("step;0")));
}

TEST(GameLogProcess, IsSilentForPlayers)
{
    Logged game;
    ConsoleManager::noCheat = true;
    game.log->StartLog();
    game.log->SendLog("step", "", true);
    game.host.Step(100);
    EXPECT_TRUE(game.requests.empty());
}

TEST(PlayLogRow, TellsTheWholeState)
{
    Logged game;
    UserDataManager& run = *game.run;
    run.SetBattleSlotUnitAndCallCount("people", 6);
    run.SetBattleSlotUnitAndCallCount("horn", 2);
    run.newAchievementList = {3, 7};
    run.tagDict.clear();
    run.OnTag("brave");
    run.SetFatigue(4);
    Explore().currentSite = &game.At(5);
    // 12.6 is rounded to 13. The slot that accumulates is counted in heads (6명), the other in
    // calls (2회).
    EXPECT_EQ(PlayLogRow::OfRun("met", "", 12.6),
              "13; chapter;area;meadow;1;m1 - u1;NORMAL;4;0;0;0;[100/100] sword,   [37/37] Bow;"
              "folk:6명,   call:2회;;ac_3,ac_7;;brave:1;;met;");
}

TEST(PlayLogRow, TellsThePlaceOnTheMap)
{
    Logged game;
    const auto at = [&](int site) {
        Explore().currentSite = site < 0 ? nullptr : &game.At(site);
        return PlayLogRow::Position();
    };
    EXPECT_EQ(at(-1), "?");
    EXPECT_EQ(at(0), "m0");
    EXPECT_EQ(at(3), "m3");
    EXPECT_EQ(at(5), "m1 - u1");
    // Site 5 is named by the main site before it and its side. Without the upper route of At(1) it
    // counts as lower, and without prevSite the main site becomes a question mark.
    game.At(1).subRoute_Up = nullptr;
    EXPECT_EQ(at(5), "m1 - d1");
    game.At(5).prevSite = nullptr;
    EXPECT_EQ(at(5), "m? - d1");
}
