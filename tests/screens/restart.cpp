/*
 * Sends the game through the rest scene with different sets of wishes, and checks which of its
 * views comes up and that the scene then hands over to "ingame".
 */
#include "engine/ui/Label.h"
#include "runstate/SafeModeManager.h"
#include "screens/SafeModeProcess.h"
#include "screens/ScreenTest.h"

struct RestCase
{
    bool lobby, loadingText;
    const char *text, *picture;
    const char* shown; // what the player sees
};

TEST_F(ScreenTest, TheGameRestsAndGoesOn)
{
    RegisterScene("ingame", [] {});
    // Earlier wishes win over later ones: the first case asks for lobby, loading text and tip at
    // once and gets the lobby. With neither tip nor picture nothing shows.
    for (const RestCase& given :
         {RestCase{true, true, "tip", "", "lobby"}, RestCase{false, true, "tip", "", "loading"},
          RestCase{false, false, "tip", "", "text"}, RestCase{false, false, "tip", "text_tip_random_larva", "larva"},
          RestCase{false, false, "tip", "text_tip_boss_last", "picture"}, RestCase{false, false, "", "", ""}})
    {
        SafeModeManager::SetSafeModeAfter({}, given.lobby, given.loadingText, given.text, given.picture, false);
        LoadScene("SafeMode");
        host.Step(3);
        const SafeModeProcess& rest = *FindComponents<SafeModeProcess>().at(0);
        const std::pair<const Object*, std::string> views[] = {
            {rest.View_Lobby, "lobby"},    {rest.View_InGame, "loading"},       {rest.label_Tip->object, "text"},
            {rest.texture_larva, "larva"}, {rest.texture_parrying, "parrying"}, {rest.imageTipParent, "picture"}};
        std::string shown;
        // The first active view in this order counts; shown stays empty when none is active.
        for (const auto& [view, name] : views)
            if (shown.empty() && view->IsActive())
                shown = name;
        EXPECT_EQ(shown, given.shown);
        EXPECT_TRUE(host.StepUntil([] { return CurrentScene() == "ingame"; }, 2));
    }
}
