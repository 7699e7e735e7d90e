/*
 * Plays out what follows a battle or a reward: who lives, what is told, what is saved and which
 * encounter comes next. BattleBack starts a real encounter, but the fight itself is replaced by
 * lists of fighters that a test fills and End hands to Journey::EndBattle. The tests then read the
 * run, the exploration state, the saved slot and the list of played encounters. Fight has to come
 * first, since it sets out the journey and makes the object that holds the fighters. The reward
 * tests need no battle and play rows of the RewardTable as encounters.
 */
#include "Road.h"

#include "battle/BattleHost.h"
#include "engine/core/Engine.h"
#include "persistence/SaveLoadHelper.h"
#include "persistence/SavedAllData.h"
#include "runstate/PlayData_BattleSlot.h"
#include "runstate/PlayData_Reward.h"
#include "runstate/SafeModeManager.h"
#include "screens/MarchViews.h"
#include "units/Unit.h"

#include <gtest/gtest.h>

// A battle at the first site, told as it ended.
class BattleBack : public Road
{
public:
    // The rows of deadCountInBattles are read in fours: fewest and most wounded, then fewest and
    // most dead. For people, 0 to 2 wounded cost 0 or 1, and 3 to 99 cost 1 to 3.
    BattleBack()
    {
        tables.BuiltIn("StageTable", R"([{"id": "fight"}])");
        tables.BuiltIn("RelicTable", R"([{"id": "horn", "callBattleSlotID": "summoned"}])");
        tables.BuiltIn("BattleSlotTable", R"([
            {"id": "people", "accumulate": true, "maxCount": 20, "deadCountInBattles": [0, 2, 0, 1, 3, 99, 1, 3]},
            {"id": "monks", "accumulate": true, "maxCount": 20, "deadCountInBattles": [1, 2, 1, 1]},
            {"id": "ghosts", "accumulate": true, "maxCount": 20}, {"id": "summoned", "maxCount": 3}])");
        // The saved slot and the untold battles are shared by all tests in the process, so what an
        // earlier one left there would change the results.
        SaveLoadHelper::DeleteSave(SaveLoadHelper::kSlot);
        UntoldBattles() = {};
    }

    Journey& Fight()
    {
        Journey& journey = SetOut();
        journey.Enter(Phase::Site);
        journey.PlayEncounter("fight");
        EXPECT_TRUE(host.StepUntil([&] { return !played.empty(); }));
        // Fighters hang below an object that is switched off, so they carry their values into the
        // result without acting in the scene.
        offStage = Object::Create("fallen curtain");
        offStage->SetActive(false);
        return journey;
    }
    // A soldier of the party is known by his unique id. Followers pass -1 and are told apart by
    // their slot. Each fighter also enters the list of all, so a test that drops the returned
    // pointer describes somebody who is in no other list.
    Unit* Fighter(int soldier, int hp, const std::string& slot = {})
    {
        Unit& fighter = Object::Create("fighter", offStage)->Add<Unit>();
        fighter.playDataUniqueID = soldier;
        fighter.hp = hp;
        fighter.battleSlotID = slot;
        all.push_back(&fighter);
        return &fighter;
    }
    // Before a camp, which tells what nobody has told yet.
    void EndBeforeStory(bool win)
    {
        Explore().playing = Playing::Battle;
        Explore().executeEncounterList = {"story"};
        End(win);
    }
    // Hands the lists over as the battle's result and empties them, so that a test can fight
    // several battles and fill each one anew. The fighters themselves stay below offStage.
    void End(bool win, bool comesAgain = false)
    {
        Journey::sInstance->EndBattle({.stageID = "fight",
                                       .win = win,
                                       .comesAgain = comesAgain,
                                       .unitList = standing,
                                       .runaway_unitList = fled,
                                       .deadunitList = fallen,
                                       .deadAndKillUnitList = killed,
                                       .allList = all});
        standing = fled = fallen = killed = all = {}; // the battle's lists end with the call
    }
    // Besides the title it notes whether the autosave key exists at that moment, which shows the
    // order of logging and deleting that the final state can't show.
    void SendLog(const std::string& title, const std::string&, bool) override
    {
        log.push_back(title);
        wasSaved = wasSaved || GameSettings().Has("savedfile_autosave3");
    }

    using Fighters = std::vector<Unit*>;
    Fighters standing, fled, fallen, killed, all;
    Object* offStage = nullptr;
    std::vector<std::string> log;
    bool wasSaved = false; // at one of these lines
};

TEST(BattleReturn, AccountsForEverybody)
{
    BattleBack game;
    game.Fight();
    // Starts with the wind blowing, so that the check below passes only if the end of the battle
    // really calls Wind2(false). It takes itself out as host before it goes.
    struct Gusts : BattleHost
    {
        Gusts() { SetBattleHost(this); }
        ~Gusts() override { SetBattleHost(nullptr); }
        void Wind2(bool strong) override { blow = strong; }
        bool blow = true;
    } gusts;
    UserDataManager& run = *game.run;
    const auto sword = run.unitList[0], bow = run.unitList[1];
    const auto fallen = game.Add("sword", 100), killed = game.Add("Bow", 30), forgotten = game.Add("sword", 90);
    // The slots exist with a count of 0 beforehand. So the numbers below come from this battle
    // alone, and the absence of summoned means that it was removed.
    for (const char* slot : {"people", "monks", "ghosts", "summoned"})
        run.SetBattleSlotUnitAndCallCount(slot, 0);

    game.standing = {game.Fighter(sword->uniqueID, 60), game.Fighter(-1, 9, "people")};
    game.fled = {game.Fighter(bow->uniqueID, 7)};
    game.fallen = {game.Fighter(fallen->uniqueID, 0)};
    // Five wounded people fall into the row from 3 to 99, so 1 to 3 of them die. Four monks lie
    // outside their row of 1 to 2, so all return. Ghosts have no rows at all, and both die.
    for (const auto& [slot, wounded] : {std::pair{"people", 5}, std::pair{"monks", 4}, std::pair{"ghosts", 2}})
        for (int i = 0; i < wounded; ++i)
            game.fallen.push_back(game.Fighter(-1, 0, slot));
    game.killed = {game.Fighter(killed->uniqueID, 0)};
    // This soldier is in the list of all and in no other, yet his 12 hp must reach the party.
    game.Fighter(forgotten->uniqueID, 12);
    game.EndBeforeStory(true);

    EXPECT_FALSE(gusts.blow);
    EXPECT_EQ(sword->hp(), 60);
    EXPECT_EQ(bow->hp(), 7);
    EXPECT_EQ(fallen->hp(), 0);
    EXPECT_EQ(forgotten->hp(), 12);
    // Who has fallen stays in the party with 0 hp, while who was killed leaves it and becomes a
    // spirit. The others keep their order.
    EXPECT_EQ(run.unitList, (std::vector{sword, bow, fallen, forgotten}));
    EXPECT_EQ(run.spiritUnitList, std::vector<std::string>{"Bow"});
    EXPECT_EQ(StoryShown().killedUnits, std::vector<std::string>{killed->originalUnitDataID});

    const int dead = run.killBattleSlotUnitCountDict["people"];
    EXPECT_GE(dead, 1);
    EXPECT_LE(dead, 3);
    // The follower who is still standing adds nothing: the count is that of the five wounded less
    // the dead.
    EXPECT_EQ(run.GetBattleSlotUnitAndCallCount("people"), 5 - dead);
    EXPECT_EQ(run.GetBattleSlotUnitAndCallCount("monks"), 4) << "no row says that any of so many die";
    EXPECT_EQ(run.GetBattleSlotUnitAndCallCount("ghosts"), 0);
    EXPECT_EQ(run.killBattleSlotUnitCountDict["ghosts"], 2);
    EXPECT_FALSE(run.battleSlotDict.contains("summoned")) << "what a relic calls stays for one battle";
}

TEST(BattleReturn, TellsWhatEachBattleHasCost)
{
    BattleBack game;
    game.tables.BuiltIn("LanguageTable", R"([{"id": "text_battleslot_all", "Korean": "Followers: {0}"},
        {"id": "text_battleslot_wounded", "Korean": "{0} wounded, {1} died"},
        {"id": "text_battleslot_alive", "Korean": "{0} wounded"}, {"id": "text_dead_hero", "Korean": "{0} is gone"},
        {"id": "text_fallen_hero", "Korean": "Fallen: {0}"}])");
    game.tables.BuiltIn("UnitTable",
                        R"([{"id": "sword", "hp": 100, "name": "Noel"}, {"id": "Bow", "hp": 37, "name": "Ivan"}])");
    game.Fight();
    game.run->SetBattleSlotUnitAndCallCount("monks", 0);
    const auto survivor = game.run->unitList[1];
    // Each battle is fought twice before it is told. Two wounded monks cost one life each time,
    // which adds up to 4 wounded and 2 died. Four are beyond the row, so 8 wounded are told with
    // the text that names no dead.
    const std::pair<int, std::string> battles[] = {{2, "Coins.\nFollowers: 4 wounded, 2 died[-]"},
                                                   {4, "Coins.\nFollowers: 8 wounded[-]"}};
    for (const auto& [wounded, told] : battles)
    {
        for (int untold = 0; untold < 2; ++untold) // the first time nobody speaks of it: it adds up
        {
            for (int i = 0; i < wounded; ++i)
                game.fallen.push_back(game.Fighter(-1, 0, "monks"));
            game.standing = {game.Fighter(survivor->uniqueID, 9)};
            game.EndBeforeStory(true);
        }
        // Unlike the told sums, the tag covers the last battle alone: it is 1 after one death,
        // though two have died by then, and 0 again after a battle without any.
        EXPECT_EQ(game.run->GetTagCount("$killbattleslot_lastbattle:monks"), wounded == 2) << "for whom one mourns now";
        EXPECT_EQ(TellOfBattle("Coins."), told);
        // Telling uses the sums up, so a second call returns its text unchanged.
        EXPECT_EQ(TellOfBattle("Coins."), "Coins.");
    }
    // After a defeat the lines come in a fixed order: the fallen hero, the followers, then the
    // hero who is gone. The monk in the killed list counts as wounded like the others, and one
    // wounded costs one life. An empty text gets no line break before the first line.
    game.killed = {game.Fighter(game.run->unitList[0]->uniqueID, 0), game.Fighter(-1, 0, "monks")};
    game.fallen = {game.Fighter(game.Add("Bow", 30)->uniqueID, 0)};
    game.standing = {game.Fighter(survivor->uniqueID, 9)};
    game.EndBeforeStory(false);
    EXPECT_EQ(TellOfBattle(""), "Fallen: Ivan\nFollowers: 1 wounded, 1 died[-]\nNoel is gone")
        << "who is left behind dies";
}

// A camp that follows at once counts who is left in the march.
TEST(BattleReturn, IsSeenInTheMarchBeforeTheCamp)
{
    // Both calls write into one list, because it is their order that matters here.
    struct March : MarchWatcher
    {
        void Request_EndBattle(const std::string&, bool) override { news.push_back("battle"); }
        void March_Camping() override { news.push_back("camp"); }
        std::vector<std::string> news;
    };
    BattleBack game;
    const March march;
    game.Fight();
    game.standing = {game.Fighter(game.run->unitList[0]->uniqueID, 9)};
    game.End(true);
    game.Wait(1);
    EXPECT_EQ(march.news, (std::vector<std::string>{"battle", "camp"}));
}

TEST(BattleReturn, TiresThePartyAfterADefeat)
{
    BattleBack game;
    game.tables.BuiltIn("PlayerDataTable", R"([{"id": "player", "fatigueMax": 20, "fatigue_FailBattle": 4}])");
    game.Fight();
    // One soldier who got away is enough for the run to go on, so the defeat costs the 4 fatigue
    // of the table and not the game.
    game.fled = {game.Fighter(game.run->unitList[0]->uniqueID, 5)};
    game.End(false);
    EXPECT_EQ(game.run->fatigue(), 4);
    EXPECT_FALSE(Explore().gameOver());
    EXPECT_FALSE(Explore().winSite);
    // Reading the slot back shows that the fatigue was added before the journey was saved. The run
    // in memory would look the same with the two steps swapped.
    SavedAllData saved;
    ASSERT_EQ(SaveLoadHelper::LoadData(SaveLoadHelper::kSlot, saved), eSaveState::GOOD);
    EXPECT_EQ(saved.userDataManager.mFatigue, 4) << "who continues is as tired";
}

TEST(BattleReturn, KeepsTheRewardForABattleThatComesAgain)
{
    BattleBack game;
    game.Fight();
    Explore().SetBattleReward_Success("story of thanks");
    // The first end is a defeat that comes again: it plays the fight waiting in the list and
    // leaves the reward alone. The second is a victory and gives it out, so the story comes once
    // and last.
    Explore().executeEncounterList = {"fight"};
    for (const bool comesAgain : {true, false})
    {
        game.End(!comesAgain, comesAgain);
        game.Wait(1);
    }
    EXPECT_EQ(game.played, (std::vector<std::string>{"fight", "fight", "story of thanks"}));
}

TEST(BattleReturn, OfNobodyEndsTheRunAtOnce)
{
    BattleBack game;
    Journey& journey = game.Fight();
    const auto party = game.run->unitList;
    Explore().lastHeroList = party;
    Explore().playing = Playing::Nothing;
    // There has to be a save before the end, or its absence afterwards would prove nothing.
    SaveLoadHelper::Save(false, SaveLoadHelper::kSlot); // at the camp before
    Explore().playing = Playing::Battle;
    // A reward for flight and a story of the site are both waiting, so there is something that
    // could wrongly play over the end.
    Explore().SetBattleReward_Runaway("story of a flight");
    Explore().executeEncounterList = {"story of the site"};
    game.fallen = {game.Fighter(party[0]->uniqueID, 0), game.Fighter(party[1]->uniqueID, 0)};
    game.log.clear();
    game.End(false);
    // The check for an empty party still answers true, but it must not log a second ending: the
    // defeat is counted once and the loss of all units not at all.
    EXPECT_TRUE(journey.RequestCheckGameOver_NoUnit());
    game.Wait(3);
    // A save asked for after the end must not bring the deleted slot back.
    SaveLoadHelper::ProcessSave(); // the focus is lost
    EXPECT_TRUE(Explore().gameOver());
    EXPECT_EQ(game.played, std::vector<std::string>{"fight"}) << "nothing plays over the end";
    EXPECT_EQ(std::ranges::count(game.log, "게임오버-전투패배"), 1);
    EXPECT_EQ(std::ranges::count(game.log, "게임오버-유닛전멸"), 0);
    EXPECT_TRUE(game.wasSaved) << "until all that the run has earned is kept";
    EXPECT_FALSE(SaveLoadHelper::IsSaved(SaveLoadHelper::kSlot));
    EXPECT_EQ(Explore().lastHeroList, party) << "the end shows who they were";
}

// ---- rewards ------------------------------------------------------------------------------------------------------

TEST(Rewards, GiveAndTakeWhatTheySay)
{
    Road game;
    // Each field tests a limit or an order. Gold stops at 0 instead of going to -50, the x in the
    // arrow's place isn't a number and becomes column 0, and a row that names a reward for flight
    // leaves the one for success empty.
    game.tables.BuiltIn("RewardTable",
                        R"([{"id": "toll", "Gold_Range": [-50], "Powder_Range": [5],
        "AddUnits": ["mage"], "RemoveUnits": ["Bow"], "DeadRandomUnit": 1, "HpMulAllUnit": -0.5,
        "SupportBattle_Arrow": ["Bow", "2", "x"], "nextEncounters": ["story of a bridge"],
        "nextRunawayBattleReward": ["flight"]}])");
    Journey& journey = game.SetOut();
    Explore().SetBattleReward_Success("thanks of the site");
    journey.Enter(Phase::Site);
    journey.PlayEncounter("toll");
    EXPECT_TRUE(game.host.StepUntil([&] { return !game.played.empty(); }));
    EXPECT_EQ(game.played, std::vector<std::string>{"story of a bridge"});
    EXPECT_EQ(game.run->gold(), 0) << "nobody owes anything";
    EXPECT_EQ(game.run->powder(), 5);
    ASSERT_EQ(game.run->unitList.size(), 2u);
    EXPECT_EQ(game.run->unitList[1]->originalUnitDataID, "mage");
    EXPECT_EQ(game.run->GetAliveUnitCount(), 1);
    // Which of the two dies is left to chance, so the sum is checked: the dead one has 0, and the
    // sword, if it lives, keeps 50 of its 100.
    EXPECT_LE(game.run->unitList[0]->hp() + game.run->unitList[1]->hp(), 50) << "half of what the other had is gone";
    EXPECT_EQ(Explore().supportBattleUnit->row, 2);
    EXPECT_EQ(Explore().supportBattleUnit->col, 0);
    ASSERT_TRUE(Explore().nextBattleRewards);
    EXPECT_EQ(Explore().nextBattleRewards->success, "");
    EXPECT_EQ(Explore().nextBattleRewards->runaway, "flight");
    EXPECT_EQ(Explore().reserveBattleSuccessReward, "thanks of the site") << "for its own battle";
}

TEST(Rewards, TellWhatWasReallyGiven)
{
    // Catches the finished text where the reward would be shown, so the test needs no window.
    class Reader : public Road
    {
    public:
        void ShowReward(const std::shared_ptr<PlayData_Reward>& reward) override { text = reward->GetText(); }
        std::string text;
    };
    Reader game;
    game.tables.BuiltIn("RelicTable", R"([{"id": "crown", "name": "Crown", "onlyOne": true}, {"id": "salt",
        "name": "Salt"}])");
    game.tables.BuiltIn("UpgradeTable", R"([{"upgradeName": "blade", "level": 1}])");
    game.tables.BuiltIn("RewardTable", R"([{"id": "fair", "enum_rewardWindowType": "MSGBOX", "Gold_Range": [-50],
        "Powder_Range": [-3], "Potion_Range": [-1], "Fatigue_Range": [-20], "Arrow_Fire": [2],
        "Relics": ["crown", "salt"], "Upgrades": ["blade", "blade"], "HpMulAllUnit": 0.2, "allUnitRevival": true,
        "text": "$reward_gold $reward_powder $reward_potion $reward_fatigue $reward_arrow_fire $reward_Relics $reward_Upgrades\n$reward_hpMulAllUnit$reward_AllUnitRevival"}])");
    Journey& journey = game.SetOut();
    // The amounts are chosen so that three of them hit the floor: 30 gold pays 30 of 50, no potion
    // pays 0 of 1, and 7 fatigue falls by 7 of 20. Powder has enough for its 3.
    game.run->SetGold(30);
    game.run->SetPowder(5);
    game.run->SetPotion(0);
    game.run->SetFatigue(7);
    // Crown may be owned once and is already there, so the text names Salt alone. Likewise blade
    // has a single level, and asking for it twice raises it by 1.
    game.run->AddRelic("crown", true, false);
    journey.Enter(Phase::Site);
    journey.PlayEncounter("fair");
    EXPECT_TRUE(game.host.StepUntil([&] { return !game.text.empty(); }));
    // Nobody is hurt or dead, so healing and revival have nothing to tell, and the line they would
    // stand on is dropped with its break.
    EXPECT_EQ(game.text, "[FF4444ff]-30[-] [FF4444ff]-3[-] 0 [44ff44ff]-7[-] [44ff44ff]+2[-] [FF4444ff]Salt[-] "
                         "[FF4444ff]blade 레벨 1상승[-]");
}

TEST(Rewards, ThatWereToldAlreadyWaitForTheOthers)
{
    Road game;
    game.tables.BuiltIn("SiteTable", R"([{"id": "meadow", "successEncounters": ["coat", "keg", "boots"]}])");
    Journey& journey = game.SetOut();
    // Of the three encounters keg is the one not yet played, so it must be reserved at each of the
    // three sites. Once it is marked too, an old one has to serve, since a site with successes may
    // not end up with none.
    Explore().playedEncounterDict["coat"] = Explore().playedEncounterDict["boots"] = 1;
    for (int site = 1; site < 4; ++site)
    {
        journey.Enter(Phase::Orders);
        journey.MoveSite(game.At(site), {.skipEncounter = true});
        EXPECT_EQ(Explore().reserveBattleSuccessReward, "keg");
    }
    Explore().playedEncounterDict["keg"] = 1;
    journey.Enter(Phase::Orders);
    journey.MoveSite(game.At(4), {.skipEncounter = true});
    EXPECT_NE(Explore().reserveBattleSuccessReward, "") << "nothing else is left";
}

TEST(Rewards, ThatTakeTheLastSoldierEndTheRun)
{
    Road game;
    // The removal empties the party of two, and that must end the run before the row's next
    // encounter gets its turn.
    game.tables.BuiltIn("RewardTable",
                        R"([{"id": "pyre", "RemoveUnits": ["Bow", "sword"],
        "nextEncounters": ["story"]}])");
    Journey& journey = game.SetOut();
    journey.Enter(Phase::Site);
    journey.PlayEncounter("pyre");
    game.Wait(1);
    EXPECT_TRUE(Explore().gameOver());
    EXPECT_TRUE(game.played.empty());
}
