#pragma once

#include "engine/ui/HitArea.h"

#include <functional>

// A window onto something larger, moved by drags and wheel, with inertia and a soft stop at the ends.
class ScrollView : public HitArea
{
public:
    Object* content = nullptr; // moved; by default the first child
    bool horizontal = false, vertical = true;

    void UpdatePosition();      // after the content has changed its size
    void ScrollTo(float share); // 0 the beginning, 1 the end
    float Share() const;
    void MoveBy(Vec2 delta); // rightwards and down through the content
    void Stop();

    void OnCreate() override;
    void Update() override;
    static void Describe(TypeBuilder<ScrollView>& type);

    struct Bounds // in the space of the window
    {
        Vec2 low, high;
    };

protected:
    virtual Bounds ContentBounds() const;
    virtual void OnScrolled() {}

    template <class T>
    static void DescribeScrolling(TypeBuilder<T>& type)
    {
        DescribeInto(type);
        type.Field("content", &ScrollView::content);
        type.Field("horizontal", &ScrollView::horizontal);
        type.Field("vertical", &ScrollView::vertical);
    }

    Vec2 offset; // how far the window has moved over the content: rightwards, down

private:
    void DragBy(Vec2 way);
    void MeasureRange();
    void Place();

    Vec3 home;        // the content's place in the layout
    Vec2 first, last; // the offsets at its ends
    Vec2 speed, dragged;
    bool held = false;
};

// A long list or grid of equal elements: only those in sight exist, and are used again.
class RecyclingList : public ScrollView
{
public:
    std::string elementPrefab; // a template
    Vec2 itemSize{100, 100};
    int columns = 1;
    std::function<void(Object&element, int index)> onRefresh, onClick;

    void SetCount(int count);
    int Count() const { return count; }
    void RefreshAll();
    Object* Element(int index) const; // null while out of sight

    void OnCreate() override;
    static void Describe(TypeBuilder<RecyclingList>& type);

protected:
    Bounds ContentBounds() const override;
    void OnScrolled() override;

private:
    struct Shown
    {
        Object* element;
        int index; // -1: waits for its next use
    };
    void EnsureContent();
    Shown* Take();
    void Fill(Shown& place, int index);

    std::vector<Shown> shown;
    int count = 0;
};

// Places its active children in rows.
class Grid : public Component
{
public:
    int columns = 1;
    Vec2 cell{100, 100};
    Vec2 first; // the middle of the first one

    void Reposition();
    static void Describe(TypeBuilder<Grid>& type);
};

// A button with its chosen text, which opens a list to choose from.
class PopupList : public Component
{
public:
    void Clear();
    void Add(std::string item, std::string value = {}); // without a value the item's text is it
    const std::string& Value() const { return value; }
    void SetValue(std::string_view chosen, bool tell = true);
    void ChooseListed(std::string_view wished); // the first item if that isn't listed; tells nobody
    std::function<void()> onChange;
    void Open();
    void Close();

    void OnCreate() override;
    void OnDisable() override { Close(); }
    bool OnBackKey() override;
    static void Describe(TypeBuilder<PopupList>& type);

private:
    void Show();

    std::vector<std::string> texts; // as the layout gives them
    std::vector<std::pair<std::string, std::string>> items;
    std::string value;
    Ref<Object> opened;
};

// Text that grows at its lower end, for logs. Keeps the last lines; a drag shows earlier ones.
class TextList : public Component
{
public:
    int longest = 1000;
    void Add(std::string_view line);
    void Clear();

    void OnCreate() override;
    void OnEnable() override;
    static void Describe(TypeBuilder<TextList>& type);

private:
    void Show();

    std::vector<std::string> lines;
    float back = 0; // lines between the last one and the lower edge
};
