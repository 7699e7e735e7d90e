/*
 * Turns a layout file into objects and keeps them in step with states, samples and texts. Build
 * first lists all widgets as parts, then makes their objects in file order and finally binds them
 * to the classes. A template gets a LayoutRoot of its own on its widget's object, and Apply and
 * ShowSamples pass through it to the inner layout. Each part keeps the file's form beside the form
 * now shown, so a new set of changes starts from the file again.
 */
#include "engine/scene/LayoutRoot.h"

#include "engine/core/Engine.h"
#include "engine/scene/Layout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"
#include "engine/ui/WidgetTweens.h"

#include <utility>

// Lives as long as the program, so functions that return a reference have something to refer to
// when nothing is found.
static const Json kNothing = Json::object();

static const Json& ChangesFor(const Json& changes, const std::string& widget)
{
    const Json* found = changes.is_object() ? Member(changes, widget.c_str()) : nullptr;
    return found ? *found : kNothing;
}

// ---- questions ---------------------------------------------------------------------------------------------------

const LayoutRoot::Part* LayoutRoot::Find(std::string_view name) const
{
    for (const Part& part : parts)
        if (part.name == name)
            return &part;
    return nullptr;
}

// The search starts at the parent of this root's object, so it looks outward from there.
const LayoutRoot* LayoutRoot::Outer() const
{
    return object->Parent() ? object->Parent()->GetInParents<LayoutRoot>() : nullptr;
}

// Only a direct parent of the kind "object" counts; for other kinds and for widgets without a
// parent the result is 0.
float LayoutRoot::TurnAround(const Json& form) const
{
    const Part* parent = Find(ReadText(form, "parent"));
    return parent && ReadText(parent->shown, "kind") == "object" ? ReadNumber(parent->shown, "turn") : 0;
}

void LayoutRoot::Complain(std::string_view widget, const std::string& text) const
{
    // Outside a check faults is null and nothing is recorded.
    if (faults)
        faults->push_back(file->name + ": " + std::string(widget) + ": " + text);
}

// An empty or unknown name gives no changes, and applying those brings the widgets back to what
// the file says.
const Json& LayoutRoot::State(std::string_view name) const
{
    const Json* states = Member(file->content, "states");
    const Json* state =
        states && states->is_object() && !name.empty() ? Member(*states, std::string(name).c_str()) : nullptr;
    return state ? *state : kNothing;
}

// ---- building ----------------------------------------------------------------------------------------------------

// The component of a class, added if the object has none yet. Null if nobody has registered the class.
static Component* PutClass(Object& object, const std::string& name)
{
    const ComponentType* type = FindComponentType(name);
    if (!type)
        return nullptr;
    // The type must match exactly; a component of a derived class doesn't count as the one wanted.
    for (const auto& component : object.Components())
        if (&component->Type() == type)
            return component.get();
    return object.Add(*type);
}

void LayoutRoot::Build(const Json& changes)
{
    if (!showsSamples) // pictures need no game behind them
        screen = PutClass(*object, file->className);
    // All parts are listed before the first is built, since adding to the vector can move them and
    // Find has to see them all. form points into the content that the file pointer keeps alive.
    for (const Json& widget : file->Widgets())
    {
        std::string name = ReadText(widget, "name");
        parts.push_back({name, &widget, Changed(widget, ChangesFor(changes, name))});
    }
    for (Part& part : parts)
        BuildPart(part);
    // Comes last, when the objects exist that fields and handlers are to be connected with.
    BindLayout(*this);
}

void LayoutRoot::BuildPart(Part& part)
{
    // The part stays in the list without an object, so code that goes through the parts must
    // expect null.
    if (ReadFlag(part.shown, "example") && !showsSamples)
        return;
    // Parents are looked up among the objects made so far. A parent that stands later in the file
    // has none yet, and the child would land on the root.
    part.object = Object::Create(part.name, ParentOf(part));
    Dress(part);
    AddComponents(part);
    if (Member(part.shown, "template"))
        BuildTemplate(part);
}

Object* LayoutRoot::ParentOf(const Part& part) const
{
    const std::string name = ReadText(part.shown, "parent");
    const Part* parent = name.empty() ? nullptr : Find(name);
    if (!parent || !parent->object)
        return object;
    // Children of a scroll view go below its content.
    const auto* view = parent->object->Get<ScrollView>();
    return view && view->content ? view->content : parent->object;
}

// Places are measured from the middle of the parent, whichever point of it its object stands on.
Vec2 LayoutRoot::MiddleOf(std::string_view name) const
{
    const Part* parent = name.empty() ? nullptr : Find(name);
    const auto* widget = parent && parent->object ? parent->object->Get<Widget>() : nullptr;
    if (!widget)
        return {};
    // The size in the form comes before that of the widget. With a size of 200 by 100 and a pivot
    // of (0.5, 0) the middle lies at (-100, 0) from the parent's place.
    const Vec2 size = ReadPair(parent->shown, "size", widget->Size()), pivot = widget->Pivot();
    return {-pivot.x * size.x, -pivot.y * size.y};
}

void LayoutRoot::Dress(Part& part)
{
    // Has to be asked before Apply, which may add the widget and make the object look old.
    const bool isNew = !part.object->Get<Widget>();
    WidgetDress{*this, *part.object, part.shown, MiddleOf(ReadText(part.shown, "parent"))}.Apply();
    auto* label = part.object->Get<Label>();
    if (!label || (!isNew && !showsSamples)) // what code has written stays
        return;
    const std::string sample = ReadText(part.shown, "sample");
    // Remembered even if the sample is shown in its place, so that RefreshTexts can compare the
    // label with it.
    part.text = Layouts::TextOf(file->name, part.name, sample);
    label->SetText(showsSamples && part.text.empty() ? sample : part.text);
}

void LayoutRoot::BuildTemplate(Part& part)
{
    const std::string name = ReadText(part.shown, "template");
    auto found = FindLayout(name);
    if (!found)
        return Complain(part.name, "there is no layout \"" + name + "\"");
    // Compares file pointers up through the enclosing layouts. If A holds B and B holds A, the
    // inner A meets the outermost root and is refused instead of being built without end. This
    // relies on FindLayout giving one pointer for each name.
    for (const LayoutRoot* above = this; above; above = above->Outer())
        if (above->file == found)
            return Complain(part.name, "the layout " + name + " holds itself");
    // The inner root takes over these settings before Build, which reads them for its own parts.
    auto& inner = part.object->Add<LayoutRoot>();
    inner.file = found;
    inner.showsSamples = showsSamples;
    inner.isStill = isStill;
    inner.faults = faults;
    inner.Build(ChangesFor(part.shown, "with"));
    inner.faults = nullptr;
}

// The layout's own class sits on its root, also where the file names it on one of the widgets.
void LayoutRoot::AddComponents(const Part& part)
{
    if (showsSamples)
        return;
    // A name that nobody registered gives null here, and the cast passes it on, so it is skipped
    // without a complaint.
    for (const std::string& name : ReadNames(part.shown, "component"))
        if (name != file->className)
            if (auto* tween = dynamic_cast<WidgetTween*>(PutClass(*part.object, name)))
                tween->runs = false; // code starts it
}

// ---- changes -----------------------------------------------------------------------------------------------------

void LayoutRoot::Apply(const Json& changes)
{
    for (Part& part : parts)
    {
        // Starts from the file's form and not from the one shown. If the state before set "alpha"
        // and this one doesn't mention it, the file's value returns.
        Json wanted = Changed(*part.form, ChangesFor(changes, part.name));
        // Widgets that come out the same are left alone, with no new dressing.
        if (!part.object || wanted == part.shown)
            continue;
        part.shown = std::move(wanted);
        Dress(part);
        if (auto* inner = part.object->Get<LayoutRoot>())
            inner->Apply(ChangesFor(part.shown, "with"));
    }
}

void LayoutRoot::ShowSamples()
{
    // Set first, because BuildPart and Dress both decide by it. Examples left out until now are
    // built here, and templates in them inherit the flag; older templates are told one by one.
    showsSamples = true;
    for (Part& part : parts)
        if (!part.object)
            BuildPart(part);
        else
        {
            Dress(part);
            if (auto* inner = part.object->Get<LayoutRoot>())
                inner->ShowSamples();
        }
}

void LayoutRoot::RefreshTexts()
{
    for (Part& part : parts)
    {
        auto* label = part.object ? part.object->Get<Label>() : nullptr;
        // A label that no longer shows the remembered text was written by code and keeps what it
        // has. The new text is remembered in turn, so that the next refresh recognises it.
        if (!label || showsSamples || label->Text() != part.text)
            continue;
        part.text = Layouts::TextOf(file->name, part.name, ReadText(part.shown, "sample"));
        label->SetText(part.text);
    }
}
