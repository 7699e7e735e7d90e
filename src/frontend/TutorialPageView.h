#pragma once

#include "engine/core/Component.h"
#include "frontend/TutorialPages.h"

#include <optional>
#include <vector>

class Label;
class Sprite;
class Widget;
template <class T>
class TypeBuilder;

// Shows one page of the tutorial. Its light follows what it means, and goes out while that can't be seen: a page never
// covers the screen for nothing.
class TutorialPageView : public Component
{
public:
    static bool IsDone(const TutorialSheet& page); // the order that it lights is given, or all whom it means have come

    void Show(const TutorialSheet& page);
    void Hide();
    bool IsOfUse();                                    // what it means can be seen, and pressing it helps
    bool IsCovered();                                  // something lies over the button that it means
    bool IsHeeded() const { return isHeeded; }         // whom it means have come, or what it means is pressed
    bool IsLightOut() const { return isLightOut; }     // what it means could be seen, and can't be any more
    bool IsScreenLeft() const { return isScreenLeft; } // nor can the screen on which it lies

    void Update() override;
    static void Describe(TypeBuilder<TutorialPageView>& type);

    Object* spot = nullptr;        // stands on what is meant
    std::vector<Widget*> darkness; // on its left, on its right, above and below
    Sprite* hole = nullptr;        // between them
    Sprite* ring = nullptr;
    Object* arm = nullptr; // with the hand
    Widget* box = nullptr; // of the text
    Label* text = nullptr;
    Widget* hint = nullptr; // below it, where a touch turns the page

private:
    bool IsLit(); // what it means can be seen
    void ShowText();
    void PointAtLight();
    void FitTo(Vec2 size);
    void Cover(Vec2 size) const;
    void PlaceHand(Vec2 size, float gap) const;
    void ShowMark(bool on) const;

    TutorialSheet sheet;
    Ref<Object> light;
    Vec2 fittedTo;
    std::optional<float> top; // of the text, as the layout has it
    bool wasSeen = false, wasNear = false, isLightOut = false, isScreenLeft = false, isHeeded = false;
};
