#pragma once

#include "engine/core/Component.h"

class Enemy;
class LightningBolts;

// Draws the lightning that strikes foes from the sky. What it does to them is the battle's business.
class LightningGenerator : public Component
{
public:
    void LightningStrikes(const Enemy& target);
    void OnCreate() override;

private:
    LightningBolts* lightning = nullptr;
};
