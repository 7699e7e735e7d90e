#pragma once

#include "battle/hud/Blinking.h"

template <class T>
class TypeBuilder;

// Warns while the party has nobody in its front row, or nobody behind it.
class CheckAndViewNoSwordOrNoArcher : public Blinking
{
public:
    void Update() override;
    static void Describe(TypeBuilder<CheckAndViewNoSwordOrNoArcher>& type);

    Colour toColor;

private:
    int checkMcnt = -1, checkAcnt = -1; // last counted
};
