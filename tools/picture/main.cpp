// Draws layouts and scenes of the game into PNG files, without a display, and names what is wrong with them.

#include "Looks.h"
#include "Stories.h"
#include "app/Register.h"
#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/core/Host.h"
#include "engine/scene/HostSteps.h"
#include "engine/scene/Layout.h"
#include "framework/ConsoleManager.h"
#include "framework/Localize.h"
#include "frontend/UpdateGameDataManager.h"
#include "gamedata/GameDataManager.h"

#include <cstdio>
#include <functional>
#include <iostream>

namespace {

constexpr const char* kUsage = R"(picture NAME [options] --out FILE.png    a layout, or a scene of the game
picture --all FOLDER [options]           every layout in every state, as NAME.png and NAME-state.png
picture --check                          names what is wrong in the files of all layouts
picture --looks [options]                names texts that don't fit, and what a thumb can't press well

    --state NAME        one of the layout's states
    --size WxH          in pixels (720x1280)
    --steps FILE        what to do first: click, drag, key, type, wait, save (src/engine/scene/HostSteps.h)
    --steps -           the same as you write it, each line answered: plays any scene without a display
    --language NAME     captions in Korean, English, Japanese or Chinese_Simplified
    --moving            with movements that run by themselves
    --story             NAME is a knot of the stories, and the choices made: "moor_toll 2 1"; in English by itself
    --scene             the scene of that name, though a layout has it too
    --known             for a player who knows the game: nothing is asked, measured or taught first
    --cheats            with what developers have: the panel that changes a running journey
)";

struct Arguments
{
    std::string name, state, steps, out, all, language;
    int width = 720, height = 1280;
    bool moving = false, check = false, looks = false, scene = false, story = false, known = false, cheats = false;
};

bool Read(int count, char** words, Arguments& arguments)
{
    for (int i = 1; i < count; ++i)
    {
        const std::string_view word = words[i];
        const char* next = i + 1 < count ? words[i + 1] : nullptr;
        if (word == "--moving")
            arguments.moving = true;
        else if (word == "--scene")
            arguments.scene = true;
        else if (word == "--known")
            arguments.known = true;
        else if (word == "--cheats")
            arguments.cheats = true;
        else if (word == "--story")
            arguments.story = true;
        else if (word == "--check")
            arguments.check = true;
        else if (word == "--looks")
            arguments.looks = true;
        else if (word.substr(0, 2) != "--")
            arguments.name = word;
        else if (!next)
            return false;
        else if (word == "--state")
            arguments.state = words[++i];
        else if (word == "--steps")
            arguments.steps = words[++i];
        else if (word == "--out")
            arguments.out = words[++i];
        else if (word == "--all")
            arguments.all = words[++i];
        else if (word == "--language")
            arguments.language = words[++i];
        else if (word != "--size" || std::sscanf(words[++i], "%dx%d", &arguments.width, &arguments.height) != 2)
            return false;
    }
    if (arguments.check || arguments.looks || !arguments.all.empty())
        return arguments.name.empty();
    return !arguments.name.empty() && (!arguments.out.empty() || !arguments.steps.empty());
}

int Fail(const std::string& text)
{
    std::fprintf(stderr, "picture: %s\n", text.c_str());
    return 1;
}

Host::Options OptionsFor(const Arguments& arguments)
{
    Host::Options options;
    options.drawing = !arguments.looks;
    options.settingsInMemory = !arguments.scene || arguments.known; // else it is played on, as a player does
    options.width = arguments.width;
    options.height = arguments.height;
    return options;
}

void Speak(const std::string& language)
{
    if (language.empty())
        return;
    GameSettings().SetText("Language", language); // scenes go by it
    GameDataManager::Instance().LoadTextGameData();
    ChangeLanguage(LanguageNamed(language));
}

void SkipFirstStart()
{
    GameDataManager::Instance().LoadTextGameData();
    GameSettings().SetText("text_privacypolicy", GameDataManager::Instance().GetText("text_privacypolicy"));
    for (const char* seen : {"autoConfig", "firststart", "played_TutorialA", "played_TutorialB", "played_TutorialC_1",
                             "played_TutorialC_2", "played_TutorialC_3", "played_TutorialD"})
        GameSettings().SetInt(seen, 1);
}

// Does each line as it comes, and tells what couldn't be done.
void FollowInput(Host& host)
{
    std::string line;
    while (!host.HasQuit() && std::getline(std::cin, line))
    {
        const std::string fault = RunSteps(host, line);
        std::printf("%s\n", fault.empty() ? "done" : fault.c_str());
        std::fflush(stdout);
    }
}

int DrawOne(const Arguments& arguments)
{
    Host host(OptionsFor(arguments));
    Speak(arguments.story && arguments.language.empty() ? "English" : arguments.language);
    if (arguments.known)
        SkipFirstStart();
    if (arguments.cheats)
    {
        UpdateGameDataManager::allowsCheats = true;
        ConsoleManager::noCheat = false;
        GameSettings().SetInt("developer", 1);
    }
    if (arguments.story)
    {
        if (const std::string fault = TellStory(host, arguments.name); !fault.empty())
            return Fail(fault);
    }
    else if (!arguments.scene && Layouts::Exists(arguments.name))
    {
        Layouts::BuildPicture(arguments.name, arguments.state, !arguments.moving);
        host.Step(1, 0);
    }
    else
    {
        LoadScene(arguments.name);
        host.Step(2);
        if (CurrentScene() != arguments.name)
            return Fail("there is no layout and no scene named " + arguments.name);
    }
    if (arguments.steps == "-")
        FollowInput(host);
    else if (!arguments.steps.empty())
    {
        const auto steps = ReadFile(arguments.steps);
        const std::string fault = steps ? RunSteps(host, *steps) : "can't read it";
        if (!fault.empty())
            return Fail(arguments.steps + ": " + fault);
    }
    if (!arguments.out.empty() && !host.SavePicture(arguments.out))
        return Fail("can't save " + arguments.out);
    return 0;
}

void ForAllPictures(const std::function<void(const std::string& name, const std::string& state)>& call)
{
    for (const std::string& name : Layouts::Names())
    {
        call(name, "");
        for (const std::string& state : Layouts::States(name))
            call(name, state);
    }
}

int DrawAll(Arguments arguments)
{
    std::error_code error;
    std::filesystem::create_directories(arguments.all, error);
    int failures = 0;
    ForAllPictures([&](const std::string& name, const std::string& state) {
        arguments.name = name;
        arguments.state = state;
        arguments.out = arguments.all + "/" + name + (state.empty() ? "" : "-" + state) + ".png";
        failures += DrawOne(arguments);
    });
    return failures > 0;
}

int Print(const std::vector<std::string>& lines)
{
    for (const std::string& line : lines)
        std::printf("%s\n", line.c_str());
    return static_cast<int>(lines.size());
}

int CheckFiles()
{
    Host host;
    int count = 0;
    for (const std::string& name : Layouts::Names())
        count += Print(Layouts::Check(name));
    return count > 0;
}

int CheckLooks(const Arguments& arguments)
{
    int count = 0;
    ForAllPictures([&](const std::string& name, const std::string& state) {
        Host host(OptionsFor(arguments));
        Speak(arguments.language);
        Object* shown = Layouts::BuildPicture(name, state);
        if (Object* behind = shown->Child("behind"))
            behind->SetActive(false); // is looked at in its own turn
        host.Step(1, 0);
        std::vector<std::string> faults = FindPoorLooks();
        if (!faults.empty() && !state.empty())
            faults.insert(faults.begin(), name + " in the state " + state + ":");
        count += Print(faults);
    });
    return count > 0;
}

} // namespace

int main(int count, char** words)
{
    Arguments arguments;
    if (!Read(count, words, arguments))
    {
        std::fputs(kUsage, stderr);
        return 2;
    }
    GameFolders() = FindToolFolders(words[0]);
    if (arguments.scene)
        GameFolders().data = FindFolders(words[0]).data; // it can be played on
    RegisterGame();
    ConsoleManager::noCheat = true; // what players see
    if (arguments.check)
        return CheckFiles();
    if (arguments.looks)
        return CheckLooks(arguments);
    return arguments.all.empty() ? DrawOne(arguments) : DrawAll(arguments);
}
