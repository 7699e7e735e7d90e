#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

class SpriteRenderer;
struct OriginalGameData_Unit;
template <class T>
class TypeBuilder;

// The light that a fighter throws into the fog, or the dark that he draws about him. It stays with him until he leaves
// the field.
class FollowUnitAndEnemy : public Component
{
public:
    std::string poolName = "BattleMask";
    Vec3 addPos; // from him
    bool autoDespawn = true;

    void Init(Object& follow);
    void SetAlpha(float alpha);
    void Despawn();
    static void AllDespawn(); // at the end of a battle

    void OnCreate() override;
    void Update() override;
    static void Describe(TypeBuilder<FollowUnitAndEnemy>& type);

private:
    static inline std::vector<Ref<FollowUnitAndEnemy>> allFollowUnitAndEnemyDict; // who follow somebody now
    void Follow();
    void ShineOnGround();
    void ShowStrength(float alpha);
    bool IsLight() const { return mOriginalAlpha && mOriginalAlpha->r > 0.5f; }
    float ShareOfLight() const;

    Ref<Object> followTransform;
    bool bDespawn = true; // lies in its pool
    SpriteRenderer* spriteRenderer = nullptr;
    std::optional<Colour> mOriginalAlpha; // the colour that it was made with
    float strength = 1;
};

// Gives a fighter such a light, so much beside him; null at alpha 0.
FollowUnitAndEnemy* SpawnLightMask(Object& fighter, std::string_view pool, std::string_view name, float alpha,
                                   Vec2 beside);

// How bright a soldier lights the ground. Who bears the band's lantern does it only while that burns.
bool BearsLantern(const OriginalGameData_Unit& row);
float LightOf(const OriginalGameData_Unit& row);

// "Unit_Enemy_BattleMask", the larger "Unit_Enemy_BattleMask2" for a picture with bloom, and
// "Unit_Enemy_BattleMask_Black" from the pool "LightUpperMask".
void RegisterLightMasks();
