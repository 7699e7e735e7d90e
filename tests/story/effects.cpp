/*
 * Tells small stories to a run and compares what the run holds before and after as text. Each case
 * gets its own journey. Tell wraps the calls in a story, takes a snapshot with HeldBy, reads the
 * knot or clicks its choice, and lets Changes name what differs. As the whole snapshot is
 * compared, a call fails its case when it leaves out an expected change and also when it touches
 * another noted value.
 */
#include "StoryRun.h"
#include "engine/core/Text.h"
#include "runstate/PlayData_Relic.h"

#include <gtest/gtest.h>

// What stories do to a journey: each call as a story writes it, and what the run holds afterwards.

namespace {

// The plus sign keeps the names of one list apart from the comma that Changes puts between
// entries: sword and mage become "sword+mage", and an empty list gives an empty text.
std::string Joined(const std::vector<std::string>& names)
{
    std::string text;
    for (const std::string& name : names)
        text += (text.empty() ? "" : "+") + name;
    return text;
}

using Holdings = OrderedMap<std::string, std::string>;

// The order of the notes is the order of the expected texts. Units are noted before the missing
// list, so a lost sword reads "sword away, missing sword". Moving a line here changes such
// results.
Holdings HeldBy(const UserDataManager& run)
{
    Holdings held;
    auto note = [&held](const char* what, const auto& value) { held[what] = ToText(value); };
    note("gold", run.gold());
    note("powder", run.powder());
    note("potions", run.potion());
    note("arrows", run.totalArrow());
    note("fatigue", run.fatigue());
    // Puts down all three units first, so that one who joins or leaves has an entry in both
    // snapshots. Changes looks up each later key in the earlier snapshot without asking whether it
    // is there, so a story that adds some other unit needs its name in this list.
    for (const char* unit : {"sword", "Bow", "mage"})
        held[unit] = "away";
    // Overwrites "away" with the health of those in the party. A fallen unit reads 0, which is not
    // the same as being away. Two units with the same ID would share one entry, and the later one
    // would win.
    for (const auto& unit : run.unitList)
        held[unit->originalUnitDataID] = ToText(unit->hp());
    held["missing"] = Joined(run.missingUnitList);
    held["spirits"] = Joined(run.spiritUnitList);
    note("people", run.GetBattleSlotUnitAndCallCount("people"));
    note("dead people", run.GetTagCount("$killbattleslot:people"));
    // A relic that is not held counts as 0, so its entry exists in both snapshots and the
    // dictionary is read only when the relic is there.
    for (const char* relic : {"ring", "coin"})
        note(relic, run.hasRelic(relic) ? (*run.relicDict.Get(relic))->count : 0);
    note("edge", run.GetUpgradeLv("edge"));
    for (const char* tag : {"oath", "debt"})
        note(tag, run.GetTagCount(tag));
    held["mill"] = run.GetRegisterEncounter("mill");
    // The weather is taken from the shared exploration state and not from the run that was passed
    // in.
    held["weather"] = NameOf(Explore().weather);
    return held;
}

// Gives only the entries whose value differs, with their new value: gold going from 10 to 15 gives
// "gold 15". A value that becomes empty leaves its name and a space, which is why some expected
// texts end in "spirits ".
std::string Changes(const Holdings& before, const Holdings& after)
{
    std::string text;
    for (const auto& [what, value] : after)
        if (value != *before.Get(what))
            text += (text.empty() ? "" : ", ") + what + " " + value;
    return text;
}

// A band of two, one of whom lies on the ground, and a third who has died.
class Journey : public StoryRun
{
public:
    // The expected numbers start from here: 10 gold, 20 powder, 3 potions and 6 arrows come with
    // the run, the rest is set below. The ring is already held and can be had only once, which
    // leaves the coin as the one relic to gain at random.
    Journey()
    {
        tables.BuiltIn("RelicTable", R"([{"id": "ring", "onlyOne": true}, {"id": "coin"}])");
        tables.BuiltIn("BattleSlotTable", R"([{"id": "people", "accumulate": true, "maxCount": 9}])");
        tables.BuiltIn("UpgradeTable", R"([{"upgradeName": "edge", "level": 1}])");
        Start();
        run->unitList.clear();
        run->hadUnitList.clear();
        // With 50 health, a share of 0.3 moves the sword by 30, up to 80 or down to 20. The Bow
        // has 0, so healing and damage pass it by and only reviving reaches it.
        Add("sword", 50);
        Add("Bow", 0);
        run->spiritUnitList = {"mage"};
        run->AddBattleSlotUnitAndCallCount("people", 3);
        run->AddRelic("ring", false, true);
        run->SetFatigue(20);
        run->AddTagCount("debt", 2);
    }

    // What changes when a passage with these calls is read, or a choice with them is taken.
    std::string Tell(const std::string& calls, bool isChoice)
    {
        // The star turns the same calls into a choice, so that their text arrives in Choices and
        // not in what Continue gives.
        const StorySource source("== InitKnot\n-> END\n== told\n" + std::string(isChoice ? "* " : "") + calls + "\n",
                                 "test");
        EXPECT_EQ(source.Errors(), std::vector<std::string>());
        const std::unique_ptr<Story> story = Story::Load(source.Compile(), "test");
        commands.InkBindingFunc(*story);
        // Taken before the knot runs, so a change counts whether it happens while the story
        // continues or when its text is shown.
        const Holdings before = HeldBy(*run);
        story->GoToKnot("told");
        std::string text;
        while (story->CanContinue())
            text += story->Continue();
        // Offer only builds the button; the price is paid by SelectChoice.
        if (isChoice)
            commands.SelectChoice(Offer(story->Choices().at(0).text));
        else
            Show(text);
        return Changes(before, HeldBy(*run));
    }
};

struct Effect
{
    // The calls in the story's own notation, and the exact text expected from Changes. An empty
    // text means that nothing may change.
    const char *calls, *changes;
};

} // namespace

// Several cases sit at a limit: 10 gold less 12 stays at 0, 3 people and 40 more stop at 9, and
// killing 9 of 3 people counts 3 dead. Where two calls stand together, the first stores a
// selection under "a" and the second works on it.
TEST(StoryEffects, OfPassages)
{
    for (const Effect& effect :
         {Effect{R"({AddGold(5)})", "gold 15"},
          {R"({AddGold(-12)})", "gold 0"},
          {R"({AddPowder(3)})", "powder 23"},
          {R"({AddPotion(2)})", "potions 5"},
          {R"({AddArrow(4)})", "arrows 10"},
          {R"({AddFatigue(15)})", "fatigue 35"},
          {R"({AddFatigue(-90)})", "fatigue 0"},
          {R"({HealAllUnit(0.3)})", "sword 80"},
          {R"({DamageMulAllUnit(0.3)})", "sword 20"},
          {R"({AllReiviveUnit()})", "Bow 11"},
          {R"({AddUnit("mage")})", "mage 50, spirits "},
          {R"({AddUnitList("sword, mage", 1)})", "mage 50, spirits "},
          {R"({AddBattleSlot("people", 4)})", "people 7"},
          {R"({AddBattleSlot("people", 40)})", "people 9"},
          {R"({RemoveBattleSlot_exit("people", 2)})", "people 1"},
          {R"({RemoveBattleSlot_kill("people", 9)})", "people 0, dead people 3"},
          {R"({AddRelic("coin")})", "coin 1"},
          {R"({AddRelicIgnoreHad("coin")})", "coin 1"},
          {R"({AddRandomRelic(1)})", "coin 1"},
          {R"({UpgradeRandom(1)})", "edge 1"},
          {R"({OnTag("oath")})", "oath 1"},
          {R"({OffTag("debt")})", "debt 0"},
          {R"({AddTag("debt", 3)})", "debt 5"},
          {R"({RemoveTag("debt", 1)})", "debt 1"},
          {R"({RegisterEncounter("mill", "ghosts")})", "mill ghosts"},
          {R"({SetWeather("rain")})", "weather RAIN"},
          {R"({SelectAliveUnit("a", 1)}{SelectUnit_Damage("a", 0.3)})", "sword 20"},
          {R"({SelectAliveUnit("a", 1)}{SelectUnit_AddHP("a", 0.2)})", "sword 70"},
          {R"({SelectAliveUnit("a", 1)}{SelectUnit_SetHPPercent_NoHeal("a", 0.1)})", "sword 10"},
          {R"({SelectDeadUnit("a", 1)}{SelectUnit_Reivie("a")})", "Bow 11"},
          {R"({SelectUnit_UnitIDList("a", "sword", 1)}{SelectUnit_Delete_missing("a")})", "sword away, missing sword"},
          {R"({SelectUnit_UnitIDList("a", "sword", 1)}{SelectUnit_Delete_exit("a")})", "sword away, missing sword"},
          {R"({SelectSpiritUnit("a", 1)}{RevivalSelectSpiritUnit("a", 0)})", "mage 50, spirits "},
          {R"({SelectRelic("a", 1)}{SelectRelic_Remove("a")})", "ring 0"}})
        EXPECT_EQ(Journey().Tell(effect.calls, false), effect.changes) << effect.calls;
}

TEST(StoryEffects, WhoStaysBehindWithAGoodbyeIsNotLost)
{
    for (const auto& [how, lost] : {std::pair{"exit", 0}, {"missing", 1}, {"kill", 1}})
    {
        // One journey serves both tellings, because the second has to find the loss that the first
        // one left.
        Journey journey;
        const int before = journey.run->GetTagCount("$killhero");
        // The call's name is put together from the loop's word, for instance
        // SelectUnit_Delete_exit.
        journey.Tell(R"({SelectUnit_UnitIDList("a", "sword", 1)}{SelectUnit_Delete_)" + std::string(how) + R"(("a")})",
                     false);
        EXPECT_EQ(journey.run->GetTagCount("$killhero") - before, lost) << how;
        journey.Tell(R"({AddUnit("sword")})", false);
        // Taking the sword back also takes back its count, so a loss of 1 returns to the earlier
        // number, while after a goodbye there is nothing to undo.
        EXPECT_EQ(journey.run->GetTagCount("$killhero"), before) << how << ", and back";
    }
}

// Paying works at the click: 10 gold less 4 leaves 6. Fatigue is a price that adds up, 20 and 15
// making 35, and CheckRelic asks for the ring without taking it. People who go missing count as
// dead just like those killed, but those who exit do not.
TEST(StoryEffects, OfChoices)
{
    for (const Effect& effect : {Effect{R"({NeedGold(4)})", "gold 6"},
                                 {R"({NeedPowder(4)})", "powder 16"},
                                 {R"({NeedPotion(1)})", "potions 2"},
                                 {R"({NeedArrow(2)})", "arrows 4"},
                                 {R"({NeedFatigue(15)})", "fatigue 35"},
                                 {R"({NeedRelic("ring")})", "ring 0"},
                                 {R"({CheckRelic("ring")})", ""},
                                 {R"({NeedBattleSlot_exit("people", 2)})", "people 1"},
                                 {R"({NeedBattleSlot_missing("people", 2)})", "people 1, dead people 2"},
                                 {R"({NeedBattleSlot_kill("people", 2)})", "people 1, dead people 2"}})
        EXPECT_EQ(Journey().Tell(effect.calls, true), effect.changes) << effect.calls;
}
