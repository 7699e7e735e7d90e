#include "frontend/GameStart.h"
#include "persistence/AutoSave.h"
#include "screens/Window_Autosave.h"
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
    AutoSave::SetAutoSave(true);
    AutoSave::SetAutoSave_AddMoveCount();
    run.AddRelic("Relic_RavenQuill", false, true);
    ASSERT_TRUE(run.UseRelic("Relic_RavenQuill"));
    EXPECT_TRUE(Wait([] {
        if (IsShown<WindowMessageBox>())
            WindowMessageBox::sInstance->OnClick_Hide(); // the letter was faster than the raven
        return IsShown<UnitPosScreen_ManyUnit>();
    }));

    // The word about saving doesn't lie over the question, and comes afterwards.
    host.Step(50);
    EXPECT_TRUE(host.Click("UnitPosScreen_ManyUnit/button_Cancel"));
    host.Step(20);
    EXPECT_TRUE(host.Click("labelText_Button_Yes"));
    EXPECT_TRUE(Wait([] { return IsShown<Window_Autosave>() && Window_Autosave::sInstance->alpha() == 1; }));
    EXPECT_TRUE(Wait(IsAtCamp));
    EXPECT_EQ(AutoSave::GetAutoSave_MoveCount(), 0);
}
