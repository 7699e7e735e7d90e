#include "gamedata/NameList.h"

#include "gamedata/GameDataManager.h"

void AddName(std::string& names, std::string_view name, std::string_view comma)
{
    const eLanguages language = GameDataManager::Instance().selectLanguage;
    if (language == eLanguages::JAPANESE || language == eLanguages::CHINESE_SIMPLIFIED)
        comma = "、";
    if (!names.empty())
        names += comma;
    names += name;
}
