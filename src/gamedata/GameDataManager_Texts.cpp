#include "gamedata/GameDataManager.h"

#include "engine/core/Text.h"
#include "framework/ErrorLog.h"
#include "gamedata/GameDataHost.h"
#include "gamedata/KoreanParticles.h"
#include "gamedata/OriginalGameData_Language.h"

static const std::string& TextIn(const OriginalGameData_Language& row, eLanguages language)
{
    switch (language)
    {
    case eLanguages::ENGLISH:
        return row.English;
    case eLanguages::JAPANESE:
        return row.Japanese;
    case eLanguages::CHINESE_SIMPLIFIED:
        return row.Chinese_Simplified;
    default:
        return row.Korean;
    }
}

static void LogMissingKey(std::string_view key)
{
    ConsoleLogError("language data를 찾을 수 없음 - " + std::string(key));
}

std::string GameDataManager::GetText(std::string_view id, bool ifempty_returnnull) const
{
    if (const auto* row = languageDict.Get(id))
        return TextIn(**row, selectLanguage);
    return ifempty_returnnull ? "" : "language table notFound - " + std::string(id);
}

std::string GameDataManager::GetLanguageText(eLanguages language, std::string_view key, bool errorlog) const
{
    if (const auto* row = languageDict.Get(key))
        return TextIn(**row, language);
    if (errorlog)
        LogMissingKey(key);
    return {};
}

std::string GameDataManager::GetLanguageText(std::string_view key, bool errorlog, bool errorrt_null) const
{
    if (key.empty())
        return errorrt_null ? "" : "[null]";
    const auto* row = languageDict.Get(key);
    if (!row && errorlog)
        LogMissingKey(key);
    if (row && !TextIn(**row, selectLanguage).empty())
        return TextIn(**row, selectLanguage);
    return row && errorrt_null ? std::string() : std::string(key);
}

std::string GameDataManager::CheckAndSetLanguageStr(std::string_view text, bool ifnullreturnnonull) const
{
    return CheckAndSetLanguageStr(text, selectLanguage, ifnullreturnnonull);
}

std::string GameDataManager::CheckAndSetLanguageStr(std::string_view text, eLanguages language, bool) const
{
    const auto* row = languageDict.Get(text);
    if (!row)
        return std::string(text);

    static constexpr std::string_view kColumns[] = {"Korean", "English", "Japanese", "Chinese_Simplified"};
    const std::string& found = TextIn(**row, language);
    if (found.empty())
        return Format("notfound {0} : {1}", kColumns[static_cast<std::size_t>(language)], text);
    if (language != eLanguages::KOREAN)
        return found;
    return ReplaceAll(FixKoreanParticles(found), "{eviltowers}", ToText(GameDataHostNow().Chapter() - 1));
}
