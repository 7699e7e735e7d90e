/*
 * The panels where the modes of a run are picked: one on the normal or easy road, two on the hard
 * one. Both fill their list through Open and end in GoOn, which reads the marks on the list
 * entries. The hard panel keeps its choice in two slot ids; Refresh derives marks, pictures and
 * button from them and has to follow each change of a slot.
 */
#include "frontend/LobbyStartGameModeSelect.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/ui/Sprite.h"
#include "frontend/Lobby.h"
#include "frontend/LobbyBackdrop.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "runstate/Counting.h"
#include "runstate/GameModes.h"
#include "screens/NormalModeInfo.h"

void LobbyStartGameModeSelect::Show(const Modes& picked)
{
    Open(easyMode ? "gamestart_easy" : "gamestart",
         [this](const auto& mode) { return !mode.onlyHardMode && !(easyMode && mode.ignoreEasyMode); });
    // This comes before Pick, which dims the button again for a mode that isn't owned. Modes
    // brought back are only marked: their details stay hidden, as Open left them.
    AllowStart(true);
    if (!picked.empty())
        MarkPicked(picked);
    else if (infoList.front()->object->IsActiveSelf())
        Pick(*infoList.front());
}

void LobbyStartGameModeSelect::OnClick_Mode(Object& entry)
{
    if (auto* info = entry.GetInParents<NormalModeInfo>())
        Pick(*info);
}

void LobbyStartGameModeSelect::Pick(NormalModeInfo& info)
{
    for (NormalModeInfo* other : infoList)
        other->SetAddMode(other == &info);
    ShowDetails(*info.data, 1);
    AllowStart(GameModes::HasMode(info.data->id));
}

void LobbyStartGameModeSelect::Describe(TypeBuilder<LobbyStartGameModeSelect>& type)
{
    type.Inherit<ModePanel>();
    FIELDS(type, easyMode);
    HANDLERS(type, OnClick_Mode, OnClick_Start);
}

// ---- two for a hard journey --------------------------------------------------------------------------------------

bool LobbyStartGameModeSelect_Hard::IsListed(const OriginalGameData_GameMode& mode)
{
    return mode.type == eGameMode::NORMAL && !mode.onlyNotHardMode;
}

// Who comes back from the start cards finds his trials where he had put them.
void LobbyStartGameModeSelect_Hard::Show(const Modes& picked)
{
    Open("gamestart_hard", IsListed);
    selectModeSlot1ID.clear();
    selectModeSlot2ID.clear();
    for (const std::string& id : picked)
        Fill(id);
    // From -1 to 0 the slots stay invisible, from 0 to 1 they fade in. With a HardModeTime of 0.5
    // each half takes 0.25 seconds.
    slotsShown = -1;
    SelectGameModeParent->SetAlpha(0);
    Refresh();
}

void LobbyStartGameModeSelect_Hard::Update()
{
    if (slotsShown >= 1)
        return;
    slotsShown = std::min(1.0f, slotsShown + DeltaTime() / (Lobby::Instance->backdrop->HardModeTime / 2));
    SelectGameModeParent->SetAlpha(Clamp01(slotsShown));
}

// The first free slot takes the id; with both taken it is dropped. So the second is never filled
// while the first is free, and Empty keeps it that way.
void LobbyStartGameModeSelect_Hard::Fill(const std::string& id)
{
    if (!IsFull())
        (selectModeSlot1ID.empty() ? selectModeSlot1ID : selectModeSlot2ID) = id;
}

// What stands in the second slot moves up.
void LobbyStartGameModeSelect_Hard::Empty(const std::string& id)
{
    // The id may be a reference to the slot itself, as from OnClick_Slot1, so it is compared
    // before a slot changes and not read afterwards.
    if (id == selectModeSlot1ID)
        selectModeSlot1ID = std::exchange(selectModeSlot2ID, {});
    else
        selectModeSlot2ID.clear();
    Refresh();
}

void LobbyStartGameModeSelect_Hard::OnClick_Mode(Object& entry)
{
    const auto* info = entry.GetInParents<NormalModeInfo>();
    if (!info)
        return;
    const std::string& id = info->data->id;
    if (info->addMode)
        Empty(id);
    else if (GameModes::HasMode(id))
        Fill(id);
    ShowDetails(*info->data, 0.65f);
    Refresh();
}

void LobbyStartGameModeSelect_Hard::Refresh()
{
    const Modes picked{selectModeSlot1ID, selectModeSlot2ID};
    // GoOn gathers these marks in the order of the list. Whoever picks B and then A, with A listed
    // first, hands on A, B.
    for (NormalModeInfo* info : infoList)
        if (info->object->IsActiveSelf())
            info->SetAddMode(Contains(picked, info->data->id));
    auto show = [](const std::string& id, Sprite& sprite, Object& empty) {
        const auto mode = id.empty() ? nullptr : GameDataManager::Instance().GetGameMode(id, true);
        sprite.object->SetActive(mode != nullptr);
        empty.SetActive(!mode);
        if (!mode)
            return;
        sprite.SetPicture(mode->icon);
        sprite.SetNaturalSize();
    };
    show(selectModeSlot1ID, *sprite_Slot1, *empty1);
    show(selectModeSlot2ID, *sprite_Slot2, *empty2);
    AllowStart(IsFull());
}

void LobbyStartGameModeSelect_Hard::OnClick_Start()
{
    // AllowStart changes only the look of the button, so a touch gets here with a free slot, too.
    if (IsFull())
        GoOn();
}

void LobbyStartGameModeSelect_Hard::Describe(TypeBuilder<LobbyStartGameModeSelect_Hard>& type)
{
    type.Inherit<ModePanel>();
    FIELDS(type, SelectGameModeParent, sprite_Slot1, sprite_Slot2, empty1, empty2);
    HANDLERS(type, OnClick_Mode, OnClick_Slot1, OnClick_Slot2, OnClick_Start);
}
