/*
 * Builds a paged list of the achievements whose rows are marked for display, each with its title,
 * its condition and a mark for done or not done. Refresh starts anew each time: Entries cuts the
 * rows into pages by counting lines, the lines of the current page are joined into a single label,
 * and ShowMark puts a sprite at the height of each entry's first line. The page buttons change
 * nothing but currentPage, so a Refresh has to follow before the change is seen.
 */
#include "screens/WindowAchievement.h"

#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "persistence/AchievementManager.h"
#include "runstate/RunHost.h"

void WindowAchievement::Show()
{
    currentPage = 0;
    Refresh();
    object->SetActive(true);
}

void WindowAchievement::Hide()
{
    PlayClickSound();
    object->SetActive(false);
}

bool WindowAchievement::OnBackKey()
{
    Hide();
    return true;
}

void WindowAchievement::OnClick_Prev()
{
    if (currentPage <= 0)
        return;
    --currentPage;
    Refresh();
}

void WindowAchievement::OnClick_Next()
{
    if (currentPage >= maxPage - 1)
        return;
    ++currentPage;
    Refresh();
}

// An entry takes its lines and an empty one behind them. One that doesn't fit any more opens the next page.
std::vector<WindowAchievement::Entry> WindowAchievement::Entries() const
{
    const GameDataManager& tables = GameDataManager::Instance();
    std::vector<Entry> entries;
    int page = 0, used = 0;
    for (const auto& row : tables.achievementList)
    {
        if (!row->viewAchievementWindow)
            continue;
        const auto* achievement = AchievementManager::Instance().GetAchievement(row->id);
        // A row without its achievement is still listed, with an empty condition and in the colour
        // of progress.
        const std::string condition = achievement ? achievement->GetConditionText() : "";
        Entry entry{achievement && achievement->clear(), Split(condition, "\n")};
        const Colour colour = entry.isClear ? color_Complete : color_Progress;
        // Line breaks in the title become spaces, so that it counts as one line. The colour opened
        // here stays open across the condition lines.
        entry.lines.insert(entry.lines.begin(), "[" + colour.ToRRGGBB() + "][b]" +
                                                    ReplaceAll(tables.GetText(row->title), "\n", " ") + "[/b]");
        entry.lines.back() += "[-]";
        const int lines = static_cast<int>(entry.lines.size());
        // With a limit of 21, three entries of 5 lines leave used at 18: 3 more lines still fit, 5
        // open a new page. The empty line behind an entry may go over the limit. An entry longer
        // than a page doesn't leave an empty page before it, since used is 0 there.
        if (used > 0 && used + lines > limitLineCnt)
        {
            ++page;
            used = 0;
        }
        entry.page = page;
        entry.firstLine = used;
        used += lines + 1;
        entries.push_back(std::move(entry));
    }
    return entries;
}

void WindowAchievement::Refresh()
{
    AchievementManager::Instance().InitAchievement(true);
    for (const auto* marks : {&sprite_checkedList, &sprite_uncheckedList})
        for (Sprite* mark : *marks)
            mark->object->SetActive(false);

    const std::vector<Entry> entries = Entries();
    // Pages only grow along the list, so the last entry has the highest. Without entries the label
    // reads 1/1.
    maxPage = entries.empty() ? 1 : entries.back().page + 1;
    std::string text;
    std::size_t place = 0;
    for (const Entry& entry : entries)
    {
        if (entry.page != currentPage)
            continue;
        // Entries of both kinds share this count, so each list needs a sprite for every place on
        // the page.
        ShowMark(place++, entry);
        for (const std::string& line : entry.lines)
            text += line + "\n";
        text += "\n";
    }
    label_desc->SetText(text);
    label_page->SetText(Format("{0}/{1}", currentPage + 1, maxPage));
    sprite_prevButton->SetAlpha(currentPage > 0 ? 1 : 0);
    sprite_nextButton->SetAlpha(currentPage < maxPage - 1 ? 1 : 0);
}

void WindowAchievement::ShowMark(std::size_t place, const Entry& entry)
{
    constexpr float kTop = 956, kLineHeight = 41;
    const auto& marks = entry.isClear ? sprite_checkedList : sprite_uncheckedList;
    if (place >= marks.size())
        return;
    marks[place]->object->SetActive(true);
    marks[place]->object->SetLocalY(kTop - kLineHeight * static_cast<float>(entry.firstLine));
}

void WindowAchievement::Describe(TypeBuilder<WindowAchievement>& type)
{
    FIELDS(type, button_MainAchievement, label_desc, label_page, sprite_prevButton, sprite_nextButton, color_Progress,
           color_Complete, sprite_checkedList, sprite_uncheckedList, limitLineCnt);
    HANDLERS(type, Show, Hide, OnClick_Prev, OnClick_Next);
}
