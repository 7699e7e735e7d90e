#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"
#include "engine/draw/Drawable.h"

class Batch;
template <class T>
class TypeBuilder;

// The base of everything of the interface that has a place on the canvas. An object can carry several: a button of a
// layout is a picture (Sprite), a text (Label) and what can be pressed (Button), which share place and alpha.
class Widget : public Component
{
public:
    // One alpha for the whole object; it multiplies down the tree. Hidden (an inactive object) is something else.
    float Alpha() const;
    void SetAlpha(float alpha);
    float TotalAlpha() const;

    // The colour multiplies what is drawn. Its alpha is the object's.
    Colour Tint() const;
    void SetTint(Colour colour);

    // Other widgets on the same object grow and shrink with this one, but for its first size.
    Vec2 Size() const { return size; }
    void SetSize(Vec2 newSize);
    void SetOwnSize(Vec2 newSize); // alone
    void SetWidth(float width) { SetSize({width, size.y}); }
    void SetHeight(float height) { SetSize({size.x, height}); }

    // Which point of the widget lies on the object's place: -0.5 to 0.5 of its size from the middle.
    Vec2 Pivot() const { return pivot; }
    void SetPivot(Vec2 share) { pivot = share; }
    // Moves this widget away from its object's place: the text of a button that has an icon on its left.
    Vec2 Offset() const { return offset; }
    void SetOffset(Vec2 units) { offset = units; }
    Vec2 Middle() const { return {offset.x - pivot.x * size.x, offset.y - pivot.y * size.y}; }

    // Siblings are drawn by depth, then in tree order. One for the whole object.
    int Depth() const;
    void SetDepth(int order);
    static bool DepthsInUse(); // most scenes have none, and needn't look

    virtual void Draw(Batch& /*batch*/, const Affine& /*place*/, float /*alpha*/) {}
    virtual void OnResize() {}
    static void Describe(TypeBuilder<Widget>& type);

protected:
    Colour tint; // without its alpha
    Vec2 size, pivot, offset;

private:
    Widget& Lead() const; // the object's first widget, which keeps what all of them share

    mutable Widget* lead = nullptr;
    float sharedAlpha = 1;
    int sharedDepth = 0;
};

// The alpha with which a thing on the object is drawn: that of its widgets and of all above them.
float TotalAlpha(const Object& object);

// Draws the widgets below its object: the canvas of the interface, or a gauge or name that hangs on a fighter. Figures,
// particles and other drawables among the widgets are drawn where they stand in the tree.
class WidgetRoot : public Drawable
{
public:
    // In the world it is drawn by cameras, in its sorting order; else over everything that cameras see.
    bool inWorld = false;

    void Draw(Batch& batch) override; // by cameras
    void DrawTree(Batch& batch) const;
    static void Describe(TypeBuilder<WidgetRoot>& type);
};

// The object under which the interface of the running scene lives; made when first asked for.
Object& Canvas();

// True for objects on a canvas: cameras leave them to DrawInterface.
bool IsOnCanvas(const Object& object);

// Draws all canvases, over what the cameras have drawn: the last step of a picture.
void DrawInterface(Batch& batch);

// Clips what lies below and outside of it, and fades as a whole.
class Panel : public Widget
{
public:
    bool clips = false;
    static void Describe(TypeBuilder<Panel>& type);
};

// Where a widget's edges hold on to another widget or to the screen. Works at once when asked, and after every change
// of the window's size.
class Anchor : public Component
{
public:
    struct Edge
    {
        Widget* target = nullptr; // null: the safe screen
        float share = 0;          // 0 left or bottom edge, 1 right or top edge of the target
        float offset = 0;
        bool holds = false;
    };
    Edge left, right, bottom, top;

    void UpdateAnchors();
    void OnEnable() override { UpdateAnchors(); }
    static void Describe(TypeBuilder<Anchor>& type);
};
