#pragma once

#include "engine/core/Component.h"
#include "screens/TipPictures.h"

#include <string>

class Label;
template <class T>
class TypeBuilder;

// The small scene "SafeMode": the game rests there while the memory of its main scene is given back, shows what was
// wanted meanwhile, and goes on.
class SafeModeProcess : public Component, public TipPictures
{
public:
    void OnStart() override;
    static void Describe(TypeBuilder<SafeModeProcess>& type);

    Object *View_Lobby = nullptr, *View_InGame = nullptr, *View_Tip = nullptr;
    Label *label_Tip = nullptr, *label_Tip2 = nullptr; // alone, and below a picture
    Object* imageTipParent = nullptr;

private:
    Routine coBack();
    void ShowView();
};

void RegisterSafeMode();
