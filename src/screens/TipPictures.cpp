/*
 * Switches on the one picture whose key equals the tip and switches off the others, so a new call
 * needs no clearing first.
 */
#include "screens/TipPictures.h"

#include "engine/core/Object.h"

#include <utility>

bool TipPictures::ShowPicture(std::string_view tip)
{
    const std::pair<std::string_view, Object*> pictures[] = {
        {"text_tip_parrying", texture_parrying},
        {"text_tip_parrying_projectile", texture_parrying_projectile},
        {"text_tip_random_larva", texture_larva},
        {"text_tip_random_deamon", texture_deamon},
        {"text_tip_random_zombiebomb", texture_zombiebomb},
        {"text_tip_random_fire", texture_firearrow},
        {"text_tip_random_ghostknight", texture_ghostknight}};
    bool isShown = false;
    for (const auto& [key, picture] : pictures)
    {
        // Keys must match whole: "text_tip_parrying" doesn't also show the projectile's picture.
        picture->SetActive(key == tip);
        isShown = isShown || key == tip;
    }
    return isShown;
}
