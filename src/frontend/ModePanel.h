#pragma once

#include "engine/core/Component.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

class Button;
class Label;
class NormalModeInfo;
class Sprite;
struct OriginalGameData_GameMode;
template <class T>
class TypeBuilder;

// What the panels share on which game modes are picked for a run: the list, and what the touched one means.
class ModePanel : public Component
{
public:
    using Modes = std::vector<std::string>; // ids

    void OnClick_Back(); // to the choice of the road

    std::vector<NormalModeInfo*> infoList; // as many modes as it has can be listed
    Object* detailInfoParent = nullptr;
    Sprite* selectMode_Icon = nullptr;
    Label *selectMode_desc1 = nullptr, *selectMode_desc2 = nullptr;
    Button* buttonStart = nullptr;
    Label* StartButton = nullptr;            // its text
    Object* dragParent = nullptr;            // the scrolled list
    float detailPosY1 = 0, detailPosY2 = 53; // the details of an owned mode, and of another one
    static void Describe(TypeBuilder<ModePanel>& type);

protected:
    void Open(std::string_view startText, const std::function<bool(const OriginalGameData_GameMode&)>& isListed);
    void MarkPicked(const Modes& modes);
    void ShowDetails(const OriginalGameData_GameMode& mode, float lightOfLockedText);
    void AllowStart(bool allowed);
    bool GoOn(); // to the start cards, with what is picked; false: not all of that is owned
};
