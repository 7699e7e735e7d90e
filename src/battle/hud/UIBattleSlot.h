#pragma once

#include "engine/core/Component.h"

#include <string>

class Label;
class Sprite;
template <class T>
class TypeBuilder;

// A battle slot of the run beside the marching party, with the number of those who wait in it or of its calls.
class UIBattleSlot : public Component
{
public:
    void View(bool on);                // for good
    void ViewAndFoTime(float seconds); // then it fades
    bool IsSeen() const;
    void OnClickInfo();
    void Update() override;
    static void Describe(TypeBuilder<UIBattleSlot>& type);

    std::string battleSlotID;
    bool onlyview_store = false;                     // in a store: it never fades
    float foTime = -1;                               // seconds until it fades; below 0 it stays
    Sprite *mainSprite = nullptr, *sprite = nullptr; // the card, and the part that fades; may be missing
    Label* label = nullptr;

private:
    void Fade(float alpha) const;
};
