/*
 * Announces game modes that were earned, and shows the details of a single one in a second window.
 * WindowNewMode::Show splits the ids, drops the unknown ones, fills the icons, centres their row
 * and picks a text that depends on whether a relic comes with them. Window_ModeInfo::Show_Mode
 * fills itself from one id; with an unknown one it returns before it changes anything.
 */
#include "frontend/WindowNewMode.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "runstate/GameModes.h"
#include "runstate/RunHost.h"

#include <algorithm>

static bool UnlocksRelic(const std::string& modeID)
{
    return std::ranges::any_of(GameDataManager::Instance().relicList,
                               [&](const auto& relic) { return relic->condition_ModeID == modeID; });
}

void WindowNewMode::Show(const std::string& ids, float time)
{
    const GameDataManager& data = GameDataManager::Instance();
    std::vector<std::string> modes = Split(ids, ",");
    std::erase_if(modes, [&](const auto& id) { return !data.GetGameMode(id, true); }); // newer tables may lack one
    // With no known mode left there is neither a sound nor a window.
    if (modes.empty())
        return;
    RunHostNow().PlaySound("Notice");
    Open(time);
    // The loop runs over the icons and not over the modes, so that those left from an earlier,
    // longer notice are switched off.
    for (std::size_t i = 0; i < iconList.size(); ++i)
    {
        const auto mode = i < modes.size() ? data.GetGameMode(modes[i], true) : nullptr;
        iconList[i]->object->SetActive(mode != nullptr);
        if (!mode)
            continue;
        iconList[i]->SetPicture(mode->icon);
        iconList[i]->SetNaturalSize();
        GameModes::ViewNewModeInfo(mode->id);
    }
    constexpr float kHalfStep = 45; // from one icon to the next
    Object& row = *iconList.front()->object->Parent();
    // The row moves left by half a step for each mode after the first, times its own scale, which
    // keeps it centred. At scale 1 a single mode gives 0, and three give -90.
    row.SetLocalX(row.LocalScale().x * -kHalfStep * (static_cast<float>(modes.size()) - 1));
    // One mode with a relic is enough to choose the longer key for the whole notice.
    const bool hasRelic = std::ranges::any_of(modes, UnlocksRelic);
    label->SetText(data.GetLanguageText(hasRelic ? "text_new_gamemode_relic" : "text_new_gamemode", true, false));
}

bool WindowNewMode::IsHeld() const { return IsShown<WindowMessageBox>(); }

void WindowNewMode::Describe(TypeBuilder<WindowNewMode>& type)
{
    FIELDS(type, label, tweenList, iconList, hideTimerCheck, keepTime);
    HANDLERS(type, OnClickHide);
}

// ------------------------------------------------------------------------------------------------------------------

void Window_ModeInfo::Show_Mode(std::string_view id)
{
    const GameDataManager& data = GameDataManager::Instance();
    const auto mode = data.GetGameMode(id, true);
    if (!mode)
        return;
    gameModeID = id;
    object->SetActive(true);
    icon->SetPicture(mode->icon);
    icon->SetNaturalSize();
    label_Name->SetText(data.CheckAndSetLanguageStr(mode->name));
    label_Desc->SetText(data.CheckAndSetLanguageStr(mode->desc1));
}

bool Window_ModeInfo::OnBackKey()
{
    Hide();
    return true;
}

void Window_ModeInfo::Describe(TypeBuilder<Window_ModeInfo>& type)
{
    FIELDS(type, icon, label_Name, label_Desc);
    HANDLERS(type, Hide);
}
