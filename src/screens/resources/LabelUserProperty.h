#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Ref.h"
#include "screens/resources/ResourceDisplay.h"

#include <functional>

class TextInfo;
class TweenColour;

// The number of a resource, on its object's label. What is gained or lost floats up from it in green or red, and it
// blinks when the resource runs low.
class LabelUserProperty : public ResourceDisplay
{
public:
    bool onlyColor = false; // no number: the object only shows the colours
    bool upAndDownEffect = false;
    bool CheckAndProcessHideWarningColor = true; // without a warning its own colour comes back
    Colour warning1Color{1, 0.65f, 0, 1}, warning2Color{1, 0, 0, 1};

    void OnCreate() override;
    void OnDisable() override;
    static void Describe(TypeBuilder<LabelUserProperty>& type);

protected:
    void ShowFirst() override;
    void ShowChange(int before) override;
    void ShowSame() override;

private:
    void Write();
    void ShowDifference(int difference);
    void ShowWarning();
    TweenColour& StartColouring(Colour from, Colour to, float seconds, float delay = 0,
                                std::function<void()> done = {});

    Colour textDefaulColor;
    Ref<TextInfo> textInfo; // that of the last change
    bool isHolding = false; // it stays until the story or the battle's result ends
};
