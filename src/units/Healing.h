#pragma once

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
