#include "runstate/RunHost.h"

#include "framework/WindowMessageBox.h"

static RunHost* current = nullptr;

RunHost& RunHostNow()
{
    static RunHost nobody;
    return current ? *current : nobody;
}

void RunHost::Show_YesNo(const std::string& text, std::function<void()> yes)
{
    if (WindowMessageBox::sInstance)
        WindowMessageBox::sInstance->Show_YesNo(text, std::move(yes));
}

void SetRunHost(RunHost* host) { current = host; }
