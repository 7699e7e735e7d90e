// Names everything in a layout file that can't be what its author meant.

#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/core/World.h"
#include "engine/draw/FigureAsset.h"
#include "engine/draw/Pictures.h"
#include "engine/scene/Layout.h"
#include "engine/scene/LayoutRoot.h"
#include "engine/ui/Widget.h"

#include <algorithm>
#include <set>
#include <span>

namespace {

// Checks a layout in two passes and returns the complaints as texts, an empty list meaning that
// nothing was found. The first pass compares the JSON with tables of known fields and words and
// looks up the widgets, pictures, figures and other layouts it names. It collects widget names
// before it looks at single widgets, because they refer to each other. Only if this pass finds
// nothing, and a world exists, is the layout built on an inactive object, so that building and
// binding can add their complaints to the same list.
enum class Form { Any, Text, Number, Flag, Pair, Colour, Names, Object, Picture };

// Pairs a field's name with the form its value must have; the tables below are searched from front
// to back by name.
struct Known
{
    std::string_view name;
    Form form;
};

// Fields at the top of a layout file. One that isn't listed here is reported as unknown, even if
// other code reads it, so a new field needs its entry. "widgets" takes any form because reading
// the file has already put a list in its place.
constexpr Known kLayoutFields[] = {{"screen", Form::Text},   {"use", Form::Text},       {"widgets", Form::Any},
                                   {"behind", Form::Text},   {"shade", Form::Number},   {"states", Form::Object},
                                   {"values", Form::Object}, {"component", Form::Text}, {"texts", Form::Object},
                                   {"holds", Form::Text},    {"without", Form::Names},  {"note", Form::Text}};

// Fields of one widget, and equally the fields that a state or a template's "with" may change.
// "over" and "after" pass here in any form because CheckWidget looks into them itself.
constexpr Known kWidgetFields[] = {
    {"name", Form::Text},        {"kind", Form::Text},         {"parent", Form::Text},    {"at", Form::Pair},
    {"size", Form::Pair},        {"shown", Form::Flag},        {"calls", Form::Names},    {"piece", Form::Picture},
    {"tint", Form::Colour},      {"flip", Form::Flag},         {"turn", Form::Number},    {"alpha", Form::Number},
    {"flat", Form::Colour},      {"sweep", Form::Number},      {"fill", Form::Number},    {"pieceSize", Form::Pair},
    {"icon", Form::Picture},     {"iconSize", Form::Number},   {"iconAt", Form::Pair},    {"iconColour", Form::Colour},
    {"sample", Form::Text},      {"style", Form::Text},        {"align", Form::Text},     {"colour", Form::Colour},
    {"bold", Form::Flag},        {"fontSize", Form::Number},   {"textAt", Form::Pair},    {"textSize", Form::Pair},
    {"textAlpha", Form::Number}, {"lineHeight", Form::Number}, {"outline", Form::Number}, {"plain", Form::Colour},
    {"cover", Form::Flag},       {"component", Form::Names},   {"values", Form::Object},  {"touch", Form::Pair},
    {"value", Form::Number},     {"cells", Form::Number},      {"figure", Form::Text},    {"play", Form::Text},
    {"time", Form::Number},      {"skin", Form::Text},         {"scale", Form::Number},   {"place", Form::Text},
    {"layers", Form::Names},     {"camera", Form::Number},     {"anchor", Form::Text},    {"note", Form::Text},
    {"template", Form::Text},    {"with", Form::Object},       {"fade", Form::Any},       {"pivot", Form::Text},
    {"over", Form::Any},         {"after", Form::Any},         {"tween", Form::Object},   {"example", Form::Flag},
    {"scrolls", Form::Flag},     {"without", Form::Names},     {"costs", Form::Flag},     {"byThePiece", Form::Flag}};

constexpr std::string_view kKinds[] = {"object", "panel", "sprite", "label", "button", "toggle",
                                       "slider", "input", "gauge",  "list",  "scroll"};
constexpr std::string_view kStyles[] = {"title", "heading", "body", "small", "number", "numbers"};
constexpr std::string_view kSides[] = {"left", "right", "top", "bottom", "center"};

// How many letters must change to make one word of the other.
std::size_t Distance(std::string_view a, std::string_view b)
{
    // After i letters of a, row[j] is the cost of turning them into the first j letters of b. With
    // no letters of a yet, that takes j insertions.
    std::vector<std::size_t> row(b.size() + 1);
    for (std::size_t j = 0; j <= b.size(); ++j)
        row[j] = j;
    for (std::size_t i = 1; i <= a.size(); ++i)
    {
        // One row is enough if the value diagonally before the current one is kept in corner
        // before it is overwritten. For "ab" and "b" the row goes from 0 1 to 1 1 and then to 2 1,
        // so the distance is 1. Two swapped letters count as 2.
        std::size_t corner = std::exchange(row[0], i);
        for (std::size_t j = 1; j <= b.size(); ++j)
            corner = std::exchange(row[j], std::min({row[j] + 1, row[j - 1] + 1, corner + (a[i - 1] != b[j - 1])}));
    }
    return row.back();
}

// Gives the end of a complaint, or nothing if no name is near enough. The names may be texts or
// views; best only points into them and is copied before the return.
template <class Names>
std::string Suggestion(std::string_view wrong, const Names& names)
{
    std::string_view best;
    // The bound is one more than the distance still accepted, since the comparison below is
    // strict. Words of up to 11 letters may differ by 2, one of 12 letters by 3, one of 16 by 4.
    // Among equally near names the first one stays.
    std::size_t nearest = std::max<std::size_t>(2, wrong.size() / 4) + 1;
    for (std::string_view name : names)
        if (std::size_t distance = Distance(wrong, name); distance < nearest)
        {
            nearest = distance;
            best = name;
        }
    return best.empty() ? "" : "; did you mean \"" + std::string(best) + "\"?";
}

// Holds a reference to the file, so the file must outlive the checker. It gathers names and
// complaints while it runs and is meant for one run.
class Checker
{
public:
    explicit Checker(const LayoutFile& file) : file(file) {}

    std::vector<std::string> Run()
    {
        // An unreadable file has been given an empty object as its content, so further checks
        // would only add complaints that follow from this one.
        if (!file.fault.empty())
            return {file.name + ": " + file.fault};
        CheckFields(file.content, kLayoutFields, "");
        // A layout that only carries "values" may do without widgets.
        if (file.Widgets().empty() && !Member(file.content, "values"))
            Complain("", "has no widgets");
        // All names are needed before the first CheckWidget, since a widget may name one that
        // stands further down in the list.
        for (const Json& widget : file.Widgets())
            names.push_back(ReadText(widget, "name"));
        std::set<std::string> seen;
        for (const Json& widget : file.Widgets())
        {
            const std::string name = ReadText(widget, "name");
            // Nameless widgets don't go into seen, so two of them are each reported as nameless
            // and not as a double. A name that is there three times is reported twice.
            if (name.empty())
                Complain("", "has a widget without a name");
            else if (!seen.insert(name).second)
                Complain(name, "is there twice");
            CheckWidget(widget, name);
        }
        CheckBehind(ReadText(file.content, "behind"), "");
        if (const Json* states = Member(file.content, "states"))
            for (const auto& [state, changes] : states->items())
                CheckState(state, changes);
        // The list is moved out of the member, which leaves nothing dependable in it for a second
        // run.
        return std::move(faults);
    }

private:
    void Complain(const std::string& widget, const std::string& text)
    {
        faults.push_back(file.name + ": " + (widget.empty() ? "" : widget + ": ") + text);
    }

    // Complains at most once about each field: that it is unknown, that its value has the wrong
    // form, or that its picture is missing. The form is tested before the picture because get_ref
    // throws on a value that isn't a text.
    void CheckFields(const Json& json, std::span<const Known> known, const std::string& widget)
    {
        for (const auto& [field, value] : json.items())
        {
            auto found = std::ranges::find(known, std::string_view(field), &Known::name);
            if (found == known.end())
            {
                // These views point into the constant tables, so they stay valid for as long as
                // Suggestion needs them.
                std::vector<std::string_view> fields;
                std::ranges::transform(known, std::back_inserter(fields), &Known::name);
                Complain(widget, "there is no field \"" + field + "\"" + Suggestion(field, fields));
            }
            else if (!Fits(value, found->form))
                Complain(widget, "\"" + field + "\" can't be " + value.dump());
            else if (found->form == Form::Picture && !HasPicture(value.get_ref<const std::string&>()))
                Complain(widget, "there is no picture \"" + value.get<std::string>() + "\"");
        }
    }

    // Decides by the JSON type without converting: "5" is no number, and neither is true. A null
    // fits nothing but Form::Any, although Member treats it like an absent field.
    static bool Fits(const Json& value, Form form)
    {
        switch (form)
        {
        case Form::Text:
        case Form::Picture:
            return value.is_string();
        case Form::Number:
            return value.is_number();
        case Form::Flag:
            return value.is_boolean();
        case Form::Pair:
            // The size is tested first, so that both indices exist.
            return value.is_array() && value.size() == 2 && value[0].is_number() && value[1].is_number();
        case Form::Colour:
            return value.is_string() && Colour::Parse(value.get_ref<const std::string&>());
        case Form::Names:
            // An empty list passes too, as all_of is true for it.
            return value.is_string() ||
                   (value.is_array() && std::ranges::all_of(value, [](const Json& name) { return name.is_string(); }));
        case Form::Object:
            return value.is_object();
        default:
            return true;
        }
    }

    // Combines the check of single fields with those that need other widgets, files or figures.
    // Each of them complains on its own, so one widget can yield several complaints.
    void CheckWidget(const Json& widget, const std::string& name)
    {
        CheckFields(widget, kWidgetFields, name);
        // An "at" of the wrong form is already named by CheckFields and counts as present here, so
        // it isn't reported again.
        if (!Member(widget, "at"))
            Complain(name, "has no place (\"at\")");
        // The kind must be there: if it is missing, the empty word is looked up and reported. A
        // missing style is accepted.
        CheckWord(name, "kind", ReadText(widget, "kind"), kKinds, true);
        CheckWord(name, "style", ReadText(widget, "style"), kStyles, false);
        // Both fields can hold several sides, so "top left" is looked up as "top" and "left", and
        // "top lft" complains only about "lft".
        for (const char* field : {"align", "pivot"})
            for (const std::string& side : Split(ReadText(widget, field), " "))
                CheckWord(name, field, side, kSides, false);
        CheckWidgetName(name, "parent", ReadText(widget, "parent"));
        // Each of these rules must be a list that begins with a widget's name. In any other form
        // the name "?" stands in for it, which leads to the complaint about a missing widget.
        for (const char* field : {"over", "after"})
            if (const Json* rule = Member(widget, field))
                CheckWidgetName(name, field,
                                rule->is_array() && !rule->empty() && (*rule)[0].is_string() ? (*rule)[0] : Json("?"));
        CheckArt(widget, name);
        CheckTemplate(widget, name);
    }

    void CheckWord(const std::string& widget, const char* field, const std::string& word,
                   std::span<const std::string_view> known, bool isNeeded)
    {
        if ((isNeeded || !word.empty()) && std::ranges::find(known, word) == known.end())
            Complain(widget, std::string("there is no ") + field + " \"" + word + "\"" + Suggestion(word, known));
    }

    // An empty name means that the field isn't used, and passes. The names come from this file
    // alone, not from the templates within it.
    void CheckWidgetName(const std::string& widget, const char* field, const std::string& wanted)
    {
        if (!wanted.empty() && std::ranges::find(names, wanted) == names.end())
            Complain(widget,
                     std::string(field) + ": there is no widget \"" + wanted + "\"" + Suggestion(wanted, names));
    }

    void CheckArt(const Json& widget, const std::string& name)
    {
        const std::string figure = ReadText(widget, "figure"), place = ReadText(widget, "place");
        // With an error code, exists reports a failure as false instead of throwing, so a folder
        // that can't be looked at counts as a missing place.
        std::error_code error;
        if (!place.empty() &&
            !std::filesystem::exists(GameFolders().content / "art/scenery" / place / "place.json", error))
            Complain(name, "there is no place \"" + place + "\"");
        const auto asset = figure.empty() ? nullptr : FindFigure(figure);
        // Without the figure there are no animation names to compare with, so the check of this
        // widget's art ends here.
        if (!figure.empty() && !asset)
            return Complain(name, "there is no figure \"" + figure + "\"");
        // "play" can join animations with "+": "walk+wave" needs both "walk" and "wave" in the
        // figure, and each missing one gets its own complaint.
        if (asset && Member(widget, "play"))
            for (const std::string& animation : Split(ReadText(widget, "play"), "+"))
                if (!asset->animationNames.contains(animation))
                    Complain(name, "the figure " + figure + " has no animation \"" + animation + "\"");
    }

    // Looks at the template's name and at what "with" changes in it. The inner layout's own
    // mistakes aren't listed here; they show when that layout is checked by its own name.
    void CheckTemplate(const Json& widget, const std::string& name)
    {
        const std::string wanted = ReadText(widget, "template");
        auto inner = wanted.empty() ? nullptr : FindLayout(wanted);
        if (!wanted.empty() && !inner)
            return Complain(name, "there is no layout \"" + wanted + "\"");
        if (const Json* changes = Member(widget, "with"); changes && inner)
            CheckChanges(*changes, *inner, name);
    }

    // Changes of widgets, by a state or by the user of a template.
    void CheckChanges(const Json& changes, const LayoutFile& changed, const std::string& where)
    {
        // Runs parallel to the widgets of the changed layout, so a position found in it can be
        // used as an index there.
        std::vector<std::string> there;
        for (const Json& widget : changed.Widgets())
            there.push_back(ReadText(widget, "name"));
        for (const auto& [widget, fields] : changes.items())
        {
            const auto found = std::ranges::find(there, widget);
            if (found == there.end())
            {
                Complain(where, changed.name + " has no widget \"" + widget + "\"" + Suggestion(widget, there));
                // Without the widget there is nothing to merge the fields with.
                continue;
            }
            CheckFields(fields, kWidgetFields, where + ": " + widget);
            // The changes are laid over the widget before its template is checked, because either
            // side may supply "template" or "with". A "with" inside a "with" is thus followed one
            // layout deeper, and where grows along, as in "shop: item".
            const Json whole = Changed(changed.Widgets()[static_cast<std::size_t>(found - there.begin())], fields);
            CheckTemplate(whole, where + ": " + widget);
        }
    }

    // Takes a state as a set of widget changes to this same file, with two keys that belong to the
    // state itself.
    void CheckState(const std::string& state, const Json& changes)
    {
        Json widgets = changes;
        CheckBehind(ReadText(changes, "behind"), state);
        // These two keys name no widgets and would be reported as missing ones. The erasing needs
        // a copy, since the file's content is constant and shared.
        widgets.erase("behind");
        widgets.erase("shade");
        CheckChanges(widgets, file, "state " + state);
    }

    // Accepts a picture, a layout, or a layout with a state after a colon.
    void CheckBehind(const std::string& behind, const std::string& where)
    {
        if (behind.empty())
            return;
        // "menu:open" gives colon 4, the name "menu" and the state "open". Without a colon the
        // position becomes the length, so the name is the whole text and the state is empty. The
        // second limit matters then, because substr throws if it starts beyond the end.
        const std::size_t colon = std::min(behind.find(':'), behind.size());
        const std::string name = behind.substr(0, colon), state = behind.substr(std::min(colon + 1, behind.size()));
        // The picture is looked up by the whole text, the layout only by the part before the
        // colon.
        if (!Layouts::Exists(name) && !HasPicture(behind))
            Complain(where, "behind it there is no layout or picture \"" + behind + "\"");
        const auto states = Layouts::States(name);
        if (!state.empty() && std::ranges::find(states, state) == states.end())
            Complain(where, name + " has no state \"" + state + "\"" + Suggestion(state, states));
    }

    const LayoutFile& file;
    std::vector<std::string> names;
    std::vector<std::string> faults;
};

} // namespace

std::vector<std::string> Layouts::Check(std::string_view name)
{
    auto file = FindLayout(name);
    if (!file)
        return {std::string(name) + ": there is no such layout"};
    // The file pointer held above keeps the content alive while the temporary checker refers to
    // it.
    std::vector<std::string> faults = Checker(*file).Run();
    // Building is left for layouts that passed the first pass, and it needs a world to put its
    // objects into.
    if (!faults.empty() || !World::Current())
        return faults;

    // What its classes want is seen when it is built; nothing of it wakes up.
    Object* aside = Object::Create("layout check");
    // This must come before anything is added below it.
    aside->SetActive(false);
    Object* root = Object::Create(file->name, aside);
    auto& layout = root->Add<LayoutRoot>();
    // Build reads the file and passes the list on to templates, so both have to be set before it.
    // As showsSamples stays false, widgets marked "example" are not built and only the first pass
    // sees them.
    layout.file = file;
    layout.faults = &faults;
    layout.Build(Json::object());
    // The list is a local variable, so the component must not keep pointing to it.
    layout.faults = nullptr;
    aside->Destroy();
    return faults;
}
