#pragma once

#include "engine/core/Component.h"

#include <vector>

class Panel;
class ParticleSystem;
class Sprite;
class SpriteRenderer;
class TweenAlpha;
class Widget;
template <class T>
class TypeBuilder;

// A figure that fades with what it stands on, as those of the marching band do.
class FadesWithParent
{
public:
    virtual void SetParentAlpha(float alpha) = 0;

protected:
    ~FadesWithParent() = default;
};

class FollowAlpha_Ngui_Spine : public Component
{
public:
    FadesWithParent* targetUnit = nullptr;
    Panel *source1 = nullptr, *source1_Parent = nullptr;
    Widget* source2 = nullptr; // heeded without source1
    Panel* source2_Parent = nullptr;

    void Update() override;
    static void Describe(TypeBuilder<FollowAlpha_Ngui_Spine>& type);
};

// The same for a picture.
class FollowAlpha_Sprite_Ngui : public Component
{
public:
    SpriteRenderer* target = nullptr;
    Panel* source1 = nullptr;
    Widget* source2 = nullptr; // heeded without source1

    void Update() override;
    static void Describe(TypeBuilder<FollowAlpha_Sprite_Ngui>& type);
};

// The same for a particle effect. A boost lets the effect go before the widgets have gone.
class ParticleSystem_FollowAlpha : public Component
{
public:
    std::vector<Widget*> followWidget;
    std::vector<Panel*> followPanel;
    bool followFOBoost = true, followFOBoostPower = true;
    bool alpha2mode = false;          // at 0 no particles are born, and those in the air end
    std::vector<Object*> turnOffList; // off at 0

    float alpha() const { return a; }
    void SetAlpha(float alpha);

    void OnStart() override;
    void Update() override;
    static void Describe(TypeBuilder<ParticleSystem_FollowAlpha>& type);

private:
    void EmitWhileSeen(ParticleSystem& main) const;

    std::vector<ParticleSystem*> particlesSystemList; // the main one first
    float a = -1;                                     // applied last
};

// One widget goes as another comes.
class CheckInvertUIWidgetEnable : public Component
{
public:
    Panel* checkUIPanelAlpha = nullptr;
    Widget* widgetAlpha = nullptr;

    void Update() override;
    static void Describe(TypeBuilder<CheckInvertUIWidgetEnable>& type);
};

// A picture that fades in again and again beside something, and is gone as soon as that is hidden.
class CheckAndFollowVisibleAndCancelTween : public Component
{
public:
    Sprite* sprite = nullptr;
    Object* followObject = nullptr;
    TweenAlpha* tween = nullptr;

    void Update() override;
    void OnDisable() override;
    static void Describe(TypeBuilder<CheckAndFollowVisibleAndCancelTween>& type);

private:
    void ResetTween();
};
