#include "battle/hud/WindowBattleSlotInfo.h"
#include "engine/draw/Figure.h"
#include "engine/draw/SpriteRenderer.h"
#include "gamedata/OriginalGameData_EncounterDirection.h"
#include "gamedata/OriginalGameData_PreviewSpawnTable.h"
#include "gamedata/OriginalGameData_StageSpawnInfo.h"
#include "runstate/StoryState.h"
#include "screens/ScreenTest.h"
#include "screens/march/MarchFollowColor.h"
#include "screens/march/MarchManager.h"
#include "screens/march/MarchSeats.h"

// ---- seats and foes, without a march -----------------------------------------------------------------------------

static std::vector<MarchGuest> Row(int front, int back, int swordmen, int people)
{
    std::vector<MarchGuest> row(static_cast<std::size_t>(front), {true, true, false, "soldier"});
    row.resize(row.size() + static_cast<std::size_t>(back), {true, false, false, "soldier"});
    row.resize(row.size() + static_cast<std::size_t>(swordmen), {false, false, true, "swordman"});
    row.resize(row.size() + static_cast<std::size_t>(people), {false, false, false, "villager"});
    return row;
}

TEST(MarchSeats, LongRowsCloseUp)
{
    struct Case
    {
        int front, back, swordmen, people;
        float last;
    };
    for (const Case& c : {Case{3, 0, 0, 0, -84},
                          {2, 1, 0, 0, -120},
                          {4, 4, 1, 1, -42 * 9 - 36 - 60 - 36},
                          {4, 4, 5, 1, -42 * 13 - 36 - 60 - 36}, // 14 still have room
                          {4, 4, 10, 9, -42 * 7 - 25.2f * 10 - 18.9f * 9 - 28.8f - 48 - 28.8f}})
        EXPECT_NEAR(MarchSeats(Row(c.front, c.back, c.swordmen, c.people)).back(), c.last, 0.1f)
            << c.front << " " << c.back << " " << c.swordmen << " " << c.people;
    EXPECT_EQ(ArrivalOffset(eArrivalPos::CENTER, -84), 42);
    EXPECT_EQ(ArrivalOffset(eArrivalPos::CENTER, -1000), 280);
}

TEST(MarchSeats, ShowEachSoldierAndThenThoseWhoFollow)
{
    constexpr float kRecognised = 40;
    for (const eArrivalPos pos : {eArrivalPos::CENTER, eArrivalPos::LEFT, eArrivalPos::LEFTMOST})
        for (const auto& row : {Row(1, 0, 0, 0), Row(3, 2, 2, 6), Row(4, 4, 0, 0), Row(4, 4, 5, 5), Row(1, 0, 10, 10),
                                Row(0, 5, 3, 0), Row(7, 0, 10, 11), Row(2, 2, 3, 0), Row(4, 4, 0, 1)})
        {
            const std::vector<MarchSeat> seats = SeatsInPicture(row, pos);
            ASSERT_EQ(seats.size(), row.size());
            int swordmen = 0, people = 0;
            for (std::size_t i = 0; i < row.size(); ++i)
            {
                // Of all the others the card tells that hangs over the first of each kind
                const bool isSeen = row[i].isSoldier || ++(row[i].isSwordman ? swordmen : people) == 1;
                EXPECT_TRUE(!isSeen || (seats[i].x > -340 && seats[i].x <= 280)) << i << " of " << row.size();
                for (std::size_t before = 0; before < i && row[before].isSoldier; ++before)
                {
                    const float apart = seats[before].x - seats[i].x;
                    const bool isBeside = row[i].isSoldier && seats[i].beyond == seats[before].beyond;
                    EXPECT_TRUE(row[i].isSoldier || apart > 0) << i << " of " << row.size();
                    EXPECT_TRUE(!isBeside || apart > kRecognised) << i << " of " << row.size();
                }
            }
        }
}

TEST(MarchSeats, WhoHasFallenLiesOnNobodyElseWhoHas)
{
    constexpr float kLength = 90;
    std::vector<MarchGuest> row = Row(4, 3, 2, 0);
    for (const std::size_t place : {1u, 2u, 5u})
        row[place].hasFallen = true;
    const std::vector<MarchSeat> seats = SeatsInPicture(row, eArrivalPos::CENTER);
    EXPECT_GE(seats[1].x - seats[2].x, kLength);
    EXPECT_GE(seats[2].x - seats[5].x, kLength);
    EXPECT_GE(seats[5].x, -320) << "and in the picture";
}

TEST(EnemyPreview, ColumnsSpreadOutFromTheBase)
{
    std::vector<TableRow<OriginalGameData_StageSpawnInfo>> wave;
    auto add = [&](float x) {
        auto row = std::make_shared<OriginalGameData_StageSpawnInfo>();
        row->x = x;
        wave.push_back(row);
    };
    auto places = [&](const OriginalGameData_PreviewSpawnTable& values, const PreviewOrder& order) {
        std::vector<float> found;
        for (const PreviewedEnemy& enemy : LayOutEnemies(wave, values, order))
            found.push_back(enemy.x);
        return found;
    };
    OriginalGameData_PreviewSpawnTable values;
    values.preview_viewScreenOutEnemy = false;
    EXPECT_EQ(places(values, {}), std::vector<float>{});
    for (int i = 0; i < 4; ++i)
        add(200.5f);
    EXPECT_EQ(places(values, {}), (std::vector<float>{150, 200, 250, 300}));
    EXPECT_EQ(places(values, {.battlePos = eArrivalPos::RIGHT}).front(), 0);
    EXPECT_EQ(places(values, {.walk = 65}).front(), 215);
    add(900);
    add(-900);
    EXPECT_EQ(places(values, {}).size(), 4u) << "who begins beyond the field isn't seen";
    values.previewCountMul = 0.5f;
    EXPECT_EQ(places(values, {}).size(), 3u) << "one more than the limit";
}

// ---- the march ---------------------------------------------------------------------------------------------------

class March : public ScreenTest
{
protected:
    March()
    {
        run.Init({});
        main = &Put(true, false);
        list = &Put(false, true);
    }
    ~March() override
    {
        Tell(&MarchWatcher::ClearUnit);
        EXPECT_EQ(PoolInUse("March"), 0);
    }

    MarchManager& Put(bool isMain, bool showsInfo)
    {
        BuildScope scope;
        Object* view = Object::Create("march", &Canvas());
        view->Add<Widget>().SetSize({720, 420});
        auto& march = view->Add<MarchManager>();
        march.isMain = isMain;
        march.alwaysViewUnitInfo = showsInfo;
        return march;
    }
    // Those who are in sight, in one or both views
    static int Shown() { return static_cast<int>(Figures().size()); }
    static std::vector<March_Unit*> Figures() { return FindComponents<March_Unit>(); }
    int Band() const
    {
        return static_cast<int>(run.unitList.size()) + run.GetBattleSlotUnitAndCallCount("swordman") +
               run.GetBattleSlotUnitAndCallCount("people");
    }

    MarchManager *main, *list;
};

TEST_F(March, EachViewShowsTheBandThroughItsFortunes)
{
    run.SetBattleSlotUnitAndCallCount("swordman", 3);
    Tell(&MarchWatcher::ResetMarch);
    ASSERT_GE(run.unitList.size(), 2u);
    EXPECT_EQ(Shown(), 2 * Band());

    // One dies on the road, one more comes, a follower leaves.
    run.RemoveUnit(run.unitList.back()->uniqueID, false);
    Tell(&MarchWatcher::ShowLosses, eRemoveAction::KILL);
    host.Step(60);
    EXPECT_EQ(Shown(), 2 * Band());
    run.CreateUnit("Unit_Archer", false);
    run.SetBattleSlotUnitAndCallCount("swordman", 2);
    Tell(&MarchWatcher::March_RemoveAction, eRemoveAction::EXIT);
    Tell(&MarchWatcher::ApplyMarch2);
    EXPECT_EQ(Shown(), 2 * Band() + 1) << "he is still on his way";
    host.Step(600);
    EXPECT_EQ(Shown(), 2 * Band());

    // A battle kills one of the party, and one of two followers who were struck down.
    const int killed = run.unitList.back()->uniqueID;
    Tell(&MarchWatcher::Request_StartBattle);
    Tell(&MarchWatcher::Request_EndBattle_DeadBattleSlot, "swordman", 2, 1);
    Tell(&MarchWatcher::Request_EndBattle_KillUnit, killed);
    run.RemoveUnit(killed, true);
    run.SetBattleSlotUnitAndCallCount("swordman", 1);
    Tell(&MarchWatcher::Request_EndBattle, "moor_01", true);
    EXPECT_GT(Shown(), 2 * Band() + 2) << "the foes are there once more";
    host.Step(100);
    EXPECT_EQ(Shown(), 2 * Band());
    Tell(&MarchWatcher::ResetMarch);
    EXPECT_EQ(Shown(), 2 * Band());
}

TEST_F(March, FoesByTheRoadStandBesideEachOther)
{
    list->object->SetActive(false);
    constexpr float kBand = -150, kCovered = 0.5f;
    for (const auto& [id, stage] : GameDataManager::Instance().stageDict)
    {
        if (id == "speedCheck") // a crowd on purpose, which nobody meets
            continue;
        main->ViewAddBattleStage(id, {}, true);
        std::vector<March_Unit*> foes = Figures();
        std::ranges::sort(foes, {}, &March_Unit::x);
        for (std::size_t i = 0; i < foes.size(); ++i)
        {
            const float half = HalfBreadth(foes[i]->linkEnemyID);
            EXPECT_LT(foes[i]->x() + kCovered * half, MarchManager::kSize.x / 2) << id;
            const float before = i > 0 ? foes[i - 1]->x() + HalfBreadth(foes[i - 1]->linkEnemyID) : kBand;
            EXPECT_GT(foes[i]->x() - half, before - kCovered * 2 * half) << id;
        }
    }
}

TEST_F(March, AnEncounterStagedWhileABattleEndsStaysWhole)
{
    Tell(&MarchWatcher::ResetMarch);
    Tell(&MarchWatcher::Request_EndBattle, "moor_01", true);
    host.Step(15);
    const auto row = GameDataManager::Instance().GetEncounterDirectionData("grave_01", true);
    Tell(&MarchWatcher::ExecuteDirectionSet, 0.0f, row.get(), false);
    host.Step(200);
    int foes = 0;
    for (const March_Unit* figure : Figures())
        if (figure->enemySpawnData)
        {
            ++foes;
            EXPECT_EQ(figure->alpha(), 1);
            EXPECT_GE(figure->x(), 100);
        }
    EXPECT_GT(foes, 0);
}

TEST_F(March, MenusLeaveNoHalfFadedThings)
{
    Tell(&MarchWatcher::ResetMarch);
    for (int frame = 0; frame < 60; frame += 7)
    {
        for (const char* encounter : {"hired_fire", "moor_off_duty"})
        {
            const auto row = GameDataManager::Instance().GetEncounterDirectionData(encounter, true);
            Tell(&MarchWatcher::ExecuteDirectionSet, 0.8f, row.get(), false);
            host.Step(frame);
        }
        main->object->SetActive(false);
        main->object->SetActive(true);
        host.Step(1);
        const std::vector<MarchFollowColor*> things = FindComponents<MarchFollowColor>();
        EXPECT_EQ(things.size(), 5u) << "what moor_off_duty places, after " << frame << " frames";
        for (const MarchFollowColor* thing : things)
            EXPECT_EQ(thing->Alpha(), 1) << frame;
    }
}

TEST_F(March, TheBandArrivesWhereItsSeatsAre)
{
    Tell(&MarchWatcher::ResetMarch);
    EXPECT_FALSE(IsPartyWalking());
    Tell(&MarchWatcher::GotoNextSite);
    EXPECT_TRUE(IsPartyWalking());
    host.Step(100);
    Tell(&MarchWatcher::EnterSite);
    Tell(&MarchWatcher::ExecuteDirectionSet, 1.3f, static_cast<const OriginalGameData_EncounterDirection*>(nullptr),
         true);
    host.Step(75);
    EXPECT_FALSE(IsPartyWalking());
    float first = -1000;
    for (const March_Unit* figure : Figures())
        if (figure->object->Parent() != nullptr && figure->x() > first && figure->alpha() == 1)
            first = std::max(first, figure->x());
    EXPECT_GE(first, -150);

    // Far seats are reached soon: they skip the way.
    Tell(&MarchWatcher::March_Camping);
    host.Step(110);
    EXPECT_FALSE(IsPartyWalking());
}

TEST_F(March, ACardTellsOfThoseWhoFollow)
{
    auto& window = Add<WindowBattleSlotInfo>("WindowBattleSlotInfo");
    window.Hide();
    list->object->SetActive(false);
    run.SetBattleSlotUnitAndCallCount("swordman", 0);
    run.SetBattleSlotUnitAndCallCount("people", 3);
    Tell(&MarchWatcher::ViewUnitInfo, false);
    host.Step(2);
    EXPECT_FALSE(host.Click("touch_people")) << "it isn't seen";
    Tell(&MarchWatcher::ResetMarch); // as after a change of the formation, also in a store
    host.Step(2);
    EXPECT_FALSE(host.Click("touch_swordman")) << "nobody of them follows";
    StoryShown().isShown = true;
    host.Step();
    EXPECT_FALSE(host.Click("touch_people")) << "the story has the picture for itself";
    StoryShown().isShown = false;
    host.Step();
    EXPECT_TRUE(host.Click("touch_people"));
    EXPECT_TRUE(window.object->IsActive());
    EXPECT_EQ(window.battleSlot, "people");
}

TEST_F(March, WhoGoesBackTurnsRound)
{
    list->object->SetActive(false);
    Tell(&MarchWatcher::ResetMarch);
    const March_Unit& captain = *Figures().front();
    const bool forward = captain.Body().FlipX();
    Tell(&MarchWatcher::Request_EndBattle, "moor_01", false);
    host.Step(10);
    EXPECT_NE(captain.Body().FlipX(), forward);
    host.Step(100);
    EXPECT_EQ(captain.Body().FlipX(), forward);
}

TEST_F(March, BeatenFoesFallAheadOfTheBandAndItTurnsItsBackOnNobody)
{
    run.SetBattleSlotUnitAndCallCount("swordman", 10); // a long row, which stands far ahead
    Tell(&MarchWatcher::ResetMarch);
    const March_Unit& captain = *Figures().front();
    const bool forward = captain.Body().FlipX();
    Tell(&MarchWatcher::Request_EndBattle, "moor_01", true);
    const auto areAhead = [&] {
        return std::ranges::all_of(Figures(), [&](const March_Unit* figure) {
            return !figure->enemySpawnData ||
                   (figure->x() > captain.x() && figure->x() < MarchManager::kSize.x / 2 - 30);
        });
    };
    for (int frame = 0; frame < 60; ++frame, host.Step())
        ASSERT_TRUE(areAhead()) << frame;
    const auto row = GameDataManager::Instance().GetEncounterDirectionData("grave_01", true);
    Tell(&MarchWatcher::ExecuteDirectionSet, 0.0f, row.get(), false); // stands farther back
    const float before = captain.x();
    for (int frame = 0; frame < 100; ++frame, host.Step())
        ASSERT_EQ(captain.Body().FlipX(), forward) << frame;
    EXPECT_LT(captain.x(), before);
}

// Whoever comes or goes while the band rests, the picture is what a new one would be.
TEST_F(March, AtRestItIsTheBandAsItIs)
{
    list->object->SetActive(false);
    run.SetBattleSlotUnitAndCallCount("swordman", 3);
    Tell(&MarchWatcher::ResetMarch);
    Explore().phase = Phase::Orders;
    const auto places = [] {
        std::vector<std::pair<std::string, float>> found;
        for (const March_Unit* figure : Figures())
            found.emplace_back(figure->MarchKey(), figure->x());
        std::ranges::sort(found);
        return found;
    };
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"two fall",
         [&] {
             for (int i : {0, 1})
                 run.unitList[static_cast<std::size_t>(i)]->SetHP(0);
         }},
        {"they are woken",
         [&] {
             for (const auto& unit : run.unitList)
                 unit->SetHP(unit->maxHP());
         }},
        {"somebody is hired", [&] { run.CreateUnit("Unit_Noel", false); }},
        {"followers come", [&] { run.SetBattleSlotUnitAndCallCount("people", 4); }},
        {"all militia leave", [&] { run.SetBattleSlotUnitAndCallCount("swordman", 0); }},
        {"a soldier leaves", [&] { run.RemoveUnit(run.unitList.front()->uniqueID, false); }},
    };
    for (const auto& [name, change] : changes)
    {
        const bool leaves = std::string_view(name).ends_with("leave") || std::string_view(name).ends_with("leaves");
        change();
        host.Step(leaves ? 700 : 100);
        const auto shown = places();
        EXPECT_TRUE(host.Click("touch_people")) << name;
        EXPECT_EQ(host.Click("touch_swordman"), run.GetBattleSlotUnitAndCallCount("swordman") > 0) << name;
        Tell(&MarchWatcher::ResetMarch);
        EXPECT_EQ(shown, places()) << name;
    }
}

TEST_F(March, WhoStandsTooFarBackIsStillCounted)
{
    list->object->SetActive(false);
    for (const char* slot : {"swordman", "people"})
        run.SetBattleSlotUnitAndCallCount(slot, 5);
    while (run.unitList.size() < 8)
        run.CreateUnit("Unit_Pim", false);
    Tell(&MarchWatcher::ResetMarch);
    host.Step(5);
    const float people = main->object->Find("touch_people")->LocalPosition().x;
    EXPECT_GE(people, -320);
    EXPECT_GE(main->object->Find("touch_swordman")->LocalPosition().x, people + 90);
}

static float BrightnessOf(std::string_view light)
{
    for (const SpriteRenderer* sprite : FindComponents<SpriteRenderer>())
        if (sprite->object->Name() == light)
            return sprite->Tint().a;
    return -1;
}

TEST_F(March, SomebodyAlwaysCarriesTheLantern)
{
    list->object->SetActive(false);
    const auto light = [](const char* direction) {
        const auto row = GameDataManager::Instance().GetEncounterDirectionData(direction, true);
        Tell(&MarchWatcher::ChangeBG, *row, 0.4f);
    };
    for (const auto& [mode, row] : GameDataManager::Instance().gameModeDict)
        if (mode.starts_with("MODE_Start_"))
        {
            run.Init({mode});
            if (run.unitList.empty()) // the player chooses
                run.CreateUnit("Unit_Pim");
            std::ranges::reverse(run.unitList);
            Tell(&MarchWatcher::ResetMarch);
            host.Step(50);
            EXPECT_GT(BrightnessOf("halo"), 0.5f) << mode;
            light("lantern_out");
            host.Step(30);
            EXPECT_LT(BrightnessOf("halo"), 0.01f) << mode;
            light("lantern_lit");
            host.Step(30);
            EXPECT_GT(BrightnessOf("halo"), 0.5f) << mode;
            for (const auto& soldier : run.unitList)
            {
                EXPECT_GT(BrightnessOf("halo"), 0.5f) << mode << ": whoever stands takes it from who has fallen";
                soldier->SetHP(0);
                host.Step(50);
            }
        }
}

TEST_F(March, AfterAFightItStopsShortOfWhomItMeets)
{
    list->object->SetActive(false);
    Tell(&MarchWatcher::ResetMarch);
    const auto row = GameDataManager::Instance().GetEncounterDirectionData("map_barrier", true);
    Tell(&MarchWatcher::ExecuteDirectionSet, 0.8f, row.get(), false);
    host.Step(5);
    Tell(&MarchWatcher::ApplyMarch2); // as each passage does
    host.Step(55);
    for (const March_Unit* figure : Figures())
        EXPECT_LE(figure->x(), -40) << "nobody slides back through them";
    EXPECT_FALSE(IsPartyWalking());
}

TEST_F(March, AStoryScalesTheBandAndTakesAwayWhatWasPlaced)
{
    list->object->SetActive(false);
    Tell(&MarchWatcher::ResetMarch);
    OriginalGameData_EncounterDirection hut, hill;
    hut.placementSets = {"scenery/stops/campfire", "80", "132", "1", "1", "", "false"};
    hill.siteBGs = {"hills"};
    hill.unitScale = 0.9f;
    hill.removePlacementSets = {"scenery/stops/campfire", "80", "132"};
    Tell(&MarchWatcher::ExecuteDirectionSet, 0.0f, &hut, false);
    host.Step(100);
    const float before = Figures().front()->object->Scale().x;
    Tell(&MarchWatcher::March_Camping); // the eye goes to another place
    host.Step(10);
    EXPECT_EQ(FindComponents<MarchFollowColor>().size(), 1u);
    Tell(&MarchWatcher::ExecuteDirectionSet, 0.0f, &hill, false);
    host.Step(100);
    EXPECT_EQ(FindComponents<MarchFollowColor>().size(), 0u);
    EXPECT_NEAR(Figures().front()->object->Scale().x, before * 1.5f, 0.01f);
}

TEST_F(March, WhoHasFallenLiesUntilSomebodyWakesHim)
{
    PlayData_Unit& soldier = *run.unitList.front();
    Tell(&MarchWatcher::ResetMarch);
    const March_Unit& figure = *Figures().front();
    ASSERT_EQ(figure.linkUnitPlayData.get(), &soldier);
    for (const int hp : {0, soldier.maxHP()})
    {
        soldier.SetHP(hp);
        host.Step(2);
        EXPECT_EQ(figure.Body().Animation() == "Fall", hp == 0);
        Tell(&MarchWatcher::GotoNextSite);
        host.Step(2);
        EXPECT_EQ(figure.Body().Animation() == "Fall", hp == 0) << "on the way";
    }
}

TEST_F(March, WhoStaysIsNotHiddenByWhatComes)
{
    const auto orderOf = [](std::string_view picture) {
        for (const MarchFollowColor* thing : FindComponents<MarchFollowColor>())
            if (const auto* sprite = thing->object->Get<SpriteRenderer>(); sprite->Picture() == picture)
                return sprite->SortingOrder();
        return -1;
    };
    for (const char* encounter : {"last_beacon_captain", "last_beacon_fire"})
    {
        const auto row = GameDataManager::Instance().GetEncounterDirectionData(encounter, true);
        Tell(&MarchWatcher::ExecuteDirectionSet, 0.0f, row.get(), false);
        host.Step(60);
    }
    EXPECT_GT(orderOf("screens/pictures/folk-door-captain"), orderOf("scenery/beacon-lit/ground"));
}
