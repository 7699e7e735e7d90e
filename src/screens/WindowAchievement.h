/*
 * Declares the paged achievement window, whose text and marks are both laid out from the same
 * Entry values.
 */
#pragma once

#include "framework/BaseWindow.h"

#include <string>
#include <vector>

class Button;
class Label;
class Sprite;

// Every achievement with what it asks for, page by page.
class WindowAchievement : public BaseWindow<WindowAchievement>
{
public:
    void Show();
    void Hide();
    void Refresh();
    void OnClick_Prev();
    void OnClick_Next();
    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowAchievement>& type);

    Button* button_MainAchievement = nullptr;
    Label *label_desc = nullptr, *label_page = nullptr;
    Sprite *sprite_prevButton = nullptr, *sprite_nextButton = nullptr;
    Colour color_Progress, color_Complete;
    std::vector<Sprite*> sprite_checkedList, sprite_uncheckedList; // beside the entries of a page
    int currentPage = 0, maxPage = 1;
    // Counts title and condition lines and the empty lines between entries. The marks are placed
    // by line too, so a condition line that wraps in the label would shift what follows against
    // its mark.
    int limitLineCnt = 21; // of a page

private:
    struct Entry
    {
        bool isClear;
        std::vector<std::string> lines;
        // Both count from 0; firstLine starts again on each page.
        int page = 0, firstLine = 0;
    };
    std::vector<Entry> Entries() const;
    void ShowMark(std::size_t place, const Entry& entry);
};
