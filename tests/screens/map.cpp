#include "area/AreaMaker.h"
#include "area/Saved_MapView.h"
#include "engine/draw/Spline.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "gamedata/OriginalGameData_StaticSite.h"
#include "runstate/PlayData_Store.h"
#include "runstate/StoryState.h"
#include "screens/MapViews.h"
#include "screens/ScreenTest.h"
#include "screens/map/ChapterGauge.h"
#include "screens/map/MapLooks.h"
#include "screens/map/MapRoads.h"
#include "screens/map/MapScreen.h"
#include "screens/map/MapView.h"
#include "screens/map/PanelSiteInfo.h"
#include "screens/map/ViewSiteInMap.h"
#include "screens/stores/StoreMenu_Product.h"

using Site = PlayData_SiteInArea;
using State = ePlayDataSiteInAreaState;

// The map of the first chapter, with the band at its first fork.
class OpenMap : public ScreenTest
{
public:
    OpenMap()
    {
        OpenScene({"WindowMessageBox"});
        map = &Add<MapScreen>("MapScreen");
        ExploreState& now = Explore();
        now.mapDistances = {72, 110, 125, 80, 110};
        now.currentChapter = GameDataManager::Instance().GetChapterData("Chapter_1", true);
        now.currentArea = MakeArea({.areaID = "Area_AshMoor", .seed = 5});
        now.phase = Phase::Orders;
        for (Site* site : now.currentArea->mainRouteSiteList)
        {
            now.currentSite = site;
            if (site->subRoute_Up || site->subRoute_Down)
                break;
            site->SetState(State::COMPLETE, true);
        }
        for (Site* way : Ways())
            way->SetState(State::BEFORE);
        Tell(&MapWatcher::DrawMap, *now.currentArea);
        map->Show();
        map->SetUnitPos();
        host.Step(2);
    }
    ~OpenMap() override
    {
        StoryShown() = {};
        Explore() = {};
    }
    void OnClickNext(bool) override { told.push_back("OnClickNext"); }
    void OnclickMenu_Default() override { told.push_back("OnclickMenu_Default"); }

    static PlayData_Area& Area() { return *Explore().currentArea; }
    static std::vector<Site*> Ways()
    {
        const Site& here = *Explore().currentSite;
        std::vector<Site*> ways = {here.nextSite, here.subRoute_Up, here.subRoute_Down};
        std::erase(ways, nullptr);
        return ways;
    }
    Vec2 OnScreen(const Site& site) const { return map->mapView->object->ToWorld({site.x, site.y}).XY(); }

    MapScreen* map;
};

TEST_F(OpenMap, AClickChoosesAWayAndTellsOfIt)
{
    const std::vector<Site*> ways = Ways();
    ASSERT_GE(ways.size(), 2u);
    EXPECT_TRUE(map->mapView->nextTarget_nominee1->IsActive());
    EXPECT_TRUE(map->labelNoSelectTarget->object->IsActive());
    for (Site* way : ways)
    {
        host.Click(OnScreen(*way));
        EXPECT_EQ(Explore().ChosenWay(), way);
        EXPECT_TRUE(map->panelSiteInfo->object->IsActive());
        EXPECT_TRUE(map->labelFoodInfo->IsActive());
        EXPECT_FALSE(way->noSelectRoute);
        for (const Site* other : ways)
            EXPECT_EQ(LookOf(*other).isPassedBy, other->noSelectRoute) << "it grows dark";
        EXPECT_EQ(map->mapView->nextTarget->LocalPosition().XY(), (Vec2{way->x, way->y}));
        EXPECT_FALSE(map->mapView->nextTarget_nominee1->IsActive());
        EXPECT_TRUE(map->mapView->nextTarget_backup1->IsActive());
    }
    host.Click(OnScreen(*ways.back()));
    EXPECT_FALSE(map->panelSiteInfo->object->IsActive()) << "a second tap closes it";
    host.Click(OnScreen(*Explore().currentSite));
    EXPECT_EQ(Explore().ChosenWay(), ways.back()) << "nobody marches to where he is";
    EXPECT_TRUE(map->panelSiteInfo->object->IsActive());
    host.Click("moveButton");
    EXPECT_EQ(told, std::vector<std::string>{"OnClickNext"});
    host.Key("Escape");
    host.Step();
    EXPECT_EQ(told.back(), "OnclickMenu_Default");
}

TEST_F(OpenMap, MarksWherePeopleWereDrivenOff)
{
    Site& behind = *Area().mainRouteSiteList[0];
    ASSERT_EQ(behind.state, State::COMPLETE);
    for (const bool isWon : {false, true})
        for (const char* encounter : {"moor_01", "moor_ferry"})
        {
            behind.encounterID = encounter;
            behind.success = isWon;
            const bool isLost = !isWon && behind.encounterID == "moor_01";
            EXPECT_STREQ(LookOf(behind).disc, isLost ? "site-lost" : "site-visited") << encounter;
        }
}

TEST_F(OpenMap, ShowsAtOnceWhatAStoryHasDone)
{
    const auto look = [this] {
        std::vector<std::string> seen;
        for (const Site* site : Area().mainRouteSiteList)
            seen.push_back(SiteInfoOf(*site)->desc_success);
        return seen;
    };
    const auto before = look();
    map->Hide();
    run.OnTag("signed_both");
    map->Show();
    EXPECT_NE(look(), before);
    const auto first = look();
    host.Step(100);
    EXPECT_EQ(look(), first);
}

TEST_F(OpenMap, IsDraggedToItsEndsAndNoFurther)
{
    const Site& here = *Explore().currentSite;
    const Vec2 before = OnScreen(here), way{-150, 40};
    host.Press(before); // on a site
    host.Step();
    for (int step = 1; step <= 10; ++step)
    {
        host.Move(before + way * (static_cast<float>(step) / 10));
        host.Step();
    }
    EXPECT_LT((OnScreen(here) - before - way).Length(), 15) << "it follows the finger";
    host.Release(before + way);
    host.Step();
    EXPECT_FALSE(map->panelSiteInfo->object->IsActive()) << "that was no click";

    const Site& last = *Area().mainRouteSiteList.back();
    map->MoveMapCamera(*Area().mainRouteSiteList[1], 2);
    map->MoveMapCamera(const_cast<Site&>(last), -1); // takes its place
    host.Step(200);
    const Vec2 end = OnScreen(last);
    EXPECT_LT(std::abs(end.x), 230);
    for (int i = 0; i < 5; ++i)
    {
        host.Press({200, 0});
        host.Step();
        host.Move({-300, 0});
        host.Step();
        host.Release({-300, 0});
        host.Step(100);
    }
    EXPECT_GT(OnScreen(last).x, -360) << "the map doesn't get lost";

    map->LockMapPos(true);
    const Vec2 locked = OnScreen(last);
    host.Press({0, 300});
    host.Step();
    host.Move({200, 300});
    host.Step();
    host.Release({200, 300});
    host.Step(50);
    EXPECT_EQ(OnScreen(last), locked);
}

TEST_F(OpenMap, ASideRouteFoundOnTheWayLeavesTheOthersInTheirPlaces)
{
    std::map<int, Vec2> before;
    for (const auto& site : Area().allSiteInAreaList)
        before[site->uniqueInstanceID] = {site->x, site->y};
    std::vector<std::string> groups;
    for (const auto& row : GameDataManager::Instance().staticSiteList)
        groups.push_back(row->groupID);
    Site& marked = *Area().mainRouteSiteList.back();
    map->HighlightSite({&marked}, true);
    bool added = false;
    for (Site* site : Area().mainRouteSiteList)
        for (const std::string& group : groups)
            added = added || AddSubRoute_Playing(*site, group, {"found"});
    ASSERT_TRUE(added);
    Site& found = *Area().allSiteInAreaList.back();
    map->HighlightSite({&found}, true);
    host.Step();
    for (Site* site : {&marked, &found})
        EXPECT_TRUE(map->mapView->GetViewSiteInMap(site)->sprite_glow->object->IsActive());
    for (const auto& site : Area().allSiteInAreaList)
    {
        const ViewSiteInMap* icon = map->mapView->GetViewSiteInMap(site.get());
        ASSERT_TRUE(icon);
        EXPECT_EQ(icon->object->LocalPosition().XY(), (Vec2{site->x, site->y}));
        const Vec2 here{site->x, site->y};
        EXPECT_EQ(before.emplace(site->uniqueInstanceID, here).first->second, here);
    }

    // And so it is saved.
    const Saved_MapView saved = Area().layout.GetSavedData(Area());
    for (const auto& site : Area().allSiteInAreaList)
        site->x = site->y = 0;
    Area().layout.SetSavedData(Area(), saved);
    for (const auto& [id, place] : before)
        EXPECT_EQ((Vec2{Area().FindSite(id)->x, Area().FindSite(id)->y}), place);
}

TEST_F(OpenMap, TheBandFindsItsWayWhereASavedRoadHasNoPoints)
{
    Saved_MapView saved = Area().layout.GetSavedData(Area());
    for (Saved_ViewSiteInMap& icon : saved.viewSiteList)
        icon.spline_prevLines.emplace();
    Area().layout.SetSavedData(Area(), saved);
    Tell(&MapWatcher::DrawMap, Area());
    Site& goal = *Explore().currentSite->nextSite;
    map->mapView->MoveMyPos(goal, 0.1f);
    host.Step(50);
    EXPECT_EQ(map->mapView->myCurrentPos->LocalPosition().XY(), (Vec2{goal.x, goal.y}));
}

TEST_F(OpenMap, TheBandWalksAlongTheRoad)
{
    MapView& view = *map->mapView;
    Site& goal = *Explore().currentSite->nextSite;
    const Vec2 from = view.myCurrentPos->LocalPosition().XY(), to{goal.x, goal.y};
    Explore().currentSite = &goal;
    Explore().phase = Phase::March;
    view.MoveMyPos(goal, 4.9f);
    host.Step(50 * 3);
    const Vec2 halfway = view.myCurrentPos->LocalPosition().XY();
    EXPECT_GT((halfway - from).Length(), 20);
    EXPECT_GT((halfway - to).Length(), 20);
    host.Step(50 * 4);
    EXPECT_EQ(view.myCurrentPos->LocalPosition().XY(), to);

    view.MoveMyPos(*goal.nextSite, 4.9f);
    host.Step(10);
    view.MoveMyPos(*goal.nextSite, 0); // the march ends early
    host.Step(10);
    EXPECT_EQ(view.myCurrentPos->LocalPosition().XY(), (Vec2{goal.nextSite->x, goal.nextSite->y}));
}

TEST_F(OpenMap, UnderAStoryNothingIsChosen)
{
    StoryShown().isShown = true;
    host.Step();
    for (const Object* hidden : {map->moveButton, map->backButton, map->relicButton, map->mapView->nextTarget_nominee1,
                                 map->labelNoSelectTarget->object, map->labelFoodInfo})
        EXPECT_FALSE(hidden->IsActive()) << hidden->Name();
    host.Key("Escape");
    host.Step();
    EXPECT_TRUE(told.empty());
}

TEST_F(OpenMap, OneMarchesOffFromAStoreOnTheRoad)
{
    Explore().phase = Phase::Site;
    Explore().playing = Playing::Store;
    map->Show();
    host.Click(OnScreen(*Ways().back()));
    EXPECT_EQ(Explore().ChosenWay(), Ways().back());
    host.Click("moveButton");
    EXPECT_EQ(told, std::vector<std::string>{"OnClickNext"});
}

TEST_F(OpenMap, WhatFollowsAStoreComesBeforeTheMarch)
{
    Add<StoreMenu_Product>("StoreMenu_Product").Show(std::make_shared<PlayData_Store>("store_bonesetter"));
    map->Show();
    host.Click("moveButton");
    EXPECT_TRUE(told.empty());
    EXPECT_EQ(map->label_MoveButton->Text(), GameDataManager::Instance().GetText("text_map_movebutton_store"));
    EXPECT_FALSE(map->labelFoodInfo->IsActive());
    StoreMenu::shown->Close();
    host.Click("moveButton");
    EXPECT_EQ(told, std::vector<std::string>{"OnClickNext"});
}

// Right above or below a disc a name reads as that one's.
static bool ReadsAsNameOf(const Label& name, const Site& site)
{
    constexpr float kRoom = 26;
    const Vec2 apart = name.object->LocalPosition().XY() - Vec2{site.x, site.y};
    const float radius = LookOf(site).radius;
    return std::abs(apart.x) < radius && std::abs(apart.y) < radius + name.PrintedSize().y / 2 + kRoom;
}

TEST_F(OpenMap, ANameIsReadAsThatOfItsOwnSite)
{
    for (std::uint32_t seed = 1; seed <= 18; ++seed)
    {
        Explore().currentArea = MakeArea({.areaID = "Area_AshMoor", .seed = seed});
        for (Site* site : Area().mainRouteSiteList)
            if (site->encounterID.empty())
                Area().DynamicAllocSite(*site, site->prevSite, 1, "");
        Explore().currentSite = Area().mainRouteSiteList[seed % 6];
        Tell(&MapWatcher::DrawMap, Area());
        map->Show();
        host.Step();
        for (const auto& named : Area().allSiteInAreaList)
        {
            const Label& name = *map->mapView->GetViewSiteInMap(named.get())->label_Text;
            for (const auto& other : Area().allSiteInAreaList)
                EXPECT_FALSE(other != named && !name.Text().empty() && ReadsAsNameOf(name, *other))
                    << name.Text() << ", seed " << seed;
        }
    }
}

TEST_F(OpenMap, RoadsHaveNoSpikes)
{
    constexpr float kStep = 6, kUnderSites = 20;
    MapRoads& roads = MapRoads::Create();
    for (std::uint32_t seed = 1; seed <= 12; ++seed)
    {
        const auto area = MakeArea({.areaID = "Area_LowVillages", .seed = seed});
        roads.Show(*area);
        float sharpest = 1; // cosine of the turn
        for (const RouteLine& line : area->layout.lines)
        {
            const SplineRibbon& road = *roads.RoadTo(*area->FindSite(line.site), line.points.front());
            const float length = road.Length();
            for (float way = kUnderSites; way + kStep < length - kUnderSites; way += kStep)
            {
                const Vec3 here = road.Direction(way / length), next = road.Direction((way + kStep) / length);
                sharpest = std::min(sharpest, here.x * next.x + here.y * next.y);
            }
        }
        EXPECT_GT(sharpest, 0.5f) << "seed " << seed;
    }
    roads.object->Destroy();
}

TEST_F(OpenMap, RoadsTellWhereTheBandWent)
{
    const PlayData_Area& area = Area();
    Site& here = *Explore().currentSite;
    auto lookOf = [&](const Site& to, RouteLine::Slot slot) {
        for (const RouteLine& line : area.layout.lines)
            if (line.site == to.uniqueInstanceID && line.slot == slot)
                return LookOf(area, line);
        return RoadLook::Seen;
    };
    Site* side = here.subRoute_Up ? here.subRoute_Up : here.subRoute_Down;
    const auto into = side == here.subRoute_Up ? RouteLine::ChildDown : RouteLine::ChildUp;
    const auto outOf = side == here.subRoute_Up ? RouteLine::ChildUp : RouteLine::ChildDown;
    EXPECT_EQ(lookOf(here, RouteLine::Prev), RoadLook::Walked);
    EXPECT_EQ(lookOf(*side, into), RoadLook::Open);
    EXPECT_EQ(lookOf(*here.nextSite, RouteLine::Prev), RoadLook::Open);

    here.SetState(State::COMPLETE, true);
    Site* end = side;
    for (; !end->mainRoute(); end = end->nextSite)
        end->SetState(State::COMPLETE, true);
    Explore().currentSite = end;
    Area().SkipSitesBefore(*end);
    EXPECT_EQ(lookOf(*side, into), RoadLook::Walked);
    EXPECT_EQ(lookOf(*end, outOf), RoadLook::Walked);
    EXPECT_EQ(lookOf(*here.nextSite, RouteLine::Prev), RoadLook::PassedBy);
}

TEST_F(OpenMap, ASiteOfWhichNothingIsKnownIsNamedByWhatIsSeenThere)
{
    const auto far = std::ranges::find_if(Area().allSiteInAreaList, [](const auto& site) {
        return site->siteID.empty() && site->state == State::PREVIEW && site->isPlaced;
    });
    ASSERT_NE(far, Area().allSiteInAreaList.end());
    ViewSiteInMap& icon = *map->mapView->GetViewSiteInMap(far->get());
    EXPECT_EQ(icon.label_Text->Text(), "");
    (*far)->AddLabel("shadow");
    host.Step(static_cast<int>(Area().allSiteInAreaList.size()));
    EXPECT_EQ(icon.label_Text->Text(), GameDataManager::Instance().GetText("site_shadow_name"));
    EXPECT_TRUE(icon.sprite->object->Child("icon")->IsActive());
}

// As seen at the end of a chapter, when every site has its name.
TEST_F(OpenMap, NamesLeaveEachOtherAndAllMarksAlone)
{
    constexpr float kMayTouch = 3;
    int names = 0, overNames = 0, overMarks = 0;
    for (const char* areaID : {"Area_AshMoor", "Area_BlackPines", "Area_LowVillages", "Area_KingsRoad"})
        for (std::uint32_t seed = 1; seed <= 12; ++seed)
        {
            ExploreState& now = Explore();
            now.runPools = {};
            now.currentSite = nullptr;
            now.currentArea = MakeArea({.areaID = areaID, .seed = seed});
            for (const auto& site : Area().allSiteInAreaList)
                if (site->siteID.empty())
                    Area().DynamicAllocSite(*site, nullptr, 1, {});
            now.currentSite = Area().mainRouteSiteList.front();
            Tell(&MapWatcher::DrawMap, Area());
            host.Step(2);
            for (const auto& one : Area().allSiteInAreaList)
            {
                const Label& name = *map->mapView->GetViewSiteInMap(one.get())->label_Text;
                const Vec2 place = name.object->LocalPosition().XY(), half = name.PrintedSize() / 2;
                if (name.Text().empty())
                    continue;
                ++names;
                for (const auto& other : Area().allSiteInAreaList)
                {
                    const Vec2 way{std::abs(other->x - place.x), std::abs(other->y - place.y)};
                    const Vec2 gap{std::max(way.x - half.x, 0.0f), std::max(way.y - half.y, 0.0f)};
                    overMarks += gap.Length() < LookOf(*other).radius - kMayTouch;
                    if (other == one)
                        continue;
                    const Label& its = *map->mapView->GetViewSiteInMap(other.get())->label_Text;
                    const Vec2 apart = its.object->LocalPosition().XY() - place, both = half + its.PrintedSize() / 2;
                    overNames += !its.Text().empty() && std::abs(apart.x) < both.x - kMayTouch &&
                                 std::abs(apart.y) < both.y - kMayTouch;
                }
            }
        }
    EXPECT_GT(names, 200);
    EXPECT_EQ(overNames, 0);
    EXPECT_EQ(overMarks, 0);
}

TEST_F(OpenMap, TheBandCarriesItsFlagPastTheNamesAndTheScreenCutsNone)
{
    constexpr float kFlagOverSite = 64, kEdge = 360;
    ExploreState& now = Explore();
    now.phase = Phase::March;
    int names = 0, covered = 0, cut = 0;
    for (std::uint32_t seed = 1; seed <= 8; ++seed)
    {
        now.currentSite = now.prevSite = nullptr;
        now.currentArea = MakeArea({.areaID = "Area_AshMoor", .seed = seed});
        for (const auto& site : Area().allSiteInAreaList)
            if (site->siteID.empty())
                Area().DynamicAllocSite(*site, nullptr, 1, {});
        for (std::size_t i = 1; i < Area().mainRouteSiteList.size(); ++i)
        {
            now.prevSite = Area().mainRouteSiteList[i - 1];
            now.currentSite = Area().mainRouteSiteList[i];
            Tell(&MapWatcher::DrawMap, Area());
            host.Step(2);
            for (const auto& site : Area().allSiteInAreaList)
            {
                const Label& name = *map->mapView->GetViewSiteInMap(site.get())->label_Text;
                const Vec2 place = name.object->LocalPosition().XY(), half = name.PrintedSize() / 2;
                names += !name.Text().empty();
                covered += std::ranges::any_of(PlacesOfBand(), [&](Vec2 band) {
                    const Vec2 apart = band + Vec2{0, kFlagOverSite} - place;
                    return std::abs(apart.x) < half.x && std::abs(apart.y) < half.y;
                });
                const auto inSight = [&](float x) { return std::abs(name.object->Parent()->ToWorld(Vec2{x, 0}).x); };
                cut += inSight(site->x) < kEdge - 20 &&
                       std::max(inSight(place.x - half.x), inSight(place.x + half.x)) > kEdge;
            }
        }
    }
    EXPECT_GT(names, 200);
    EXPECT_EQ(covered, 0);
    EXPECT_EQ(cut, 0);
}

TEST_F(OpenMap, AWordAboutASiteIsReadAgainAfterItWasClosed)
{
    ViewSiteInMap& icon = *map->mapView->GetViewSiteInMap(Ways().front());
    for (const bool shown : {true, false, true})
    {
        map->ShowSiteShortInfo(&icon);
        EXPECT_EQ(map->selectedViewSiteShortInfo->IsActive(), shown);
    }
    map->OnClick_OtherAreaSelectSite();
    map->ShowSiteInfoDetail(icon);
    EXPECT_TRUE(map->panelSiteInfo->object->IsActive()) << "closing it has let go of the site";
}

TEST_F(OpenMap, ScenesLookAtAPartOfIt)
{
    MapView& view = *map->mapView;
    const Site& here = *Explore().currentSite;
    auto shown = [&] {
        std::ptrdiff_t count = 0;
        for (const auto& site : Area().allSiteInAreaList)
            count += view.GetViewSiteInMap(site.get())->mainSprite->Alpha() > 0;
        return count;
    };
    const std::ptrdiff_t all = shown();
    view.HideOtherSite(&here);
    EXPECT_EQ(shown(), static_cast<std::ptrdiff_t>(Ways().size()) + 1);
    view.HideOtherSite(nullptr);
    EXPECT_EQ(shown(), 0);
    view.FI_AllSiteAlpha(1);
    host.Step(60);
    EXPECT_EQ(shown(), all);
}

TEST(ChapterGauges, StandWhereTheirMarksAre)
{
    EXPECT_FLOAT_EQ(ChapterGauge::Value(4, 7), 0.517f);
    EXPECT_FLOAT_EQ(ChapterGauge::Value(3, 5), 0.5f);
    EXPECT_FLOAT_EQ(ChapterGauge::Value(1, 1), 1);
    EXPECT_FLOAT_EQ(ChapterGauge::Value(9, 3), 0);
}
