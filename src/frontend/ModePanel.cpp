/*
 * What the panels for picking modes have in common: filling the list, explaining a mode, dimming
 * the start button and handing the choice on. Open comes first, as it gives the entries their
 * modes and hides the details; marks and ShowDetails follow. The choice itself lies in the addMode
 * of the entries, from which GoOn gathers it for the start cards.
 */
#include "frontend/ModePanel.h"

#include "engine/core/Text.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"
#include "frontend/Lobby.h"
#include "frontend/LobbyBackdrop.h"
#include "frontend/LobbyStartHard.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "runstate/Counting.h"
#include "runstate/GameModes.h"
#include "screens/NormalModeInfo.h"

static float LineSpacing()
{
    constexpr float kUsual = 24;
    const std::string text = GameDataManager::Instance().GetText("lobby_gamemodedesc_fontspacningy", true);
    // The spacing comes from the text tables, so it is checked before it is parsed: "28" gives 28,
    // while an empty text or one with letters gives 24.
    const bool isNumber = !text.empty() && text.find_first_not_of("+-.0123456789") == std::string::npos;
    return isNumber ? ParseFloat(text) : kUsual;
}

void ModePanel::Open(std::string_view startText, const std::function<bool(const OriginalGameData_GameMode&)>& isListed)
{
    const GameDataManager& data = GameDataManager::Instance();
    selectMode_desc1->SetLineSpacing(LineSpacing());
    StartButton->SetText(data.GetText(startText));
    object->SetActive(true);
    detailInfoParent->SetActive(false);
    auto next = infoList.begin();
    for (const auto& [id, mode] : data.gameModeDict)
        if (next != infoList.end() && mode->type == eGameMode::NORMAL && isListed(*mode))
            (*next++)->Show(mode, Contains(GameModes::viewNewMode, id));
    // Goes on where the loop before stopped: with five entries and three modes the last two are
    // hidden. They keep their old data and mark, which is why MarkPicked and GoOn ask whether an
    // entry is active.
    for (; next != infoList.end(); ++next)
        (*next)->object->SetActive(false);
    if (auto* list = dragParent->GetInParents<ScrollView>())
    {
        // A list still rolling from the last visit is halted before it is put back to its start.
        list->Stop();
        list->UpdatePosition();
        list->ScrollTo(0);
    }
}

void ModePanel::MarkPicked(const Modes& modes)
{
    // Marks are only added here, none is taken away.
    for (NormalModeInfo* info : infoList)
        if (info->object->IsActiveSelf() && Contains(modes, info->data->id))
            info->SetAddMode(true);
}

void ModePanel::ShowDetails(const OriginalGameData_GameMode& mode, float lightOfLockedText)
{
    const GameDataManager& data = GameDataManager::Instance();
    const bool isOwned = GameModes::HasMode(mode.id);
    auto show = [&](Widget& widget, float light) {
        // An owned mode is shown at full light. Otherwise the icon gets 0.5 and the text what the
        // panel asks for, 1 or 0.65.
        const float shown = isOwned ? 1 : light;
        widget.SetTint({shown, shown, shown, 1});
    };
    detailInfoParent->SetActive(true);
    detailInfoParent->SetLocalY(isOwned ? detailPosY1 : detailPosY2);
    selectMode_desc1->SetText(data.CheckAndSetLanguageStr(isOwned ? mode.desc1 : mode.desc1_locked));
    selectMode_desc2->SetText(isOwned ? "" : data.CheckAndSetLanguageStr(mode.desc2));
    selectMode_Icon->SetPicture(mode.icon);
    selectMode_Icon->SetNaturalSize();
    show(*selectMode_desc1, lightOfLockedText);
    show(*selectMode_Icon, 0.5f);
}

void ModePanel::AllowStart(bool allowed)
{
    // Only the look changes. The button can still be touched, so whoever handles the touch has to
    // check again.
    StartButton->SetAlpha(allowed ? 1 : 0.3f);
    buttonStart->SetNormalPicture(allowed ? "button-primary" : "button-disabled");
}

bool ModePanel::GoOn()
{
    Modes picked;
    for (const NormalModeInfo* info : infoList)
        if (info->object->IsActiveSelf() && info->addMode)
            picked.push_back(info->data->id);
    // One mode that isn't owned keeps the panel open and changes nothing. An empty choice passes,
    // since all_of holds for an empty list; the hard panel asks for two full slots before it calls
    // this.
    if (!std::ranges::all_of(picked, GameModes::HasMode))
        return false;
    object->SetActive(false);
    Lobby::Instance->backdrop->ShowHard(false);
    // The false makes the way back from the cards lead to the modes again, with these picks, and
    // not to the choice of the road.
    Lobby::Instance->panel_Start_Hard->Show(picked, false);
    return true;
}

void ModePanel::OnClick_Back() { Lobby::Instance->OnClick_Start(); }

void ModePanel::Describe(TypeBuilder<ModePanel>& type)
{
    FIELDS(type, infoList, detailInfoParent, selectMode_Icon, selectMode_desc1, selectMode_desc2, buttonStart,
           StartButton, dragParent, detailPosY1, detailPosY2);
    HANDLERS(type, OnClick_Back);
}
