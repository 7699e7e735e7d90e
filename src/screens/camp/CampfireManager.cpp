/*
 * Seats the run's soldiers round the fire, archers and swordsmen each in their own places, with
 * health bars, signs of a fall and buttons to wake the fallen. Refresh rebuilds everything from
 * the run and maps each seated soldier to his button, which Onclick_Revival uses to find him
 * again. Update counts down the time the bars are shown and then fades them out.
 */
#include "screens/camp/CampfireManager.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/RunData.h"
#include "screens/band/Health.h"
#include "screens/band/Revival.h"

#include <algorithm>

void CampfireManager::Hide()
{
    // Cleared so that the Refresh on the next enabling doesn't bring the bars back.
    viewHPBar = false;
    object->SetActive(false);
}

void CampfireManager::RevivalMode(bool offered)
{
    mRevivalMode = offered;
    Refresh(viewHPBar);
}

std::vector<CampfireManager::Place> CampfireManager::PlacesOf(bool archers) const
{
    const auto& figures = archers ? archerList : militiaList;
    const auto& health = archers ? archerHPList : militiaHPList;
    const auto& deadEffects = archers ? archerDeadEffectList : militiaDeadEffectList;
    const auto& buttons = archers ? archerButtonList : militiaButtonList;
    std::vector<Place> places;
    // The four lists run side by side: index i means the same place in each. The other three must
    // be at least as long as the list of figures.
    for (std::size_t i = 0; i < figures.size(); ++i)
        places.push_back({figures[i], health[i], deadEffects[i], buttons[i]});
    return places;
}

void CampfireManager::Refresh(bool showsHPBar)
{
    viewHPBar = showsHPBar;
    unitDataList.clear();
    for (const bool archers : {true, false})
    {
        const std::vector<Place> places = PlacesOf(archers);
        // Each place is emptied first, so one whose soldier has left doesn't keep his picture, bar
        // or button.
        for (const Place& place : places)
        {
            for (const Sprite* part : {place.figure, place.health, place.button})
                part->object->SetActive(false);
            place.deadEffect->SetEnabled(false);
        }
        std::size_t seated = 0;
        // Soldiers sit in the order of the run's list. With 3 places and 4 archers, seated reaches
        // 3 and the fourth is passed over.
        for (const auto& unit : ReadRun()->unitList)
            if (unit->originalGameData->type == (archers ? eUnit_Type::ARCHER : eUnit_Type::MILITIA) &&
                seated < places.size())
                Seat(unit, places[seated++]);
    }
}

void CampfireManager::Seat(const std::shared_ptr<PlayData_Unit>& unit, const Place& place)
{
    const bool hasFallen = unit->hp() <= 0;
    place.figure->SetPicture(unit->originalGameData->uiSprite);
    place.figure->SetNaturalSize();
    place.figure->object->SetActive(true);
    place.health->SetFillAmount(HealthShare(*unit));
    // FadeHealth may have left the bar at 0, and it would stay unseen.
    place.health->SetAlpha(1);
    // Full health gets no bar, even while bars are shown.
    place.health->object->SetActive(viewHPBar && unit->hp() < unit->maxHP());
    place.button->object->SetActive(mRevivalMode && hasFallen);
    // Entered for everyone seated, fallen or not; the button is only switched on for the fallen in
    // revival mode.
    unitDataList[place.button->object->Id()] = unit;
    place.deadEffect->SetEnabled(hasFallen);
    // The blinking works on the colour, so a soldier who stands again gets plain white back.
    if (hasFallen)
        place.deadEffect->PlayForward();
    else
        place.figure->SetTint(Colour::white);
}

void CampfireManager::Onclick_Revival(Object& button)
{
    const auto found = unitDataList.find(button.Id());
    // A button without a soldier does nothing, and the places are redrawn only if the waking
    // succeeded.
    if (found != unitDataList.end() && WakeFallen(*found->second, *object))
        Refresh(viewHPBar);
}

// ---- health that is shown for a while ------------------------------------------------------------------------------

void CampfireManager::Update()
{
    // The time is taken off inside the test, so it runs only while the bars are shown. With 0.02
    // seconds left and a frame of 0.03 it falls to -0.01 and the fade begins; -1 then stops the
    // count.
    if (viewHPBar && timeOffViewHPBar > 0 && (timeOffViewHPBar -= DeltaTime()) <= 0)
    {
        timeOffViewHPBar = -1;
        foHPBar = true;
        viewHPBar = false;
    }
    if (foHPBar)
        FadeHealth(DeltaTime());
}

void CampfireManager::FadeHealth(float seconds)
{
    constexpr float kTakes = 0.5f;
    // Assumed finished until some bar still has alpha left. A frame of 0.1 seconds takes 0.2 off,
    // so a full bar is gone after about five of them.
    foHPBar = false;
    for (const auto* bars : {&archerHPList, &militiaHPList})
        for (Sprite* bar : *bars)
        {
            bar->SetAlpha(std::max(bar->Alpha() - seconds / kTakes, 0.0f));
            foHPBar = foHPBar || bar->Alpha() > 0;
        }
}

void CampfireManager::Describe(TypeBuilder<CampfireManager>& type)
{
    FIELDS(type, archerList, militiaList, archerHPList, militiaHPList, archerDeadEffectList, militiaDeadEffectList,
           archerButtonList, militiaButtonList, viewHPBar, timeOffViewHPBar);
    HANDLERS(type, Onclick_Revival, Hide);
}
