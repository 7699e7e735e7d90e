// What a press or a change calls: the handlers that a layout names.

#include "engine/core/Engine.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutRoot.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"

#include <algorithm>

namespace {

using Part = LayoutRoot::Part;

bool CallOn(Component& component, std::string_view handler, Object& sender)
{
    const HandlerInfo* info = component.Type().Handler(handler);
    if (!info)
        return false;
    if (component.IsEnabled())
        info->call(component, sender);
    return true;
}

// Several components of one object may have the same handler: each gets the call.
bool CallOnObject(Object& object, std::string_view handler, Object& sender)
{
    bool isKnown = false;
    std::vector<Component*> present;
    for (const auto& component : object.Components())
        present.push_back(component.get());
    for (Component* component : present)
        isKnown = CallOn(*component, handler, sender) || isKnown;
    return isKnown;
}

// The class's component on the sender, above it, or anywhere in the scene.
Component* FindByClass(const Object& sender, const ComponentType& type)
{
    for (const Object* at = &sender; at; at = at->Parent())
        for (const auto& component : at->Components())
            if (&component->Type() == &type)
                return component.get();
    for (Component* component : FindComponents<Component>(false))
        if (&component->Type() == &type)
            return component;
    return nullptr;
}

// "OnClick" is asked of the sender's own components, then of the class of the layout and of those around it.
// "Class.OnClick" names the class, or a widget that carries it.
bool Call(const LayoutRoot& layout, const std::string& written, Object& sender)
{
    const std::size_t dot = written.rfind('.');
    if (dot != std::string::npos)
    {
        const std::string owner = written.substr(0, dot), handler = written.substr(dot + 1);
        if (const Part* part = layout.Find(owner); part && part->object)
            return CallOnObject(*part->object, handler, sender);
        const ComponentType* type = FindComponentType(owner);
        Component* component = type ? FindByClass(sender, *type) : nullptr;
        return component && CallOn(*component, handler, sender);
    }
    if (CallOnObject(sender, written, sender))
        return true;
    for (const LayoutRoot* around = &layout; around; around = around->Outer())
        if (around->screen && CallOn(*around->screen, written, sender))
            return true;
    return false;
}

void CallAll(const LayoutRoot& layout, const std::vector<std::string>& calls, Object& sender)
{
    const Ref<Object> alive = &sender;
    for (const std::string& call : calls)
        if (alive && !Call(layout, call, sender))
            LogErrorOnce(sender.Path() + ": nobody has the handler " + call);
}

bool IsTemplate(std::string_view name)
{
    return std::ranges::any_of(Layouts::Names(), [name](const std::string& user) {
        const auto file = FindLayout(user);
        const Json* widgets = file ? Member(file->content, "widgets") : nullptr;
        return widgets && std::ranges::any_of(
                              *widgets, [name](const Json& widget) { return ReadText(widget, "template") == name; });
    });
}

// A handler that none of the classes has which the file names. Where one of these isn't registered yet, it may be
// there. A template's may be those of the layout around it: it is looked at there.
void CheckCall(LayoutRoot& layout, const Part& part, const std::string& call)
{
    if (!layout.Outer() && IsTemplate(layout.file->name))
        return;
    std::vector<const ComponentType*> asked;
    const std::size_t dot = call.rfind('.');
    const std::string handler = dot == std::string::npos ? call : call.substr(dot + 1);
    const std::string owner = dot == std::string::npos ? "" : call.substr(0, dot);
    const Part* carrier = owner.empty() ? &part : layout.Find(owner);
    if (carrier)
    {
        for (const std::string& name : ReadNames(carrier->shown, "component"))
            asked.push_back(FindComponentType(name));
        if (carrier->object)
            for (const auto& component : carrier->object->Components())
                asked.push_back(&component->Type());
    }
    else
        asked.push_back(FindComponentType(owner));
    if (owner.empty())
        for (const LayoutRoot* around = &layout; around; around = around->Outer())
            asked.push_back(around->screen ? &around->screen->Type() : nullptr);
    if (std::ranges::all_of(asked, [&](const ComponentType* type) { return type && !type->Handler(handler); }))
        layout.Complain(part.name, "nobody has the handler " + call);
}

} // namespace

void ConnectCalls(LayoutRoot& layout, const LayoutRoot::Part& part)
{
    const std::vector<std::string> calls = ReadNames(part.shown, "calls");
    if (layout.faults)
        for (const std::string& call : calls)
            CheckCall(layout, part, call);
    Object& object = *part.object;
    if (calls.empty() && ReadNames(part.shown, "component").empty())
        return;
    auto tell = [&layout = layout, calls, &object] { CallAll(layout, calls, object); };
    if (auto* slider = object.Get<Slider>())
        slider->onChange = [tell](Slider&) { tell(); };
    else if (auto* toggle = object.Get<Toggle>())
        toggle->onChange = [tell](Toggle&) { tell(); };
    else if (auto* input = object.Get<TextInput>())
        input->onSubmit = tell;
    else if (auto* area = object.Get<HitArea>())
    {
        // Those on the object itself hear of a click even if the file names somebody else.
        const bool namesOwn = std::ranges::find(calls, "OnClick") != calls.end();
        area->OnClick([tell, namesOwn, &object] {
            if (!namesOwn)
                CallOnObject(object, "OnClick", object);
            tell();
        });
    }
}
