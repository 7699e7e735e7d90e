/*
 * Ties the columns of an enemy buff row to its members. The columns changeValueNames and
 * changeValueOverlaps fill members of other names, so both names are given for them.
 */
#include "gamedata/OriginalGameData_EnemyBuff.h"

#include "gamedata/Columns.h"

const Columns& OriginalGameData_EnemyBuff::columns()
{
    using Row = OriginalGameData_EnemyBuff;
    static const Columns all = {TRIMMED(id, name, alwaysText, text, changeStrValue),
                                AS_WRITTEN(debuffView, endCondition_ParentDead, changeValue),
                                MEMBERS(conditionUnitState), MEMBER_LIST(changeValueNames, value_ChangeValueNameList),
                                MEMBER_LIST(changeValueOverlaps, value_ChangeValueOverlapList)};
    return all;
}
