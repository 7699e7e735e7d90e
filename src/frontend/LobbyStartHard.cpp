/*
 * Shows the modes of type HARD as cards, lets one owned card be selected and puts together the
 * full list of modes for the run. Show keeps the modes picked before in modeList_add;
 * OnClick_Start joins them with the selected card and the mode of the road and gives all to the
 * lobby, while OnClick_Back hands them back to the panel they came from.
 */
#include "frontend/LobbyStartHard.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "frontend/Lobby.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "runstate/GameModes.h"
#include "screens/HardModeInfo.h"

void LobbyStartHard::Show(const Modes& picked, bool toTop)
{
    modeList_add = picked;
    backTop = toTop;
    object->SetActive(true);
    detailInfoParent->SetActive(false);
    for (HardModeInfo* card : infoList)
    {
        // OnClick_Start asks the cards themselves what is selected, so a mark from an earlier
        // visit has to go before the cards are filled again.
        card->SetSelect(false);
        card->object->SetActive(false);
    }
    // Modes and cards are paired in the order of the dictionary. Cards left over stay hidden, and
    // modes beyond the last card aren't shown.
    auto next = infoList.begin();
    for (const auto& [id, mode] : GameDataManager::Instance().gameModeDict)
        if (next != infoList.end() && mode->type == eGameMode::HARD)
            (*next++)->Show(mode);
    if (next == infoList.begin())
        OnClick_Start(); // there is nothing to choose
    else
        Choose(*infoList.front());
}

void LobbyStartHard::OnClick_Mode_NoHasMode(Object& card)
{
    if (auto* info = card.GetInParents<HardModeInfo>())
        Choose(*info);
}

// Another card can be read, but stays where it is.
void LobbyStartHard::Choose(HardModeInfo& card)
{
    const GameDataManager& data = GameDataManager::Instance();
    const OriginalGameData_GameMode& mode = *card.data;
    const bool isOwned = GameModes::HasMode(mode.id);
    detailInfoParent->SetActive(true);
    selectMode_Icon_locked->SetActive(!isOwned);
    selectMode_name->SetText(data.CheckAndSetLanguageStr(mode.name_detailwindow));
    selectMode_desc1->SetText(data.CheckAndSetLanguageStr(isOwned ? mode.desc1 : mode.desc1_locked));
    selectMode_desc2->SetText(isOwned ? "" : data.CheckAndSetLanguageStr(mode.desc2));
    const float light = isOwned ? 1 : 0.3f; // dark on the pale note
    for (Label* label : {selectMode_name, selectMode_desc1, selectMode_desc2})
        label->SetTint({light, light, light, 1});
    // For a card that isn't owned only the note changes. The selection and the text of the start
    // button still belong to the owned card chosen before, and that one sets out.
    if (!isOwned)
        return;
    for (HardModeInfo* other : infoList)
        other->SetSelect(other == &card);
    startButton->SetText(data.CheckAndSetLanguageStr(mode.startButtonText));
}

// What comes last decides: it may name the data of the run.
void LobbyStartHard::OnClick_Start()
{
    Modes modeList;
    for (const HardModeInfo* card : infoList)
        if (card->object->IsActiveSelf() && card->select())
            modeList.push_back(card->data->id);
    // Copied, not moved, since OnClick_Back still needs them. With card A, picks B and C and a
    // hard road whose mode is H, the list becomes A, B, C, H.
    modeList.insert(modeList.end(), modeList_add.begin(), modeList_add.end());
    const Lobby& lobby = *Lobby::Instance;
    for (const auto& [type, isWanted] :
         {std::pair(eGameMode::HARDMODE, lobby.RequestHardMode), std::pair(eGameMode::EASYMODE, lobby.RequestEasyMode)})
        for (const auto& [id, mode] : GameDataManager::Instance().gameModeDict)
            if (isWanted && mode->type == type)
                modeList.push_back(id);
    Lobby::Instance->OnClick_GameStart(std::move(modeList));
}

void LobbyStartHard::OnClick_Back()
{
    Lobby& lobby = *Lobby::Instance;
    if (backTop)
        lobby.OnClick_Start();
    else if (lobby.RequestHardMode)
        lobby.Start_Hard(modeList_add);
    else if (lobby.RequestEasyMode)
        lobby.Start_Easy(modeList_add);
    else
        lobby.Start_Normal(modeList_add);
}

void LobbyStartHard::Describe(TypeBuilder<LobbyStartHard>& type)
{
    FIELDS(type, infoList, detailInfoParent, selectMode_Icon_locked, selectMode_name, selectMode_desc1,
           selectMode_desc2, startButton, backTop);
    HANDLERS(type, OnClick_Mode_NoHasMode, OnClick_Start, OnClick_Back);
}
