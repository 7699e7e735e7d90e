/*
 * Turns a row's parallel stat lists into typed changes and gives the row its key. The columns are
 * filled first; Init then checks the level, has StatChange build one entry of upgradeDataList per
 * stat type, and stores what GetKey makes of name and level.
 */
#include "gamedata/OriginalGameData_Upgrade.h"

#include "engine/core/Text.h"
#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_Upgrade::columns()
{
    using Row = OriginalGameData_Upgrade;
    static const Columns all = {
        TRIMMED(upgradeName, group, condition1_Tag, condition2_Tag, name, name2, upgradeText_StoryEncounter, text,
                text_MaxLv, text_cannot, stat_types, stat_targets, stat_statnames, uiinfo),
        AS_WRITTEN(logCode, ableUpgrade, level, powderPrcie, stat_values, shortRushTimerAnimName)};
    return all;
}

void OriginalGameData_Upgrade::Init()
{
    if (level < 0 || level > 98)
        throw CellError{"level", "levels go from 0 to 98"};
    // stat_types alone sets the count: with two types and three values, the third value is not
    // read.
    for (std::size_t i = 0; i < stat_types.size(); ++i)
        upgradeDataList.push_back(StatChange(i));
    mKey = GetKey(upgradeName, level);
}

OriginalGameData_UpgradeData OriginalGameData_Upgrade::StatChange(std::size_t i) const
{
    const std::string& target = CellAt("stat_targets", stat_targets, i);
    const std::string& value = CellAt("stat_values", stat_values, i);
    OriginalGameData_UpgradeData data;
    data.statName = MemberCell<eUpgradeStatName>("stat_statnames", CellAt("stat_statnames", stat_statnames, i));
    data.value = ParseFloat(value);
    data.valueStr = value;

    const std::string& type = stat_types[i];
    // Names from this list win, and their target stays an id. UNITTYPE and UNITGROUP are left out,
    // since they are concluded below from what the cell holds.
    for (eUpgrade_Type known : {eUpgrade_Type::PLAYERDATA, eUpgrade_Type::SKILL, eUpgrade_Type::UNITSKILL,
                                eUpgrade_Type::UNITID, eUpgrade_Type::PROJECTILE})
        if (EqualIgnoringCase(type, NameOf(known)))
        {
            data.type = known;
            data.targetID = target;
            return data;
        }

    data.type = eUpgrade_Type::UNITGROUP;
    // From here on the target is a stance, for a unit type as well as for a group.
    data.unitState = MemberCell<eUnitState_Type>("stat_targets", target);
    for (eUnit_Type known : {eUnit_Type::MILITIA, eUnit_Type::ARCHER, eUnit_Type::ALL})
        if (EqualIgnoringCase(type, NameOf(known)))
        {
            data.type = eUpgrade_Type::UNITTYPE;
            data.unitType = known;
            return data;
        }
    // No known name matched, so the cell itself is the group's name.
    data.unitGroup = type;
    return data;
}

std::string OriginalGameData_Upgrade::GetKey(std::string_view upgradeName, int level)
{
    // "bow" at level 3 gives "bow_3".
    return std::string(upgradeName) + "_" + ToText(level);
}
