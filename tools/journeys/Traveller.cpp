#include "Traveller.h"

#include "area/PlayData_Area.h"
#include "engine/core/Random.h"
#include "engine/ui/Input.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "explore/ExploreProcess.h"
#include "explore/Journey.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Site.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/Counting.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Relic.h"
#include "runstate/PlayData_Store.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"
#include "screens/WindowAppellation.h"
#include "screens/WindowBattleResult.h"
#include "screens/WindowNotice_Relic.h"
#include "screens/WindowRelicInfo.h"
#include "screens/band/EditPlayerUnit.h"
#include "screens/band/UnitInfo_Short.h"
#include "screens/band/UnitInfo_UnitList.h"
#include "screens/band/UnitInfo_UnitPos.h"
#include "screens/band/UnitPosScreen.h"
#include "screens/band/UnitPosScreen_ManyUnit.h"
#include "screens/camp/PlaceMenu.h"
#include "screens/camp/RepairMenu.h"
#include "screens/forge/SelectUpgradeButton.h"
#include "screens/forge/UnitInfo_UnitUpgrade.h"
#include "screens/forge/UpgradeScreen.h"
#include "screens/stores/ProductStoreMenu.h"
#include "screens/stores/StoreMenu_Product.h"
#include "screens/stores/StoreMenu_Unit.h"
#include "story/Window_StoryEncounter.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <numeric>
#include <sstream>
#include <string>
#include <tuple>
#include <vector>

static constexpr float kSecondsToDecide = 4, kWordsPerSecond = 200 / 60.0f;

static std::tuple<int, int, int> Purse() { return {Run().gold(), Run().powder(), Run().potion()}; }

void Traveller::Act()
{
    reads = AnswerWindows();
    if (reads || Explore().moveAndNoCamping() || Explore().phase != Phase::Orders)
        return;
    thought += kSecondsToDecide;
    const auto purse = Purse();
    WorkInForge();
    if (IsCareful())
        CareForParty();
    LineUp();
    const PlayData_SiteInArea& here = *Explore().currentSite;
    const bool roadForks = here.nextSite && (here.subRoute_Up || here.subRoute_Down);
    decisions += roadForks || purse != Purse();
    if ((kind != Kind::Random && UseRelic()) || VisitPlace())
        return;
    if (PlayData_SiteInArea* way = ChooseWay())
        Explore().Choose(*way);
    Journey::sInstance->OnClickNext(false);
}

bool Traveller::WatchesTheFight()
{
    constexpr int kHalfSeconds = 6;
    return kind == Kind::Random ? LookRandom().Int(0, 20) == 0 : kind != Kind::Slow || ++looks % kHalfSeconds == 0;
}

BattlePlayer::Manner Traveller::FightsBy() const
{
    return kind == Kind::Greedy  ? BattlePlayer::Manner::Hurries
           : kind == Kind::Timid ? BattlePlayer::Manner::Leaves
                                 : BattlePlayer::Manner::Plays;
}

static std::string TextOf(const Object& object)
{
    const Label* label = object.Get<Label>();
    std::string text = label && object.IsActive() ? label->Text() + " " : "";
    for (const Object* child : object.Children())
        text += TextOf(*child);
    return text;
}

void Traveller::Consider(const Object& window, std::size_t choices)
{
    const std::string text = TextOf(window);
    if (std::exchange(read, text) != text)
    {
        std::istringstream stream(text);
        const auto words = std::distance(std::istream_iterator<std::string>(stream), {});
        thought += static_cast<float>(words) / kWordsPerSecond;
    }
    thought += choices > 1 ? kSecondsToDecide : 0;
    decisions += choices > 1;
}

std::vector<const Object*> Traveller::Asking()
{
    std::vector<const Object*> open;
    const auto add = [&](const Component* window) {
        if (window && window->object->IsActive())
            open.push_back(window->object);
    };
    add(WindowAppellation::sInstance);
    add(WindowNotice_Relic::sInstance);
    add(WindowMessageBox::sInstance);
    add(WindowBattleResult::sInstance);
    add(EditPlayerUnit::sInstance);
    add(UnitPosScreen_ManyUnit::sInstance);
    add(Window_StoryEncounter::sInstance);
    add(StoreMenu::shown);
    return open;
}

bool Traveller::IsInReach(const Object& object)
{
    const auto* area = object.Get<HitArea>();
    const bool isPressed =
        area && area->TakesClicks() && Input::FrontmostAt(object.ToWorld(area->TouchBox().middle).XY()) == area;
    return object.IsActive() &&
           (isPressed || std::ranges::any_of(object.Children(), [](const Object* child) { return IsInReach(*child); }));
}

template <class Window>
static bool CanAnswer()
{
    return IsShown<Window>() && Traveller::IsInReach(*Window::sInstance->object);
}

bool Traveller::AnswerWindows()
{
    if (CanAnswer<WindowAppellation>())
    {
        Consider(*WindowAppellation::sInstance->object, 1);
        WindowAppellation::sInstance->OnClickHide();
    }
    else if (CanAnswer<WindowNotice_Relic>())
    {
        Consider(*WindowNotice_Relic::sInstance->object, 1);
        WindowNotice_Relic::sInstance->OnClickHide();
    }
    else if (CanAnswer<WindowMessageBox>())
    {
        WindowMessageBox& box = *WindowMessageBox::sInstance;
        const bool isQuestion = box.labelText_Button_Yes->object->IsActive();
        Consider(*box.object, isQuestion ? 2 : 1);
        isQuestion ? box.OnClick_Yes() : box.OnClick_Hide();
    }
    else if (CanAnswer<WindowBattleResult>())
    {
        Consider(*WindowBattleResult::sInstance->object, 1);
        WindowBattleResult::sInstance->OnClickClose();
    }
    else if (CanAnswer<EditPlayerUnit>())
        ChooseBand();
    else if (CanAnswer<UnitPosScreen_ManyUnit>())
        ChooseWhoLeaves();
    else if (CanAnswer<Window_StoryEncounter>())
        ChooseInStory();
    else if (StoreMenu::shown && IsInReach(*StoreMenu::shown->object))
        Shop();
    else
        return !Asking().empty();
    return true;
}

// The dearest, and all who follow for nothing.
void Traveller::ChooseBand()
{
    EditPlayerUnit& picker = *EditPlayerUnit::sInstance;
    Consider(*picker.object);
    std::vector<UnitInfo_Short*> offered = picker.unitInfoList;
    std::erase_if(offered, [](const UnitInfo_Short* tile) { return !tile->object->IsActive(); });
    std::ranges::sort(offered, std::greater(), [](const UnitInfo_Short* tile) { return tile->data->costGold; });
    for (const UnitInfo_Short* tile : offered)
    {
        picker.OnClick_SelectUnit(*tile->object);
        picker.OnClick_UnitAdd();
    }
    while (Run().GetAbleAddBattleSlotUnitAndCallCount("people") > 0)
        picker.OnClikck_PeopleUp();
    while (Run().GetAbleAddBattleSlotUnitAndCallCount("swordman") > 0)
        picker.OnClikck_MilitiaUp();
    picker.OnClick_CompleteUnitSet2();
}

// Whom the band would miss least; null if there is nobody.
static std::shared_ptr<PlayData_Unit> Cheapest()
{
    const auto& party = Run().unitList;
    const auto found =
        std::ranges::min_element(party, {}, [](const auto& unit) { return unit->originalGameData->costGold; });
    return found == party.end() ? nullptr : *found;
}

static bool IsWorthASeat(const OriginalGameData_Unit& newcomer)
{
    return Run().unitList.size() < 8 || newcomer.costGold > Cheapest()->originalGameData->costGold;
}

void Traveller::ChooseWhoLeaves()
{
    UnitPosScreen_ManyUnit& screen = *UnitPosScreen_ManyUnit::sInstance;
    if (!IsWorthASeat(*screen.newUnitInfo->originalUnitData))
        return screen.OnClick_Cancel();
    for (const auto* row : {&screen.unitInfoList_militia, &screen.unitInfoList_archer})
        for (UnitInfo_UnitPos* seat : *row)
            if (seat->object->IsActive() && seat->playUnitData == Cheapest())
            {
                screen.OnClick_SelectUnit(*seat->object);
                return screen.OnClick_RemoveUnit();
            }
}

void Traveller::WorkInForge()
{
    ExploreProcess& explore = *ExploreProcess::sInstance;
    explore.OnClickMenu_Upgrade();
    UpgradeScreen& forge = *UpgradeScreen::sInstance;
    if (likings.empty())
    {
        likings.resize(forge.selectUpgradeButtonList.size());
        std::iota(likings.begin(), likings.end(), std::size_t{0});
        LookRandom().Shuffle(likings);
    }
    for (std::size_t button : likings)
    {
        forge.OnClickSelectUpgrade(*forge.selectUpgradeButtonList[button]->object);
        forge.OnClickUpgrade();
    }
    forge.OnClick_UnitMode();
    for (UnitInfo_UnitUpgrade* button : forge.selectUnitButtonList)
        if (button->object->IsActive())
        {
            forge.OnClick_Unit(*button->object);
            forge.OnClick_UpgradeUnit();
        }
    explore.OnclickMenu_Default();
}

// Their last answer leaves the fallen where they are, or the tired awake. Only the random could do that.
static bool LastAnswerHelpsNobody()
{
    const std::string& story = Explore().encounter;
    return story.starts_with("lying_") || story == "second_fire_sit";
}

// The greedy pay as little as they can; the others are curious.
void Traveller::ChooseInStory()
{
    Window_StoryEncounter& story = *Window_StoryEncounter::sInstance;
    std::vector<std::size_t> open = story.OpenChoices();
    if (open.empty())
        return;
    Consider(*story.object, open.size());
    if (kind != Kind::Random && open.size() > 1 && LastAnswerHelpsNobody())
        open.pop_back();
    if (kind != Kind::Random && open.size() > 1 && Explore().encounter.starts_with("turned_"))
        open.erase(open.begin()); // whom a lord has driven back twice goes another way
    LookRandom().Shuffle(open);   // else somebody could ask the same for ever
    const auto price = [&](std::size_t choice) { return story.PriceOf(choice); };
    story.OnClickButton(kind == Kind::Greedy ? *std::ranges::min_element(open, {}, price) : open.front());
}

// Potions go to the fallen first.
void Traveller::CareForParty()
{
    ExploreProcess& explore = *ExploreProcess::sInstance;
    explore.OnClick_ShowRepair();
    RepairMenu& camp = *RepairMenu::sInstance;
    while (Run().IsNeedRevivalHeal() && Run().potion() > 0)
    {
        camp.OnClick_UnitRevivalMode();
        camp.fallenList[0]->OnClickRevival();
    }
    float health = 0;
    for (const auto& unit : Run().unitList)
        health += unit->hp() / static_cast<float>(unit->maxHP());
    const PlayData_SiteInArea* next = Explore().currentSite->nextSite;
    const bool lordWaits = next && next->originalGameData && !next->originalGameData->failEncounters.empty() &&
                           next->originalGameData->failEncounters.front().starts_with("again_");
    if (health < static_cast<float>(Run().unitList.size()) * (lordWaits ? 0.85f : 0.6f) && !Run().IsNeedRevivalHeal())
        camp.OnClick_Heal();
    explore.OnclickMenu_Default();
}

// One for the road, when the game recommends it; at once if it never does. What came back waits for another place.
bool Traveller::UseRelic()
{
    const int here = Explore().currentSite->uniqueInstanceID;
    if (std::exchange(relicsUsedAt, here) != here)
        usedRelics.clear();
    for (const auto& [id, relic] : OrderedMap(Run().relicDict))
    {
        const OriginalGameData_Relic& row = *relic->originalGameData;
        if (row.inBattle || !(relic->IsRecommand() || (row.recommand == eRelicRecommand::NONE && relic->IsAble())) ||
            !usedRelics.insert(id).second)
            continue;
        WindowRelicInfo::sInstance->Show_Relic(relic, id, false, {}, {});
        Consider(*WindowRelicInfo::sInstance->object);
        WindowRelicInfo::sInstance->OnClikc_ExecuteRelic();
        return true;
    }
    return false;
}

// Everybody stands where his gift counts.
void Traveller::LineUp()
{
    ExploreProcess& explore = *ExploreProcess::sInstance;
    explore.OnClickMenu_UnitList();
    UnitPosScreen& screen = *UnitPosScreen::sInstance;
    for (const auto* row : {&screen.unitInfoList_militia, &screen.unitInfoList_archer})
        for (UnitInfo_UnitPos* seat : *row)
        {
            const eUnit_Type misplaced = row == &screen.unitInfoList_militia ? eUnit_Type::ARCHER : eUnit_Type::MILITIA;
            if (!seat->object->IsActive() || seat->originalUnitData->type != misplaced)
                continue;
            screen.OnClick_SelectUnit(*seat->object);
            screen.OnClick_SelectUnit_AddEmpty();
            screen.Cancel();
        }
    explore.OnclickMenu_Default();
}

bool Traveller::VisitPlace()
{
    const auto place = Explore().currentPlace;
    const int here = Explore().currentSite->uniqueInstanceID;
    if (!place)
        return false;
    PlaceMenu& menu = *PlaceMenu::sInstance;
    if (std::exchange(visitedAt, here) != here)
        door = menu.viewPlaceCount;
    door = std::min(door, menu.viewPlaceCount) - 1; // from the last on: one that closes for good moves those behind it
    if (door < 0)
        return false;
    menu.OnClick_Door(*menu.sprite_buttonList[static_cast<std::size_t>(door)]->object);
    return true;
}

// ---- stores ------------------------------------------------------------------------------------------------------

void Traveller::Shop()
{
    Consider(*StoreMenu::shown->object, 1);
    thought += kSecondsToDecide;
    const auto purse = Purse();
    if (StoreMenu::shown != StoreMenu_Unit::sInstance)
        BuyGoods();
    else
    {
        if (kind != Kind::Greedy)
            Rest();
        Hire();
    }
    decisions += purse != Purse();
    if (!IsShown<UnitPosScreen_ManyUnit>())
        StoreMenu::shown->Hide();
}

void Traveller::BuyGoods()
{
    constexpr int kEnoughPotions = 4, kPurse = 30, kFullPurse = 100;
    StoreMenu_Product& store = *StoreMenu_Product::sInstance;
    for (ProductStoreMenu* row : store.ProductList)
    {
        if (!row->object->IsActive())
            continue;
        const PlayData_StoreProduct& product = *row->productData;
        store.selectedProduct = nullptr;
        store.OnClickProduct(*row->object);
        auto wants = [&] {
            return kind == Kind::Random                   ? LookRandom().Int(0, 3) > 0
                   : kind == Kind::Greedy                 ? !product.battleSlotProduct.empty()
                   : product.product == eCostType::POTION ? Run().potion() < kEnoughPotions
                   : product.product == eCostType::POWDER ? Run().gold() > kFullPurse
                                                          : Run().gold() > kPurse;
        };
        while (store.AbleBuyCheck() && wants())
            store.OnClickBuy();
    }
}

void Traveller::Rest()
{
    constexpr int kTired = 25;
    for (int gold = -1; Run().fatigue() >= kTired && gold != Run().gold();)
    {
        gold = Run().gold();
        StoreMenu_Unit::sInstance->OnClickRest();
    }
}

// Where the band is full somebody is sent home, with the next act. Only the greedy give their last coin for that.
void Traveller::Hire()
{
    constexpr int kForPotions = 120;
    StoreMenu_Unit& inn = *StoreMenu_Unit::sInstance;
    const std::vector<std::string> offered = inn.storeData->buyUnitList;
    const int reserve = kind != Kind::Greedy && Run().unitList.size() >= 8 ? kForPotions : 0;
    for (const std::string& soldier : offered)
        for (UnitInfo_UnitList* row : inn.unitList)
        {
            if (!row->object->IsActive() || row->originalUnitData->id != soldier ||
                !IsWorthASeat(*row->originalUnitData) || Run().gold() - row->originalUnitData->costGold < reserve)
                continue;
            inn.selectedUnit = nullptr;
            inn.OnClickUnit(*row->object);
            inn.OnClickBuyUnit();
            if (IsShown<UnitPosScreen_ManyUnit>())
                return;
            break;
        }
}

// The careful leave the main road for what lies beside it, unless they are tired. A great foe needs a band that is
// well.
static bool IsWorthTheWay(const PlayData_SiteInArea& first)
{
    constexpr int kTired = 60;
    constexpr std::size_t kStrong = 6;
    if (Run().fatigue() >= kTired)
        return false;
    if (Run().unitList.size() >= kStrong && Run().potion() > 1 && !Run().IsNeedRevivalHeal())
        return true;
    for (const PlayData_SiteInArea* site = &first; site && !site->mainRoute(); site = site->nextSite)
        if (site->originalGameData && Contains(site->originalGameData->autoTag_Win, "greatfoe"))
            return false;
    return true;
}

PlayData_SiteInArea* Traveller::ChooseWay() const
{
    const PlayData_SiteInArea& here = *Explore().currentSite;
    std::vector<PlayData_SiteInArea*> side;
    for (PlayData_SiteInArea* way : {here.subRoute_Up, here.subRoute_Down})
        if (way && (!IsCareful() || IsWorthTheWay(*way)))
            side.push_back(way);
    if (here.nextSite && (side.empty() || kind == Kind::Random))
        side.push_back(here.nextSite);
    return side.empty() ? nullptr : side[static_cast<std::size_t>(LookRandom().Int(0, static_cast<int>(side.size())))];
}
