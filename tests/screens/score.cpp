/*
 * Opens the score window over deeds that are already done and checks which ones it lists, how it
 * stacks them and what moves when texts grow. The tests mark deeds with Clear, call Show and then
 * measure places, so a new mark needs another Show before it is looked for on the board.
 */
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/OriginalGameData_Language.h"
#include "screens/ScreenTest.h"
#include "screens/UIMainAchievement.h"
#include "screens/WindowScorePlaying.h"

class Score : public ScreenTest
{
public:
    Score()
    {
        OpenScene({"WindowScorePlaying"});
        window = WindowScorePlaying::sInstance;
    }

    // The deed was done before this run began.
    void Clear(const UIMainAchievement* deed)
    {
        // A deed has two ids, and both go into cleared and, with "#~" before them, into the tags
        // of the run.
        for (const std::string& id : {deed->achievementID_locked, deed->achievementID_unlocked})
        {
            cleared.push_back(id);
            run.tagDict["#~" + id] = 1;
        }
    }

    WindowScorePlaying* window;
};

TEST_F(Score, ShowsTheLowestOpenTier)
{
    const auto& first = window->mainAchievementList1;
    // Leaves 1 and 4 open, so these two stand at 440 and 335, with no gap for the hidden ones
    // between them.
    for (const std::size_t i : {0, 2, 3, 5})
        Clear(first[i]);
    window->Show();
    EXPECT_FALSE(first[0]->object->IsActive());
    EXPECT_EQ(first[1]->object->LocalPosition().y, 440);
    EXPECT_EQ(first[4]->object->LocalPosition().y, 335);
    EXPECT_EQ(window->label_text1->object->LocalPosition().y, 255);
    EXPECT_EQ(window->board->LocalPosition().y, -110);

    const std::string before = window->GetContextHashCode();
    Clear(first[1]);
    Clear(first[4]);
    // The code follows the deeds at once, before the window is shown again.
    EXPECT_NE(window->GetContextHashCode(), before);
    window->Show();
    EXPECT_TRUE(window->page2->IsActive());
    for (const auto* list : {&window->mainAchievementList2, &window->mainAchievementList3})
        for (const UIMainAchievement* deed : *list)
            Clear(deed);
    run.OnTag("EASYMODE");
    window->Show();
    EXPECT_EQ(window->board->LocalPosition().y, -235) << "all is done, whatever road this is";
    EXPECT_FALSE(window->page0->IsActive());
}

TEST_F(Score, KeepsRoomForLongTexts)
{
    Clear(window->mainAchievementList1[1]); // the line of great foes names those whom the deeds above leave out
    run.AddTagCount("toll", 3);
    window->Show();
    EXPECT_NE(window->label_text2->Text().find("Tolls paid: 3"), std::string::npos);
    EXPECT_TRUE(window->spriteOnList[2]->object->IsActive());
    const float lines = window->label_text2->object->LocalPosition().y;
    const float sign = window->spriteOnList[2]->object->LocalPosition().y;
    const float button = window->button_Close->LocalPosition().y;

    for (const char* text : {"score_20_none", "score_17_none"})
    {
        // The row is copied and the copy put in its place, so whoever still holds the old row
        // keeps the old text.
        auto& row = GameDataManager::Instance().languageDict[text];
        auto longer = std::make_shared<OriginalGameData_Language>(*row);
        longer->English += " of whom people in three kingdoms have told for a hundred years";
        row = longer;
    }
    window->Show();
    // The text goes down by 30 and the sign by 33; the button moves by both together, 30 + 33 =
    // 63.
    EXPECT_FLOAT_EQ(window->label_text2->object->LocalPosition().y, lines - 30);
    EXPECT_FLOAT_EQ(window->spriteOnList[2]->object->LocalPosition().y, sign - 33);
    EXPECT_FLOAT_EQ(window->button_Close->LocalPosition().y, button - 63);
    EXPECT_TRUE(host.Click("button_Close"));
    EXPECT_FALSE(IsShown<WindowScorePlaying>());
}
