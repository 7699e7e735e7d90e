/*
 * Appends a name to a list held as one string, with a separator that depends on the language
 * selected at that moment.
 */
#include "gamedata/NameList.h"

#include "gamedata/GameDataManager.h"

void AddName(std::string& names, std::string_view name)
{
    const eLanguages language = GameDataManager::Instance().selectLanguage;
    const bool hasOwnComma = language == eLanguages::JAPANESE || language == eLanguages::CHINESE_SIMPLIFIED;
    // The first name gets no separator, so the caller has to start with an empty string.
    if (!names.empty())
        names += hasOwnComma ? "、" : ", ";
    names += name;
}
