#pragma once

#include <algorithm>

// Gives a fighter so many points of health, and that share of his full health. False if both are nothing.
template <class Fighter>
bool Heal(Fighter& fighter, int points, float share)
{
    if (points > 0)
        fighter.SetHeal(points);
    if (share > 0)
        fighter.SetHeal2(share);
    return points > 0 || share > 0;
}

// A potion helps nobody who is whole.
template <class Skill, class Soldiers>
bool HelpsNobody(const Skill& skill, const Soldiers& soldiers)
{
    const bool onlyHeals = !skill.enemyTarget() && skill.damage() <= 0 && (skill.heal() > 0 || skill.heal2() > 0);
    return onlyHeals &&
           std::ranges::none_of(soldiers, [](const auto* unit) { return unit->hp > 0 && unit->hp < unit->maxHP(); });
}
