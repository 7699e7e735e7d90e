#pragma once

#include "engine/core/Component.h"
#include "engine/scene/LayoutFile.h"

struct FieldInfo;

// Sits on the object below which a layout was built, and knows which object stands for which widget of the file. A
// template within a layout has one of its own.
class LayoutRoot : public Component
{
public:
    struct Part
    {
        std::string name;
        const Json* form = nullptr; // as in the file
        Json shown = {};            // with what the state and the template's user change
        Object* object = nullptr;   // null: an example that only pictures show
        std::string text = {};      // that it got from the layout, not from code
    };

    std::shared_ptr<const LayoutFile> file;
    std::vector<Part> parts;
    Component* screen = nullptr;                // of the layout's own class, if that is known
    bool showsSamples = false;                  // for pictures: with sample texts and examples
    bool isStill = false;                       // for pictures: nothing moves by itself
    std::vector<std::string>* faults = nullptr; // where to name what doesn't fit between the file and its classes

    // Below the root's object. The changes are fields by widget, as states and templates have them.
    void Build(const Json& changes);
    void Apply(const Json& changes); // in place of those before
    const Json& State(std::string_view name) const;
    void ShowSamples();
    void RefreshTexts();

    const Part* Find(std::string_view name) const;
    const LayoutRoot* Outer() const;          // the layout that this one is a part of
    float TurnAround(const Json& form) const; // by how much the widget's parent turns the places of its children
    void Complain(std::string_view widget, const std::string& text) const;

private:
    void BuildPart(Part& part);
    void BuildTemplate(Part& part);
    void AddComponents(const Part& part);
    void Dress(Part& part);
    Object* ParentOf(const Part& part) const;
    Vec2 MiddleOf(std::string_view name) const;
};

// Connects the objects of a layout with the fields and handlers of its classes (LayoutBinding.cpp, LayoutCalls.cpp).
void BindLayout(LayoutRoot& layout);
void ConnectCalls(LayoutRoot& layout, const LayoutRoot::Part& part);

// What is on one widget's object: everything that its form asks for. Can be done again with another form.
struct WidgetDress
{
    const LayoutRoot& layout;
    Object& object;
    const Json& form;
    Vec2 parentMiddle; // from the parent object's place

    void Apply();

private:
    void AddPanel();
    void AddPicture();
    void AddIcon();
    void AddText();
    void AddFigure();
    void AddPlace();
    void AddTouch();
    void AddSlider();
    void AddList();
    void PlaceObject();
    void AddFollowers();
    void AddTween();
    std::string Kind() const;
    Vec2 Size() const;
    Vec2 PivotShare() const;
};
