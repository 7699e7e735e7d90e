#pragma once

#include "screens/NoticeWindow.h"

#include <string_view>

class Label;
class Sprite;

// An achievement was reached.
class WindowNoticeAchievement : public NoticeWindow<WindowNoticeAchievement>
{
public:
    void Show(std::string_view text, float time); // a negative time: as long as it takes to read
    static void Describe(TypeBuilder<WindowNoticeAchievement>& type);

    Label* label = nullptr;
};

// A great deed was done.
class WindowNoticeMainAchievement : public NoticeWindow<WindowNoticeMainAchievement>
{
public:
    void Show(std::string_view icon, std::string_view text, float time);
    static void Describe(TypeBuilder<WindowNoticeMainAchievement>& type);

    Sprite* sprite = nullptr;
    Label* label = nullptr;
};
