#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "framework/SpriteRange.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "projectiles/Arrow.h"
#include "runstate/ExploreState.h"
#include "runstate/UserDataManager.h"
#include "runstate/UserData_Projectile.h"
#include "units/Blow.h"
#include "units/Unit.h"

// The field gets its projectiles here, and the circles that show how far something reaches.

Arrow* GameProcess::AddProjectile(std::string_view prefab)
{
    Arrow* arrow = SpawnActor<Arrow>(prefab);
    if (!arrow)
        return nullptr;
    arrowList.push_back(arrow);
    if (viewStartDirection || viewSpawnUnitDirection)
        arrowList_Spawning.push_back(arrow);
    return arrow;
}

Arrow* GameProcess::CreateProjectile(Unit& caster, Enemy& target, std::string_view projectileID)
{
    UserDataManager& run = Run();
    auto data = run.GetProjectileData(projectileID, true);
    Arrow* arrow = data ? AddProjectile(data->prefab()) : nullptr;
    if (!arrow)
        return nullptr;
    arrow->Init(caster, target, *data);
    arrow->SetTrail(run.GetUpgradeLv(data->originalData->addTrail_Condition_Upgrade) > 0);
    return arrow;
}

Arrow* GameProcess::CreateProjectile(Enemy& caster, Unit& target, std::string_view projectileID)
{
    auto data = Run().GetProjectileData(projectileID, true);
    Arrow* arrow = data ? AddProjectile(data->prefab()) : nullptr;
    if (!arrow)
        return nullptr;
    arrow->Init(caster, target, *data);
    if (data->originalData->CanBeParried())
    {
        Explore().tipcheck_meet_ableparyying_projectile |= hasSwordHero;
        parryingProjectile_MaxCount_1wave += currentWave <= 1;
    }
    return arrow;
}

void GameProcess::NoteAnnounced(Arrow& arrow)
{
    arrow.isAnnounced = true;
    parrying.GetReady();
}

Arrow* GameProcess::CreateProjectile(std::string_view prefab, bool guideProjectile, Unit& caster, Enemy& target,
                                     const HitValues& values)
{
    Arrow* arrow = AddProjectile(prefab);
    if (!arrow)
        return nullptr;
    if (guideProjectile)
        arrow->Init(caster, target, values);
    else
        arrow->Init(caster, target.object->LocalPosition(), values);
    return arrow;
}

Arrow* GameProcess::CreateProjectile_Ghost3(Unit& target, Vec3 pos)
{
    auto data = Run().GetProjectileData(playerData().evil_projectile, true);
    Arrow* arrow = data ? AddProjectile(data->prefab()) : nullptr;
    if (arrow)
        arrow->Init(pos, 0, target, *data);
    return arrow;
}

SpriteRange* GameProcess::CreateCircleArea(Object* parent, Vec3 pos)
{
    Object* circle = Spawn("Pool", "Prefab_RadialFillSprite", parent);
    if (!circle)
        return nullptr;
    circle->SetLocalScale({1, 1, 1});
    circle->SetLocalPosition(pos);
    return circle->Get<SpriteRange>();
}

SpriteRange* GameProcess::ShowCircle(Object* parent, Vec3 middle, float radius, Colour colour)
{
    constexpr float kStays = 0.2f, kFades = 1;
    SpriteRange* circle = colour.a > 0 ? CreateCircleArea(parent, middle) : nullptr;
    if (!circle)
        return nullptr;
    circle->SetSize(WholeUnits(2 * radius));
    circle->SetColor(colour);
    circle->SetFadeOut(kStays, kFades);
    return circle;
}

// Foes with the right charm count a magic arrow as theirs; the last of them swallows it.
bool GameProcess::CheckAndProcessAbsorbArrow(Arrow& arrow)
{
    constexpr float kMouth = 1.5f; // radii
    Enemy* swallower = nullptr;
    for (Enemy* enemy : enemyList)
    {
        const bool fire = arrow.skillArrow_Fire && !enemy->enemyBuff_absorb_arrowfire_counterProjectileID.empty();
        const bool thunder =
            arrow.skillArrow_Thunder && !enemy->enemyBuff_absorb_arrowthunder_counterProjectileID.empty();
        if (enemy->hp <= 0 || (!fire && !thunder))
            continue;
        enemy->AddAbsorb(fire, thunder);
        swallower = enemy;
    }
    if (swallower)
        arrow.StartAbsorb(*swallower, swallower->projectileHitSize() / 2 * kMouth);
    return swallower;
}
