/*
 * Checks the texts a player reads: lookups in the language table, Korean particles, lists of
 * names, placeholders, times and amounts, and the check of patterns at loading. The lookups depend
 * on selectLanguage in the GameDataManager, so tests change it after Load and ask again. Particles
 * and the helpers for times and amounts work on plain strings and need no tables.
 */
#include "TestTables.h"
#include "gamedata/KoreanParticles.h"
#include "gamedata/NameList.h"
#include "gamedata/OriginalGameData_Diary.h"
#include "gamedata/StringHelper.h"

#include <gtest/gtest.h>

// The same missing text gets a different answer from each method and flag: a message, an empty
// string, the key itself or "[null]". Callers rely on these, so they can't be exchanged for one
// another.
TEST(Texts, EachLookupHasItsOwnAnswerForWhatIsMissing)
{
    TestTables tables;
    tables.BuiltIn("LanguageTable", R"([{"id": "k", "Korean": "안녕", "Japanese": "やあ"}])");
    GameDataManager& data = tables.Load();
    EXPECT_EQ(data.GetText("k"), "안녕");
    EXPECT_EQ(data.GetText("no"), "language table notFound - no");
    EXPECT_EQ(data.GetText("no", true), "");
    EXPECT_EQ(data.GetLanguageText("no", true, false), "no");
    // Of the three lookups of "no" so far, one writes this line.
    EXPECT_EQ(tables.log.Count("language data를 찾을 수 없음 - no"), 1);
    EXPECT_EQ(data.GetLanguageText("", false, false), "[null]");
    EXPECT_EQ(data.GetLanguageText("", false, true), "");
    // A language given as an argument is used for this one lookup in place of the selected one.
    EXPECT_EQ(data.GetLanguageText(eLanguages::JAPANESE, "k", false), "やあ");
    // An unknown key comes back unchanged, so plain text can be passed through here too.
    EXPECT_EQ(data.CheckAndSetLanguageStr("no key"), "no key");

    data.selectLanguage = eLanguages::ENGLISH; // the key is there, its text isn't
    EXPECT_EQ(data.GetText("k"), "");
    EXPECT_EQ(data.GetLanguageText("k", true, false), "k");
    EXPECT_EQ(data.GetLanguageText("k", true, true), "");
    // Unlike an unknown key, a known one without a text is reported with its language.
    EXPECT_EQ(data.CheckAndSetLanguageStr("k"), "notfound English : k");
}

TEST(Texts, KoreanGetsItsParticlesAndTheNumberOfTowers)
{
    // Declared before the tables, so it is still there when they are destroyed.
    struct ThirdChapter : GameDataHost
    {
        int Chapter() const override { return 3; }
    } game;
    TestTables tables;
    SetGameDataHost(&game);
    tables.BuiltIn("LanguageTable", R"([{"id": "k", "Korean": "탑(이)가 {eviltowers}개", "English": "{eviltowers}"}])");
    GameDataManager& data = tables.Load();
    // In chapter 3 the number of towers is 2. The syllable 탑 ends in a consonant, so (이)가 becomes
    // 이.
    EXPECT_EQ(data.CheckAndSetLanguageStr("k"), "탑이 2개");
    // GetText gives the raw text; particles and numbers are filled in by CheckAndSetLanguageStr,
    // and for English it leaves the placeholder too.
    EXPECT_EQ(data.GetText("k"), "탑(이)가 {eviltowers}개");
    data.selectLanguage = eLanguages::ENGLISH;
    EXPECT_EQ(data.CheckAndSetLanguageStr("k"), "{eviltowers}");
}

TEST(Texts, ParticlesFitTheWordBeforeThem)
{
    // A final consonant decides the form, except that (으)로 also drops its 으 after ㄹ, as in 칼로.
    // Colour codes and closing quotes are skipped to find the word, digits go by how they are read
    // (10 ends in a consonant, 2 doesn't), and brackets that hold no particle stay.
    const std::pair<const char*, const char*> cases[] = {
        {"검(을)를 칼(으)로 활(와)과", "검을 칼로 활과"},
        {"노엘(은)는 앨리시(은)는", "노엘은 앨리시는"},
        {"창(으)로 나무(으)로 불(이)라", "창으로 나무로 불이라"},
        {"[44ff44ff]노엘[-](이)가 「탑」(을)를", "[44ff44ff]노엘[-]이 「탑」을"},
        {"골드 10(을)를 2(을)를 (없음)", "골드 10을 2를 (없음)"},
        {"(이)가", "가"},
    };
    for (const auto& [text, fixed] : cases)
        EXPECT_EQ(FixKoreanParticles(text), fixed);
}

TEST(Texts, NamesStandApartAsTheLanguageWritesThem)
{
    TestTables tables;
    GameDataManager& data = tables.Load();
    const std::pair<eLanguages, const char*> cases[] = {
        {eLanguages::ENGLISH, "Noel, Berta"},
        {eLanguages::JAPANESE, "Noel、Berta"},
        {eLanguages::CHINESE_SIMPLIFIED, "Noel、Berta"},
    };
    for (const auto& [language, expected] : cases)
    {
        data.selectLanguage = language;
        // AddName puts a separator only before a further name, so the string must begin empty for
        // each language.
        std::string names;
        AddName(names, "Noel");
        AddName(names, "Berta");
        EXPECT_EQ(names, expected);
    }
}

TEST(Texts, PlaceholdersTimesAndAmounts)
{
    // Repeated placeholders are all filled, a written \n becomes a line break, and an empty
    // placeholder is passed over, since it would match everywhere.
    EXPECT_EQ(StringHelper::Text("$gold$gold\\n", {{"$gold", "50"}, {"", "x"}}), "5050\n");
    // What was filled in isn't searched again, or this would go on without end.
    EXPECT_EQ(StringHelper::Text("$a", {{"$a", "x$a"}}), "x$a");
    EXPECT_EQ(StringHelper::GetTimeSpanString(0), "00:00");
    // Seconds are rounded up, so 59.2 shows a full minute; 3599.5 becomes 3600 and brings in the
    // hours.
    EXPECT_EQ(StringHelper::GetTimeSpanString(59.2), "01:00");
    EXPECT_EQ(StringHelper::GetTimeSpanString(3599.5), "01:00:00");
    EXPECT_EQ(StringHelper::GetMoneyText(999), "999A");
    // Each letter is a step of a thousand, and decimals are cut, not rounded: 1.234567 shows
    // 1.234.
    EXPECT_EQ(StringHelper::GetMoneyText(1234567), "1.234C");
    EXPECT_EQ(StringHelper::GetWordCount("two  words"), 2);
}

TEST(Texts, BadPatternsAreNamedWhenTheyLoad)
{
    TestTables tables;
    // {5} is allowed and {6} is too high; doubled braces are plain characters.
    tables.BuiltIn("TextTable", R"([{"id": "good", "text": "{5} {{ok}}"}, {"id": "bad", "text": "{6}"}])");
    tables.BuiltIn("DiaryTable", R"([{"situation": "walk", "enum_Type": "tosite", "text": "open {"}])");
    GameDataManager& data = tables.Load();
    EXPECT_EQ(tables.log.Count("string format error"), 2);
    EXPECT_EQ(tables.log.Count("bad 의 string format error > {6}"), 1);
    // The complaint doesn't cost the row: the faulty text can still be looked up.
    EXPECT_EQ(data.SelectDiaryText("walk", eDiaryType::TOSITE, true), "open {");
    EXPECT_EQ(data.SelectDiaryText("walk", eDiaryType::NONE, true), "");
    EXPECT_EQ(tables.log.Count("diary data를 찾을 수 없음 - walk NONE"), 1);
}
