/*
 * Plays tiny compiled ink stories, written out as JSON in the tests, and compares what is said and
 * offered with the expected text. Json wraps elements and knots into a whole story, Load expects
 * it to be readable, Passage runs it up to the next choice, and Played chooses in turn. Other
 * tests step a story by hand to see when game functions are called, where it stands and what a
 * snapshot holds. The last ones feed in damaged text, which must be refused or still be playable.
 */
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/story/Story.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <stdexcept>

namespace {
// A story from the elements of its first container and from its knots. Single quotes stand for double ones.
std::string Json(const std::string& elements, const std::string& knots = "", const std::string& lists = "")
{
    // Another entry follows knots, so it has to end in a comma; lists must not. The global
    // declaration gives each story gold with 7 and name with Mira, on which later tests rely. As
    // each single quote is turned into a double one, no text in a story can contain one.
    return ReplaceAll("{'inkVersion':21,'root':[[" + elements + ",'done',null],'done',{" + knots +
                          "'global decl':['ev',7,{'VAR=':'gold'},'^Mira',{'VAR=':'name'},'/ev','end',null]}]," +
                          "'listDefs':{" + lists + "}}",
                      "'", "\"");
}

std::unique_ptr<Story> Load(const std::string& json)
{
    std::string error;
    auto story = Story::Load(json, "test", &error);
    EXPECT_TRUE(story) << error;
    return story;
}

// Reads up to the point where a choice is due or the story is over. Offered choices follow the
// text in brackets, without a line break.
std::string Passage(Story& story)
{
    std::string text;
    while (story.CanContinue())
        text += story.Continue();
    for (const StoryChoice& choice : story.Choices())
        text += "[" + choice.text + "]";
    return text;
}

// All that is said and offered when these are chosen in turn.
std::string Played(const std::string& json, const std::vector<int>& chosen = {})
{
    auto story = Load(json);
    if (!story)
        return "";
    std::string text = Passage(*story);
    for (int choice : chosen)
    {
        EXPECT_TRUE(story->Choose(choice)) << text;
        text += Passage(*story);
    }
    return text;
}

TEST(Story, EndsLinesWhereTheFormatSaysSo)
{
    const std::string functions = "'say':['\\n','^word','\\n','\\n',null],'hush':['\\n','^ ','\\n',null],"
                                  "'join':['<>','^ ',null],'quote':['ev','str','ev',{'f()':'say'},'out','/ev','/str',"
                                  "'/ev','~ret',null],";
    // Breaks around a function's output are dropped, so say gives a word b. Glue takes the break
    // before it and the one after it: one, break, glue, two is onetwo. Breaks at the start count
    // only after some text, and an empty text is enough for that, as the fifth case shows against
    // the fourth.
    const std::pair<std::string, std::string> cases[] = {
        {"'^one','\\n','^two','\\n'", "one\ntwo\n"},
        {"'^one','\\n','<>','^two','\\n'", "onetwo\n"},
        {"'^one ','\\n','^ ','<>','\\n','^ \\ttwo ','\\n','\\n','^three'", "one two\nthree"},
        {"'\\n','^\\n one\\n\\n','\\n','^two\\n'", "one\ntwo\n"},
        {"'^','\\n','^one','\\n'", "\none\n"},
        {"'^a ','ev',{'f()':'say'},'out','/ev','^ b','\\n'", "a word b\n"},
        {"'^a','\\n','ev',{'f()':'hush'},'pop','/ev','^b','\\n'", "a\nb\n"},
        {"'^a','\\n','^ ','ev',{'f()':'join'},'pop','/ev','^b','\\n'", "ab\n"},
        {"'^a','\\n','ev',{'f()':'quote'},'pop','/ev','^b','\\n'", "a\nb\n"},
        {"'ev','str','^x','\\n','<>','^y','/str','out','/ev','^z','\\n'", "xyz\n"},
        {"'^a','#','^tag','/#','\\n','#','^next','/#','^b','\\n',{'#':'old'},'^c','\\n'", "a\nb\nc\n"},
        {"'#','^tag','/#','\\n','^a','\\n'", "a\n"},
    };
    for (const auto& [elements, said] : cases)
        EXPECT_EQ(Played(Json(elements, functions)), said) << elements;
}

TEST(Story, Computes)
{
    const std::string lists = "'metal':{'tin':1,'iron':2,'gold':4},'colour':{'red':1,'blue':2},"
                              "'twin':{'a':1,'b':1,'c':2}";
    // Whole numbers are divided towards zero: -7 by 2 is -3 with -1 left, while FLOOR of -1.5 is
    // -2. Adding 1 to a list moves each entry to the name with the next value: tin becomes iron,
    // but iron would be 3, which has no name, and drops out. Both a and b of twin become c,
    // printed once. tin and gold aren't >= iron, because their smallest is below it.
    const std::pair<std::string, std::string> cases[] = {
        {"-7,2,'/'", "-3"},
        {"-7,2,'%'", "-1"},
        {"7,2.0,'/'", "3.5"},
        {"3.0,1,'+'", "4"},
        {"'3.5f',1,'+'", "4.5"},
        {"0.1,0.2,'+'", "0.30000000000000004"},
        {"100000.0,10000000.0,'*'", "1000000000000"},
        {"2,10,'POW'", "1024"},
        {"-1.5,'FLOOR'", "-2"},
        {"-1.5,'INT'", "-1"},
        {"true,2,'+'", "3"},
        {"true,1,'=='", "true"},
        {"'^5',5,'=='", "true"},
        {"'^ab','^','?'", "true"},
        {"'^',0.0,'||','!'", "true"},
        {"{'^->':'0'},{'^->':'0'},'=='", "true"},
        {"{'list':{'metal.gold':4,'metal.tin':1}},{'list':{'colour.red':1}},'+'", "red, tin, gold"},
        {"{'list':{'metal.tin':1,'metal.iron':2}},1,'+'", "iron"},
        {"{'list':{'metal.tin':1}},{'list':{'metal.iron':2}},'<'", "true"},
        {"{'list':{'metal.tin':1,'metal.gold':4}},{'list':{'metal.iron':2}},'>='", "false"},
        {"{'list':{}},{'list':{'metal.tin':1}},'<='", "true"},
        {"{'list':{'metal.tin':1}},'LIST_INVERT'", "iron, gold"},
        {"{'list':{'metal.tin':1}},{'list':{'metal.tin':1}},'-','LIST_ALL'", "tin, iron, gold"},
        {"{'VAR?':'tin'},{'VAR?':'metal.gold'},'+','LIST_MAX'", "gold"},
        {"{'list':{},'origins':['metal']},'LIST_ALL',2,9,'range'", "iron, gold"},
        {"'^metal',2,'listInt'", "iron"},
        {"{'list':{'twin.a':1,'twin.b':1}},1,'+'", "c"},
    };
    for (const auto& [code, printed] : cases)
        EXPECT_EQ(Played(Json("'ev'," + code + ",'out','/ev'", "", lists)), printed) << code;
}

TEST(Story, DrawsTheSameNumbersEverywhere)
{
    // 16807 * 1, then 16807 * (1 + 16807) mod 2147483647, each mod 100.
    EXPECT_EQ(Played(Json("'ev',1,'srnd','pop',0,99,'rnd','out','/ev','^ ','ev',0,99,'rnd','out','/ev'")), "7 56");

    // The visit count and the 4 go into seq, which draws without repeating: each four visits in a
    // row give 0 to 3 once, in some order. Sorting takes that order out of the comparison.
    auto story = Load(Json("'done'", "'pick':['ev','visit',4,'seq','out','/ev',{'#f':1}],"));
    for (int round = 0; round < 3; ++round)
    {
        std::string drawn;
        for (int i = 0; i < 4; ++i)
        {
            story->GoToKnot("pick");
            drawn += Passage(*story);
        }
        std::ranges::sort(drawn);
        EXPECT_EQ(drawn, "0123");
    }
}

TEST(Story, OffersChoices)
{
    // A once-only one with a text for both, one that needs gold, a sticky one, and a hidden one for when all are gone.
    const std::string inn = "'inn':['^Inn','\\n','ev','str','^Eat','/str','str','^ bread','/str','/ev',"
                            "{'*':'inn.eat','flg':22},'ev','str','^Bribe','/str',{'VAR?':'gold'},8,'>=','/ev',"
                            "{'*':'inn.bribe','flg':5},{'*':'inn.leave','flg':8},{'eat':['^Eaten','\\n',"
                            "{'->':'inn'},{'#f':1}],'bribe':['done',null],'leave':['^Out ','ev','turn','out','/ev',"
                            "'\\n','done',null]}],";
    // With 7 gold the bribe isn't offered. After the bread has been eaten no visible choice is
    // left, so the hidden one is taken by itself, and turn prints 1 for the one choice made.
    EXPECT_EQ(Played(Json("{'->':'inn'}", inn), {0}), "Inn\n[Eat bread]Eaten\nInn\nOut 1\n");

    auto story = Load(Json("{'->':'inn'}", inn));
    EXPECT_TRUE(story->SetGlobal("gold", 8));
    EXPECT_FALSE(story->Choose(0)) << "before the passage has been told";
    EXPECT_EQ(Passage(*story), "Inn\n[Eat bread][Bribe]");
    EXPECT_FALSE(story->Choose(2));
    EXPECT_FALSE(story->Choose(-1));
}

TEST(Story, RunsThreadsAndTunnelsWithTheirOwnVariables)
{
    // Each thread asks about its own number; the tunnel inside returns into the thread.
    const std::string knots = "'ask':[{'temp=':'n'},{'->t->':'hum'},'ev','str','^Take ','ev',{'VAR?':'n'},'out','/ev',"
                              "'/str','/ev',{'*':'ask.taken','flg':4},'done',{'taken':['^Took ','ev',{'VAR?':'n'},"
                              "'out','/ev','\\n','done',null]}],'hum':['^Hum','\\n','ev','void','/ev','->->',null],";
    // Both threads pass through hum before they offer their choice, so Hum comes twice before the
    // question. The choice with number 1 belongs to the second thread and still finds its n, 2.
    EXPECT_EQ(
        Played(Json("'ev',1,'/ev','thread',{'->':'ask'},'ev',2,'/ev','thread',{'->':'ask'},'^Well?','\\n'", knots),
               {1}),
        "Hum\nHum\nWell?\n[Take 1][Take 2]Took 2\n");
}

TEST(Story, CallsGameFunctionsOnceAndInOrder)
{
    auto story =
        Load(Json("'^one','\\n','ev',3,{'x()':'Pay','exArgs':1},'pop','/ev','^two ','ev',{'x()':'Rich','exArgs':0},"
                  "'out','/ev','\\n','ev','^a',0.3,{'x()':'Name','exArgs':2},'out','/ev','\\n',"
                  "'ev',{'x()':'Own','exArgs':0},'out','/ev'",
                  "'Own':['^own',null],"));
    // Four functions are called, but the story has a knot Own to fall back on, so three are
    // missing.
    ASSERT_EQ(story->MissingFunctions().size(), 3u);
    std::string calls;
    story->Bind("Pay", [&](int gold) { calls += Format("pay {0};", gold); });
    story->Bind("Rich", [&] { return (calls += "rich;").size() > 0; });
    story->Bind("Name", [&](std::string text, float number) { return text + ToText(number) + "\n<b>"; });
    EXPECT_TRUE(story->MissingFunctions().empty());

    // The end of a line is certain only once it is known that no glue follows, so the story reads
    // ahead. It has to stop before Pay, or the game would pay before the player has seen this
    // line.
    EXPECT_EQ(story->Continue(), "one\n");
    EXPECT_EQ(calls, "") << "looking ahead calls nothing";
    EXPECT_EQ(story->Continue(), "two 1\n");
    EXPECT_EQ(calls, "pay 3;rich;");
    EXPECT_EQ(Passage(*story), "a0.3\n<b>\nown");
}

TEST(Story, StaysUsableAfterAnError)
{
    // A jump to its own beginning and functions that call themselves would run for ever, so they
    // have to be stopped with a fault. The plus, the tunnel's return and the end of a text find
    // nothing to work on.
    const std::pair<std::string, std::string> cases[] = {
        {"{'->':'nowhere'}", "nowhere leads nowhere"},
        {"'ev',{'VAR?':'silver'},'out','/ev'", "there is no variable silver"},
        {"'ev',{'x()':'Missing','exArgs':0},'out','/ev'", "the game has no function Missing"},
        {"'ev',1,0,'/','out','/ev'", "a division by zero"},
        {"{'->':'bad.0'}", "the story does not come to an end here"},
        {"'ev',{'f()':'bad'},'/ev'", "the story does not come to an end here"},
        {"'ev','<>',{'f()':'bad'},'/ev'", "the story does not come to an end here"},
        {"'ev','+','/ev'", "a value is missing"},
        {"'->->'", "a value is missing"},
        {"'/str'", "a text ends that never began"},
    };
    for (const auto& [elements, fault] : cases)
    {
        auto story = Load(Json("'done'", "'bad':['^Before','\\n'," + elements + ",null],'good':['^Good','\\n',null],"));
        LogCapture log;
        story->GoToKnot("bad");
        EXPECT_TRUE(StartsWith(Passage(*story), "Before")); // glue may take its line break
        EXPECT_EQ(log.Count("story test, knot bad, at bad."), 1) << log.Text();
        EXPECT_EQ(log.Count(fault), 1) << log.Text();
        EXPECT_FALSE(story->CanContinue());
        EXPECT_TRUE(story->GoToKnot("good"));
        EXPECT_EQ(Passage(*story), "Good\n");
    }
}

TEST(Story, SurvivesTheFunctionsOfTheGame)
{
    auto story = Load(Json("'done'", "'throws':['ev',{'x()':'Throw','exArgs':0},'pop','/ev',null],'greedy':['ev',1,"
                                     "{'x()':'Take','exArgs':2000000000},'pop','/ev',null],'good':['^Good',null],"));
    story->Bind("Throw", [] { throw std::runtime_error("lost"); });
    // Two billion arguments are announced but one value is there. The lack has to be noticed
    // before room is made for all of them.
    story->BindAny("Take", 2'000'000'000, [](const std::vector<StoryValue>&) { return StoryValue(); });
    story->GoToKnot("throws");
    // The exception goes through Continue to the caller, and the next GoToKnot has to work
    // nevertheless.
    EXPECT_THROW(story->Continue(), std::runtime_error);
    LogCapture log;
    EXPECT_TRUE(story->GoToKnot("greedy"));
    Passage(*story);
    EXPECT_EQ(log.Count("a value is missing"), 1);
    EXPECT_TRUE(story->GoToKnot("good"));
    EXPECT_EQ(Passage(*story), "Good");
}

TEST(Story, TellsWhereItStands)
{
    auto story = Load(Json("'^Start','\\n',{'->':'a'}", "'a':['^A','\\n','^AA','\\n',{'->':'b.inner'},null],"
                                                        "'b':['done',{'inner':['^B','\\n',null]}],"));
    EXPECT_TRUE(story->HasKnot("b") && story->HasKnot("b.inner"));
    EXPECT_FALSE(story->HasKnot("c") || story->HasKnot("") || story->HasKnot("0"));
    EXPECT_FALSE(story->GoToKnot("c"));
    EXPECT_EQ(story->Continue(), "Start\n") << "asking has moved nothing";
    story->GoToKnot("a");
    // Each round adds the line, the knot it was said in and the knot where the story stands. AA is
    // followed by a twice, although the jump to b.inner comes next; B is followed by b and then by
    // an empty name. The inner part is reported as knot b.
    std::string trail = story->CurrentKnot();
    while (story->CanContinue())
    {
        trail += story->Continue();
        trail += story->LineKnot();
        trail += story->CurrentKnot();
    }
    EXPECT_EQ(trail, "aA\naaAA\naaB\nb") << "after its last line it stands nowhere";
}

TEST(Story, TakesSnapshotsOfEverything)
{
    // A roll prints three things that a snapshot must hold: gold, raised by 1 each time, a random
    // number and the count of visits. After Restore the same second and third texts come again.
    auto story =
        Load(Json("'done'", "'roll':['ev',{'VAR?':'gold'},1,'+',{'VAR=':'gold','re':true},{'VAR?':'gold'},'out',"
                            "'^ ','out',1,1000000,'rnd','out','^ ','out',{'CNT?':'roll'},'out','/ev',{'#f':1}],"));
    const auto roll = [&] {
        story->GoToKnot("roll");
        return Passage(*story);
    };
    roll();
    const Story::Snapshot before = story->Save();
    const std::string second = roll(), third = roll();
    EXPECT_NE(second, third);
    EXPECT_TRUE(story->Restore(before));
    EXPECT_EQ(roll(), second);
    EXPECT_EQ(roll(), third);

    story->Reset();
    EXPECT_EQ(story->GetGlobal("gold"), StoryValue(7));
    EXPECT_EQ(story->GetGlobal("name"), StoryValue("Mira"));
    EXPECT_FALSE(Load(Json("'done'"))->Restore(before)) << "it belongs to another story";
}

TEST(Story, RefusesWhatIsNoStory)
{
    const std::string deep(100'000, '[');
    // 100,000 nested lists or objects could exhaust the stack of a reader that recurses, so the
    // depth has to be limited. The last text is 65 MiB of blanks and is refused for its size.
    const std::pair<std::string, std::string> cases[] = {
        {"", "expected a value"},
        {"[]", "no compiled story"},
        {"{\"save\":1}", "no compiled story"},
        {ReplaceAll(Json("'done'"), "21", "22"), "version"},
        {Json("'dance'"), "\"dance\" is no command"},
        {Json("{'jump':'a'}"), "none of the story's elements"},
        {"{\"inkVersion\":21,\"root\":" + deep, "nesting"},
        {"{\"inkVersion\":21,\"root\":" + ReplaceAll(deep, "[", "{\"a\":"), "nesting"},
        {std::string(65 << 20, ' '), "bytes are more than a story can have"},
    };
    for (const auto& [text, fault] : cases)
    {
        LogCapture log;
        std::string error;
        EXPECT_FALSE(Story::Load(text, "test", &error));
        EXPECT_NE(error.find(fault), error.npos) << error;
        EXPECT_EQ(log.Count("story test can't be played"), 1) << log.Text();
    }
}

// Whatever a damaged file says, loading it fails with one line in the log or gives a story that can be played.
TEST(Story, SurvivesDamage)
{
    const std::string whole =
        Json("'^a ','ev',{'f()':'f'},'out','/ev','\\n','ev','str','^x','/str','/ev',"
             "{'*':'k','flg':20},'thread',{'->':'k'},'<>','^b'",
             "'f':[{'temp=':'n'},'ev',{'list':{'l.i':1}},1,'+','/ev','~ret',null],"
             "'k':[['ev','visit',2,'seq','/ev',{'->':'.^.s','c':true},{'s':['\\n',null],'#f':5}],null],",
             "'l':{'i':1,'j':2}");
    const auto play = [](const std::string& json) {
        LogCapture log;
        auto story = Story::Load(json, "test");
        EXPECT_EQ(log.Count("can't be played"), story ? 0 : 1);
        // Three passages at most. Choose may fail here, as a damaged story need not offer a
        // choice.
        for (int i = 0; story && i < 3; ++i)
        {
            Passage(*story);
            story->Choose(0);
        }
    };
    // At each byte the story is tried in six ways: cut off before it, with one of four bits
    // flipped, and with the byte left out. The digit 1 thus becomes 0, 3, an exclamation mark or a
    // byte beyond ASCII.
    for (std::size_t length = 0; length < whole.size(); ++length)
    {
        play(whole.substr(0, length));
        for (int bit : {0, 1, 4, 7})
        {
            std::string flipped = whole;
            flipped[length] = static_cast<char>(flipped[length] ^ (1 << bit));
            play(flipped);
        }
        play(whole.substr(0, length) + whole.substr(length + 1));
    }
}
} // namespace
