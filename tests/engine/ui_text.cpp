// How texts are set: lines, mark-up, sizes, and letters that come one by one.

#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/ui/Label.h"
#include "engine/ui/LineBreaks.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/TextLayout.h"

#include <gtest/gtest.h>

namespace {

Label& MakeLabel(std::string_view text, float width)
{
    auto& label = Object::Create("label", &Canvas())->Add<Label>();
    label.SetSize({width, 400});
    label.SetFontSize(30);
    label.SetLineSpacing(10);
    label.SetText(text);
    return label;
}

TEST(Texts, BreakWhereTheirLanguageAllows)
{
    Host host;
    struct Case
    {
        const char* text;
        float width;
        const char* lines;
    };
    const Case cases[] = {
        {"The band walks by night", 220, "The band walks\nby night"},
        {"등불을 든 병사들이 밤길을", 200, "등불을 든\n병사들이 밤길을"},
        {"灯火守护着夜路。雾来了", 210, "灯火守护着\n夜路。雾来了"},
        {"灯火守护着夜。雾来了", 180, "灯火守护着\n夜。雾来了"},     // no line begins with a full stop
        {"ランタン「夜」の道", 150, "ランタン\n「夜」の道"},         // nor ends with an opening bracket
        {"灯火照亮山谷森林城墙夜", 300, "灯火照亮山谷森林\n城墙夜"}, // no sign is left alone
        {"霧は晴れない。移るだけだ", 270, "霧は晴れない。\n移るだけだ"},
        {"行き先は誰も知らない", 130, "行き先は\n誰も\n知らない"}, // phrases stay whole, though it costs a line
        {"Lantern 守护夜路", 200, "Lantern\n守护夜路"},
        {"등불을 든 병사들이 밤길을 기다린다", 330,
         "등불을 든 병사들이\n밤길을 기다린다"}, // no short word is left alone
        {"Unbreakablelongword", 150, "Unbreaka\nblelongw\nord"},
        {"one\n\ntwo", 200, "one\n\ntwo"},
        {"[ff0000]red [b]and bold[/b] words[-]", 200, "[ff0000]red [b]and bold[/b]\nwords[-]"},
        {"", 200, ""},
    };
    for (const Case& each : cases)
    {
        Label& label = MakeLabel(each.text, each.width);
        const std::string processed = label.ProcessedText();
        EXPECT_EQ(processed, each.lines);
        EXPECT_LE(label.PrintedWidth(), each.width + 0.1f);
        label.SetText(processed); // line by line typewriters write it back
        EXPECT_EQ(label.ProcessedText(), processed);
    }
}

// A page is read line by line, what stands in the middle of a window at one look. Neither ends with a word alone.
TEST(Texts, FillTheLinesOfAPage)
{
    Host host;
    Label& label = MakeLabel("It is filled to the brim. These days that is a medal.", 620);
    EXPECT_EQ(label.ProcessedText(), "It is filled to the brim. These days\nthat is a medal.");
    label.SetAlign(TextAlign::Left);
    EXPECT_EQ(label.ProcessedText(), "It is filled to the brim. These days that is\na medal.");
}

TEST(Texts, KeepTheirPhrasesWhole)
{
    const char* sentences[] = {
        "行き先は|誰も|知らない。",
        "底に、|乳歯が|詰めてある。",
        "誰かが|名のうしろに|書き足した。",
        "気がつくと、|かすり傷だ。|靴がすり減り、|矢は|相手にはね返る。",
        "삼 주 전에 |왔다. |몇 해 만에 |처음 |갈 수 있었다.",
        "금화 |삼백 개를 |서른두 번 |세었다. |적힌 |값이다.",
        "우리 애는 |움직이지 않는다. |다섯 명이 |훔칠 만한 곳이다.",
        "맨 아랫줄이 |우리다. |불을 |켜 두고 |늪 쪽을 본다.",
        "조셉이 |말한다. |“거의 다 왔다.”",
        "「で、そっちは|何」と|女の子が|訊く。",
        "有人|往钟里塞了|一只袜子。",
        "薄荷现在很便宜。|房间里暖和，|格蕾塔睡着了。",
        "老路上，|下一击|把火盆打得干干净净。|你出门怎么样？|配不成对。",
        "The |band |walks |by |night.",
        "“No,” |he |says. |“That was |mine.”",
    };
    for (std::string_view sentence : sentences)
    {
        std::u32string text, phrases;
        for (char32_t c : ToCodePoints(sentence))
            if (c != '|')
                text.push_back(c);
        const std::vector<LineBreak> breaks = FindLineBreaks(text);
        for (std::size_t i = 0; i < text.size(); ++i)
        {
            if (breaks[i] == LineBreak::BetweenPhrases)
                phrases.push_back('|');
            phrases.push_back(text[i]);
        }
        EXPECT_EQ(FromCodePoints(phrases), sentence);
    }
}

// A short sentence may stand alone; where there is room for a line more, no phrase is cut for the sake of its words.
TEST(Texts, EndLinesWithClauses)
{
    Host host;
    struct Case
    {
        const char* text;
        float height;
        const char* lines;
    };
    const char* boy = "“他把剑举向天空，你们就举盾。他从小就这样。”她把留着给他治膝盖的药给了你。";
    const Case cases[] = {
        {"最上面那级台阶上，坐着黑夜剩下的一点。不比一条狗大。", 0,
         "最上面那级台阶上，坐着黑夜剩下的一点。\n不比一条狗大。"},
        {"多久。“三个星期。”“开春到现在。”“去问我的遗孀。”", 0, "多久。“三个星期。”“开春到现在。”\n“去问我的遗孀。”"},
        {"何度も出てくる言葉がひとつある。皆、自分の名前だと思っている。", 0,
         "何度も出てくる言葉がひとつある。\n皆、自分の名前だと思っている。"},
        {boy, 72, "“他把剑举向天空，你们就举盾。他从小就\n这样。”她把留着给他治膝盖的药给了你。"},
        {boy, 108, "“他把剑举向天空，你们就举盾。\n他从小就这样。”\n她把留着给他治膝盖的药给了你。"},
    };
    for (const Case& each : cases)
        EXPECT_EQ(LayOutText(each.text, {.fontSize = 28, .room = 612, .height = each.height}).processed, each.lines);
}

// No rule knows every word: a text holds one together by a sign that nobody sees.
TEST(Texts, HoldTheirWordsTogether)
{
    Host host;
    struct Case
    {
        const char *torn, *held, *word;
    };
    const Case cases[] = {
        {"列はまだ、うしろ向きに歩く", "列はまだ、うしろ\u2060向きに歩く", "うしろ向き"},
        {"끝까지 걸어 와서 쉰다", "끝까지 걸어 \u2060와서 쉰다", "걸어 와서"},
        {"不要忘了归还勺子", "不要忘了归\u2060还勺子", "归还"},
    };
    const auto isWholeAtEachWidth = [](std::string_view text, std::string_view word) {
        for (float width = 190; width < 400; width += 10)
            if (FromCodePoints(LayOutText(text, {.fontSize = 30, .room = width}).characters).find(word) ==
                std::string::npos)
                return false;
        return true;
    };
    for (const Case& each : cases)
    {
        EXPECT_FALSE(isWholeAtEachWidth(each.torn, each.word)) << each.torn;
        EXPECT_TRUE(isWholeAtEachWidth(each.held, each.word)) << each.torn;
        const TextLayout torn = LayOutText(each.torn, {}), held = LayOutText(each.held, {});
        EXPECT_EQ(held.characters, torn.characters);
        EXPECT_FLOAT_EQ(held.width, torn.width);
    }
}

TEST(Texts, TellTheirSizeInTheSameCall)
{
    Host host;
    Label& label = MakeLabel("one", 400);
    const float one = label.PrintedWidth();
    for (int lines = 1; lines <= 40; ++lines)
    {
        label.SetLineSpacing(9.24f);
        EXPECT_EQ(label.LineCount(), lines);
        EXPECT_EQ(static_cast<int>(label.PrintedHeight() / (label.LineSpacing() + label.FontSize())), lines);
        label.SetText(label.Text() + "\none");
    }
    EXPECT_FLOAT_EQ(label.PrintedWidth(), one);
    label.SetText("one one");
    EXPECT_GT(label.PrintedWidth(), 2 * one);
    label.SetSize({one * 1.5f, 20});
    label.SetShrinks(true);
    EXPECT_LT(label.PrintedHeight(), 2 * 40.0f) << "a text too large for its box gets smaller";
}

TEST(Texts, MarkupIsReadAndOtherBracketsStay)
{
    Host host;
    struct Case
    {
        const char *text, *printed;
    };
    const Case cases[] = {
        {"[b]bold[/b] [i]i[/i][u]u[/u][s]s[/s]", "bold ius"},
        {"x[sup]2[/sup][sub]small", "x2small"},
        {"[FFC467]amber[-] [ffc46780]faint[-] [80]half[FF]", "amber faint half"},
        {"[Smith] [name] [] [", "[Smith] [name] [] ["},
        {"[ffc467][Smith][-]", "[Smith]"},
        {"[1234567] [/x] [b", "[1234567] [/x] [b"},
        {"\xff\xfe broken \xe2\x82", "\uFFFD\uFFFD broken \uFFFD"},
        {"tab\there\r\nnext", "tab here\nnext"},
    };
    for (const Case& each : cases)
        EXPECT_EQ(FromCodePoints(LayOutText(each.text, {}).characters), each.printed);
    TextStyle plain;
    plain.markup = false;
    EXPECT_EQ(FromCodePoints(LayOutText("[b]name[/b]", plain).characters), "[b]name[/b]");

    const TextLayout coloured = LayOutText("a[ff0000]b[00ff00]c[-]d[-]e", {});
    const auto& letters = coloured.lines[0].letters;
    EXPECT_FALSE(letters[0].isColoured);
    EXPECT_EQ(letters[1].colour, (Colour{1, 0, 0, 1}));
    EXPECT_EQ(letters[2].colour, (Colour{0, 1, 0, 1}));
    EXPECT_EQ(letters[3].colour, (Colour{1, 0, 0, 1}));
    EXPECT_FALSE(letters[4].isColoured);
}

TEST(Texts, TypewritersPauseAtSentencesAndRunWhileTheGameStands)
{
    Host host;
    Label& label = MakeLabel("Ab. Cd", 400);
    auto& typewriter = label.object->Add<TypewriterEffect>();
    typewriter.charactersPerSecond = 10;
    typewriter.fadeIn = 0;
    typewriter.delayOnPeriod = 1;
    bool finished = false;
    typewriter.onFinished = [&] { finished = true; };
    SetTimeScale(0);
    typewriter.ResetToBeginning();
    host.Step(70); // 0.3 s of letters, a pause of 1 s, and 0.1 s of letters
    EXPECT_FALSE(finished);
    host.Step(12);
    EXPECT_TRUE(finished);
    EXPECT_FALSE(typewriter.IsActive());
}

TEST(Texts, FieldsKeepToTheirFilterAndLimit)
{
    Host host;
    Label& label = MakeLabel("", 300);
    auto& input = label.object->Add<TextInput>();
    input.characterLimit = 9;
    input.filter = [](const std::string&, char32_t character) { return character >= 0x20 && character < 0x7f; };
    int changes = 0, submits = 0;
    input.onChange = [&] { ++changes; };
    input.onSubmit = [&] { ++submits; };
    host.Step();
    host.Type("unheard");
    host.Step();
    EXPECT_EQ(input.Value(), "") << "nobody has tapped it yet";

    host.Click("label");
    host.Type("Mira 등불\n[b]Vance the third"); // pasted texts come the same way
    host.Step();
    EXPECT_EQ(input.Value(), "Mira [b]V");
    EXPECT_EQ(label.Text(), "Mira [b]V");
    for (const char* key : {"Left", "Left", "Backspace", "Home", "Delete", "Return"})
    {
        host.Key(key);
        host.Step();
    }
    EXPECT_EQ(input.Value(), "ira []V");
    EXPECT_EQ(changes, 3);
    EXPECT_EQ(submits, 1);
    host.Key("Escape");
    host.Step();
    EXPECT_FALSE(input.HasFocus());
}

} // namespace
