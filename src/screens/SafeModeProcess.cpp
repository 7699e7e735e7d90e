/*
 * Runs a short waiting scene between two loads. OnStart hides every view and starts a coroutine,
 * which shows at most one view chosen from the static values of SafeModeManager. It then drops the
 * cached pictures, gives free memory back and loads "ingame", so nothing here waits for the
 * player.
 */
#include "screens/SafeModeProcess.h"

#include "engine/core/Engine.h"
#include "engine/core/Memory.h"
#include "engine/draw/Atlas.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "framework/SoundManager.h"
#include "runstate/SafeModeManager.h"

#include <utility>

void SafeModeProcess::OnStart()
{
    for (Object* view : {View_InGame, View_Lobby, View_Tip, label_Tip->object, imageTipParent})
        view->SetActive(false);
    ShowPicture({});
    StartRoutine(coBack());
}

Routine SafeModeProcess::coBack()
{
    ShowView();
    co_await Seconds(0.1f);
    if (SafeModeManager::playIntroBGM)
        SoundManager::instance().PlayBGM("introbgm");
    co_await Seconds(0.3f);
    // This has to come before ReturnFreeMemory, which can give back only what has been released by
    // then.
    TheAtlas().Forget(); // the view's own picture comes back at once
    co_await Seconds(0.1f);
    ReturnFreeMemory(); // now that the pictures are gone
    LoadScene("ingame");
}

void SafeModeProcess::ShowView()
{
    const std::string &text = SafeModeManager::viewTextTip, &picture = SafeModeManager::viewImageTip;
    // The lobby wins over the loading text, and that wins over a tip. With none of them set, all
    // views stay hidden as OnStart left them.
    if (SafeModeManager::viewLobby)
        return View_Lobby->SetActive(true);
    if (SafeModeManager::viewLoadingText)
        return View_InGame->SetActive(true);
    if (text.empty() && picture.empty())
        return;
    View_Tip->SetActive(true);
    label_Tip->SetText(text);
    label_Tip2->SetText(text);
    (picture.empty() ? label_Tip->object : imageTipParent)->SetActive(true);
    // A key that ShowPicture doesn't know leaves imageTipParent on, with the text but without a
    // picture.
    ShowPicture(picture);
}

void SafeModeProcess::Describe(TypeBuilder<SafeModeProcess>& type)
{
    FIELDS(type, View_Lobby, View_InGame, View_Tip, label_Tip, label_Tip2, imageTipParent, texture_parrying,
           texture_parrying_projectile, texture_larva, texture_deamon, texture_zombiebomb, texture_firearrow,
           texture_ghostknight);
}

void RegisterSafeMode()
{
    RegisterComponent<SafeModeProcess>("SafeModeProcess");
    RegisterScene("SafeMode", [] { Instantiate("SafeModeProcess", &Canvas()); });
}
