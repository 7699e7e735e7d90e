/*
 * Lays out grids, runs drop-down choices and shows the tail of a log, as three components that
 * share no state. Grid does its work when Reposition is called. A PopupList keeps pairs of text
 * and value, builds its rows afresh each time it opens and drops them on closing; a picked row
 * goes through SetValue, which updates the label and then tells onChange. A TextList keeps its
 * lines apart from the label and writes the visible stretch into it after each addition, drag or
 * clearing.
 */
#include "engine/ui/Lists.h"

#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

#include <algorithm>

// ---- grids -------------------------------------------------------------------------------------------------------

void Grid::Reposition()
{
    // Counts active children alone, so a hidden one leaves no gap. With 3 columns the fifth active
    // child has place 4, which is column 1 of row 1. columns must be at least 1, as it divides.
    int place = 0;
    for (Object* child : object->Children())
        if (child->IsActiveSelf())
        {
            child->SetLocalPosition({first.x + cell.x * static_cast<float>(place % columns),
                                     first.y - cell.y * static_cast<float>(place / columns)});
            ++place;
        }
}

void Grid::Describe(TypeBuilder<Grid>& type) { FIELDS(type, columns, cell, first); }

// ---- pop-up lists ------------------------------------------------------------------------------------------------

void PopupList::OnCreate()
{
    // Texts from the layout become items whose value is the text itself.
    for (const std::string& text : texts)
        Add(text);
    if (auto* area = object->Get<HitArea>())
        area->OnClick([this] { opened ? Close() : Open(); });
    Show();
}

void PopupList::Clear()
{
    // An open list would go on showing the old rows. The chosen value and the label's text stay as
    // they are.
    Close();
    items.clear();
}

void PopupList::Add(std::string item, std::string itemValue)
{
    // The text has to be copied before it is moved into the pair below.
    if (itemValue.empty())
        itemValue = item;
    items.emplace_back(std::move(item), std::move(itemValue));
}

void PopupList::SetValue(std::string_view chosen, bool tell)
{
    // Compared before the assignment. The label is refreshed even for an equal value, and onChange
    // comes last, so that it reads the new one.
    bool changes = value != chosen;
    value = chosen;
    Show();
    if (changes && tell && onChange)
        onChange();
}

void PopupList::ChooseListed(std::string_view wished)
{
    // Matches the value, not the text on show. With no items at all the value becomes empty, and
    // Show then leaves the label alone.
    const auto isWished = [&](const auto& item) { return item.second == wished; };
    const bool isListed = std::any_of(items.begin(), items.end(), isWished);
    SetValue(isListed ? wished : items.empty() ? "" : std::string_view(items.front().second), false);
}

void PopupList::Show()
{
    auto* label = object->Get<Label>();
    if (!label || value.empty())
        return;
    // A value without an item is shown as it is.
    auto item = std::find_if(items.begin(), items.end(), [&](const auto& known) { return known.second == value; });
    label->SetText(item == items.end() ? value : item->first);
}

static Object& AddPicture(Object& parent, const char* name, const char* picture, Vec2 size)
{
    Object* made = Object::Create(name, &parent);
    auto& sprite = made->Add<Sprite>();
    sprite.SetPicture(picture);
    sprite.SetSize(size);
    return *made;
}

// The choices lie over everything, below the button or, where there is no room, above it.
void PopupList::Open()
{
    // At most one cover exists at a time, since opened can hold but one.
    Close();
    if (items.empty())
        return;
    constexpr float kRow = 72, kRim = 12;
    constexpr int kMostRows = 8;
    const auto* button = object->Get<Widget>();
    const Vec2 size = button ? button->Size() : Vec2{240, 88};
    const float rows = static_cast<float>(std::min<std::size_t>(items.size(), kMostRows));
    const Vec2 window{size.x, rows * kRow};
    // From the button's middle to the list's. A button 88 high with 3 items gives a window of 216
    // and 44 + 108 + 12 = 164.
    const float down = size.y / 2 + window.y / 2 + kRim;

    BuildScope scope;
    // The cover takes clicks beside the list and closes it without a choice. Panel and rows are
    // made beneath it, so Close has one object to destroy.
    Object* cover = Object::Create("choices", &Canvas());
    cover->Add<Widget>().SetSize({2000, 3000});
    cover->Add<HitArea>().OnClick([this] { Close(); });
    opened = cover;

    Vec3 place = object->Position();
    // The list goes below while its lower edge stays above -600. With the 164 and 216 from before,
    // a button at y 0 reaches -272 and opens downwards; one at -400 would reach -672 and opens
    // upwards, at -236.
    place.y += place.y - down - window.y / 2 > -600 ? -down : down;
    Object& panel = AddPicture(*cover, "panel", "panel-plain", window + Vec2{2 * kRim, 2 * kRim});
    panel.SetPosition(place);
    Object* view = Object::Create("list", &panel);
    auto& clip = view->Add<Panel>();
    clip.SetSize(window);
    clip.clips = true;
    Object* content = Object::Create("content", view);
    for (std::size_t i = 0; i < items.size(); ++i)
    {
        Object& row = AddPicture(*content, "row", "list-row", {window.x, kRow - 4});
        // Rows are placed by their middles from the top edge: in a window of 216 they stand at 72,
        // 0 and -72.
        row.SetLocalPosition({0, window.y / 2 - (static_cast<float>(i) + 0.5f) * kRow});
        auto& label = row.Add<Label>();
        label.SetSize({window.x - 32, kRow});
        label.SetFontSize(24);
        label.SetInk(*Colour::Parse("ecd9b2"));
        label.SetShrinks(true);
        label.SetMarkup(false);
        label.SetText(items[i].first);
        // The row holds its own copy of the value rather than an index, so later changes to items
        // don't alter what it picks. The list is closed before onChange can run.
        row.Add<HitArea>().OnClick([this, chosen = items[i].second] {
            Close();
            SetValue(chosen);
        });
    }
    // No content is set, so the ScrollView takes the view's first child. That child and its rows
    // are made before it, ready to be measured.
    view->Add<ScrollView>();
}

void PopupList::Close()
{
    if (opened)
        opened->Destroy();
    opened = nullptr;
}

bool PopupList::OnBackKey()
{
    // Read before Close, which clears the reference. True tells the caller that the key was used
    // up here.
    bool wasOpen = static_cast<bool>(opened);
    Close();
    return wasOpen;
}

// The layout's name "items" fills texts; the member items is filled from it in OnCreate.
void PopupList::Describe(TypeBuilder<PopupList>& type) { type.Field("items", &PopupList::texts); }

// ---- logs --------------------------------------------------------------------------------------------------------

void TextList::OnCreate()
{
    object->GetOrAdd<HitArea>().OnDrag([this](const Pointer& pointer) {
        auto* label = object->Get<Label>();
        if (!label)
            return;
        // Turns the drag into lines and keeps the fraction, so that slow drags add up. At 24 units
        // a line, a delta of -60 raises back by 2.5.
        float line = label->FontSize() + label->LineSpacing();
        back = Clamp(back - pointer.delta.y / line, 0, static_cast<float>(lines.size()));
        Show();
    });
}

// Lines that were added while it was hidden. Without any the label keeps its text.
void TextList::OnEnable()
{
    if (!lines.empty())
        Show();
}

void TextList::Add(std::string_view line)
{
    lines.emplace_back(line);
    // With 1000 as the limit, the 1001st line drops the oldest 100. A limit below 10 still drops
    // one. back counts from the end and needs no correction.
    if (static_cast<int>(lines.size()) > longest)
        lines.erase(lines.begin(), lines.begin() + std::max(1, longest / 10)); // not one by one
    Show();
}

void TextList::Clear()
{
    lines.clear();
    back = 0;
    Show();
}

// As many of the last lines as the window holds.
void TextList::Show()
{
    auto* label = object->Get<Label>();
    if (!label || !object->IsActive())
        return;
    // One past the last line shown: 10 lines with back at 2.5 give 8. The smaller of the two is
    // subtracted, as back may exceed the count after a trim and the unsigned result would wrap.
    const std::size_t end = lines.size() - std::min(lines.size(), static_cast<std::size_t>(back));
    // One line more than fits in full; the loop takes lines off the top until the text fits.
    const auto room = static_cast<std::size_t>(label->Size().y / (label->FontSize() + label->LineSpacing())) + 1;
    std::size_t first = end > room ? end - room : 0;
    // Runs at least once, so that an empty log clears the label. A single line too tall for the
    // window stays.
    do
    {
        std::string text;
        for (std::size_t i = first; i < end; ++i)
            text += (text.empty() ? "" : "\n") + lines[i];
        label->SetText(text);
    } while (label->PrintedHeight() > label->Size().y && ++first < end); // long lines take the room of several
}

void TextList::Describe(TypeBuilder<TextList>& type) { FIELDS(type, longest); }
