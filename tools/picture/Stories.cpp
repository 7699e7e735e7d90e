#include "Stories.h"

#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/core/Text.h"
#include "engine/ui/Widget.h"
#include "framework/WindowManager.h"
#include "gamedata/GameDataManager.h"
#include "runstate/UserDataManager.h"
#include "story/Window_StoryEncounter.h"

#include <algorithm>

std::string TellStory(Host& host, const std::string& way)
{
    GameDataManager::Instance().AllLoadGameDataTable(true);
    static UserDataManager run; // the window asks it as long as it is there
    run.Init();
    RegisterScene("story", [] {
        Object::Create("windows", &Canvas())->Add<WindowManager>().windows = {"Window_StoryEncounter"};
    });
    LoadScene("story");
    host.Step(2);
    Window_StoryEncounter& window = *Window_StoryEncounter::sInstance;
    const std::vector<std::string> words = Split(way, " ");
    if (!window.HasStoryEncounter(words[0]))
        return "there is no story " + words[0];
    window.Show(words[0], {});
    for (std::size_t i = 1; i < words.size(); ++i)
    {
        host.Step(300);
        window.OnClickButton(static_cast<std::size_t>(std::clamp(ParseInt(words[i]), 1, 4) - 1));
    }
    host.Step(300);
    return "";
}
