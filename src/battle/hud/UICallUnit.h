#pragma once

#include "engine/core/Component.h"

#include <memory>
#include <string>

class ButtonReactionControl;
class Label;
class Sprite;
struct PlayData_BattleSlot;
template <class T>
class TypeBuilder;

// Calls the soldiers of one battle slot into the battle.
class UICallUnit : public Component
{
public:
    void Show(const std::string& slotID);
    void Show_Relic(const std::string& id); // the slot that a relic calls; a call spends it
    void Hide() { object->SetActive(false); }
    void OnClickSpawn();

    void OnCreate() override;
    void Update() override;
    static void Describe(TypeBuilder<UICallUnit>& type);

    std::shared_ptr<PlayData_BattleSlot> playData;
    std::string battleSlotPlayID, relictID; // no relic: empty
    Sprite *sprite = nullptr, *sprite_coolTime = nullptr;
    Label *label = nullptr, *label_count = nullptr;
    Sprite *sprite_PressedImg = nullptr, *viewMouseDownObject = nullptr; // may be missing

private:
    void ShowPress(bool down);
    void ShowWaiting();

    ButtonReactionControl* buttonReactionControl = nullptr;
};

// Tells why nobody can be called from it yet.
void RefuseCall(const PlayData_BattleSlot& slot);

// Writes "3", "153" or "2/5" into a badge, which is as wide as that needs.
void ShowCount(Label& badge, const std::string& count);
