#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"
#include "engine/core/Easing.h"

#include <functional>
#include <vector>

class Widget;
template <class T>
class TypeBuilder;

// A movement that a layout gives to its object and that code starts again and again. It runs on real time, so that
// menus live while the game stands still.
class WidgetTween : public Component
{
public:
    enum class Style { Once, Loop, PingPong };
    float seconds = 1, delay = 0;
    Style style = Style::Once;
    Easing easing = Easing::Linear;
    bool runs = true; // by itself, when its object is switched on
    std::vector<std::function<void()>> onFinished;

    void ResetToBeginning(); // shows the start, and waits
    void PlayForward();
    bool IsPlaying() const { return playing; }

    void OnEnable() override;
    void Update() override;

protected:
    virtual void Show(float share) = 0;

private:
    void End();

    float factor = 0, waited = 0;
    int direction = 1;
    bool playing = false;
};

// A new tween of the same kind on an object replaces the running one. 0 seconds or less apply the end at once.
class TweenAlpha : public WidgetTween
{
public:
    float from = 0, to = 1;
    static TweenAlpha& Begin(Object& target, float seconds, float alpha, float delay = 0);
    static void Describe(TypeBuilder<TweenAlpha>& type);

protected:
    void Show(float share) override;
};

class TweenColour : public WidgetTween
{
public:
    Colour from, to;
    static TweenColour& Begin(Object& target, float seconds, Colour colour, float delay = 0);
    static void Describe(TypeBuilder<TweenColour>& type);

protected:
    void Show(float share) override;
};

class TweenPosition : public WidgetTween
{
public:
    Vec3 from, to;
    static TweenPosition& Begin(Object& target, float seconds, Vec3 position, float delay = 0);
    static void Describe(TypeBuilder<TweenPosition>& type);

protected:
    void Show(float share) override;
};

class TweenScale : public WidgetTween
{
public:
    Vec3 from{1, 1, 1}, to{1, 1, 1};
    static TweenScale& Begin(Object& target, float seconds, Vec3 scale, float delay = 0);
    static void Describe(TypeBuilder<TweenScale>& type);

protected:
    void Show(float share) override;
};
