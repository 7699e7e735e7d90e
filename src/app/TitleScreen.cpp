/*
 * Runs the opening menu, from loading its texts and music to leaving for a journey or a battle.
 * The buttons share Leave, which stores the chosen way in a static member and then loads the
 * scene, so the choice outlives this component. The registration at the end ties the handlers and
 * the message box to the scene.
 */
#include "app/TitleScreen.h"

#include "engine/core/Engine.h"
#include "framework/Localize.h"
#include "framework/SoundManager.h"
#include "framework/WindowManager.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"

void TitleScreen::OnStart()
{
    GameDataManager::Instance().LoadTextGameData();
    ChangeLanguage(LanguageAtStart());
    SoundManager::instance().Init();
    SoundManager::instance().PlayBGM("introbgm");
    buttonContinue->SetActive(GameSettings().GetInt("savedfile_autosave3") != 0);
}

static void Leave(TitleScreen::Way way, const char* scene)
{
    SoundManager::instance().PlaySoundOnce("ui_start");
    // Set before LoadScene, so the next scene finds the choice however soon it starts.
    TitleScreen::way = way;
    LoadScene(scene);
}

void TitleScreen::OnClick_Journey() { Leave(Way::NewJourney, "ingame"); }
void TitleScreen::OnClick_Continue() { Leave(Way::Continue, "ingame"); }

// Back replaces a way that was chosen earlier.
void TitleScreen::OnClick_Battle() { Leave(Way::Back, "battle"); }

bool TitleScreen::OnBackKey()
{
    WindowMessageBox& box = *WindowMessageBox::sInstance;
    box.Show_YesNo(GameDataManager::Instance().GetText("text_isquit"), QuitGame);
    box.AllowEscapeButton();
    return true;
}

void TitleScreen::Describe(TypeBuilder<TitleScreen>& type)
{
    FIELDS(type, buttonContinue);
    HANDLERS(type, OnClick_Journey, OnClick_Continue, OnClick_Battle);
}

void RegisterTitle()
{
    RegisterComponent<TitleScreen>("TitleScreen");
    RegisterScene("title", [] {
        Instantiate("TitleScreen", &Canvas());
        Object::Create("windows", &Canvas())->Add<WindowManager>().windows = {"WindowMessageBox"};
    });
}
