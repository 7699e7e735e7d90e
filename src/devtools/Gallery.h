#pragma once

#include "engine/core/Component.h"

#include <functional>
#include <string>
#include <vector>

class Label;
class RecyclingList;
template <class T>
class TypeBuilder;

// Things of one kind, each in its variants.
struct GalleryPage
{
    std::string name;
    std::vector<std::string> items;
    std::function<std::vector<std::string>(const std::string& item)> variants; // none: there is only one
    std::function<void(Object& stage, const std::string& item, const std::string& variant)> show;
};
std::vector<GalleryPage> GalleryPages();

// Shows everything that the engine can show, for whoever makes screens, figures and effects. Left and Right go through
// the things of a page, Up and Down through the variants of one, Tab through the pages; Space stops the time, F5 reads
// the files anew, H hides the strip at the top. A tap on the strip opens the list.
class Gallery : public Component
{
public:
    Label *label_Item = nullptr, *label_Variant = nullptr;
    Object *strip = nullptr, *menu = nullptr;
    RecyclingList* list = nullptr;
    std::vector<Label*> tabs;

    void OnStart() override;
    void Update() override;
    bool OnBackKey() override; // closes the list
    void OnClick_Menu();
    void OnClick_Tab(Object& sender);
    void OnClick_Before() { Go(-1); }
    void OnClick_Next() { Go(1); }
    void OnClick_Variant() { Vary(1); }
    static void Describe(TypeBuilder<Gallery>& type);

private:
    void Go(int step);
    void Vary(int step);
    void OpenPage(std::size_t number);
    void Show();
    void ShowList();

    std::vector<GalleryPage> pages;
    std::size_t page = 0;
    int item = 0, variant = 0;
    Ref<Object> stage;
};

void RegisterGallery(); // the scene "gallery"
