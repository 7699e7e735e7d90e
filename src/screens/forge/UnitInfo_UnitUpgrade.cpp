/*
 * Fills the card of one soldier at the forge: name, portrait, health, gift and whether he has
 * learnt, could pay or can't. Show takes the soldier and draws everything; afterwards Update
 * follows his hp alone, so a change in powder needs another Show.
 */
#include "screens/forge/UnitInfo_UnitUpgrade.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RunData.h"
#include "screens/band/Health.h"

void UnitInfo_UnitUpgrade::Show(std::shared_ptr<PlayData_Unit> unit)
{
    // The unit must not be null. Both members are set first because ShowHealth and ShowGift read
    // them.
    playUnitData = std::move(unit);
    originalUnitData = playUnitData->originalGameData;
    object->SetActive(true);
    ShowHealth();
    label_Name->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(originalUnitData->name));
    sprite_Icon->SetPicture(originalUnitData->uiSprite_portrait1);
    ShowGift();

    const bool hasLearnt = playUnitData->isUpgrade();
    // Exactly enough powder will do: at a cost of 40, 40 is enough and 39 dims the card. One who
    // has learnt is never dimmed.
    const bool isTooDear = !hasLearnt && ReadRun()->powder() < originalUnitData->upgradeCostPowder;
    sprite_UnitUpgrade->SetActive(hasLearnt);
    gameobject_AbleUnitUpgrade->SetActive(!hasLearnt && !isTooDear);
    sprite_parent->SetAlpha(isTooDear ? 0.5f : 1);
}

void UnitInfo_UnitUpgrade::ShowHealth()
{
    shownHP = playUnitData->hp();
    sprite_HP->SetFillAmount(HealthShare(*playUnitData));
}

void UnitInfo_UnitUpgrade::Update()
{
    if (playUnitData && shownHP != playUnitData->hp()) // he can be woken here
        ShowHealth();
}

// The sign stands left of the text, whatever its length.
void UnitInfo_UnitUpgrade::ShowGift()
{
    const GameDataManager& data = GameDataManager::Instance();
    const std::string shorter = data.CheckAndSetLanguageStr(originalUnitData->shortDesc3);
    // shortDesc3 goes first; shortDesc1 steps in when its text is empty.
    label_Desc2->SetText(shorter.empty() ? data.CheckAndSetLanguageStr(originalUnitData->shortDesc1) : shorter);
    const bool hasSign = !originalUnitData->descAbilityIcon.empty();
    sprite_Ability->object->SetActive(hasSign);
    if (!hasSign)
        return;
    sprite_Ability->SetPicture(originalUnitData->descAbilityIcon);
    // The text must be set by now, as its printed width counts. With the label at x 100, a width
    // of 80 and a sign 30 wide, the sign goes to 100 - 40 - 30 = 30.
    sprite_Ability->object->SetLocalX(label_Desc2->object->LocalPosition().x - label_Desc2->PrintedWidth() / 2 -
                                      sprite_Ability->Size().x);
}

void UnitInfo_UnitUpgrade::Describe(TypeBuilder<UnitInfo_UnitUpgrade>& type)
{
    FIELDS(type, label_Name, label_Desc2, sprite_parent, sprite_Icon, sprite_HP, sprite_Ability, sprite_UnitUpgrade,
           gameobject_AbleUnitUpgrade);
}
