/*
 * Offers the languages and carries out the choice. Show decides which buttons appear, labels them
 * and fits the background to their number. The button handlers all lead to Choose, which closes
 * the window, stores the setting, changes the language and then has the options window and the
 * lobby redraw themselves, if they exist.
 */
#include "frontend/WindowLanguage.h"

#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/ui/Label.h"
#include "framework/Localize.h"
#include "framework/WindowMessageBox.h"
#include "frontend/Lobby.h"
#include "frontend/WindowConfig_Lobby.h"
#include "gamedata/BuiltInFiles.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/StoryFiles.h"
#include "persistence/HiScores.h"
#include "runstate/Counting.h"
#include "runstate/RunData.h"

void WindowLanguage::Show(bool noGameData)
{
    using enum eLanguages;
    struct Choice
    {
        eLanguages language;
        Label* label;
        const char* name;
    };
    object->SetActive(true);
    int offered = 0;
    for (const Choice& choice :
         {Choice{KOREAN, label_Korean, "한국어"}, Choice{ENGLISH, label_English, "English"},
          Choice{JAPANESE, label_Japanese, "日本語"}, Choice{CHINESE_SIMPLIFIED, label_Chinese_Simplified, "中文"}})
    {
        // With noGameData the test ends at once and the run's player data are never read.
        // Otherwise Korean is always offered and the others need an entry in the list: one that
        // holds only ENGLISH gives two buttons.
        const bool isOffered = noGameData || choice.language == KOREAN ||
                               Contains(ReadRun()->playerData->value_addLanguageList, choice.language);
        choice.label->object->SetActive(isOffered);
        choice.label->SetText(
            noGameData ? choice.name : GameDataManager::Instance().GetLanguageText(choice.language, "language", true));
        offered += isOffered;
    }
    // Up to three buttons use the low background of 360; only all four need the 500, which is also
    // placed lower.
    const bool isTall = offered > 3;
    sprite_BG->SetHeight(isTall ? 500 : 360);
    sprite_BG->object->SetLocalY(isTall ? -67 : -17);
}

bool WindowLanguage::OnBackKey()
{
    object->SetActive(false);
    return true;
}

void WindowLanguage::Choose(eLanguages language)
{
    object->SetActive(false);
    // This leaves before anything is stored, so the former language stays. The language is used as
    // an index, so StoryScripts must keep the order of eLanguages.
    if (onDamagedGame && IsBuiltInFileDamaged(StoryScripts[static_cast<std::size_t>(language)].name))
        return WindowMessageBox::sInstance->Show(GameDataManager::Instance().GetText("text_language_damaged"));
    GameSettings().SetText("Language", LanguageName(language));
    // The comparison must stand before ChangeLanguage, while selectLanguage still names the former
    // language. Choosing the same one again keeps the rankings.
    if (GameDataManager::Instance().selectLanguage != language)
        HiScores::ForgetRankings(); // they name their players' titles in the language in which they were fetched
    ChangeLanguage(language);
    if (WindowConfig_Lobby::sInstance)
        WindowConfig_Lobby::sInstance->Refresh();
    if (Lobby::Instance)
        Lobby::Instance->OnChangeLanguage();
}

void WindowLanguage::Describe(TypeBuilder<WindowLanguage>& type)
{
    FIELDS(type, sprite_BG, label_Korean, label_English, label_Japanese, label_Chinese_Simplified);
    HANDLERS(type, OnClick_Korean, OnClick_English, OnClick_Japanese, OnClick_Chinese_Simplified);
}
