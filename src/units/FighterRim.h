#pragma once

#include "engine/draw/Drawable.h"

struct FighterBody;

// Light about the edges of a fighter who is about to do something: he is found at once, whoever stands around him.
class FighterRim : public Drawable
{
public:
    const FighterBody* fighter = nullptr;

    void Show(bool on); // in each frame: it comes and goes softly
    void Draw(Batch& batch) override;
    void OnDisable() override { strength = 0; } // whoever uses it next begins without

private:
    float strength = 0;
};
