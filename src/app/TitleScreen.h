#pragma once

#include "engine/core/Component.h"

template <class T>
class TypeBuilder;

// The game's name over the night country, with its music, and the ways into a journey and a battle. The back key asks
// whether to leave.
class TitleScreen : public Component
{
public:
    static inline bool startsJourney = false; // the next time somebody asks for the lobby

    void OnClick_Journey();
    void OnClick_Battle();
    void OnStart() override;
    bool OnBackKey() override;
    static void Describe(TypeBuilder<TitleScreen>& type);
};

void RegisterTitle(); // the scene "title"
