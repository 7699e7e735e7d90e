#include "gamedata/OriginalGameData_UnitBuff.h"
#include "units/BuffChange.h"
#include "units/Unit.h"

// A stat that no earlier buff has touched starts from what it is without buffs.
template <class Stat>
static void Apply(const BuffChange& change, std::optional<Stat>& stat, Stat own)
{
    if (!stat)
        stat = own;
    change.Fold(*stat);
}

static void ApplyToPace(const BuffChange& change, std::optional<float>& pace, float own)
{
    if (!pace)
        pace = own;
    change.FoldPace(*pace, own);
}

void Unit::FoldBuff(const OriginalGameData_UnitBuff& row, bool& passesThroughOthers)
{
    for (std::size_t i = 0; i < row.value_ChangeValueNameList.size(); ++i)
    {
        const eUnitBuff_changeValueName name = row.value_ChangeValueNameList[i];
        BuffChange change(row, i);
        if (name == eUnitBuff_changeValueName::addEffect_knockbackDistance ||
            name == eUnitBuff_changeValueName::addEffect_stunTime)
            change = change.Whole();
        if (name == eUnitBuff_changeValueName::attackMul) // a charge is light: who strikes harder doesn't double it
            change = change.Of(originalUnitStateData->attackMul);
        switch (name)
        {
#define STANCE_STAT(stat)                                                                                              \
    case eUnitBuff_changeValueName::stat:                                                                              \
        Apply(change, unitBuff_##stat, stat());                                                                        \
        break;
            STANCE_STATS(STANCE_STAT)
#undef STANCE_STAT
        case eUnitBuff_changeValueName::armor:
            Apply(change, unitBuff_armor, armor());
            break;
        case eUnitBuff_changeValueName::minDamage:
            Apply(change, unitBuff_minDamage, minDamage());
            break;
        case eUnitBuff_changeValueName::moveSpeed:
            ApplyToPace(change, unitBuff_moveSpeed, stanceMoveSpeed());
            break;
        case eUnitBuff_changeValueName::attackSpeed:
            ApplyToPace(change, unitBuff_attackSpeed, stanceAttackSpeed());
            break;
        case eUnitBuff_changeValueName::statusEffect_Time:
            Apply(change, unitBuff_statusEffect_Time, statusEffect_Time());
            break;
        case eUnitBuff_changeValueName::callLightingCountMin:
            Apply(change, unitBuff_callLightingCount_Min, callLightingCountMin());
            break;
        case eUnitBuff_changeValueName::callLightingCountMax:
            Apply(change, unitBuff_callLightingCount_Max, callLightingCountMax());
            break;
        case eUnitBuff_changeValueName::immune_Stun:
            Apply(change, unitBuff_immune_Stun, immune_Stun());
            break;
        case eUnitBuff_changeValueName::attackAngle_RangeColor:
            Apply(change, unitBuff_attackAngle_RangeColor, value_attackAngle_RangeColor());
            break;
        case eUnitBuff_changeValueName::ignoreOtherUnitHit:
            change.Fold(passesThroughOthers);
            break;
        case eUnitBuff_changeValueName::viewEffect_Unit_ByHitEnemy:
            unitBuff_viewEffect_Unit_ByHitEnemy = change.text;
            break;
        }
    }
}
