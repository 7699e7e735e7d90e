/*
 * Writes records to JSON and reads them back, including what is missing, doesn't fit, can't be
 * said in JSON or is too much. A type takes part by listing its fields once, in a member or in a
 * free function, and that list serves both directions. Reading keeps to one rule: a text that is
 * broken as a whole is refused, while a single value that doesn't fit leaves its field as it was.
 */
#include "engine/services/Data.h"
#include "engine/services/Records.h"

#include <gtest/gtest.h>

#include <limits>

namespace {

enum class Weather { Clear, Rain };

struct Soldier
{
    std::string name;
    // The values given here are what a field keeps when the text has nothing fitting for it.
    int hp = 10;
    bool leads = false;
    void ListFields(Fields& fields) { KEEP(fields, name, hp, leads); }
};

struct Belongings // lists its fields from outside
{
    std::vector<std::string> things;
};
void ListFields(Fields& fields, Belongings& belongings) { fields("things", belongings.things); }

// One field of each kind that can be kept: numbers, an enum, nested and optional records, lists in
// lists, an owned pointer and a map.
struct Journey
{
    std::optional<std::string> note;
    std::int64_t seconds = 0;
    float speed = 1.5f, limit = 0;
    double share = 0;
    Weather weather = Weather::Clear;
    Vec3 place;
    Colour light;
    std::vector<Soldier> soldiers;
    std::vector<std::vector<int>> routes;
    std::vector<bool> marks;
    OrderedMap<std::string, int> tags;
    std::unique_ptr<Soldier> guest;
    std::optional<Soldier> lost;
    Belongings belongings;
    void ListFields(Fields& fields)
    {
        KEEP(fields, note, seconds, speed, limit, share, weather, place, light, soldiers, routes, marks, tags, guest,
             lost, belongings);
    }
};

TEST(Records, ReadBackAsTheyWereWritten)
{
    Journey journey;
    journey.note = "a \"lamp\"\\\n\x01 등불";
    // This number has no positive counterpart, so a reader that takes the digits first and the
    // sign afterwards would overflow.
    journey.seconds = std::numeric_limits<std::int64_t>::min();
    journey.speed = 0.1f;
    journey.limit = std::numeric_limits<float>::max();
    journey.share = 1.0 / 3;
    journey.weather = Weather::Rain;
    journey.place = {1, -2.5f, 3};
    journey.light = {0.25f, 0.5f, 1, 0};
    journey.soldiers = {{"Ann", 3, true}, {"Bo", 0, false}};
    journey.routes = {{1, 2}, {}, {3}};
    // A vector of bool hands out no real references to its elements, so it can't be read like the
    // other lists.
    journey.marks = {true, false};
    // Neither sorted nor without an empty name, so a map that sorts its keys would be noticed.
    journey.tags = {{"zeal", 2}, {"ash", -1}, {"", 0}};
    journey.guest = std::make_unique<Soldier>(Soldier{"Cid", 7, false});
    journey.belongings.things = {"rope"};

    std::string text = WriteRecord(journey);
    Journey back;
    ASSERT_TRUE(ReadRecord(text, back));
    // Comparing the two texts covers each listed field without needing a comparison for every
    // type.
    EXPECT_EQ(WriteRecord(back), text);
    EXPECT_EQ(back.note, journey.note);
    EXPECT_EQ(back.limit, journey.limit);
    EXPECT_EQ(back.share, journey.share);
    EXPECT_EQ(back.guest->name, "Cid");
    EXPECT_FALSE(back.lost);
    EXPECT_EQ(back.tags.begin()->first, "zeal") << "maps keep their order";
}

TEST(Records, KeepDefaultsForWhatIsMissingOrDoesntFit)
{
    Soldier soldier;
    // A text where a number belongs and an unknown field are both passed over, and the field after
    // them is still read.
    EXPECT_TRUE(ReadRecord(R"({"hp": "many", "rank": [1, 2], "leads": true})", soldier));
    EXPECT_EQ(soldier.hp, 10);
    EXPECT_TRUE(soldier.leads);
    // The first is one more than an int can hold. Numbers out of range must not be cut to fit or
    // wrapped round.
    for (const char* hp : {"2147483648", "1e300", "18446744073709551615", "null", "[]"})
    {
        EXPECT_TRUE(ReadRecord("{\"hp\": " + std::string(hp) + "}", soldier));
        EXPECT_EQ(soldier.hp, 10) << hp;
    }
    // Two of these contain a readable hp of 3. It must stay 10, so nothing may be stored before
    // the whole text has proved good.
    for (const char* text : {"", "[]", "7", "{\"hp\": 3", "{\"hp\": 3}x"})
        EXPECT_FALSE(ReadRecord(text, soldier)) << text;
    EXPECT_EQ(soldier.hp, 10);
}

TEST(Records, StayValidWithWhatJsonCantSay)
{
    Journey journey;
    // JSON has no word for this, so the speed comes back as the default of 1.5.
    journey.speed = std::numeric_limits<float>::quiet_NaN();
    // Two bytes of a character that needs three; together they become one replacement mark.
    journey.note = "cut \xEB\x93";
    Journey back;
    ASSERT_TRUE(ReadRecord(WriteRecord(journey), back));
    EXPECT_EQ(back.speed, 1.5f);
    EXPECT_EQ(back.note, "cut \uFFFD");
}

// Each of them takes a hundred times its two letters in memory.
TEST(Records, HoldOnlySoMuch)
{
    std::string zeros = "[0";
    for (int i = 0; i < 600'000; ++i)
        zeros += ",0";
    std::vector<int> numbers;
    // The first 200,002 letters are "[0" and 100,000 times ",0", which makes 100,001 numbers and
    // is still accepted. The whole text has 600,001.
    EXPECT_TRUE(ReadRecord(zeros.substr(0, 200'002) + "]", numbers));
    EXPECT_FALSE(ReadRecord(zeros + "]", numbers));
    EXPECT_FALSE(Data::FromJson(zeros + "]"));
    // Brackets that only open: the reader has to give up in time instead of going 600,000 levels
    // deep.
    EXPECT_FALSE(Data::FromJson("{\"a\":" + std::string(600'000, '[')));

    // 400,000 different names, each of which would have to be looked for among those already read.
    std::string names = "{\"0\":0";
    for (int i = 1; i < 400'000; ++i)
        ((names += ",\"") += std::to_string(i)) += "\":0";
    OrderedMap<std::string, int> read;
    EXPECT_FALSE(ReadRecord(names + "}", read)) << "it would take minutes";
}

} // namespace
