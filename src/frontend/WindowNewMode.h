#pragma once

#include "screens/NoticeWindow.h"

#include <string>
#include <string_view>

class Label;
class Sprite;

// Tells which game modes were earned, with a picture for each.
class WindowNewMode : public NoticeWindow<WindowNewMode>
{
public:
    void Show(const std::string& ids, float time); // with commas between them
    static void Describe(TypeBuilder<WindowNewMode>& type);

    Label* label = nullptr;
    std::vector<Sprite*> iconList;

protected:
    bool IsHeld() const override;
};

// What one game mode means.
class Window_ModeInfo : public BaseWindow<Window_ModeInfo>
{
public:
    void Show_Mode(std::string_view id);
    void Hide() { object->SetActive(false); }
    bool OnBackKey() override;
    static void Describe(TypeBuilder<Window_ModeInfo>& type);

    Sprite* icon = nullptr;
    Label *label_Name = nullptr, *label_Desc = nullptr;
    std::string gameModeID; // the one shown
};
