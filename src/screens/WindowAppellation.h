#pragma once

#include "screens/NoticeWindow.h"

class Label;
struct AppellationNoticeText;

// A title was won or lost.
class WindowAppellation : public JourneyNotice<WindowAppellation>
{
public:
    void Show(const AppellationNoticeText& data, float addDelayTime);
    static void Describe(TypeBuilder<WindowAppellation>& type);

    Label *label = nullptr, *label2 = nullptr; // the same text, dressed for the top title and for others
    Object *topAppellation = nullptr, *normalAppellation = nullptr;
};

// The titles that the band has won on this journey.
class WindowAppellationList : public BaseWindow<WindowAppellationList>
{
public:
    void Show();
    void OnClickHide();
    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowAppellationList>& type);

    Label *label1 = nullptr, *label2 = nullptr; // the one that counts most, and the others
};
