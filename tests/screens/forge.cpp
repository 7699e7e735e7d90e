#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "screens/StopTest.h"
#include "screens/forge/SelectUpgradeButton.h"
#include "screens/forge/UnitInfo_UnitUpgrade.h"
#include "screens/forge/UpgradeScreen.h"

class Forge : public StopTest
{
public:
    Forge() : forge(Add<UpgradeScreen>("UpgradeScreen"))
    {
        run.UpgradeReset_OnlyTest();
        run.SetPowder(0);
    }
    SelectUpgradeButton& ButtonOf(std::string_view upgrade)
    {
        return **std::ranges::find(forge.selectUpgradeButtonList, upgrade, &SelectUpgradeButton::upgradeID);
    }

    UpgradeScreen& forge;
};

TEST_F(Forge, SellsEachLevelOnce)
{
    auto price = [](int level) {
        return GameDataManager::Instance().GetUpgradeData("sword", level, true)->powderPrcie;
    };
    forge.Show();
    forge.OnClickSelectUpgrade(*ButtonOf("sword").object);
    EXPECT_EQ(forge.label_Buy1->Text(), "Not enough powder");
    EXPECT_EQ(forge.label_Buy2->Text(), "[dd3333][b]" + ToText(price(1)) + "[/b][-]");
    forge.OnClickUpgrade();
    EXPECT_EQ(run.GetUpgradeLv("sword"), 0);

    run.SetPowder(price(1) + price(2) + price(3) + 5);
    for (int press = 0; press < 5; ++press)
        forge.OnClickUpgrade();
    EXPECT_EQ(run.GetUpgradeLv("sword"), 3);
    EXPECT_EQ(run.powder(), 5);
    EXPECT_EQ(forge.label_Buy1->Text(), "Nothing more to learn");
    EXPECT_FALSE(forge.label_Buy2->object->IsActive());
    EXPECT_EQ(ButtonOf("sword").label_LV->Text(), "3/3");

    run.SetPowder(1000);
    forge.OnClickSelectUpgrade(*ButtonOf("armor").object);
    forge.OnClickUpgrade();
    EXPECT_EQ(run.GetUpgradeLv("armor"), 0) << "shields come first";
    EXPECT_NE(forge.label_Desc->Text().find("First: Iron-rimmed shields"), std::string::npos);
    forge.OnClickSelectUpgrade(*ButtonOf("shield").object);
    EXPECT_EQ(forge.label_Desc->Text().find("First:"), std::string::npos) << "blades have been whetted";
}

TEST_F(Forge, TeachesOneOfEachKind)
{
    Recruit({"Unit_Alisi", "Unit_Ivan", "Unit_Alisi"});
    const int price = GameDataManager::Instance().GetUnitData("Unit_Alisi", true)->upgradeCostPowder;
    run.SetPowder(price * 3);
    forge.Show();
    EXPECT_TRUE(forge.gameObjectNewMark_ChangeUnitButton_InTroop->IsActive());
    forge.OnClick_UnitMode();
    forge.OnClick_TroopMode();
    EXPECT_FALSE(forge.gameObjectNewMark_ChangeUnitButton_InTroop->IsActive()) << "seen";

    forge.OnClick_UnitMode();
    EXPECT_FALSE(forge.selectUnitButtonList[2]->object->IsActive()) << "two archers of one kind, one button";
    const auto alisi =
        std::ranges::find(forge.selectUnitButtonList, run.unitList[0], &UnitInfo_UnitUpgrade::playUnitData);
    ASSERT_NE(alisi, forge.selectUnitButtonList.end());
    forge.OnClick_Unit(*(*alisi)->object);
    forge.OnClick_UpgradeUnit();
    forge.OnClick_UpgradeUnit();
    EXPECT_TRUE(run.unitList[0]->isUpgrade());
    EXPECT_EQ(run.powder(), price * 2);
}
