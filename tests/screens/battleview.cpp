#include "engine/ui/Label.h"
#include "gamedata/OriginalGameData_StageSpawnInfo.h"
#include "screens/Panel_BattleView.h"
#include "screens/ScreenTest.h"

class BattleView : public ScreenTest
{};

TEST_F(BattleView, ListsTheBattlesAndGivesBackWhatTheyUsed)
{
    auto& panel = Add<Panel_BattleView>("Panel_BattleView");
    panel.Init();
    run.SetPotion(3);
    panel.Show();
    host.Step();
    EXPECT_EQ(panel.stageList.size(), GameDataManager::Instance().stageDict.size());
    EXPECT_EQ(panel.stageExList[0], "moor_01  -  moor_a");
    int foes = 0;
    for (const std::string& kind : Split(panel.stageDescList[0], ",")) // "Enemy_Raider:8"
        foes += ParseInt(kind.substr(kind.find(':') + 1));
    EXPECT_EQ(foes, std::ssize(GameDataManager::Instance().GetSpawnGroup("moor_a")));

    panel.OnClickLoadAndPause(); // nothing is chosen: no battle, though there is nobody who could lead one
    EXPECT_TRUE(panel.object->IsActive());
    host.Click(Vec2{0, 404});
    EXPECT_EQ(panel.label_SelectStage->Text(), panel.stageList[1]);
    EXPECT_TRUE(host.Click("toggle_Weather_wind"));
    EXPECT_EQ(Explore().weather, eWeather::WIND);

    run.SetPotion(1);
    panel.Show();
    EXPECT_EQ(run.potion(), 3);
}
