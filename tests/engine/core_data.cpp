// Random numbers, ordered maps and what content can set in components.

#include "engine/Notes.h"

#include <gtest/gtest.h>
#include <limits>
#include <map>

NAMED_ENUM(Mood, calm, angry)

namespace {

TEST(Randomness, DrawsWithinItsEnds)
{
    Random random(3);
    std::map<int, int> drawn;
    for (int i = 0; i < 30000; ++i)
        ++drawn[random.Int(-1, 2)];
    EXPECT_EQ(drawn.size(), 3u); // without the upper end
    for (auto [value, count] : drawn)
        EXPECT_NEAR(count, 10000, 500) << value;
    EXPECT_EQ(random.Int(5, 5), 5);
    EXPECT_EQ(random.Int(5, 1), 5);
    constexpr int kMin = std::numeric_limits<int>::min(), kMax = std::numeric_limits<int>::max();
    bool negative = false, positive = false;
    for (int i = 0; i < 100; ++i)
        (random.Int(kMin, kMax) < 0 ? negative : positive) = true;
    EXPECT_TRUE(negative && positive);

    // Both ends of a float range are drawn, and nothing beyond: there are 16,777,216 steps.
    float lowest = 1, highest = 0;
    for (int i = 0; i < 100'000'000 && (lowest > 0.1f || highest < 0.7f); ++i)
    {
        float value = random.Float(0.1f, 0.7f);
        lowest = std::min(lowest, value);
        highest = std::max(highest, value);
    }
    EXPECT_EQ(lowest, 0.1f);
    EXPECT_EQ(highest, 0.7f);
}

TEST(Randomness, RepeatsWithItsSeedOnEveryMachine)
{
    Random random(42);
    EXPECT_EQ(random.Next(), 1085446021u);
    auto saved = random.Save();
    int next = random.Int(0, 1000);
    random.Restore(saved);
    EXPECT_EQ(random.Int(0, 1000), next);

    std::vector<int> one{1};
    random.Restore(saved);
    random.Shuffle(one); // draws nothing
    EXPECT_EQ(random.Int(0, 1000), next);
}

TEST(OrderedMaps, KeepTheOrderInWhichKeysCame)
{
    OrderedMap<std::string, int> map{{"c", 1}, {"a", 2}, {"b", 3}};
    map["c"] = 4;
    EXPECT_TRUE(map.erase("a"));
    EXPECT_FALSE(map.erase("a"));
    map["a"] = 5;
    std::string walked;
    for (const auto& [key, value] : map)
        walked += key + ToText(value);
    EXPECT_EQ(walked, "c4b3a5");
    EXPECT_EQ(*map.Get(std::string_view("b")), 3);
    EXPECT_EQ(map.Get("x"), nullptr);
}

class Described : public Component
{
public:
    float speed = 0;
    int count = 0;
    std::string title;
    Mood mood = Mood::calm;
    Colour colour;
    Vec3 place;
    std::optional<float> limit;
    std::vector<std::string> names;
    Object* target = nullptr;
    Ref<Noting> noting;
    std::vector<Noting*> all;
    int clicks = 0;
    Object* sender = nullptr;
    void OnClick() { ++clicks; }
    void OnSelect(Object& by) { sender = &by; }

    static void Describe(TypeBuilder<Described>& type)
    {
        FIELDS(type, speed, count, title, mood, colour, place, limit, names, target, noting, all);
        HANDLERS(type, OnClick, OnSelect);
    }
};

class Derived : public Described
{
public:
    static void Describe(TypeBuilder<Derived>& type) { type.Inherit<Described>(); }
};

TEST(ComponentTypes, AreKnownByNameWithTheirFieldsAndHandlers)
{
    Host host;
    Object* plain = Object::Create("plain");
    Object* noting = Make("noting").object;
    auto& added = plain->Add<Derived>(); // used before it is registered
    EXPECT_EQ(added.Type().name, "Derived");
    EXPECT_EQ(FindComponentType("Derived"), nullptr);
    RegisterComponent<Derived>("Title");
    const ComponentType* type = FindComponentType("Title");
    ASSERT_EQ(type, &added.Type());
    auto& made = dynamic_cast<Derived&>(*Object::Create("made")->Add(*type));

    auto set = [&](const char* field, FieldValue value, int index = -1) {
        return type->Field(field)->set(made, value, index);
    };
    using List = std::vector<FieldValue>;
    EXPECT_TRUE(set("speed", {1.5}) && set("count", {3.0}) && set("title", {std::string("등불")}));
    EXPECT_TRUE(set("mood", {std::string("angry")}) && set("colour", {std::string("FF0000")}) && set("limit", {2.0}));
    EXPECT_TRUE(set("place", {List{{1.0}, {2.0}}}) && set("names", {List{{std::string("a")}, {std::string("b")}}}));
    EXPECT_TRUE(set("target", {plain}) && set("noting", {noting}) && set("all", {noting}, 2));
    EXPECT_EQ(made.speed, 1.5f);
    EXPECT_EQ(made.mood, Mood::angry);
    EXPECT_EQ(made.colour, (Colour{1, 0, 0, 1}));
    EXPECT_EQ(made.limit, 2.0f);
    EXPECT_EQ(made.place, Vec3(1, 2));
    EXPECT_EQ(made.names.size(), 2u);
    EXPECT_EQ(made.noting->object, noting);
    EXPECT_EQ(made.all.size(), 3u);

    // What doesn't fit changes nothing.
    EXPECT_FALSE(set("speed", {std::string("fast")}) || set("mood", {std::string("sad")}) || set("noting", {plain}));
    EXPECT_FALSE(set("names", {List{{1.0}}}) || set("speed", {1.0}, 0));
    EXPECT_EQ(made.names.size(), 2u);
    EXPECT_EQ(type->Field("nothing"), nullptr);

    type->Handler("OnClick")->call(made, *plain);
    type->Handler("OnSelect")->call(made, *plain);
    EXPECT_EQ(made.clicks, 1);
    EXPECT_EQ(made.sender, plain);
}

} // namespace
