// Layout files and the classes that they fill.

#include "SourceFolder.h"
#include "TestFolder.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/scene/Layout.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

#include <fstream>
#include <gmock/gmock.h>

namespace fs = std::filesystem;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

// Handlers and wake-ups add to this one string, so it shows their order. SetUp empties it, because
// it outlives the single test.
std::string calls;
void Note(std::string_view what) { calls += std::string(what) + " "; }

// A badge that sits on a widget of the window.
class BadgeOfTest : public Component
{
public:
    // Filled from the widget "close.count": the name of the widget that carries the badge, a dot
    // and the name of the field.
    Label* count = nullptr;
    int limit = 0;
    void OnClick() { Note("badge"); }
    // Tells the layouts which fields and handlers there are. A name in a file that no class lists
    // is reported as a fault.
    static void Describe(TypeBuilder<BadgeOfTest>& type)
    {
        FIELDS(type, count, limit);
        HANDLERS(type, OnClick);
    }
};

class RowOfTest : public Component
{
public:
    Label* name = nullptr;
    void OnChoose(Object& sender) { Note("row:" + sender.Name()); }
    static void Describe(TypeBuilder<RowOfTest>& type)
    {
        FIELDS(type, name);
        HANDLERS(type, OnChoose);
    }
};

class WindowOfTest : public Component
{
public:
    Label* title = nullptr;
    // Filled from "rows[0]" and "rows[1]", each made from the layout RowOfTest; the number in
    // brackets is the place in the list.
    std::vector<RowOfTest*> rows;
    // Stays null: the layout names it under "without", which keeps Check from reporting it.
    Object* missing = nullptr;
    float speed = 0;
    void OnClose() { Note("close"); }
    static void Describe(TypeBuilder<WindowOfTest>& type)
    {
        FIELDS(type, title, rows, missing, speed);
        HANDLERS(type, OnClose);
    }
};

class LayoutFiles : public testing::Test
{
protected:
    // The files and the link to the pictures are in place before the host is made, which gets this
    // folder as its content. Check looks up the pictures that widgets name, so it needs the link.
    void SetUp() override
    {
        RegisterComponent<BadgeOfTest>("BadgeOfTest");
        RegisterComponent<RowOfTest>("RowOfTest");
        RegisterComponent<WindowOfTest>("WindowOfTest");
        fs::create_directories(folder / "scenes");
        fs::create_directory_symlink(SourceFolder() / "content/art", folder / "art");
        Write("RowOfTest", R"({"widgets": [
            {"name": "choose", "kind": "button", "at": [0, 0], "size": [300, 88], "piece": "button-normal",
             "calls": "OnChoose"},
            {"name": "name", "kind": "label", "parent": "choose", "at": [0, 0], "size": [200, 40], "sample": "Row"}]})");
        Write("WindowOfTest", R"({"values": {"speed": 2.5}, "without": ["missing"], "widgets": [
            {"name": "panel", "kind": "panel", "at": [0, 100], "size": [600, 600], "piece": "panel"},
            {"name": "title", "kind": "label", "parent": "panel", "at": [0, 250], "size": [500, 40], "sample": "Title"},
            {"name": "rows[0]", "kind": "object", "parent": "panel", "at": [0, 100], "template": "RowOfTest"},
            {"name": "rows[1]", "kind": "object", "parent": "panel", "at": [0, 0], "template": "RowOfTest",
             "with": {"name": {"fontSize": 40}}},
            {"name": "close", "kind": "button", "parent": "panel", "at": [0, -200], "size": [300, 88],
             "piece": "button-primary", "component": "BadgeOfTest", "values": {"limit": 3}, "calls": "OnClose"},
            {"name": "close.count", "kind": "label", "parent": "close", "at": [120, 30], "size": [40, 32]}],
            "states": {"late": {"close": {"shown": false}, "title": {"at": [0, 200]}}}})");
        Host::Options options;
        options.folders.content = folder;
        options.folders.cache = folder / "cache";
        host = std::make_unique<Host>(options);
        calls.clear();
    }
    void Write(const std::string& name, const std::string& text) const
    {
        // The stream is a temporary and closes at the end of this statement, so the text is
        // written out before a layout is read.
        std::ofstream(folder / "scenes" / (name + ".json")) << text;
    }

    // Has to stand before folder, which refers into it, and before host: members go in reverse
    // order, so the host ends before its folder does.
    TestFolder own;
    const fs::path& folder = own.path;
    std::unique_ptr<Host> host;
};

TEST_F(LayoutFiles, FillTheFieldsOfTheirClasses)
{
    // The file names no component, so the root gets the class registered under the layout's own
    // name.
    Object* root = Instantiate("WindowOfTest", nullptr);
    auto& window = *root->Get<WindowOfTest>();
    EXPECT_EQ(window.title, root->Find("title")->Get<Label>());
    EXPECT_FLOAT_EQ(window.speed, 2.5f);
    ASSERT_EQ(window.rows.size(), 2u);
    // Both rows come from one layout. The second sets 40 by its "with"; the first keeps the 28
    // that a label has when nothing is said.
    EXPECT_FLOAT_EQ(window.rows[0]->name->FontSize(), 28);
    EXPECT_FLOAT_EQ(window.rows[1]->name->FontSize(), 40);
    auto& badge = *root->Find("close")->Get<BadgeOfTest>();
    EXPECT_EQ(badge.limit, 3);
    EXPECT_EQ(badge.count, root->Find("close.count")->Get<Label>());
    // Places add up from parent to child: 100 for the panel and 250 for the title.
    EXPECT_EQ(root->Find("title")->Position(), Vec3(0, 350));
    EXPECT_EQ(window.title->Text(), "") << "sample texts are for pictures only";
    EXPECT_THAT(Layouts::Check("WindowOfTest"), ElementsAre());
}

TEST_F(LayoutFiles, ButtonsCallTheNearestHandler)
{
    Instantiate("WindowOfTest", nullptr);
    host->Step();
    EXPECT_TRUE(host->Click("rows[1]/choose"));
    EXPECT_EQ(calls, "row:choose ");
    calls.clear();
    EXPECT_TRUE(host->Click("close"));
    // OnClose is looked for upward from the button: the badge has none, so the window gets it,
    // after the badge's own OnClick.
    EXPECT_EQ(calls, "badge close ") << "the button's own component hears of the click too";
}

TEST_F(LayoutFiles, StatesChangeWhatStands)
{
    Object* root = Instantiate("WindowOfTest", nullptr);
    // A state changes the widgets that stand and doesn't build them anew, so this text has to
    // outlast it.
    root->Get<WindowOfTest>()->title->SetText("written by code");
    EXPECT_TRUE(Layouts::ShowState(*root, "late"));
    EXPECT_FALSE(root->Find("close")->IsActive());
    // 100 for the panel and 200 from the state, in place of the 250 of the layout.
    EXPECT_EQ(root->Find("title")->Position(), Vec3(0, 300));
    EXPECT_EQ(root->Get<WindowOfTest>()->title->Text(), "written by code");
    EXPECT_TRUE(Layouts::ShowState(*root, ""));
    EXPECT_TRUE(root->Find("close")->IsActive());
    EXPECT_FALSE(Layouts::ShowState(*root, "no such state"));
}

TEST_F(LayoutFiles, AClassWithoutItsWidgetsIsNamedAndDoesntStart)
{
    struct Needy : Component
    {
        Label* title = nullptr;
        // Would go through a null pointer, as the file says "titel" and title stays unfilled. The
        // component must therefore not be woken.
        void OnCreate() override { title->SetText("x"); }
        static void Describe(TypeBuilder<Needy>& type) { FIELDS(type, title); }
    };
    RegisterComponent<Needy>("NeedyOfTest");
    Write("Needy", R"({"component": "NeedyOfTest", "widgets": [{"name": "titel", "kind": "label", "at": [0, 0]}]})");
    LogCapture log;
    Instantiate("Needy", nullptr);
    host->Step();
    EXPECT_EQ(log.Count("Needy: the layout has nothing for NeedyOfTest::title"), 1) << log.Text();
}

// An installed game ends there with a message.
TEST_F(LayoutFiles, AListWithAGapIsDamaged)
{
    struct House : Component
    {
        std::vector<Label*> doors;
        void OnCreate() override
        {
            for (Label* door : doors)
                door->SetText("open");
        }
        static void Describe(TypeBuilder<House>& type) { FIELDS(type, doors); }
    };
    RegisterComponent<House>("HouseOfTest");
    std::string damaged;
    onDamagedGame = [&](const std::filesystem::path& file) { damaged = file; };
    // doors[1] follows on doors[0] and is in order; doors[2] leaves place 1 empty, which OnCreate
    // would run into. The good one goes first, as damaged isn't emptied between the rounds.
    for (const char* second : {"doors[1]", "doors[2]"})
    {
        Write("House", std::string(R"({"component": "HouseOfTest", "widgets": [
            {"name": "doors[0]", "kind": "label", "at": [0, 0]}, {"name": ")") +
                           second + R"(", "kind": "label", "at": [0, 0]}]})");
        // The file has changed under the same name, so what was read before has to be dropped.
        Layouts::Reread();
        LogCapture log;
        Instantiate("House", nullptr);
        EXPECT_EQ(damaged, second == std::string("doors[1]") ? "" : "House.json") << log.Text();
    }
    // The hook holds a reference to the local damaged and must not outlive it.
    onDamagedGame = {};
}

TEST_F(LayoutFiles, OfASceneFindEachOtherBeforeAnyOfThemWakes)
{
    struct Part : Component
    {
        // Filled from "values" with the name of another layout of the scene, not of a widget.
        Part* other = nullptr;
        void OnCreate() override { Note(object->Name() + (other ? " with " + other->object->Name() : " alone")); }
        void OnStart() override { Note("starts"); }
        static void Describe(TypeBuilder<Part>& type) { FIELDS(type, other); }
    };
    RegisterComponent<Part>("PartOfTest");
    const char* widgets = R"("widgets": [{"name": "ground", "kind": "object", "at": [0, 0]}])";
    Write("One", std::string(R"({"component": "PartOfTest", "values": {"other": "Two"}, )") + widgets + "}");
    Write("Two", std::string(R"({"component": "PartOfTest", "values": {"other": "One"}, )") + widgets + "}");
    Write("village.scene", R"({"scene": "village", "parts": ["One", "Two"]})");
    LoadScene("village");
    host->Step(2);
    EXPECT_EQ(CurrentScene(), "village");
    // One knows Two in its OnCreate although it is listed first, so both are made and joined
    // before either wakes. The OnStart calls follow after both.
    EXPECT_EQ(calls, "One with Two Two with One starts starts ");
}

TEST_F(LayoutFiles, FaultsAreNamedWithFileAndWidget)
{
    struct Case
    {
        // right is a piece of the good file, wrong is put in its place, and fault is part of the
        // message expected for it.
        const char *wrong, *right, *fault;
    };
    const Case cases[] = {
        {R"("titel")", R"("title")", "has no widget \"title\"; did you mean \"titel\"?"},
        {R"([])", R"(["missing"])", "the layout: has nothing for WindowOfTest::missing"},
        {R"("OnClos")", R"("OnClose")", "close: nobody has the handler OnClos"},
        {R"("piec")", R"("piece")", "panel: there is no field \"piec\"; did you mean \"piece\"?"},
        {R"("penal"})", R"("panel"})", "panel: there is no picture \"penal\""},
        {R"("RowsOfTest")", R"("RowOfTest")", "rows[0]: there is no layout \"RowsOfTest\""},
        {R"("limits")", R"("limit")", "close: nobody has a field limits for this value"},
        {R"("buton")", R"("button")", "close: there is no kind \"buton\"; did you mean \"button\"?"},
        {R"("widgets" [)", R"("widgets": [)", "parse error"},
    };
    const std::string good = *ReadFile(folder / "scenes/WindowOfTest.json");
    for (const Case& each : cases)
    {
        std::string text = good;
        // Changes the first place where right stands, in a fresh copy of the good text, so faults
        // don't add up. If right weren't in the file, replace would throw.
        text.replace(text.find(each.right), std::string_view(each.right).size(), each.wrong);
        Write("WindowOfTest", text);
        Layouts::Reread();
        LogCapture quiet;
        const auto faults = Layouts::Check("WindowOfTest");
        // One wrong word can bring several faults, so it is enough that one of them fits.
        EXPECT_THAT(faults, Contains(AllOf(StartsWith("WindowOfTest: "), HasSubstr(each.fault)))) << each.wrong;
    }
    LogCapture log;
    EXPECT_EQ(Instantiate("NoSuchLayout", nullptr), nullptr);
    EXPECT_EQ(log.Count("NoSuchLayout"), 1);
}

TEST_F(LayoutFiles, OfTheGameHaveNoFaults)
{
    Host::Options options;
    options.folders.content = SourceFolder() / "content";
    // Without this the new host would be made while the old one still stands, as the assignment
    // below drops the old one last.
    host.reset();
    host = std::make_unique<Host>(options);
    for (const std::string& name : Layouts::Names())
        EXPECT_THAT(Layouts::Check(name), ElementsAre()) << name;
    // With no layouts found the loop would check nothing and pass; this line keeps that from going
    // unnoticed.
    EXPECT_GT(Layouts::Names().size(), 60u);
}

} // namespace
