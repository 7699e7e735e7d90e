#pragma once

#include "screens/NoticeWindow.h"

#include <string_view>

class Label;
class Sprite;

// A relic was found.
class WindowNotice_Relic : public JourneyNotice<WindowNotice_Relic>
{
public:
    void Show(std::string_view relicID);
    static void Describe(TypeBuilder<WindowNotice_Relic>& type);

    Sprite* icon = nullptr;
    Label *label = nullptr, *label_Desc = nullptr; // its name; what it does
};
