#include "frontend/GameStart.h"
#include "screens/band/UnitPosScreen_ManyUnit.h"

// He waits by the road, and not for the next story.
TEST_F(GameStart, WhomARelicCallsToAFullBandFindsOutAtOnceWhetherHeComes)
{
    Open("ingame");
    ASSERT_TRUE(ComesToTheLobby());
    Lobby::Instance->OnClick_GameStart({"MODE_OldRoad"});
    ASSERT_TRUE(SetsOut());
    ReachCamp();
    UserDataManager& run = ::Run();
    for (const char* soldier : {"Unit_Egon", "Unit_Rolf", "Unit_Selma"})
        run.CreateUnit(soldier);
    ASSERT_TRUE(run.IsPartyFull());
    run.AddRelic("Relic_RavenQuill", false, true);
    ASSERT_TRUE(run.UseRelic("Relic_RavenQuill"));
    EXPECT_TRUE(Wait([] {
        if (IsShown<WindowMessageBox>())
            WindowMessageBox::sInstance->OnClick_Hide(); // the letter was faster than the raven
        return IsShown<UnitPosScreen_ManyUnit>();
    }));
}
