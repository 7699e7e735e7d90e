#pragma once

#include "framework/BaseWindow.h"

#include <string>
#include <string_view>
#include <vector>

class Gauge;
class Label;
class Sprite;
class UIMainAchievement;

// The great deeds of all journeys, on three pages.
class WindowMainAchievement : public BaseWindow<WindowMainAchievement>
{
public:
    void Show(); // at the first page that isn't done
    void Hide();
    std::string GetProgressString() const;
    float GetProgress() const;
    void OnClick_Page1() { ShowPage(page1); }
    void OnClick_Page2() { ShowPage(page2); }
    void OnClick_Page3() { ShowPage(page3); }
    void OnClick_Close() { Hide(); }
    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowMainAchievement>& type);

    std::vector<UIMainAchievement*> achievement1List, achievement2List, achievement3List;
    Object *page1 = nullptr, *page2 = nullptr, *page3 = nullptr;
    Label* label_progress = nullptr;
    Gauge* gauge_progress = nullptr;

private:
    struct Progress
    {
        int score = 0, total = 0;
    };
    Progress Count() const;
    void ShowPage(const Object* page) const;
};

// What a deed is about and what it asks for.
class Window_MainAchievementInfo : public BaseWindow<Window_MainAchievementInfo>
{
public:
    void Show(std::string_view achievementID, bool unlock);
    void OnClick_Hide();
    bool OnBackKey() override;
    static void Describe(TypeBuilder<Window_MainAchievementInfo>& type);

    Label *label_Desc = nullptr, *label_Title = nullptr, *label_Group = nullptr;
    std::vector<Sprite*> sprite_ImageList; // each with its picture
};
