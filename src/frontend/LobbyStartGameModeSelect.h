#pragma once

#include "frontend/ModePanel.h"

// On the normal and on the easy road one mode is picked.
class LobbyStartGameModeSelect : public ModePanel
{
public:
    void Show(const Modes& picked); // none: the first of the list
    void OnClick_Mode(Object& entry);
    void OnClick_Start() { GoOn(); }
    static void Describe(TypeBuilder<LobbyStartGameModeSelect>& type);

    bool easyMode = false;

private:
    void Pick(NormalModeInfo& info);
};

// A hard journey takes two.
class LobbyStartGameModeSelect_Hard : public ModePanel
{
public:
    void Show(const Modes& picked);
    void OnClick_Mode(Object& entry);
    void OnClick_Slot1() { Empty(selectModeSlot1ID); }
    void OnClick_Slot2() { Empty(selectModeSlot2ID); }
    void OnClick_Start();
    void Update() override; // the slots come in behind the country
    static void Describe(TypeBuilder<LobbyStartGameModeSelect_Hard>& type);

    static bool IsListed(const OriginalGameData_GameMode& mode);

    Sprite* SelectGameModeParent = nullptr; // around the slots
    Sprite *sprite_Slot1 = nullptr, *sprite_Slot2 = nullptr;
    Object *empty1 = nullptr, *empty2 = nullptr;      // the signs of a free slot
    std::string selectModeSlot1ID, selectModeSlot2ID; // empty: free

private:
    void Fill(const std::string& id);
    void Empty(const std::string& id);
    void Refresh();
    bool IsFull() const { return !selectModeSlot1ID.empty() && !selectModeSlot2ID.empty(); }

    float slotsShown = 1; // below 0 they wait
};
