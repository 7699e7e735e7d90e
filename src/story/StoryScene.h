#pragma once

#include <array>
#include <vector>

class Label;
class Object;
class ResultAllGood;
class Sprite;
class TweenAlpha;
class TypewriteLineEffect;
class TypewriterEffect;

// What the layout gives the story window.
struct StoryScene
{
    // The text: usually, over the map, and under a lock that is picked
    Label *label_content = nullptr, *label_content2 = nullptr, *label_content_Lockpick = nullptr;
    Object *contentBGs = nullptr, *contentBG2s = nullptr;
    Sprite *sprite_BG = nullptr, *sprite_TextBG = nullptr, *sprite_TextBG2 = nullptr, *texture_TextBG = nullptr;
    Sprite* sprite_LockPick = nullptr;
    std::vector<Object*> bgList_OnlyWithOutMap;
    TypewriterEffect *typewriterEffect = nullptr, *typewriterEffect2 = nullptr;
    TypewriteLineEffect *typewriterLineEffect = nullptr, *typewriterLineEffect2 = nullptr;

    // The choices
    Sprite *sprite_Buttons = nullptr, *sprite_Buttons_Parent = nullptr;
    Object *ButtonBG = nullptr, *sprite_ScreenButton = nullptr;
    std::vector<Label*> label_buttons;
    std::vector<Sprite*> sprite_buttonBGs;
    Sprite *button1_highlight = nullptr, *button2_highlight = nullptr;
    Sprite *button3_highlight = nullptr, *button4_highlight = nullptr;

    // What was won and lost
    Sprite* sprite_Reward = nullptr;
    ResultAllGood* resultAllGood = nullptr;

    // Who somebody is
    TweenAlpha* tween_infoUnit = nullptr;
    Sprite *sprite_infoUnit = nullptr, *sprite_infoUnitName = nullptr;
    Label* label_infoUnitName = nullptr;
};
