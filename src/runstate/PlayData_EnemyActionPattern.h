#pragma once

#include "gamedata/OriginalGameData_EnemyActionPattern.h"
#include "runstate/RowValues.h"

struct OriginalGameData_EnemySkill;

// A step of a pattern: a skill, and how long the enemy stays with it.
struct PlayData_EnemyActionPatternPart
{
    explicit PlayData_EnemyActionPatternPart(const OriginalGameData_EnemyActionPattern_ActionPart& data);

    ROW_VALUES(data, addAnimNamePrefix, setAnim, setAnim_Start, setAnim_StartTime, setAnim_End, setAnim_EndTime, sound)
    float soundDelayTime() const { return data->sound_delayTime; }

    std::string skillID;
    float time = 0;                    // seconds until the next step is chosen
    int remainCount = 0, maxcount = 0; // uses; a maxcount of 0 or less sets no limit
    int uid = 0;                       // of its own in the whole process
    bool holdsAttack = false;          // meanwhile the enemy strikes nobody
    std::shared_ptr<const OriginalGameData_EnemyActionPattern_ActionPart> data; // never null
    TableRow<OriginalGameData_EnemySkill> skillData;                            // never null

    static inline int count = 0; // the last uid given out
};

// What one enemy does while his health is in the pattern's range: a first step, then others in order or by chance.
struct PlayData_EnemyActionPattern
{
    explicit PlayData_EnemyActionPattern(TableRow<OriginalGameData_EnemyActionPattern> data);

    using Part = std::shared_ptr<PlayData_EnemyActionPatternPart>;

    void NextActionPattern();     // chooses currentSkill
    Part Coming(int steps) const; // 0: the next one; none where chance decides
    const MinMax& checkHPRange() const { return data->value_hp; }

    TableRow<OriginalGameData_EnemyActionPattern> data;
    float currentTime = 0; // seconds with the current step
    bool random = false;
    Part currentSkill; // or none
    int executeCount = 0, executeIdx = 0;
    Part firstSkill; // or none
    std::vector<Part> skillList;
};
