#pragma once

#include "story/StoryScene.h"

#include <cstddef>
#include <string>
#include <vector>

// The choices below a passage, one button each. All are as wide as the widest text needs.
class StoryButtons
{
public:
    explicit StoryButtons(StoryScene& scene) : scene(scene) {}

    void OnStart(); // takes over their places from the layout
    std::size_t Count() const { return scene.sprite_buttonBGs.size(); }
    void Clear(); // none is shown
    void ShowChoice(std::size_t button, const std::string& text, bool isAble);
    void ShowOnly(const std::string& text); // the first, to go on
    void SetAlpha(float alpha);             // 0: they can't be pressed either
    void SetCosts(bool costs);

    void RefreshButtonSize();
    void RefreshButtonPos(bool overMap);

    const std::string& TextOf(std::size_t button) const;
    std::vector<std::string> ShownTexts() const;
    std::vector<std::size_t> Open() const; // can be pressed
    Sprite* Highlight(std::size_t button) const;

private:
    std::vector<std::size_t> Shown() const;
    float OffsetInMap(std::size_t shown) const;
    void KeepClearOfResult();
    void PlaceLabel(Label& label, bool twoLines) const;

    StoryScene& scene;
    std::vector<float> buttonPosY;
};
