/*
 * Carries a store from its opening to the way out. Open() closes the menu that was shown and takes
 * its place. Hide() may ask the player first and then goes to Leave(), which closes the menu,
 * tells the march and goes on to the next encounter, the camp's menu or the end of the site.
 * Close() alone does none of that; OnDisable() clears shown.
 */
#include "screens/stores/StoreMenu.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Store.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Store.h"
#include "runstate/RunData.h"
#include "runstate/RunHost.h"
#include "screens/MarchViews.h"
#include "screens/stores/StoreMenu_Product.h"
#include "screens/stores/StoreMenu_Unit.h"

StoreMenu* StoreMenu::For(const PlayData_Store& store)
{
    if (store.IsUnitStore() || store.IsRestFatigueValue())
        return StoreMenu_Unit::sInstance;
    return StoreMenu_Product::sInstance;
}

void StoreMenu::Open(std::shared_ptr<PlayData_Store> store)
{
    // The old menu goes first, so that two are never open together.
    if (shown && shown != this)
        shown->Close();
    shown = this;
    storeData = std::move(store);
    object->SetActive(true);
    constexpr float kComes = 0.3f, kFirst = 0.05f; // at once in front, as the tabs see it
    // Not 0, because OnBackKey() takes an alpha of 0 for a menu that waits behind something and
    // would ignore the key.
    SetAlpha(kFirst);
    TweenAlpha::Begin(*object, kComes, 1);
    spriteBG->object->SetActive(!storeData->BG.empty());
    if (!storeData->BG.empty())
    {
        spriteBG->SetPicture(storeData->BG);
        spriteBG->SetNaturalSize();
    }
    const GameDataManager& data = GameDataManager::Instance();
    labelText->SetText(data.CheckAndSetLanguageStr(storeData->originalGameData->text));
    label_Back->SetText(data.GetText(LeadsOn() ? "exitstore" : "back"));
}

bool StoreMenu::LeadsOn() const { return !storeData->originalGameData->nextEncounter.empty(); }

void StoreMenu::Close() { object->SetActive(false); }

void StoreMenu::ShowBand()
{
    Tell(&MarchWatcher::Request_EndStore);
    Tell(&MarchWatcher::March_RemoveAction, eRemoveAction::EXIT);
    Tell(&MarchWatcher::ApplyMarch2);
}

void StoreMenu::OnDisable()
{
    // Another menu may have taken the place already, and its entry must stay.
    if (shown == this)
        shown = nullptr;
}

void StoreMenu::SetAlpha(float alpha)
{
    // OnBackKey() reads the alpha from the Panel without a test, so there has to be one.
    object->GetOrAdd<Panel>();
    TweenAlpha::Begin(*object, 0, alpha);
}

// Beside the camp it is only a screen: one may come back.
static bool IsBesideCamp() { return Explore().readyUserOrderInCamping(); }

void StoreMenu::Hide()
{
    RunHostNow().PlaySound(ReadRun()->playerData->sound_ui_openMenu);
    // If an encounter follows, the store's data decides whether to ask. Otherwise it asks only
    // away from the camp, where leaving ends the site.
    const bool asks = LeadsOn() ? storeData->originalGameData->askExit : !IsBesideCamp();
    if (!asks)
        return Leave();
    // The answer comes later, when this menu may show another store. The captured pointer also
    // keeps the old store alive, so its address can't turn up again as that of a new one.
    auto leave = [this, left = storeData] {
        if (shown == this && left == storeData) // and not the next one
            Leave();
    };
    RunHostNow().Show_YesNo(GameDataManager::Instance().GetText("text_CloseStore"), leave);
}

void StoreMenu::Leave()
{
    // A copy, so the calls below may do what they like with storeData.
    const std::string next = storeData->originalGameData->nextEncounter;
    Close();
    if (!next.empty())
        Tell(&MarchWatcher::Request_EndStore); // the seller has more to say, and stays in the picture
    Tell(&MarchWatcher::ApplyMarch);
    if (!next.empty())
        RunHostNow().PlayEncounter(next);
    else if (IsBesideCamp())
        RunHostNow().OnclickMenu_Default();
    else
        RunHostNow().EndSite();
}

bool StoreMenu::OnBackKey()
{
    if (object->Get<Panel>()->Alpha() == 0)
        return false; // it waits behind the map, the band or the forge
    Hide();
    return true;
}

void StoreMenu::Describe(TypeBuilder<StoreMenu>& type)
{
    FIELDS(type, spriteBG, labelText, label_Back);
    HANDLERS(type, Hide);
}
