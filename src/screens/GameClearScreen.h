#pragma once

#include "engine/core/Component.h"

#include <functional>
#include <vector>

class Figure;
class Label;
template <class T>
class TypeBuilder;

// The end of a run that has reached the last beacon: whoever arrived stands round the fire, and the words remember how
// the last story ended.
class GameClearScreen : public Component
{
public:
    void OnClick_Score();                   // line by line
    void Leave(std::function<void()> call); // once it is dark

    void OnEnable() override;
    static void Describe(TypeBuilder<GameClearScreen>& type);

    std::vector<Figure*> marchUnit; // the nearest to the fire first
    std::vector<Object*> shadows;   // theirs
    std::vector<Object*> endings;   // who stays with the fire, each named after the ending
    Label *label_Ending = nullptr, *label_Score = nullptr;
    Object* dark = nullptr; // covers the screen, and comes by itself

private:
    void ShowParty();
    void ShowEnding();
};
