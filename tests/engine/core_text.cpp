/*
 * Checks the text helpers and the colour notation against tables of inputs with exact results,
 * among them malformed patterns, numbers and bytes. The tests share no variables and can run in
 * any order. One of them changes the process-wide TZ setting and removes it again at its end.
 */
#include "engine/core/Colour.h"
#include "engine/core/Text.h"

#include <cstdlib>
#include <ctime>
#include <gtest/gtest.h>
#include <limits>

namespace {

TEST(Text, FormatFillsPlaceholdersAndLeavesBadOnesAsWritten)
{
    // A positive width pads on the left and a negative one on the right, counted in characters:
    // "등불" has six bytes, yet {1,4} adds two spaces. D3 turns -5 into "-005", so the sign is not
    // one of the three digits. With three values passed, {3} has nothing to show and stays as
    // written.
    const std::pair<const char*, const char*> cases[] = {
        {"{0} and {1}", "7 and 등불"},
        {"{1}{1}{0}", "등불등불7"},
        {"[{0,4}] [{0,-4}] [{1,4}]", "[   7] [7   ] [  등불]"},
        {"{0:D2}:{2:D3} {1:D2}", "07:-005 등불"},
        {"{{0}} }} {{", "{0} } {"},
        {"{3} {x} {} {0 {-1} { 0} {0:X} {0,99999999999} {0,1000000}",
         "{3} {x} {} {0 {-1} { 0} {0:X} {0,99999999999} {0,1000000}"},
        {"100% %s %n } {", "100% %s %n } {"},
    };
    for (auto [pattern, filled] : cases)
        EXPECT_EQ(Format(pattern, 7, "등불", -5), filled);
    EXPECT_EQ(Format("{0}", "{1}", "x"), "{1}"); // values are not patterns
}

TEST(Text, NumbersReadBackTheSame)
{
    // Minus zero is written "0", and reading that back still passes because 0 == -0.0f.
    const std::pair<float, const char*> cases[] = {{0.3f, "0.3"},      {2, "2"},        {-0.0f, "0"},
                                                   {1e7f, "10000000"}, {-1.5f, "-1.5"}, {0.001f, "0.001"},
                                                   {1e20f, "1e+20"}};
    for (auto [number, text] : cases)
    {
        EXPECT_EQ(ToText(number), text);
        EXPECT_EQ(ParseFloat(text), number);
    }
    EXPECT_EQ(ToText(0.1), "0.1");
    EXPECT_EQ(ToText(true), "True");
    EXPECT_EQ(ToText(std::numeric_limits<std::int64_t>::min()), "-9223372036854775808");
}

TEST(Text, WhatIsNoNumberIsZero)
{
    // 99999999999 doesn't fit 32 bits and gives 0 rather than the nearest limit.
    for (const char* text : {"", " ", "abc", "12abc", "1 2", "99999999999", "--1", "+-1", "0x10"})
        EXPECT_EQ(ParseInt(text), 0) << text;
    for (const char* text : {"", "abc", "1,5", "nan", "inf", "1e999"})
        EXPECT_EQ(ParseFloat(text), 0) << text;
    EXPECT_EQ(ParseInt(" -12\n"), -12);
    EXPECT_EQ(ParseInt("+7"), 7);
}

TEST(Text, LengthsCountUtf16Units)
{
    EXPECT_EQ(Utf16Length("aé등🔥"), 5);
    EXPECT_EQ(Utf16Length("등\u2060불"), 2) << "what only holds a word together takes no time to read";
    // The units are a 0, é 1, 등 2, the flame 3 and 4, b 5.
    EXPECT_EQ(Utf16Cut("aé등🔥b", 1, 2), "é등");
    EXPECT_EQ(Utf16Cut("aé등🔥b", 2, 2), "등"); // half a flame is none
    // Unit 4 is the flame's second half, which is dropped. The count may run past the end.
    EXPECT_EQ(Utf16Cut("aé등🔥b", 4, 9), "b");
    // Start plus count would overflow an int here.
    EXPECT_EQ(Utf16Cut("ab", 1, std::numeric_limits<int>::max()), "b");
    EXPECT_EQ(Utf16Cut("ab", 5, 1), "");
    EXPECT_EQ(Utf16Cut("등\u2060불\u2060이", 0, 2), "등\u2060불") << "what isn't read takes no room either";
}

TEST(Text, InvalidBytesBecomeReplacementCharacters)
{
    // A valid beginning that breaks off becomes one replacement, while bytes that can't begin a
    // valid sequence become one each. The last case would be U+110000, just past the end of
    // Unicode.
    const std::pair<std::string_view, std::u32string_view> cases[] = {
        {"a\xffz", U"a\uFFFDz"},
        {"\xEB\x93", U"\uFFFD"},                 // cut off
        {"\xEB\x93z", U"\uFFFDz"},               // interrupted
        {"\xC0\xAF", U"\uFFFD\uFFFD"},           // an overlong '/'
        {"\xED\xA0\x80", U"\uFFFD\uFFFD\uFFFD"}, // half a pair
        {"\xF4\x90\x80\x80", U"\uFFFD\uFFFD\uFFFD\uFFFD"},
    };
    for (auto [bytes, codePoints] : cases)
    {
        EXPECT_FALSE(IsValidUtf8(bytes));
        EXPECT_EQ(ToCodePoints(bytes), codePoints);
    }
    std::string all = "aé등🔥";
    EXPECT_TRUE(IsValidUtf8(all));
    EXPECT_EQ(FromCodePoints(ToCodePoints(all)), all);
    EXPECT_EQ(FromCodePoints(std::u32string{0xD800}), "\uFFFD");
}

TEST(Text, SmallTools)
{
    EXPECT_EQ(Trim("\u3000 \t등불\u00A0\r\n"), "등불");
    EXPECT_EQ(Trim(" \n"), "");
    EXPECT_EQ(ToLower("NORMAL É"), "normal É");
    EXPECT_EQ(Split("a,,b,", ","), (std::vector<std::string>{"a", "", "b", ""}));
    EXPECT_EQ(Split("", ","), std::vector<std::string>{""});
    // What was put in is not searched again, or "aa" would shrink to "a".
    EXPECT_EQ(ReplaceAll("aaa", "aa", "a"), "aa");
    EXPECT_EQ(ReplaceAll("abc", "", "x"), "abc");
}

TEST(Text, LocalTimeHasATwelveHourClock)
{
    // POSIX counts the offset westwards, so -9 means nine hours ahead of UTC.
    setenv("TZ", "KST-9", 1);
    tzset();
    const std::int64_t midnight = 1709218800; // 1 March 2024, 0:00 in Seoul
    EXPECT_EQ(LocalTimeText("yyyy_MM_dd_hh_mm_ss", midnight + 65), "2024_03_01_12_01_05");
    EXPECT_EQ(LocalTimeText("HH:mm hh", midnight + 13 * 3600), "13:00 01");
    unsetenv("TZ");
    tzset();
}

TEST(Colours, AreWrittenInHexadecimal)
{
    EXPECT_EQ(Colour::Parse("FF8000"), (Colour{1, 128 / 255.0f, 0, 1}));
    EXPECT_EQ(Colour::Parse("#ff800040")->ToRRGGBBAA(), "FF800040");
    // Parts are held within 0 to 1 first, and 0.5 * 255 = 127.5 rounds up to 0x80.
    EXPECT_EQ((Colour{2, -1, 0.5f, 1}).ToRRGGBB(), "FF0080");
    for (const char* text : {"", "#", "FF80", "GG8000", "FF80001", "FF80004011"})
        EXPECT_FALSE(Colour::Parse(text)) << text;
}

} // namespace
