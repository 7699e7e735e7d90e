#pragma once

#include "screens/NoticeWindow.h"

#include <string_view>

class Label;

// Tells something by the way.
class WindowNotice : public JourneyNotice<WindowNotice>
{
public:
    void Show(std::string_view text, float time); // a negative time: as long as it takes to read
    static void Describe(TypeBuilder<WindowNotice>& type);

    Label* label = nullptr;
};
