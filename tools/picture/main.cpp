// Draws layouts and scenes of the game into PNG files, without a display.

#include "app/Register.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/scene/HostSteps.h"
#include "engine/scene/Layout.h"
#include "framework/Register.h"

#include <cstdio>
#include <cstring>

namespace {

constexpr const char* kUsage = R"(picture NAME [options] --out FILE.png    a layout, or a scene of the game
picture --all FOLDER [options]           every layout in every state, as NAME.png and NAME-state.png
picture --check                          names what is wrong in the files of all layouts

    --state NAME     one of the layout's states
    --size WxH       in pixels (720x1280)
    --steps FILE     what to do first: click, drag, key, type, wait, save (src/engine/scene/HostSteps.h)
    --moving         with movements that run by themselves
)";

struct Arguments
{
    std::string name, state, steps, out, all;
    int width = 720, height = 1280;
    bool moving = false, check = false;
};

bool Read(int count, char** words, Arguments& arguments)
{
    for (int i = 1; i < count; ++i)
    {
        const std::string_view word = words[i];
        const char* next = i + 1 < count ? words[i + 1] : nullptr;
        if (word == "--moving")
            arguments.moving = true;
        else if (word == "--check")
            arguments.check = true;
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
        else if (word != "--size" || std::sscanf(words[++i], "%dx%d", &arguments.width, &arguments.height) != 2)
            return false;
    }
    if (arguments.check)
        return true;
    return arguments.all.empty() ? !arguments.name.empty() && (!arguments.out.empty() || !arguments.steps.empty())
                                 : arguments.name.empty();
}

int Fail(const std::string& text)
{
    std::fprintf(stderr, "picture: %s\n", text.c_str());
    return 1;
}

int DrawOne(const Arguments& arguments)
{
    Host::Options options;
    options.drawing = true;
    options.width = arguments.width;
    options.height = arguments.height;
    Host host(options);
    if (Layouts::Exists(arguments.name))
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
    if (!arguments.steps.empty())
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

int DrawAll(Arguments arguments)
{
    std::error_code error;
    std::filesystem::create_directories(arguments.all, error);
    for (const std::string& name : Layouts::Names())
    {
        std::vector<std::string> states = Layouts::States(name);
        states.insert(states.begin(), "");
        for (const std::string& state : states)
        {
            arguments.name = name;
            arguments.state = state;
            arguments.out = arguments.all + "/" + name + (state.empty() ? "" : "-" + state) + ".png";
            if (int failure = DrawOne(arguments))
                return failure;
        }
    }
    return 0;
}

int CheckAll()
{
    RegisterFramework();
    Host host;
    int count = 0;
    for (const std::string& name : Layouts::Names())
        for (const std::string& fault : Layouts::Check(name))
        {
            std::printf("%s\n", fault.c_str());
            ++count;
        }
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
    GameFolders() = FindFolders(words[0]);
    RegisterGame();
    if (arguments.check)
        return CheckAll();
    return arguments.all.empty() ? DrawOne(arguments) : DrawAll(arguments);
}
