#pragma once

#include "engine/core/Component.h"

template <class T>
class TypeBuilder;

// The game's name over the night country, with its music, and the ways into a journey and a battle. The back key asks
// whether to leave.
class TitleScreen : public Component
{
public:
    // What the journey's scene begins with. Without a choice it leads back here.
    enum class Way { Back, NewJourney, Continue };
    static inline Way way = Way::Back;

    void OnClick_Journey();
    void OnClick_Continue();
    void OnClick_Battle();
    void OnStart() override;
    bool OnBackKey() override;
    static void Describe(TypeBuilder<TitleScreen>& type);

    Object* buttonContinue = nullptr; // while there is a saved journey
};

void RegisterTitle(); // the scene "title"
