#pragma once

#include "engine/core/Component.h"

// The game's name over the night country, with its music. The back key asks whether to leave.
class TitleScreen : public Component
{
public:
    void OnStart() override;
    bool OnBackKey() override;
};

void RegisterTitle(); // the scene "title"
