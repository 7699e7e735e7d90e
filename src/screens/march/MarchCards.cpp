#include "screens/march/MarchCards.h"

#include "battle/hud/UIBattleSlot.h"
#include "engine/core/Type.h"
#include "engine/ui/HitArea.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "runstate/RowValues.h"
#include "runstate/StoryState.h"
#include "screens/march/MarchCountry.h"
#include "screens/march/MarchOrders.h"
#include "screens/march/March_Unit.h"
#include "units/TemplateParts.h"

#include <algorithm>

static constexpr float kApart = 90; // at least, from card to card

static UIBattleSlot* PutCard(const MarchCountry& country, const std::string& battleSlotID)
{
    const auto row = OrEmptyRow(GameDataManager::Instance().GetBattleSlotData(battleSlotID, false));
    auto* tree = Put<WidgetRoot>("card", &country.World());
    tree->inWorld = true;
    tree->SetSortingOrder(MarchOrder::kMarks + 1);
    auto* card = Put<UIBattleSlot>("slot", Put<Panel>("place", tree->object)->object);
    card->battleSlotID = battleSlotID;
    card->mainSprite = &card->object->Add<Sprite>();
    card->sprite = Put<Sprite>("plate", card->object);
    card->sprite->SetPicture("interface/chip");
    card->sprite->SetSize({88, 40});
    auto* icon = Put<Sprite>("icon", card->sprite->object);
    icon->SetPicture("icons/" + row->icon2);
    icon->SetSize({30, 30});
    icon->object->SetLocalX(-22);
    card->label = PutText("count", card->sprite->object, {18, 0}, 24, Colour::white);
    country.Bring(tree->object);
    return card;
}

MarchCards::Card::Card(const MarchCountry& country, Object& view, const std::string& battleSlotID)
    : slot(PutCard(country, battleSlotID)), touch(Put<HitArea>(("touch_" + battleSlotID).c_str(), &view))
{
    touch->size = {kApart, 88};
    touch->OnClick([card = slot] { card->OnClickInfo(); });
}

MarchCards::MarchCards(const MarchCountry& country, Object& view)
    : country(country), swordmen(country, view, kSwordmen), people(country, view, kPeople)
{}

void MarchCards::View(bool shown) const
{
    for (const Card& card : {swordmen, people})
        card.slot->View(shown);
}

void MarchCards::ViewAndFoTime(float seconds) const
{
    for (const Card& card : {swordmen, people})
        card.slot->ViewAndFoTime(seconds);
}

void MarchCards::Follow(const March_Unit* swordman, const March_Unit* villager) const
{
    const float first = swordman ? swordman->x() : 0, second = villager ? villager->x() : 0;
    swordmen.StandOver(swordman, first, country);
    people.StandOver(villager, swordman ? std::min(second, first - kApart) : second, country);
}

void MarchCards::Card::StandOver(const March_Unit* first, float x, const MarchCountry& country) const
{
    constexpr float kOverHead = 156, kOverLantern = 52; // which he may carry
    constexpr float kOverBars = 28;                     // of the party's second rank, which stands before him
    const bool isStory = StoryShown().isShown;          // to which the picture belongs
    Object& place = *slot->object->Parent();
    place.SetActive(first != nullptr);
    if (first)
    {
        const float rank = first->object->LocalPosition().y, y = rank + kOverHead + (rank > 0 ? kOverBars : 0);
        place.Parent()->SetLocalPosition({x, y + (first->HoldsPole() ? kOverLantern : 0)});
        place.Get<Panel>()->SetAlpha(isStory ? 0 : first->alpha());
    }
    touch->object->SetActive(!isStory && slot->object->IsActive() && slot->IsSeen());
    touch->object->SetLocalPosition(country.InPicture(*slot->object));
}
