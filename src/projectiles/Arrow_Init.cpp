#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Tween.h"
#include "engine/draw/Particles.h"
#include "projectiles/Arrow.h"
#include "projectiles/ProjectileLine.h"
#include "runstate/RowValues.h"
#include "runstate/UserData_Projectile.h"
#include "units/Unit.h"

// Each flight begins here. Nothing of the one before may be left.

void Arrow::Init(Unit& caster, Enemy& target, const UserData_Projectile& data) { InitWithData(caster, target, data); }
void Arrow::Init(Enemy& caster, Unit& target, const UserData_Projectile& data) { InitWithData(caster, target, data); }

void Arrow::Init(Unit& caster, Enemy& target, const HitValues& values) { InitWithValues(caster, target, values); }
void Arrow::Init(Enemy& caster, Unit& target, const HitValues& values) { InitWithValues(caster, target, values); }
void Arrow::Init(Unit& caster, Vec3 target, const HitValues& values) { InitWithValues(caster, target, values); }
void Arrow::Init(Enemy& caster, Vec3 target, const HitValues& values) { InitWithValues(caster, target, values); }

void Arrow::Init(Vec3 from, int casterAttack, Unit& target, const UserData_Projectile& data)
{
    ForgetLastFlight();
    TakeRow(data, casterAttack);
    hurtsUnits = true;
    startPos_CasterPos = from;
    StartAt(from, 0);
    AimAt(target);
    Begin();
}

template <class Caster, class Target>
void Arrow::InitWithValues(Caster& caster, Target& target, const HitValues& values)
{
    ForgetLastFlight();
    static_cast<HitValues&>(*this) = values;
    LeaveHand(caster, caster.arrowStart());
    AimAt(target);
    Begin();
}

template <class Caster, class Target>
void Arrow::InitWithData(Caster& caster, Target& target, const UserData_Projectile& data)
{
    ForgetLastFlight();
    TakeRow(data, caster.attack());
    LeaveHand(caster, caster.arrowStart());
    if (data.guidedProjectile())
        AimAt(target);
    else
        AimAt(target.object->LocalPosition());
    if (data.throwObject()) // a parry sends it back to the hand
        startPos = OwnPlace(caster.throwStart());
    Begin();
}

// --- Stages

void Arrow::ForgetLastFlight()
{
    CancelTweens(object);
    static_cast<ArrowData&>(*this) = {};
    originalData = OrEmptyRow<OriginalGameData_Projectile>(nullptr);
    SetAlpha(1);
    SetTrail(false);
    if (absorb_anim)
        absorb_anim->object->SetActive(false);
    for (ProjectileLine* line : {sprite_preViewLine, sprite_afterViewLine})
        if (line)
            line->object->SetActive(false);
}

static int Share(float factor, int attack) { return static_cast<int>(factor * static_cast<float>(attack)); }

void Arrow::TakeRow(const UserData_Projectile& data, int casterAttack)
{
    originalData = data.originalData;
    const OriginalGameData_Projectile& row = *originalData;
    static_cast<HitValues&>(*this) =
        ValuesOf(data, data.speed(), data.damageAdd() + Share(row.casterAttackMul, casterAttack),
                 data.splashDamageAdd() + Share(row.splashCasterAttackMul, casterAttack));
    waitTime = row.value_waitTime.GetValue();
    waitShotMotion = row.waitShotMotion;

    parryingDamage = data.parryingDamageAdd() + Share(row.parryingCasterAttackMul, casterAttack);
    parryingRadius = data.parryingRadius();
    parryingKnockback = data.parryingKnockback();
    parryingStunTime = data.parryingStunTime();

    if (!row.callLightingCount_onlyRain || Battle().rain())
        SetCallLightning(row.value_callLighting.GetValueI(), row.callLightingCount_onlyRange, false);

    sound_hits = row.sound_hits;
    sound_parrying_hits = row.sound_parrying_hits;
    attackSoundOption = row.attackSoundOption;
    selectShieldSoundIdx = row.selectShieldSound;
    Battle().PlaySound(row.sound_starts);
}

float Arrow::Number(std::size_t index) const
{
    const std::vector<float>& vals = originalData->vals;
    return index < vals.size() ? vals[index] : 0;
}

template <class Caster>
void Arrow::LeaveHand(Caster& caster, Vec3 from)
{
    hurtsUnits = std::is_same_v<Caster, Enemy>;
    if constexpr (std::is_same_v<Caster, Enemy>)
    {
        caster_Enemy = &caster;
        casterKind = caster.originalEnemyData;
    }
    else
        caster_Unit = &caster;
    startPos_CasterPos = caster.object->LocalPosition();
    const float above = caster.arrowStartHeight();
    if (hurtsUnits && addHeightY)
        from.y += above;
    StartAt(from, above);
}

// Where it is when its standard point is at a place
Vec3 Arrow::OwnPlace(Vec3 place) const { return startStandardPos ? place - startStandardPos->LocalPosition() : place; }

void Arrow::StartAt(Vec3 place, float above)
{
    startPos = OwnPlace(place);
    update_prevPos = startPos;
    object->SetLocalPosition(startPos);
    height = startHeight = above;
}

void Arrow::AimAt(Unit& target)
{
    target_Unit = &target;
    endHeight = target.arrowEndHeight();
}

void Arrow::AimAt(Enemy& target)
{
    target_Enemy = &target;
    endHeight = target.arrowEndHeight();
}

void Arrow::AimAt(Vec3 place) { targetPos = place; }

void Arrow::Begin()
{
    SetRotation(RefreshTarget() - startPos, true);
    BeginFlight();
    FrameStep(); // it is seen as it is from its first picture on
}

// --- For whoever shoots it

void Arrow::SetCallLightning(int count, bool onlyRange, bool lastCall)
{
    callLightingCount = count;
    callLightingCount_OnlyRange = onlyRange;
    lastCallLighting = lastCall;
}
