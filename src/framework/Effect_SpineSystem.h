#pragma once

#include "framework/PooledEffect.h"

class Figure;
template <class T>
class TypeBuilder;

// An animated figure as an effect: plays once and goes back to its pool.
class Effect_SpineSystem : public PooledEffect
{
public:
    bool onlyPlay_CallPlay = false; // waits for Play

    void Play(); // from the beginning
    void Pause(bool pause);
    bool IsPause() const;
    void SetSortingOrder(int order) override;

    void OnEnable() override;
    void Update() override;
    static void Describe(TypeBuilder<Effect_SpineSystem>& type);

private:
    Figure* Anim() const;

    float lifeTime = 0; // left; 0: not played yet
};
