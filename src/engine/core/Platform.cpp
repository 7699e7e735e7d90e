// What kind of device the game runs on.

#include "engine/core/Engine.h"
#include "engine/core/World.h"

#include <cstdlib>
#include <random>
#include <sys/utsname.h>

namespace {

Platform platform = Platform::Desktop;

std::string RandomId()
{
    std::random_device source;
    std::string id;
    for (int i = 0; i < 32; ++i)
        id += "0123456789abcdef"[source() & 15];
    return id;
}

utsname SystemNames()
{
    utsname names{};
    uname(&names);
    return names;
}

} // namespace

Platform CurrentPlatform() { return platform; }
void SetPlatform(Platform newPlatform) { platform = newPlatform; }
bool BackKeyExists() { return platform != Platform::IPhone; }

std::string DeviceId()
{
    Settings& settings = GameSettings();
    if (!settings.Has("deviceId"))
        settings.SetText("deviceId", RandomId());
    return settings.GetText("deviceId");
}

static bool IsTraditionalChinese(std::string_view locale)
{
    auto isNamed = [locale](const char* part) { return locale.find(part) != std::string_view::npos; };
    return locale.starts_with("zh") && (isNamed("TW") || isNamed("HK") || isNamed("MO") || isNamed("Hant"));
}

std::string SystemLanguage()
{
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(variable); value && *value)
        {
            for (const char* known : {"ko", "ja", "zh"})
                if (StartsWith(value, known) && !IsTraditionalChinese(value))
                    return known;
            break; // the first that is set decides
        }
    return "en";
}

std::string DeviceModel() { return SystemNames().machine; }

std::string OperatingSystem()
{
    utsname names = SystemNames();
    return std::string(names.sysname) + " " + names.release;
}

std::string ApplicationVersion() { return LANTERN_VERSION; }

bool IsDebugBuild()
{
#ifdef LANTERN_CHECKED
    return true;
#else
    return false;
#endif
}

bool HasFocus() { return World::Get().HasFocus(); }

void QuitGame() { World::Get().Quit(); }

Settings& GameSettings()
{
    static Settings withoutGame;
    World* world = World::Current();
    return world ? world->settings : withoutGame;
}
