#include "battle/DimmedFighters.h"

#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "units/Unit.h"

void DimmedFighters::Dim(GameProcess& battle)
{
    constexpr float kDim = 0.25f, kThinner = 0.75f;
    battle.SetBGColor(Colour::white.WithAlpha(kDim));
    const Colour overlay = battle.unitDefaultOverlayColor, dim = overlay.WithAlpha(overlay.a * kThinner);
    auto dimEach = [dim](const auto& all, auto& colours, auto takesPart) {
        colours.clear();
        for (auto* fighter : all)
            if (fighter->hp > 0 && fighter->object->IsActiveSelf() && !takesPart(*fighter))
            {
                colours.emplace_back(fighter, fighter->GetOverlayColor());
                fighter->SetOverlayColor(dim);
            }
    };
    dimEach(battle.battleUnitList, units,
            [](const Unit& unit) { return unit.type() == eUnit_Type::ARCHER || !unit.battleSlotID.empty(); });
    dimEach(battle.enemyList, enemies, [](const Enemy&) { return false; });
}

void DimmedFighters::Light(GameProcess& battle)
{
    battle.RefreshBGColor();
    auto lightEach = [](auto& colours) {
        for (auto& [fighter, colour] : std::exchange(colours, {}))
            if (fighter && fighter->hp > 0)
                fighter->SetOverlayColor(colour);
    };
    lightEach(units);
    lightEach(enemies);
}
