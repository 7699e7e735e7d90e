#pragma once

#include "screens/NoticeWindow.h"

#include <string_view>

class Label;

// Tells something by the way. After it come the titles that wait to be told.
class WindowNotice : public NoticeWindow<WindowNotice>
{
public:
    void Show(std::string_view text, float time); // a negative time: as long as it takes to read
    static void Describe(TypeBuilder<WindowNotice>& type);

    Label* label = nullptr;
    float hideTimerMin = 2.5f;

protected:
    void Leave() override;
};
