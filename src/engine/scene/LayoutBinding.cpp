// Connects what a layout has built with the fields of the game's classes, by name: widgets and values.

#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/scene/LayoutRoot.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetTweens.h"

#include <algorithm>
#include <map>
#include <set>

namespace {

using Part = LayoutRoot::Part;

// A field that names another layout of the scene, which may come later.
struct Link
{
    // May be gone before the other layout arrives, so it is tested before use.
    Ref<Component> target;
    // Points into the description of the target's class, which has to stay in place while the link
    // waits.
    const FieldInfo* field;
    int index;
    std::string layout;
};
// Shared by all layouts. A link stays until a layout of its name is bound or its target is found
// to be gone; BindLayout clears both kinds away.
std::vector<Link> openLinks;

Object* FindLayoutRoot(std::string_view name)
{
    // Layouts inside another one are passed over: their names may occur many times, and they are
    // reached through the layout around them.
    for (const LayoutRoot* layout : FindComponents<LayoutRoot>(false))
        if (layout->file->name == name && !layout->Outer())
            return layout->object;
    return nullptr;
}

void LinkLater(Component& target, const FieldInfo& field, int index, const std::string& name)
{
    // The order in which a scene's layouts are built doesn't matter: a layout that already stands
    // is set at once, a later one when BindLayout reaches it.
    if (Object* there = FindLayoutRoot(name))
        field.set(target, {there}, index);
    else
        openLinks.push_back({&target, &field, index, name});
}

// "tutorialAList[0]" is place 0 of the list tutorialAList; a name without brackets has no place.
struct FieldName
{
    std::string name;
    int index = -1;

    explicit FieldName(std::string_view written) : name(written)
    {
        // "doors[2]" has its bracket at 5 and 8 characters, so 8 - 5 - 2 = 1 character is read as
        // the index 2 and the name shrinks to "doors". The bracket is tested first, because back()
        // needs a text that isn't empty.
        const std::size_t bracket = name.rfind('[');
        if (bracket == std::string::npos || name.back() != ']')
            return;
        index = ParseInt(std::string_view(name).substr(bracket + 1, name.size() - bracket - 2));
        name.resize(bracket);
    }
};

// The components that a layout puts on a widget's object: its own ones first, then those of the interface.
std::vector<Component*> ComponentsOf(const Part& part)
{
    std::vector<Component*> found;
    if (part.object)
        for (const auto& component : part.object->Components())
            found.push_back(component.get());
    // Searches by field name stop at the first component that has the field, so a game class wins
    // over a Label or HitArea on the same object. Within both groups the order stays.
    std::ranges::stable_partition(found, [](const Component* component) {
        return !dynamic_cast<const Widget*>(component) && !dynamic_cast<const HitArea*>(component);
    });
    return found;
}

// Binds one layout in a single run. The parts are bound one after another while filled and
// tweensIn record what has been given; the search for missing fields reads these records and
// therefore comes last.
class Binder
{
public:
    explicit Binder(LayoutRoot& layout) : layout(layout) {}

    void Run()
    {
        for (const Part& part : layout.parts)
            if (part.object)
                BindPart(part);
        // Comes after the parts, so a value of the file replaces what a widget has put into the
        // same field. It also counts as filled, which NameMissing must know.
        SetScreenValues();
        NameMissing();
    }

private:
    void BindPart(const Part& part)
    {
        // Fields come first, since SetAddition may give the object a HitArea, which ConnectCalls
        // then finds.
        BindToField(part);
        BindTween(part);
        SetValues(part);
        ConnectCalls(layout, part);
        ConnectToggle(part);
    }

    // ---- fields

    bool SetObject(Component& target, std::string_view fieldName, Object& object, std::string_view widget)
    {
        // False means that the class has no such field for objects, and the caller may ask
        // another. An object that doesn't fit still gives true, after a complaint.
        const FieldName field(fieldName);
        const FieldInfo* info = target.Type().Field(field.name);
        if (!info || !info->wantsObject)
            return false;
        // Noted before the attempt, so that a wrong object isn't reported a second time as a
        // missing one.
        filled[{&target, field.name}].insert(field.index);
        if (!info->set(target, {&object}, field.index) && !SetAddition(target, *info, field.index, object) &&
            !SetInner(target, *info, field.index, object))
            layout.Complain(widget, "is not what the field " + target.Type().name + "::" + field.name + " wants");
        return true;
    }

    // Everything may be faded, tinted or pressed, whether the layout says so or not.
    static bool SetAddition(Component& target, const FieldInfo& info, int index, Object& object)
    {
        // Reached after the object was refused as it is. The class must match exactly: for a class
        // derived from Sprite nothing is added.
        if (*info.wanted == typeid(Panel))
            object.Add<Panel>();
        else if (*info.wanted == typeid(Sprite))
            object.Add<Sprite>();
        else if (*info.wanted == typeid(HitArea))
            object.Add<HitArea>();
        else
            return false;
        return info.set(target, {&object}, index);
    }

    // A template may carry the wanted class on one of its widgets.
    static bool SetInner(Component& target, const FieldInfo& info, int index, Object& object)
    {
        // The attempt to set is itself the test, so the first widget that the field accepts is the
        // one it keeps.
        const auto* inner = object.Get<LayoutRoot>();
        return inner && std::ranges::any_of(inner->parts, [&](const Part& part) {
                   return part.object && Member(part.shown, "component") && info.set(target, {part.object}, index);
               });
    }

    // "retreatButton.sprite_cooltime" is a field of the class on retreatButton; other names are fields of the screen.
    void BindToField(const Part& part)
    {
        // Tries the longest owner first: "a.b.c" is field "c" of "a.b", then field "b.c" of "a". A
        // dot at place 0 has no owner before it and ends the search, as dot - 1 would wrap around.
        for (std::size_t dot = part.name.rfind('.'); dot != std::string::npos && dot > 0;
             dot = part.name.rfind('.', dot - 1))
            if (const Part* owner = layout.Find(std::string_view(part.name).substr(0, dot)))
                for (Component* component : ComponentsOf(*owner))
                    if (SetObject(*component, std::string_view(part.name).substr(dot + 1), *part.object, part.name))
                        return;
        // No complaint if the screen lacks the field: a widget may be there just to be seen.
        if (layout.screen)
            SetObject(*layout.screen, part.name, *part.object, part.name);
    }

    void BindTween(const Part& part)
    {
        const Json* tween = Member(part.shown, "tween");
        const std::string field = tween ? ReadText(*tween, "in") : "";
        if (field.empty() || !layout.screen)
            return;
        const FieldInfo* info = layout.screen->Type().Field(field);
        // Tweens that name the same list take places 0, 1, 2 in the order of the parts. A single
        // field gets -1.
        const int index = info && info->isList ? tweensIn[field]++ : -1;
        filled[{layout.screen, field}].insert(index);
        if (!info || !info->set(*layout.screen, {part.object}, index))
            layout.Complain(part.name, layout.screen->Type().name + " has no field " + field + " for its tween");
    }

    // ---- values

    // Texts name widgets where the field wants an object.
    FieldValue Convert(const Json& value, bool wantsObject)
    {
        if (value.is_boolean())
            return {value.get<bool>()};
        if (value.is_number())
            return {value.get<double>()};
        // Elements are converted one by one and may be lists themselves.
        if (value.is_array())
        {
            std::vector<FieldValue> list;
            for (const Json& element : value)
                list.push_back(Convert(element, wantsObject));
            return {std::move(list)};
        }
        if (!value.is_string())
            return {};
        const auto& text = value.get_ref<const std::string&>();
        if (!wantsObject)
            return {text};
        // A widget of this layout goes before a layout of the same name. Inside a list there is no
        // waiting: a layout is found if it already stands, otherwise the element is null.
        const Part* named = layout.Find(text);
        return {named ? named->object : FindLayoutRoot(text)};
    }

    // Tells whether the target has the field, not whether the value fitted; a misfit is complained
    // about here and ends the caller's search.
    bool SetValue(Component& target, const std::string& fieldName, const Json& value, std::string_view widget)
    {
        const FieldName field(fieldName);
        const FieldInfo* info = target.Type().Field(field.name);
        if (!info)
            return false;
        filled[{&target, field.name}].insert(field.index);
        // A text that is no widget here must be the name of another layout, which may still be to
        // come. While faults are gathered, its file is looked up as well.
        if (info->wantsObject && value.is_string() && !layout.Find(value.get_ref<const std::string&>()))
        {
            LinkLater(target, *info, field.index, value.get<std::string>());
            if (layout.faults && !FindLayout(value.get_ref<const std::string&>()))
                layout.Complain(widget, fieldName + ": there is no widget or layout " + value.dump());
        }
        else if (!info->set(target, Convert(value, info->wantsObject), field.index))
            layout.Complain(widget, "the value of " + fieldName + " doesn't fit " + target.Type().name);
        return true;
    }

    void SetValues(const Part& part)
    {
        const Json* values = Member(part.shown, "values");
        if (!values || !values->is_object())
            return;
        // The widget's own components are asked before the screen, and the first that has the
        // field takes the value.
        std::vector<Component*> targets = ComponentsOf(part);
        if (layout.screen)
            targets.push_back(layout.screen);
        // Counts just the values that are groups: the first belongs to the first name under
        // "component", the second to the second, whatever plain values stand between them.
        std::size_t place = 0;
        for (const auto& [field, value] : values->items())
            if (field == "objectName" && value.is_string())
                part.object->SetName(value.get<std::string>());
            else if (value.is_object())
                SetGroup(part, place++, field, value);
            else if (std::ranges::none_of(
                         targets, [&](Component* target) { return SetValue(*target, field, value, part.name); }) &&
                     AllClassesAreKnown(part))
                layout.Complain(part.name, "nobody has a field " + field + " for this value");
    }

    // The fields of one of several components, under the name of the screen's field that holds it.
    void SetGroup(const Part& part, std::size_t place, const std::string& field, const Json& values)
    {
        const std::vector<std::string> classes = ReadNames(part.shown, "component");
        // A group beyond the list of classes, or for a class that isn't registered, is left out
        // without a complaint.
        const ComponentType* type = place < classes.size() ? FindComponentType(classes[place]) : nullptr;
        if (!type)
            return;
        const auto& components = part.object->Components();
        // Compares the type itself, so a component of a derived class doesn't count.
        const auto found = std::ranges::find_if(components, [&](auto& each) { return &each->Type() == type; });
        if (found == components.end()) // pictures do without
            return;
        Component& component = **found;
        // "enabled" switches the component and isn't looked up as a field, unless its value is
        // something other than true or false.
        for (const auto& [name, value] : values.items())
            if (name == "enabled" && value.is_boolean())
                component.SetEnabled(value.get<bool>());
            else if (!SetValue(component, name, value, part.name))
                layout.Complain(part.name, type->name + " has no field " + name);
        if (layout.screen && !SetObject(*layout.screen, field, *part.object, part.name))
            layout.Complain(part.name, layout.screen->Type().name + " has no field " + field);
    }

    // An unregistered class might have the field in question, so a complaint is justified only if
    // all are known, the layout's own included.
    bool AllClassesAreKnown(const Part& part) const
    {
        return layout.screen && std::ranges::all_of(ReadNames(part.shown, "component"), FindComponentType);
    }

    void SetScreenValues()
    {
        const Json* values = Member(layout.file->content, "values");
        if (!layout.screen || !values || !values->is_object())
            return;
        // Nobody but the screen is asked here, so a field it lacks is a fault at once.
        for (const auto& [field, value] : values->items())
            if (!SetValue(*layout.screen, field, value, "values"))
                layout.Complain("values", layout.screen->Type().name + " has no field " + field);
    }

    // ---- what is missing

    // Fields that wait for a widget which the layout doesn't have. "without" names those that it leaves out on purpose.
    // Lists of small components may well be empty. A class that lacks one of its fields isn't started.
    void NameMissing()
    {
        if (layout.screen)
            NameMissing(*layout.screen, "the layout", ReadNames(layout.file->content, "without"));
        for (const Part& part : layout.parts)
        {
            // Components that the file doesn't name, such as a Panel put there by SetAddition,
            // aren't checked.
            const std::vector<std::string> classes = ReadNames(part.shown, "component");
            for (Component* component : ComponentsOf(part))
                if (std::ranges::find(classes, component->Type().name) != classes.end())
                    NameMissing(*component, part.name, ReadNames(part.shown, "without"));
        }
        NameGaps();
    }

    void NameMissing(Component& component, const std::string& where, const std::vector<std::string>& without)
    {
        // An empty list is reported for the screen alone, and even there it doesn't keep the class
        // from starting; a missing single object does.
        for (const FieldInfo& field : component.Type().fields)
            if (field.wantsObject && (!field.isList || &component == layout.screen) &&
                !filled.contains({&component, field.name}) && std::ranges::find(without, field.name) == without.end())
            {
                const std::string fault = "has nothing for " + component.Type().name + "::" + field.name;
                layout.Complain(where, fault);
                if (!field.isList)
                    Refuse(component, where, fault);
            }
    }

    // "doors[0]" and "doors[2]", but no "doors[1]".
    void NameGaps()
    {
        // Places 0 and 2 are two entries with 2 as the last, and 2 <= 2 is a gap; 0, 1 and 2 are
        // three and pass. A field filled as a whole has -1 as its last place and is skipped. The
        // sets aren't empty, as each is created by an insert.
        for (const auto& [field, places] : filled)
            if (const int last = *places.rbegin();
                last >= 0 && std::ranges::distance(places.lower_bound(0), places.end()) <= last)
            {
                const auto& [component, name] = field;
                const std::string fault = "has a gap in " + component->Type().name + "::" + name;
                layout.Complain("the layout", fault);
                Refuse(*component, "the layout", fault);
            }
    }

    // While faults are gathered, the complaint is enough and the component stays as it is.
    // Otherwise it is disabled, and CallOn then counts its handlers as known but doesn't run them.
    void Refuse(Component& component, const std::string& where, const std::string& fault) const
    {
        if (layout.faults)
            return;
        LogErrorOnce(layout.file->name + ": " + where + " " + fault + ", which can't start");
        component.SetEnabled(false);
        if (onDamagedGame)
            onDamagedGame(layout.file->name + ".json");
    }

    void ConnectToggle(const Part& part);

    // Held by reference: the layout must outlive the Binder, which BindLayout uses up in one
    // statement.
    LayoutRoot& layout;
    OrderedMap<std::string, int> tweensIn;                              // how many each list holds already
    std::map<std::pair<Component*, std::string>, std::set<int>> filled; // at which places; -1: as a whole
};

// A child named "<toggle>.on" is the toggle's look while it is on.
void Binder::ConnectToggle(const Part& part)
{
    auto* toggle = part.object->Get<Toggle>();
    const Part* look = toggle ? layout.Find(part.name + ".on") : nullptr;
    if (!toggle)
        return;
    toggle->shownWhileOn = look ? look->object : nullptr;
    // With a look of its own the toggle starts as that child is shown, and on if the file doesn't
    // say. Without one, the piece "toggle-on" decides.
    const bool isOn = look ? ReadFlag(look->shown, "shown", true) : ReadText(part.shown, "piece") == "toggle-on";
    toggle->Set(isOn, false);
}

} // namespace

void BindLayout(LayoutRoot& layout)
{
    // The layout's own fields come first. Links that this run leaves open are then part of the
    // pass below.
    Binder(layout).Run();
    // The links are answered while the list is being walked, so setting a field must not add new
    // ones. Those whose target is gone are dropped here too, whatever layout they wait for.
    std::erase_if(openLinks, [&](const Link& link) {
        if (link.target && link.layout == layout.file->name)
            link.field->set(*link.target, {layout.object}, link.index);
        return !link.target || link.layout == layout.file->name;
    });
}
