/*
 * Shows one soldier, either from the game data by ID or from the party with his present state.
 * Both ways run ShowRow, ShowButtons and ShowAbility in this order, since the last one changes
 * text that the first has set. Only a party soldier with no hp left gets the button that wakes
 * him.
 */
#include "screens/UnitDetailInfo.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunData.h"
#include "runstate/RunHost.h"
#include "screens/band/Revival.h"

static bool HasPotion() { return ReadRun() && ReadRun()->potion() > 0; }

void UnitDetailInfo::Show(std::string_view unitID)
{
    const auto row = GameDataManager::Instance().GetUnitData(unitID, true);
    if (!row)
        return;
    ShowRow(*row, row->desc1);
    // A soldier known only by ID has no state in the run, so he can't be woken and his ability is
    // shown as usable.
    ShowButtons(false);
    ShowAbility(true);
}

void UnitDetailInfo::Show(std::shared_ptr<PlayData_Unit> unit)
{
    unitData = std::move(unit);
    const OriginalGameData_Unit& row = *unitData->originalGameData;
    // An upgraded soldier without a text of his own for it keeps the ordinary description.
    const bool hasLearnt = unitData->isUpgrade() && !row.desc1_afterUpgrade.empty();
    ShowRow(row, hasLearnt ? row.desc1_afterUpgrade : row.desc1);
    ShowButtons(unitData->hp() == 0);
    // militiaPos decides which of the two permissions counts: ability_allow_Sword if it is set,
    // ability_allow_Archer if not.
    ShowAbility(unitData->militiaPos ? row.ability_allow_Sword : row.ability_allow_Archer);
}

// The first line of a description is about what the soldier can do.
void UnitDetailInfo::ShowRow(const OriginalGameData_Unit& row, std::string_view description)
{
    const GameDataManager& data = GameDataManager::Instance();
    const std::string text = data.CheckAndSetLanguageStr(description);
    // Splits at the first line break only: "A\nB\nC" gives "A" and "B\nC". Without a break, substr
    // takes the whole text and the second label is emptied.
    const std::size_t end = text.find('\n');
    label_Name->SetText(data.CheckAndSetLanguageStr(row.name));
    label_Desc1a->SetText(text.substr(0, end));
    label_Desc1b->SetText(end == std::string::npos ? "" : text.substr(end + 1));
    sprite->SetPicture(row.uiSprite_portrait);
    if (sprite_Ability)
    {
        sprite_Ability->SetPicture(row.descAbilityIcon);
        sprite_Ability->object->SetActive(!row.descAbilityIcon.empty());
    }
    object->SetActive(true);
}

void UnitDetailInfo::ShowButtons(bool canBeWoken)
{
    button_Heal2->object->SetActive(canBeWoken);
    // Without a potion the button is only dimmed. It still takes the tap, and WakeFallen decides
    // what comes of it.
    button_Heal2->SetAlpha(HasPotion() ? 1 : 0.5f);
    // In a layout without the second OK button, the first one is left as it is.
    if (!button_OK2)
        return;
    button_OK2->SetActive(canBeWoken);
    button_OK->SetActive(!canBeWoken);
}

// Some can do it only in the front row, or only behind it.
void UnitDetailInfo::ShowAbility(bool applies)
{
    constexpr Colour kGrey{0.5f, 0.5f, 0.5f, 1};
    if (sprite_Ability)
        sprite_Ability->SetTint(applies ? Colour::white : kGrey);
    label_Desc1a->SetAlpha(applies ? 1 : 0.5f);
    // Wraps what the label holds now, so ShowRow must have written a fresh text before, or the
    // strike marks would pile up.
    if (!applies)
        label_Desc1a->SetText("[s]" + label_Desc1a->Text() + "[/s]");
}

void UnitDetailInfo::Hide()
{
    PlayClickSound();
    object->SetActive(false);
}

void UnitDetailInfo::OnClick_Heal2()
{
    // The panel closes only if WakeFallen reports success; otherwise it stays open for another
    // try.
    if (button_Heal2->object->IsActive() && WakeFallen(*unitData, *object->Parent()))
        object->SetActive(false);
}

bool UnitDetailInfo::OnBackKey()
{
    Hide();
    return true;
}

void UnitDetailInfo::Describe(TypeBuilder<UnitDetailInfo>& type)
{
    FIELDS(type, sprite, sprite_Ability, label_Name, label_Desc1a, label_Desc1b, button_OK, button_OK2, button_Heal2);
    HANDLERS(type, Hide, OnClick_Heal2);
}
