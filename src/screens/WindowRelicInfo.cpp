/*
 * Shows one relic and passes the player's answer to the callbacks given by the caller. Both Show
 * methods set the same state (inbattle, playdata and the two actions) before they fill the window,
 * and the click handlers then go by inbattle. In a battle the yes and no handlers close the window
 * themselves; on the map they only run the callback, and closing is left to Hide().
 */
#include "screens/WindowRelicInfo.h"

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/UserDataManager.h"
#include "screens/RelicManager.h"

#include <utility>

static bool IsForBattle(std::string_view id)
{
    const auto row = GameDataManager::Instance().GetRelic(id, false);
    return row && (row->inBattle || !row->callBattleSlotID.empty());
}

// A null playdata passes: only a relic whose IsAble() is false fails here.
bool WindowRelicInfo::IsUsable() const { return !playdata || playdata->IsAble(); }

void WindowRelicInfo::Show_Relic(std::shared_ptr<PlayData_Relic> held, std::string_view id, bool viewonly, Action yes,
                                 Action no)
{
    inbattle = false;
    playdata = std::move(held);
    action_yes = std::move(yes);
    action_no = std::move(no);
    ShowRow(id);
    if (viewonly)
        ShowButtons(nullptr, button_hide2);
    else
        ShowButtons(IsForBattle(id) ? button_ok_notable : button_ok->object, button_hide);
    button_ok->SetAlpha(IsUsable() ? 1 : 0.5f);
}

void WindowRelicInfo::Show_RelicInBattle(std::string_view id, Action yes, Action no)
{
    inbattle = true;
    playdata = nullptr;
    action_yes = std::move(yes);
    action_no = std::move(no);
    ShowRow(id);
    ShowButtons(button_ok->object, button_hide);
    button_ok->SetAlpha(1);
}

void WindowRelicInfo::ShowRow(std::string_view id)
{
    const GameDataManager& data = GameDataManager::Instance();
    relicID = id;
    if (const auto row = data.GetRelic(id, true))
    {
        const UserDataManager* run = UserDataManager::sInstance;
        const std::string desc = data.CheckAndSetLanguageStr(row->desc);
        icon->SetPicture(row->icon);
        label_Name->SetText(data.CheckAndSetLanguageStr(row->name));
        // The mark becomes the chapter minus one: in chapter 3 the text says 2. Without a run it
        // says 0.
        label_Desc->SetText("\n" + ReplaceAll(desc, "{eviltowers}", ToText(run ? run->chapter - 1 : 0)));
    }
    object->SetActive(true);
}

void WindowRelicInfo::ShowButtons(Object* ok, Object* hide)
{
    // A null ok matches none of the buttons, which is how the view-only case shows button_hide2
    // alone.
    for (Object* button : {button_ok->object, button_ok_notable, button_hide, button_hide2})
        button->SetActive(button == ok || button == hide);
}

// In a battle the window closes before the answer takes effect: that may open it again.
void WindowRelicInfo::OnClick_YesInBattle()
{
    if (!inbattle && !IsUsable())
        return;
    // Taking the action out of the member first means a second click finds nothing to run, and a
    // callback that shows the window again can set new actions without having them wiped
    // afterwards.
    const Action yes = std::exchange(action_yes, {});
    action_no = {};
    if (inbattle)
        object->SetActive(false);
    if (yes)
        yes();
}

void WindowRelicInfo::OnClick_NoInBattle()
{
    const Action no = action_no;
    if (inbattle)
    {
        action_yes = action_no = {};
        object->SetActive(false);
    }
    if (no)
        no();
}

void WindowRelicInfo::Hide()
{
    if (!inbattle)
        object->SetActive(false);
}

void WindowRelicInfo::OnClikc_ExecuteRelic()
{
    if (inbattle || !IsUsable())
        return;
    Run().UseRelic(relicID);
    Hide();
    if (RelicManager::sInstance)
        RelicManager::sInstance->Hide();
}

bool WindowRelicInfo::OnBackKey()
{
    // On the map the first call runs action_no and the second closes the window. In a battle the
    // first does both.
    OnClick_NoInBattle();
    Hide();
    return true;
}

void WindowRelicInfo::Describe(TypeBuilder<WindowRelicInfo>& type)
{
    FIELDS(type, icon, label_Name, label_Desc, button_ok, button_ok_notable, button_hide, button_hide2);
    HANDLERS(type, OnClick_YesInBattle, OnClick_NoInBattle, Hide, OnClikc_ExecuteRelic);
}
