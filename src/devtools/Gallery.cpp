/*
 * Runs the gallery: one item of one page stands on a stage, in one of its variants. Three numbers,
 * page, item and variant, hold the whole choice; keys, tabs and the list change them and then call
 * Show, which throws the old stage away and builds another. A wider choice resets the narrower
 * ones, so a new page begins with its first item and a new item with its first variant. OnStart
 * has to fetch the pages before all else, since everything later reads pages[page].
 */
#include "devtools/Gallery.h"

#include "devtools/GalleryWidgets.h"
#include "engine/core/Engine.h"
#include "engine/draw/PictureSources.h"
#include "engine/scene/Layout.h"
#include "engine/ui/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"

#include <utility>

void Gallery::OnStart()
{
    pages = GalleryPages();
    // Both callbacks read page and item when they are called, so one pair serves all pages. They
    // must be in place before OpenPage fills the list.
    list->onRefresh = [this](Object& row, int index) {
        auto* label = row.GetInChildren<Label>();
        label->SetText(pages[page].items[static_cast<std::size_t>(index)]);
        label->SetInk(*Colour::Parse(index == item ? "ffc467" : "ecd9b2"));
    };
    list->onClick = [this](Object&, int index) {
        menu->SetActive(false);
        item = index;
        variant = 0;
        Show();
    };
    for (std::size_t i = 0; i < tabs.size() && i < pages.size(); ++i)
        tabs[i]->SetText(pages[i].name);
    menu->SetActive(false);
    OpenPage(0);
}

void Gallery::Update()
{
    // If both keys go down in the same frame, Left wins, as Up does below.
    if (Input::KeyWentDown("Left") || Input::KeyWentDown("Right"))
        Go(Input::KeyWentDown("Left") ? -1 : 1);
    if (Input::KeyWentDown("Up") || Input::KeyWentDown("Down"))
        Vary(Input::KeyWentDown("Up") ? -1 : 1);
    if (Input::KeyWentDown("Tab"))
        OpenPage((page + 1) % pages.size());
    if (Input::KeyWentDown("Space"))
        SetTimeScale(TimeScale() > 0 ? 0 : 1);
    if (Input::KeyWentDown("H"))
        strip->SetActive(!strip->IsActiveSelf());
    if (Input::KeyWentDown("F5"))
    {
        // Read anew before Show, which builds the stage from them. Page, item and variant stay, so
        // one sees the same thing with its changes.
        Layouts::Reread();
        RereadPictures();
        Show();
    }
}

bool Gallery::OnBackKey()
{
    // True only if there was an open list to close; otherwise the key wasn't used here.
    const bool wasOpen = menu->IsActiveSelf();
    menu->SetActive(false);
    return wasOpen;
}

void Gallery::OnClick_Menu()
{
    menu->SetActive(!menu->IsActiveSelf());
    // Go moves the item without touching the list, so the rows are painted again whenever the menu
    // is switched.
    ShowList();
}

void Gallery::OnClick_Tab(Object& sender)
{
    for (std::size_t i = 0; i < tabs.size() && i < pages.size(); ++i)
        if (tabs[i]->object == &sender)
            OpenPage(i);
}

void Gallery::OpenPage(std::size_t number)
{
    page = number;
    // Before ShowList, as the rows compare themselves with item to find their colour.
    item = variant = 0;
    ShowList();
    Show();
}

void Gallery::ShowList()
{
    for (std::size_t i = 0; i < tabs.size(); ++i)
        tabs[i]->SetInk(*Colour::Parse(i == page ? "ffc467" : "a08d6c"));
    list->SetCount(static_cast<int>(pages[page].items.size()));
}

// The remainder keeps the sign in C++, so count is added once: -1 of 5 gives -1, then 4. With a
// count of 0 the answer is 0, and nothing is divided by it.
static int Around(int number, int count) { return count > 0 ? (number % count + count) % count : 0; }

void Gallery::Go(int step)
{
    item = Around(item + step, static_cast<int>(pages[page].items.size()));
    variant = 0;
    Show();
}

void Gallery::Vary(int step)
{
    // May leave the range for a moment; Show brings it back, as only there the number of variants
    // is known.
    variant += step;
    Show();
}

void Gallery::Show()
{
    const GalleryPage& shown = pages[page];
    // A page without items leaves the last stage and its labels standing.
    if (shown.items.empty())
        return;
    const std::string& name = shown.items[static_cast<std::size_t>(item)];
    // A page may come without this function, and calling an empty one would throw.
    const std::vector<std::string> variants = shown.variants ? shown.variants(name) : std::vector<std::string>{};
    variant = Around(variant, static_cast<int>(variants.size()));
    const std::string chosen = variants.empty() ? "" : variants[static_cast<std::size_t>(variant)];

    if (stage)
        stage->Destroy();
    Object* fresh = Object::Create("stage", &Canvas());
    // First among the children of the canvas, so that the strip and the menu come after it.
    fresh->SetSiblingIndex(0);
    stage = fresh;
    shown.show(*fresh, name, chosen);

    label_Item->SetText(Format("{0}   {1}/{2}", name, item + 1, shown.items.size()));
    // With fewer than two variants there is nothing to choose, so the label stays empty.
    label_Variant->SetText(variants.size() < 2 ? "" : Format("{0}   {1}/{2}", chosen, variant + 1, variants.size()));
}

void Gallery::Describe(TypeBuilder<Gallery>& type)
{
    FIELDS(type, label_Item, label_Variant, strip, menu, list, tabs);
    HANDLERS(type, OnClick_Menu, OnClick_Tab, OnClick_Before, OnClick_Next, OnClick_Variant);
}

void RegisterGallery()
{
    RegisterComponent<Gallery>("Gallery");
    RegisterComponent<GalleryWidgets>("GalleryWidgets");
    RegisterScene("gallery", [] { Instantiate("Gallery", &Canvas()); });
}
