/*
 * Shows a passing text by handing it, its label and its time to Say.
 */
#include "frontend/WindowNotice.h"

void WindowNotice::Show(std::string_view text, float time) { Say(*label, std::string(text), time); }

void WindowNotice::Describe(TypeBuilder<WindowNotice>& type)
{
    FIELDS(type, label, tweenList, hideTimerMin, keepTime);
    HANDLERS(type, OnClickHide);
}
