#pragma once

#include "engine/core/Component.h"

#include <memory>
#include <string>

class Label;
class Sprite;
struct PlayData_BattleSlot;
struct PlayData_Relic;
template <class T>
class TypeBuilder;

// Uses a relic in the battle, once.
class UIRelicButton : public Component
{
public:
    void Show_Relic(const std::string& relicID);
    void Hide() { object->SetActive(false); }
    void OnClickSpawn();  // asks first, if the run's rules want it
    void OnClickSpawn2(); // uses it

    void Update() override;
    static void Describe(TypeBuilder<UIRelicButton>& type);

    std::shared_ptr<PlayData_Relic> playData;
    std::shared_ptr<PlayData_BattleSlot> battleSlotPlayData; // whom it calls; null: it does something else
    Sprite *sprite = nullptr, *sprite_coolTime = nullptr, *sprite_BG = nullptr;
    Label *label = nullptr, *label_count = nullptr;
    Sprite *sprite_disable_retreat = nullptr, *sprite_disable_arrow = nullptr; // why it is of no use now

private:
    bool IsRefused() const;
};
