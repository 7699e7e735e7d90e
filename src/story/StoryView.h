#pragma once

#include "engine/core/Colour.h"

#include <string_view>

class ResultAllGood;

// What stories ask of the window that shows them. The defaults serve stories that play without one.
class StoryView
{
public:
    virtual ~StoryView() = default;

    virtual ResultAllGood* Result() { return nullptr; } // the panel of gains and losses
    virtual void ViewMapScreen(bool /*view*/) {}        // under the window
    virtual void ViewUnitAbility(std::string_view /*unitID*/) {}
    virtual void ViewUnitListPopup() {}

    virtual void SetTextBGColor(Colour /*colour*/) {}
    virtual void SetBGColor(Colour /*colour*/) {}
    virtual void SetFontSize(int /*content*/, int /*buttons*/) {}
    virtual void SetFontSpacningX(int /*spacing*/) {}
    virtual void SetFontSpacningY(int /*spacing*/) {}
    virtual void SetTextPos(int /*x*/, int /*y*/, std::string_view /*pivot*/) {} // "top", "bottom", or as it was
    virtual void SetTextScroll(int /*charsPerSec*/, float /*fadeInTime*/, float /*delayOnNewLine*/) {}
    virtual void SetTextLineScroll(float /*fadeInTime*/, float /*delayOnNewLine*/) {}
    virtual void FIStoryWindow(float /*fiTime*/, float /*delayFITime*/) {}          // fades in now
    virtual void FIStoryWindow_NextKnot(float /*fiTime*/, float /*delayFITime*/) {} // when it opens next
};
