#pragma once

#include "engine/core/Component.h"

#include <string>

class Label;
template <class T>
class TypeBuilder;

// The small scene "SafeMode": the game rests there while the memory of its main scene is given back, shows what was
// wanted meanwhile, and goes on.
class SafeModeProcess : public Component
{
public:
    void OnStart() override;
    static void Describe(TypeBuilder<SafeModeProcess>& type);

    Object *View_Lobby = nullptr, *View_InGame = nullptr, *View_Tip = nullptr;
    Label *label_Tip = nullptr, *label_Tip2 = nullptr; // alone, and below a picture
    Object* imageTipParent = nullptr;
    Object *texture_parrying = nullptr, *texture_parrying_projectile = nullptr, *texture_larva = nullptr;
    Object *texture_deamon = nullptr, *texture_zombiebomb = nullptr, *texture_firearrow = nullptr;
    Object* texture_ghostknight = nullptr;

private:
    Routine coBack();
    void ShowView();
    void ShowPicture(const std::string& tip);
};

void RegisterSafeMode();
