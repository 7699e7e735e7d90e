/*
 * Shows a place's text and up to four doors, and starts the encounters behind the one touched.
 * Buttons without a picture are skipped, so a door's position on the screen can differ from its
 * number in the place; buttonOfDoor translates between them for both drawing and touching. Refresh
 * builds that list, ShowDoor dresses each door, and PlaceDoors spreads them out once their number
 * is known.
 */
#include "screens/camp/PlaceMenu.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Place.h"
#include "gamedata/OriginalGameData_Store.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Place.h"
#include "runstate/RunHost.h"
#include "runstate/StoryState.h"
#include "screens/camp/RepairMenu.h"

#include <algorithm>

static constexpr int kButtons = 4;

void PlaceMenu::Show(std::shared_ptr<PlayData_Place> place)
{
    placedata = std::move(place);
    object->SetActive(true);
    Refresh();
}

// A door without a picture isn't there, and the next one takes its place.
void PlaceMenu::Refresh()
{
    if (!placedata)
        return;
    label_Text->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(placedata->originalGameData->text));
    // Off until ShowDoor finds a door that offers rest.
    needRest->SetActive(false);
    buttonOfDoor.clear();
    // If only buttons 1 and 3 have pictures, buttonOfDoor becomes {1, 3}: door 0 shows button 1
    // and door 1 shows button 3. Numbers start at 1, doors at 0.
    for (int button = 1; button <= kButtons; ++button)
        if (!placedata->Button(button).image.empty() && buttonOfDoor.size() < sprite_buttonList.size())
        {
            buttonOfDoor.push_back(button);
            ShowDoor(buttonOfDoor.size() - 1, button);
        }
    viewPlaceCount = static_cast<int>(buttonOfDoor.size());
    PlaceDoors();
}

void PlaceMenu::ShowDoor(std::size_t door, int number)
{
    const GameDataManager& data = GameDataManager::Instance();
    const PlaceButton button = placedata->Button(number);
    Sprite& picture = *sprite_buttonList[door];
    picture.SetPicture(button.image);
    label_buttonTextList[door]->SetText(data.CheckAndSetLanguageStr(button.text));
    gameboject_EventList[door]->SetActive(!button.beforeEncounterList.empty());
    // Rest is offered where the encounter is a store with a restFatigueValue above 0; other doors
    // need nothing more.
    const auto store = data.GetStoreData(button.encounterID, false);
    if (!store || store->restFatigueValue <= 0)
        return;
    // There is one sign for all doors, so its parent is moved to this one. If several offer rest,
    // the last keeps it.
    needRest->Parent()->SetParent(picture.object);
    needRest->Parent()->SetLocalPosition({});
    needRest->SetActive(true);
}

void PlaceMenu::PlaceDoors()
{
    // One row for each number of doors, centred round 0: three doors use row 2 and stand at -201,
    // 0 and 201.
    static constexpr float kX[][kButtons] = {{0}, {-110, 110}, {-201, 0, 201}, {-255, -85, 85, 255}};
    constexpr float kBelowDoors = -345, kWithoutDoors = -214.6f;
    for (std::size_t i = 0; i < sprite_buttonList.size(); ++i)
    {
        const bool isThere = i < buttonOfDoor.size();
        sprite_buttonList[i]->object->SetActive(isThere);
        // Without doors the row index would wrap below zero, but then no door is there and the
        // table isn't read.
        if (isThere)
            sprite_buttonList[i]->object->SetLocalX(kX[buttonOfDoor.size() - 1][i]);
    }
    for (Object* button : {sprite_Button_Heal, sprite_Button_Plan})
        button->SetLocalY(buttonOfDoor.empty() ? kWithoutDoors : kBelowDoors);
}

void PlaceMenu::Update()
{
    // Set at each frame, so the doors reappear by themselves once the repair menu or the story is
    // gone.
    const float alpha = IsShown<RepairMenu>() || StoryShown().isShown ? 0 : 1;
    for (Sprite* door : sprite_buttonList)
        door->SetAlpha(alpha);
}

// ---- the doors ---------------------------------------------------------------------------------------------------

void PlaceMenu::OnClick_Door(Object& door)
{
    // An unknown object yields the list's end, an index no smaller than the number of doors shown,
    // so the test below turns it away.
    const auto found = std::ranges::find(sprite_buttonList, &door, [](const Sprite* sprite) { return sprite->object; });
    const auto at = static_cast<std::size_t>(found - sprite_buttonList.begin());
    if (at < buttonOfDoor.size())
        Open(buttonOfDoor[at]);
}

// What waits behind the door isn't spent while the journey heeds no orders.
void PlaceMenu::Open(int number)
{
    if (!placedata || !Explore().readyUserOrderInCamping())
        return;
    const PlaceButton button = placedata->Button(number);
    // Takes the waiting encounters out of the place's own list, so they are played once; later
    // visits start only the door's encounterID. This must follow the test above, or they would be
    // lost without being played.
    const std::vector<std::string> before = std::exchange(button.beforeEncounterList, {});
    RunHostNow().PlayEncounter_OnlyPlace(before, std::string(button.encounterID));
}

void PlaceMenu::Describe(TypeBuilder<PlaceMenu>& type)
{
    FIELDS(type, label_Text, label_buttonTextList, sprite_buttonList, gameboject_EventList, sprite_Button_Heal,
           sprite_Button_Plan, needRest, healButtonHighlight2);
    HANDLERS(type, OnClick_Door, OnClick_Button1, OnClick_Button2, OnClick_Button3, OnClick_Button4);
}
