#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"
#include "engine/core/Vector.h"

#include <string_view>

class Label;
template <class T>
class TypeBuilder;

// A text that appears, stays and goes, from the pool "UIPool". Its outline has times of its own. All times in seconds.
class TextInfo : public Component
{
public:
    // A new one; null without a parent. "SkyText" is a calmer one, in thin letters.
    static TextInfo* PutBelow(Object* parent, Vec3 place, std::string_view look = "TextInfo");

    void ShowText(int fontsize, std::string_view text, Colour textColor, float fiTime, float time, float foTime,
                  float fiOutline, float outlienTime, float foOutlienTime);
    void ShowText_Outline(int fontsize, std::string_view text, Colour colour);
    void ShowText_Outline(int fontsize, std::string_view text);
    void ShowText_NoOutline(int fontsize, std::string_view text);
    void SetTime(float seconds) { time = seconds; }
    void SetCurrentTime(float seconds) { currentTime = seconds; }
    void SetCurrentOutlineTime(float seconds) { currentOutlineTime = seconds; }
    void Despawn();

    void Update() override;
    void OnDisable() override { Despawn(); } // it doesn't wait in a closed screen for the next time
    static void Describe(TypeBuilder<TextInfo>& type);

    Label* label = nullptr;
    float fiTime = 0, time = 0, foTime = 0;                  // appears, stays, goes
    float fiOutline = 0, outlienTime = 0, foOutlienTime = 0; // the same of its outline; no stay: none
    float currentTime = 0, currentOutlineTime = 0;           // since it was shown

private:
    void ShowState() const;

    Colour outline;
};
