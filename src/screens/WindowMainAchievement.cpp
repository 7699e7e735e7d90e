/*
 * Drives the pages of main achievements with their overall progress, and the window that explains
 * one of them. WindowMainAchievement asks the deeds on its pages for their state, so Show
 * refreshes them before it picks a page or counts. The percentage and the gauge both come from
 * Count and agree for that reason. Window_MainAchievementInfo takes its texts from the tables
 * instead, and its caller says whether the deed is unlocked.
 */
#include "screens/WindowMainAchievement.h"

#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "persistence/AchievementManager.h"
#include "runstate/RunHost.h"
#include "screens/UIMainAchievement.h"

#include <algorithm>

using Deeds = std::vector<UIMainAchievement*>;

// True for an empty list as well, so a page without deeds is passed over.
static bool AllClear(const Deeds& deeds) { return std::ranges::all_of(deeds, &UIMainAchievement::IsClear); }

void WindowMainAchievement::Show()
{
    AchievementManager::Instance().InitAchievement(true);
    for (const Deeds* deeds : {&achievement3List, &achievement2List, &achievement1List})
        for (UIMainAchievement* deed : *deeds)
            deed->Refresh();
    // The third page opens once the first two are done, whether or not it is done itself.
    ShowPage(!AllClear(achievement1List) ? page1 : !AllClear(achievement2List) ? page2 : page3);
    object->SetActive(true);
    label_progress->SetText(GetProgressString());
    gauge_progress->SetValue(GetProgress());
}

void WindowMainAchievement::Hide()
{
    PlayClickSound();
    object->SetActive(false);
}

bool WindowMainAchievement::OnBackKey()
{
    Hide();
    return true;
}

void WindowMainAchievement::ShowPage(const Object* page) const
{
    // Exactly the given page is left active, as the others fail the comparison.
    for (Object* each : {page1, page2, page3})
        each->SetActive(each == page);
}

// Deeds of the first page count twice: once when they become known.
WindowMainAchievement::Progress WindowMainAchievement::Count() const
{
    Progress progress;
    for (const UIMainAchievement* deed : achievement1List)
    {
        progress.total += 2;
        // With one deed clear and one merely unlocked, the first page gives 3 of 4. If the other
        // pages hold three deeds, one of them clear, the whole is 4 of 7.
        progress.score += deed->IsClear() ? 2 : deed->IsUnlock() ? 1 : 0;
    }
    for (const Deeds* deeds : {&achievement2List, &achievement3List})
        for (const UIMainAchievement* deed : *deeds)
        {
            ++progress.total;
            progress.score += deed->IsClear() ? 1 : 0;
        }
    return progress;
}

std::string WindowMainAchievement::GetProgressString() const
{
    const auto [score, total] = Count();
    // Whole numbers round down: 4 of 7 gives 57%, and 199 of 200 still 99%, so 100% appears only
    // when everything is done. Without any deeds the total is 0, and the comparison avoids
    // dividing by it.
    return ToText(score < total ? score * 100 / total : 100) + "%";
}

float WindowMainAchievement::GetProgress() const
{
    const auto [score, total] = Count();
    // The same rule as for the text, but not rounded to whole percents: 4 of 7 fills about 0.571
    // of the gauge.
    return score < total ? static_cast<float>(score) / static_cast<float>(total) : 1;
}

void WindowMainAchievement::Describe(TypeBuilder<WindowMainAchievement>& type)
{
    FIELDS(type, achievement1List, achievement2List, achievement3List, page1, page2, page3, label_progress,
           gauge_progress);
    HANDLERS(type, Show, OnClick_Page1, OnClick_Page2, OnClick_Page3, OnClick_Close);
}

// ---- one deed ----------------------------------------------------------------------------------------------------

void Window_MainAchievementInfo::Show(std::string_view achievementID, bool unlock)
{
    const GameDataManager& tables = GameDataManager::Instance();
    const auto row = tables.GetAchievement(achievementID, true);
    // All pictures go off first, because at most one is switched on again below.
    for (Sprite* sprite : sprite_ImageList)
        sprite->object->SetActive(false);
    object->SetActive(true);
    if (!row)
        return;
    // An unlocked deed tells how to fulfil it, a locked one how to unlock it. The heading, and
    // further down the picture, follow the same flag.
    const std::string how = tables.GetText(unlock ? row->info_desc_meet : row->info_desc_unlock);
    const auto* deed = AchievementManager::Instance().GetAchievement(row->id);
    const std::string what =
        tables.GetText(unlock ? "text_achievement_condition_meet" : "text_achievement_condition_unlock") + "\n" +
        (deed ? deed->WithCounts(how) : how);
    label_Title->SetText(tables.GetText(row->info_title));
    label_Group->SetText(tables.GetText(row->info_group));
    label_Desc->SetText(tables.GetText(row->info_desc) + "\n\n" + what);
    const std::string& picture = unlock ? row->info_image_unlock : row->info_image_lock;
    // The sprites are searched by the name of their picture. If none bears the name in the row,
    // the window stays without one.
    const auto shown = std::ranges::find(sprite_ImageList, picture, &Sprite::Picture);
    if (shown != sprite_ImageList.end())
        (*shown)->object->SetActive(true);
}

void Window_MainAchievementInfo::OnClick_Hide()
{
    object->SetActive(false);
    PlayClickSound();
}

bool Window_MainAchievementInfo::OnBackKey()
{
    OnClick_Hide();
    return true;
}

void Window_MainAchievementInfo::Describe(TypeBuilder<Window_MainAchievementInfo>& type)
{
    FIELDS(type, label_Desc, label_Title, label_Group, sprite_ImageList);
    HANDLERS(type, OnClick_Hide);
}
