#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"

#include <string>
#include <vector>

class Label;
class Sprite;
template <class T>
class TypeBuilder;

// One upgrade in the tree of the forge. Its plates and the lines that lead to it and on from it lie beside it in the
// layout.
class SelectUpgradeButton : public Component
{
public:
    void Refresh(bool previewUpgrade); // previews show what can't be learnt yet

    std::string upgradeID;
    Label *label_LV = nullptr, *label = nullptr;
    Label* price = nullptr;                    // of one that only waits for powder
    Sprite* sign = nullptr;                    // of one that is owned or locked
    Object* upgradeAble = nullptr;             // the plate of one that the run can pay
    std::vector<Sprite*> lineList;             // dim until it can be learnt
    std::vector<Sprite*> upgradeAfterLineList; // only once it is learnt

    static void Describe(TypeBuilder<SelectUpgradeButton>& type);

private:
    enum class State { Owned, Affordable, TooDear, Locked };
    State CurrentState() const;
    void ShowColour(State state, Colour colour);
    void ShowSign(State state);
};
