#include "Mishaps.h"

#include "Onlooker.h"
#include "SetOut.h"
#include "Tally.h"
#include "battle/GameProcess.h"
#include "engine/ui/Sprite.h"
#include "frontend/TutorialManager.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/ExploreState.h"
#include "runstate/Lessons.h"
#include "runstate/PlayData_Store.h"
#include "runstate/RunHost.h"
#include "runstate/UserDataManager.h"
#include "screens/camp/PlaceMenu.h"
#include "screens/stores/ProductStoreMenu.h"
#include "screens/stores/StoreMenu_Product.h"

#include <utility>

// Wherever he is, and back to the last camp
static bool LeaveAndContinue(const Onlooker& onlooker, Tally& tally)
{
    SaveLoadHelper::Save(true, SaveLoadHelper::kSlot); // as leaving does: where the band rests it can be saved
    tally.Look();
    RunHostNow().GotoMainMenu();
    const bool goesOn = ContinueAtTitle(onlooker.host);
    tally.TakeBack();
    return goesOn;
}

bool Mishaps::Happen(const Onlooker& onlooker, Tally& tally)
{
    constexpr int kRarely = 4000, kAfterAFight = 60; // looks
    if (tally.IsKept() && !Explore().gameOver() && random.Int(0, tally.HasNews() ? kAfterAFight : kRarely) == 0)
        return LeaveAndContinue(onlooker, tally);
    Learn();
    GiveUp(tally);
    SellFollowers();
    KnockAgain();
    return true;
}

// Whoever taps into the dark twice is let go.
void Mishaps::Learn()
{
    if (!Tutorial().currentPage || !TutorialManager::Instance)
        return;
    TutorialManager::Instance->OnClick_AnyScreen();
    TutorialManager::Instance->OnClick_BesideLight();
}

// Two of the fights that come again. Who would do so a third time skips the lessons.
void Mishaps::GiveUp(Tally& tally)
{
    constexpr int kTimes = 2, kSometimes = 40;
    GameProcess* battle = GameProcess::sInstance;
    if (Explore().playing != Playing::Battle || !Tutorial().lostFightsComeAgain() || battle->battleUnitList.empty() ||
        random.Int(0, kSometimes) != 0)
        return;
    if (givenUp < kTimes)
    {
        ++givenUp;
        battle->GameOver();
    }
    else if (IsLesson(Explore().encounter) && !battle->pause())
    {
        TutorialManager::Instance->CancelBattleTutorial();
        battle->OnClick_Clear();
        tally.areLessonsOver = true;
    }
}

void Mishaps::SellFollowers() const
{
    StoreMenu_Product* store = StoreMenu_Product::sInstance;
    if (!store || StoreMenu::shown != store || Run().day % 2 > 0)
        return;
    for (ProductStoreMenu* row : store->ProductList)
    {
        if (!row->object->IsActive() || row->productData->battleSlotProduct.empty())
            continue;
        store->selectedProduct = nullptr;
        store->OnClickProduct(*row->object);
        store->OnClickSell();
    }
}

// Behind the second door is the market.
void Mishaps::KnockAgain()
{
    constexpr std::size_t kDoor = 1;
    const PlaceMenu* place = PlaceMenu::sInstance;
    if (Explore().phase != Phase::Orders || !Explore().currentPlace || !place || !place->object->IsActive() ||
        random.Int(0, 2) == 0 || std::exchange(knockedOn, Run().day) == Run().day)
        return;
    PlaceMenu::sInstance->OnClick_Door(*place->sprite_buttonList[kDoor]->object);
}
