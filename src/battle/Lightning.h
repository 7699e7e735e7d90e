#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

#include <optional>
#include <vector>

class Enemy;
class GameProcess;

// Lightning strikes foes from the sky, one after the other: a volley on those whom an attack has reached, and single
// strokes that relics call.
class Lightning
{
public:
    // The first targets of the next volley, each once
    void ResetTargets() { lightningFirstTarget.clear(); }
    void Target(Enemy& enemy, bool first);
    void ShuffleTargets();

    // As many as `count`: the first targets, then others who have come in, by lot, if it may
    void CallVolley(GameProcess& battle, int count, bool onlyFirstTarget, bool directCalc);
    void CallStroke(GameProcess& battle, Enemy& enemy);

private:
    using Targets = std::vector<Ref<Enemy>>;
    struct Volley
    {
        Targets targets;
        int count;
        bool onlyFirstTarget, directCalc;
    };
    static void FillUp(Volley& volley, const std::vector<Enemy*>& enemies);
    Routine coStrike(GameProcess& battle, std::optional<Volley> volley); // none: the single strokes

    Targets lightningFirstTarget, coLightningTargetEnemyList; // the second: for single strokes
    bool runCoLightningEnemy = false;                         // they are falling
};
