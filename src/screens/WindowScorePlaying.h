#pragma once

#include "framework/BaseWindow.h"

#include <string>
#include <vector>

class Label;
class Sprite;
class UIMainAchievement;

// What the run has earned so far, and which great deeds are still open. Those come in three tiers; the lowest open one
// is shown.
class WindowScorePlaying : public BaseWindow<WindowScorePlaying>
{
public:
    static constexpr bool kHoldsBattle = true; // the band may have set out as it was opened

    void Show();
    void Hide();
    std::string GetContextHashCode() const; // another text when there is something new to see
    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowScorePlaying>& type);

    std::vector<Sprite*> spriteOnList, spriteOffList; // ticks and crosses before the lines of label_text2
    Sprite *spriteOn0 = nullptr, *spriteOff0 = nullptr;
    Label *label_text0 = nullptr, *label_text1 = nullptr, *label_text2 = nullptr;
    Sprite* spriteBG = nullptr;
    Object *page0 = nullptr, *page1 = nullptr, *page2 = nullptr, *page3 = nullptr; // an easy run, and the tiers
    Object* board = nullptr;                                                       // all but the cover
    Object *button_Close = nullptr, *button_Score = nullptr;
    std::vector<UIMainAchievement*> mainAchievementList1, mainAchievementList2, mainAchievementList3;

private:
    struct ScoreLine
    {
        std::string text;
        bool isAchieved = false, isPast = false; // the chapters in which it counted
    };
    static constexpr int kAllDone = 4;
    int Tier() const;
    static std::vector<ScoreLine> ScoreLines(int tier);
    static std::string NamedFoes(int tier);

    void ShowDeeds();
    void ShowLines(const std::vector<ScoreLine>& lines);
    void ShowStoryLines();
    void ShowPage(int tier);
    void FollowTexts();
};
