#pragma once

#include "engine/core/Component.h"

class Sprite;
template <class T>
class TypeBuilder;

// The night country behind the title. Whoever has lit the last beacon sees it burn; whoever chooses a hard journey sees
// all that nearer, and what follows the band.
class LobbyBackdrop : public Component
{
public:
    void ShowHard(bool hard) { isHard = hard; } // little by little
    void ShowHardAtOnce(bool hard);

    void OnEnable() override;
    void Update() override;
    static void Describe(TypeBuilder<LobbyBackdrop>& type);

    // Two values each: at the title, and for a hard journey
    float NoHardMode_FloatY = 0, HardMode_FloatY = 0;                               // height of what follows the band
    float NoHardMode_CameraViewPortRectY = 0, HardMode_CameraViewPortRectY = 0.55f; // so much higher lies the country
    float NoHardMode_CameraSize = 640, HardMode_CameraSize = 450; // half the height of what is seen of it
    float HardModeTime = 0.5f;                                    // seconds from one to the other
    Object *HardMode_Parent = nullptr, *lastBeacon = nullptr;
    Sprite *HardMode_Upper = nullptr, *HardMode_Upper2 = nullptr; // the weather over it

private:
    void Show(float share);

    bool isHard = false;
    float shown = 0; // how much of the way there
};
