#pragma once

#include "engine/core/Component.h"

#include <string>
#include <vector>

class HardModeInfo;
class Label;
template <class T>
class TypeBuilder;

// The start cards: who sets out. From here the journey begins.
class LobbyStartHard : public Component
{
public:
    using Modes = std::vector<std::string>; // ids

    void Show(const Modes& picked, bool backTop); // with the modes picked before
    void OnClick_Mode_NoHasMode(Object& card);
    void OnClick_Start();
    void OnClick_Back();
    static void Describe(TypeBuilder<LobbyStartHard>& type);

    std::vector<HardModeInfo*> infoList;
    Object *detailInfoParent = nullptr, *selectMode_Icon_locked = nullptr;
    Label *selectMode_name = nullptr, *selectMode_desc1 = nullptr, *selectMode_desc2 = nullptr;
    Label* startButton = nullptr; // its text
    bool backTop = true;          // back leads to the choice of the road, else to that of the modes
    Modes modeList_add;

private:
    void Choose(HardModeInfo& card);
};
