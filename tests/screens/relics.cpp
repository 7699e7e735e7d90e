#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "runstate/PlayData_Relic.h"
#include "screens/RelicManager.h"
#include "screens/ScreenTest.h"
#include "screens/UIRelicInfo.h"
#include "screens/WindowNotice_Relic.h"
#include "screens/WindowRelicInfo.h"

class RelicWindows : public ScreenTest
{
public:
    bool ShowAppellation() override
    {
        const std::string next = run.addAppellationNoticeList.front().getRelicID;
        run.addAppellationNoticeList.erase(run.addAppellationNoticeList.begin());
        WindowNotice_Relic::sInstance->Show(next);
        return true;
    }
};

TEST_F(RelicWindows, UseARelicOnTheMapWhenItHelps)
{
    run.AddRelic("Relic_OldPipe", false, true); // against fatigue
    run.AddRelic("Relic_EmberHorn", false, true);
    OpenScene({"WindowRelicInfo"});
    auto& list = Add<RelicManager>("RelicManager");
    list.Show();
    host.Step();
    auto choose = [&](const UIRelicInfo* entry) { host.Click(entry->object->Position().XY()); };

    choose(list.uiRelic2List[0]);
    EXPECT_FALSE(host.Click("button_ok")) << "the horn calls soldiers into a battle";
    EXPECT_TRUE(host.Click("button_hide"));

    for (const int fatigue : {0, 40})
    {
        run.SetFatigue(fatigue);
        choose(list.uiRelic1List[0]);
        ASSERT_TRUE(IsShown<WindowRelicInfo>());
        EXPECT_TRUE(host.Click("button_ok"));
        EXPECT_EQ(IsShown<WindowRelicInfo>(), fatigue == 0) << "nobody is tired: it is kept";
        host.Click("button_hide");
    }
    EXPECT_EQ(run.fatigue(), 15);
    EXPECT_FALSE(run.hasRelic("Relic_OldPipe"));
    EXPECT_FALSE(list.object->IsActive());
    EXPECT_FALSE(run.GetNewRelic());
}

TEST_F(RelicWindows, HaveRoomForAllThatThereAre)
{
    constexpr float kBetweenTheBars = 968, kTabAbove = 36;
    const auto& relics = GameDataManager::Instance().relicList;
    for (const auto& row : relics)
        run.AddRelic(row->id, false, true);
    auto& list = Add<RelicManager>("RelicManager");
    list.Show();
    std::size_t shown = 0;
    for (const auto* entries : {&list.uiRelic1List, &list.uiRelic2List})
        for (const UIRelicInfo* entry : *entries)
            shown += entry->object->IsActive();
    EXPECT_EQ(shown, relics.size());
    EXPECT_LE(list.sprite_BG->Size().y + kTabAbove, kBetweenTheBars);
}

TEST_F(RelicWindows, AskOnceInABattle)
{
    OpenScene({"WindowRelicInfo"});
    int yes = 0, no = 0;
    for (const char* answer : {"button_ok", "button_hide"})
    {
        WindowRelicInfo::sInstance->Show_RelicInBattle(
            "Relic_EmberHorn", [&] { ++yes; }, [&] { ++no; });
        EXPECT_TRUE(host.Click(answer));
        EXPECT_FALSE(host.Click(answer));
    }
    EXPECT_EQ(yes, 1);
    EXPECT_EQ(no, 1);
}

TEST_F(RelicWindows, AnnounceOneFindAfterTheOther)
{
    OpenScene({"WindowNotice_Relic"});
    run.addAppellationNoticeList = {{.text = {}, .getRelicID = "Relic_StagCrown"}};
    auto& notice = *WindowNotice_Relic::sInstance;
    notice.Show("Relic_EmberHorn");
    host.Step(20);
    host.Click(Vec2{});
    EXPECT_FALSE(run.addAppellationNoticeList.empty()) << "too early: the touch was meant for something else";
    host.Step(20);
    host.Click(Vec2{});
    EXPECT_TRUE(run.addAppellationNoticeList.empty());
    EXPECT_TRUE(host.StepUntil([] { return !IsShown<WindowNotice_Relic>(); }, 4.2f));
    EXPECT_GE(notice.hideTimer, 4);
    EXPECT_EQ(told, std::vector<std::string>{"RequestStoryEncounter_End"});
}
