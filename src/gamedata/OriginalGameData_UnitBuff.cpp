/*
 * Maps the columns of a buff row and, once they are filled, normalises its attachment list in
 * groups of three, the same grouping that soldiers and skills use.
 */
#include "gamedata/OriginalGameData_UnitBuff.h"

#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_UnitBuff::columns()
{
    using Row = OriginalGameData_UnitBuff;
    // The two MEMBER_LIST columns carry other names than the members they fill: changeValueNames
    // goes into value_ChangeValueNameList, changeValueOverlaps into value_ChangeValueOverlapList.
    static const Columns all = {
        TRIMMED(id, name, alwaysText, text, text_Child, viewEffect_ExecuteUnitSkill, viewEffectGameObjectTypes,
                endConidition_HitEnemyTag, showAttachmentsSlot, changeStrValue),
        AS_WRITTEN(bodyColor, endCondition_Shield, endCondition_Attack, endCondition_Damage, endCondition_DamageDirect,
                   endCondition_DamageArrow, endCondition_Stun, endCondition_Knockback, endCondition_ParentDead,
                   endCondition_HitTarget, endCondition_Hit, killUnitEndBuff, ignoreUserOrder, targetChange,
                   changeValue),
        MEMBERS(conditionUnitState, changeState), MEMBER_LIST(changeValueNames, value_ChangeValueNameList),
        MEMBER_LIST(changeValueOverlaps, value_ChangeValueOverlapList)};
    return all;
}

void OriginalGameData_UnitBuff::Init() { LowerEvery(3, showAttachmentsSlot); }
