/*
 * Turns the flat text lists of an enemy's action row into ActionPart records. columns() names the
 * members that the table fills; Init() then makes the key, the health range, the optional first
 * skill and at most one of the three skill lists. Init() reads what the columns hold, so it has to
 * run after they are filled. Parts() has the grouping of a list checked and lets PartAt() read
 * each group, together with the animations and sounds at the same index.
 */
#include "gamedata/OriginalGameData_EnemyActionPattern.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "gamedata/Cells.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_EnemyActionPattern::columns()
{
    using Row = OriginalGameData_EnemyActionPattern;
    // Built on the first call and shared by all later ones, so the returned reference stays good
    // while the program runs.
    static const Columns all = {TRIMMED(executeFirstSkill, executeSkillList_RandomPick, executeSkillList_RandomOnce,
                                        executeSkillList_Order, executeFirstSkill_anim, executeSkill_anim,
                                        executeFirstSkill_sound, executeSkill_sound),
                                AS_WRITTEN(EnemyID, hp)};
    return all;
}

using ActionPart = OriginalGameData_EnemyActionPattern_ActionPart;

// Part i of the lists: three texts for the skill, six for its animations, two for its sound. Without its whole group
// a part has no animations, or no sound.
static ActionPart PartAt(std::size_t i, const std::vector<std::string>& skills, const std::vector<std::string>& anims,
                         const std::vector<std::string>& sounds)
{
    ActionPart part;
    // The caller must make sure that three texts exist from here on: part 1 reads texts 3, 4 and
    // 5.
    const std::string* skill = &skills[3 * i];
    part.enemySkillID = skill[0];
    part.time = ParseFloat(skill[1]);
    part.maxCount = ParseInt(skill[2]);
    // Part 1 needs at least 12 texts in this list, and at least 4 in the sounds below.
    if (anims.size() >= 6 * i + 6)
    {
        const std::string* anim = &anims[6 * i];
        part.addAnimNamePrefix = anim[0];
        part.setAnim = anim[1];
        part.setAnim_Start = anim[2];
        part.setAnim_StartTime = ParseFloat(anim[3]);
        part.setAnim_End = anim[4];
        part.setAnim_EndTime = ParseFloat(anim[5]);
    }
    if (sounds.size() >= 2 * i + 2)
    {
        part.sound = sounds[2 * i];
        part.sound_delayTime = ParseFloat(sounds[2 * i + 1]);
    }
    return part;
}

void OriginalGameData_EnemyActionPattern::Init()
{
    // The key is the row's number, not EnemyID, and it is empty until Init() has run.
    mKey = ToText(number);
    value_hp = MinMax(hp);
    // With fewer than three texts the optional stays empty, which tells "no first skill" from a
    // skill with default values.
    if (executeFirstSkill.size() >= 3)
        value_executeFirstSkill = PartAt(0, executeFirstSkill, executeFirstSkill_anim, executeFirstSkill_sound);

    // Only one of the lists counts: the first that holds a skill.
    if (executeSkillList_RandomPick.size() >= 3)
        value_executeSkillList_RandomPick = Parts("executeSkillList_RandomPick", executeSkillList_RandomPick);
    else if (executeSkillList_RandomOnce.size() >= 3)
        value_executeSkillList_RandomOnce = Parts("executeSkillList_RandomOnce", executeSkillList_RandomOnce);
    else if (executeSkillList_Order.size() >= 3)
        value_executeSkillList_Order = Parts("executeSkillList_Order", executeSkillList_Order);
}

std::vector<ActionPart> OriginalGameData_EnemyActionPattern::Parts(std::string_view column,
                                                                   const std::vector<std::string>& skills) const
{
    NeedGroups(3, column, skills);
    NeedGroups(2, "executeSkill_sound", executeSkill_sound);
    std::vector<ActionPart> parts;
    // The division counts whole groups only: 6 texts give parts 0 and 1.
    for (std::size_t i = 0; i < skills.size() / 3; ++i)
    {
        parts.push_back(PartAt(i, skills, executeSkill_anim, executeSkill_sound));
        // Zero or a negative time only brings a warning; the part is already in the list and stays
        // there.
        if (parts.back().time <= 0)
            LogWarning(Format("EnemyActionPatternTable, row {0}: {1} lasts no time, so it may come in every step",
                              number, parts.back().enemySkillID));
    }
    return parts;
}
