#include "gamedata/GameVersion.h"

#include "engine/core/Engine.h"
#include "gamedata/GameDataManager.h"
#include "runstate/ExploreState.h"

std::string UpdateServer() { return GameSettings().GetText("UpdateServer"); }

static std::string LastPart(std::string address)
{
    if (EndsWith(address, "/"))
        address.pop_back();
    const std::size_t slash = address.rfind('/');
    return slash == std::string::npos ? "<unknown_path>" : address.substr(slash + 1);
}

const std::string& GetAllVerStr(bool refresh)
{
    std::string& startVer = Explore().startVer;
    if (refresh || startVer.empty())
        startVer = ApplicationVersion() + ";" + GameDataManager::Instance().GetLastedDataVer() + ";" +
                   LastPart(UpdateServer());
    return startVer;
}
