#include "Road.h"

#include "engine/ui/Label.h"
#include "framework/WindowMessageBox.h"
#include "runstate/PlayData_Place.h"
#include "runstate/StoryState.h"
#include "screens/MapViews.h"
#include "screens/map/MapLooks.h"

#include <gtest/gtest.h>

// A road on which a test answers the questions.
class Answered : public Road
{
public:
    Answered()
    {
        tables.BuiltIn("RelicTable", R"([{"id": "finger", "enum_condition_movebefore_msg": "HP0",
            "movebefore_msg": "use the finger"}, {"id": "pipe", "enum_condition_movebefore_msg": "FATIGUE",
            "movebefore_msg": "smoke the pipe"}])");
        tables.BuiltIn("StoreTable", R"([{"id": "inn", "restFatigueValue": 5}])");
        tables.BuiltIn("PlaceTable", R"([{"id": "village", "button2encounters": ["inn"]}])");
    }
    void Rest(int fatigue = 0)
    {
        Journey::sInstance->Enter(Phase::Orders);
        Explore().Choose(*Explore().currentSite->nextSite);
        run->SetFatigue(fatigue);
        box = &Object::Create("box")->Add<WindowMessageBox>();
        for (Label** label :
             {&box->labelText, &box->labelText_Button, &box->labelText_Button_Yes, &box->labelText_Button_No})
            *label = &Object::Create("label", box->object)->Add<Label>();
    }
    // Says yes to everything, and tells what was asked.
    std::vector<std::string> Leave()
    {
        std::vector<std::string> asked;
        Journey::sInstance->OnClickNext(false);
        while (Explore().mayLeave() && box->object->IsActive())
        {
            asked.push_back(box->labelText->Text());
            box->OnClick_Yes();
        }
        return asked;
    }

    WindowMessageBox* box = nullptr;
};

TEST(MoveQuestions, AreThoseThatTheBandGivesReasonFor)
{
    struct Case
    {
        const char* name;
        std::function<void(Answered&)> prepare;
        std::vector<std::string> asked;
    };
    const auto village = [](Answered& road) {
        road.At(1).encounterID = "village";
        Explore().currentSite = &road.At(1);
        Explore().currentPlace = std::make_shared<PlayData_Place>("village");
    };
    const Case cases[] = {
        {"all is well", [](Answered& road) { road.Rest(14); }, {}},
        {"one has fallen",
         [](Answered& road) { road.run->unitList[0]->SetHP(0), road.Rest(); },
         {"text_warning_Move_hp0"}},
        {"a relic could raise him",
         [](Answered& road) {
             road.run->AddRelic("finger", false, true);
             road.run->unitList[0]->SetHP(0);
             road.Rest();
         },
         {"use the finger"}},
        {"nobody in front",
         [](Answered& road) { road.run->RemoveUnit("sword"), road.Rest(); },
         {"text_warning_Move_noswrod"}},
        {"worn out, far from any inn", [](Answered& road) { road.Rest(20); }, {}},
        {"worn out, with a relic for it",
         [](Answered& road) { road.run->AddRelic("pipe", false, true), road.Rest(20); },
         {"smoke the pipe"}},
        {"tired at an inn",
         [&](Answered& road) { village(road), road.Rest(15); },
         {"text_warning_MoveVillage_fatigue", "text_MoveVillage"}},
        {"from a store by the road",
         [](Answered& road) {
             road.Rest();
             Journey::sInstance->Enter(Phase::Site);
             Explore().playing = Playing::Store;
         },
         {"text_CloseStore_Move"}},
        {"the last site is next",
         [](Answered& road) { Explore().currentSite = &road.At(3), road.Rest(); },
         {"text_Move_GotoEndSite"}},
        {"of the last chapter",
         [](Answered& road) { road.run->chapter = 3, Explore().currentSite = &road.At(3), road.Rest(); },
         {"text_Move_GotoEndSite_Last"}},
    };
    for (const Case& c : cases)
    {
        Answered road;
        road.SetOut();
        c.prepare(road);
        EXPECT_EQ(road.Leave(), c.asked) << c.name;
        EXPECT_EQ(Explore().phase, Phase::March) << c.name;
    }
}

TEST(MoveQuestions, WithoutAYesNobodyLeaves)
{
    Answered road;
    Journey& journey = road.SetOut();
    road.run->unitList[0]->SetHP(0);
    road.Rest();
    journey.OnClickNext(false);
    road.box->OnClick_No();
    EXPECT_EQ(Explore().phase, Phase::Orders);

    journey.OnClickNext(false);
    journey.PlayEncounter("story_of_a_relic");
    road.box->OnClick_Yes();
    EXPECT_EQ(Explore().phase, Phase::Visit) << "a late yes";
}

TEST(Targets, LeaveTheOtherWaysDark)
{
    Road road;
    Journey& journey = road.SetOut();
    Explore().currentSite = &road.At(1);
    OnClickTarget(road.At(5));
    EXPECT_FALSE(Explore().ChosenWay()) << "nobody waits for orders";
    journey.Enter(Phase::Orders);
    OnClickTarget(road.At(5));
    std::string dark;
    for (int i = 0; i < 6; ++i)
        dark += road.At(i).noSelectRoute ? 'x' : '-';
    EXPECT_EQ(dark, "--x---");
    journey.OnClickNext(false);
    EXPECT_EQ(Explore().currentSite, &road.At(5));
}

// Stories and battles come before the party leaves; a battle ends like any other.
TEST(BeforeLeaving, NeverLeadsOffUnasked)
{
    Road road;
    road.tables.BuiltIn("StageTable", R"([{"id": "ambush"}])");
    Journey& journey = road.SetOut();
    journey.Enter(Phase::Orders);
    Explore().Choose(road.At(1));
    Explore().executeMoveEncounterList = {"story_farewell", "ambush", "story_last_words"};
    journey.OnClickNext(false);
    road.Wait(1);
    EXPECT_EQ(road.played, std::vector<std::string>{"story_farewell"});
    journey.EndSite();
    road.Wait(1);
    EXPECT_EQ(road.played.back(), "ambush");
    EXPECT_EQ(Explore().phase, Phase::Leaving);

    journey.EndSite(true);
    road.Wait(1);
    EXPECT_EQ(Explore().phase, Phase::Orders) << "they rest after a battle";
    journey.PlayEncounter_OnlyPlace({}, "story_visit");
    road.Wait(1);
    journey.EndSite();
    road.Wait(1);
    EXPECT_EQ(Explore().phase, Phase::Orders) << "and a visit is only a visit";
    EXPECT_EQ(Explore().currentSite, &road.At(0));

    journey.OnClickNext(false);
    road.Wait(1);
    EXPECT_EQ(road.played.back(), "story_last_words");
    journey.EndSite();
    EXPECT_EQ(Explore().phase, Phase::March);
}

TEST(March, TakesADayAndWhatTheRoadTakes)
{
    Road road;
    Journey& journey = road.SetOut();
    UserDataManager& run = *road.run;
    const auto fallen = road.Add("sword", 0);
    run.SetFatigue(18);
    StoryShown().battleSlotBadDetails = {{"people", "1 wounded"}}; // nobody spoke of it after the battle
    road.At(1).SetState(ePlayDataSiteInAreaState::BEFORE);
    journey.Enter(Phase::Orders);
    journey.MoveSite(road.At(2), {.tween = true});
    EXPECT_TRUE(road.host.StepUntil([] { return Explore().phase == Phase::Orders; }));
    EXPECT_FALSE(run.GetUnitData(fallen->uniqueID));
    EXPECT_EQ(run.day, 0);
    EXPECT_EQ(run.visitSite, 1);
    EXPECT_EQ(run.fatigue(), 20);
    EXPECT_EQ(road.At(1).state, ePlayDataSiteInAreaState::BEFORESKIP);
    EXPECT_EQ(road.At(2).state, ePlayDataSiteInAreaState::COMPLETE);
    EXPECT_EQ(road.At(3).state, ePlayDataSiteInAreaState::BEFORE);
    EXPECT_EQ(Explore().prevSite, &road.At(0));
    EXPECT_TRUE(StoryShown().battleSlotBadDetails.empty()) << "the camp has told it";

    road.Add("sword", 0);
    journey.MoveSite(road.At(3), {});
    EXPECT_EQ(run.unitList.size(), 3u) << "who isn't seen to die on the road lives";
    EXPECT_EQ(run.visitSite, 2);
    Explore().currentSite = &road.At(2); // driven back
    journey.Enter(Phase::Orders);
    journey.MoveSite(road.At(3), {});
    EXPECT_EQ(run.visitSite, 2) << "he knows the place";
}

// A drawn map looks at the sites when it is told to, and keeps what it saw.
class DrawnMap : public MapWatcher
{
public:
    void RefreshSiteIconAndLineAndMyPos(bool) override
    {
        for (const auto& site : Explore().currentArea->allSiteInAreaList)
            if (std::string_view(LookOf(*site).disc) == "site-here")
                here = site.get();
    }
    const PlayData_SiteInArea* here = nullptr;
};

TEST(March, LightsThePlaceThatTheBandHasJustLeft)
{
    Road road;
    DrawnMap map;
    Journey& journey = road.SetOut();
    for (int i = 1; i < 4; ++i)
    {
        journey.Enter(Phase::Orders);
        journey.MoveSite(road.At(i), {.tween = true});
        road.Wait(1);
        ASSERT_EQ(Explore().phase, Phase::March);
        EXPECT_EQ(map.here, &road.At(i - 1));
        ASSERT_TRUE(road.host.StepUntil([] { return Explore().phase == Phase::Orders; }));
    }
}

TEST(March, EndsTheRunWhenNobodyIsLeft)
{
    Road road;
    Journey& journey = road.SetOut();
    for (const auto& unit : road.run->unitList)
        unit->SetHP(0);
    journey.Enter(Phase::Orders);
    Explore().executeEncounterList = {"of the old site"};
    journey.MoveSite(road.At(1), {.tween = true});
    road.Wait(20);
    EXPECT_EQ(Explore().phase, Phase::Over);
    EXPECT_EQ(road.run->day, -1);
    EXPECT_EQ(road.run->visitSite, 0);
    EXPECT_EQ(Explore().currentSite, &road.At(0)) << "nobody has come to the next place";
    EXPECT_TRUE(road.played.empty());
}

TEST(Jump, LeadsBackToWhatIsLeftThere)
{
    Road road;
    road.tables.BuiltIn("StageTable", R"([{"id": "wolves"}])");
    road.tables.BuiltIn("PlaceTable", R"([{"id": "inn"}])");
    Journey& journey = road.SetOut();
    const char* encounters[] = {"story_fire", "inn", "wolves", "wolves", "story_gift"};
    for (int i = 0; i < 5; ++i)
    {
        road.At(i + 1).SetData("meadow", encounters[i]);
        road.At(i + 1).SetState(ePlayDataSiteInAreaState::COMPLETE, i != 3);
    }
    Explore().currentSite = &road.At(4);
    journey.Enter(Phase::Site);
    journey.GoToSite(road.At(1), "", "");
    std::vector<std::string> left;
    for (int i = 0; i < 5; ++i)
        left.push_back(road.At(i + 1).encounterID);
    EXPECT_EQ(left, (std::vector<std::string>{"story_fire", "inn", "@", "wolves", "@"}));
}

// Everything that can bring an encounter to a site, at once.
TEST(Arrival, PlaysWhatWaitsInItsOrder)
{
    for (const bool jumps : {false, true})
    {
        Road road;
        road.tables.BuiltIn("AreaTable", R"([{"id": "area", "beforeCampingExecuteEncounter": ["story_area"]}])");
        road.tables.BuiltIn("SiteTable", R"([{"id": "meadow"}, {"id": "inn", "change_Encounter": ["taken"],
            "excute_RegisterEncounter_before": ["gate", "none"], "excute_RegisterEncounter_after": ["yard"],
            "withExeucteStoryEncounter_Battle": "story_parley"}])");
        road.tables.BuiltIn("PlaceTable", R"([{"id": "village", "before_storyEncounter": "story_place"}])");
        road.tables.BuiltIn("DynamicCallStoryEncounterTable",
                            R"([{"encounterID": "story_call", "enum_timing": "ENCOUNTER_BEFORE"}])");
        Journey& journey = road.SetOut();
        road.At(1).SetData("inn", "story_own");
        road.run->RegisterEncounter("taken", "village");
        road.run->RegisterEncounter("gate", "story_gate");
        road.run->RegisterEncounter("yard", "story_yard");
        Explore().Choose(road.At(1));
        if (jumps)
        {
            journey.Enter(Phase::Site);
            journey.GoToSite(road.At(1), "story_link", "");
        }
        else
        {
            journey.Enter(Phase::Orders);
            journey.MoveSite(road.At(1), {});
        }
        std::size_t seen = 0;
        for (int i = 0; i < 20; ++i)
        {
            road.Wait(1);
            if (std::exchange(seen, road.played.size()) == road.played.size())
                continue;
            EXPECT_FALSE(Explore().ChosenWay()) << "the road forks here";
            journey.EndSite();
        }
        std::vector<std::string> order = {"story_call", "story_place", "story_gate", "story_yard", "story_area"};
        if (jumps)
            order.insert(order.begin(), "story_link");
        EXPECT_EQ(road.played, order);
        EXPECT_EQ(Explore().phase, Phase::Orders);
        EXPECT_EQ(road.run->GetRegisterEncounter("gate"), "");
        EXPECT_TRUE(Explore().currentPlace);
        EXPECT_EQ(Explore().withExeucteStoryEncounter_Battle, "story_parley");
    }
}
