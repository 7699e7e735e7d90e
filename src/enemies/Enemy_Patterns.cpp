#include "battle/FieldEffect.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "framework/Common.h"

#include <algorithm>

// What it does by its health: patterns of steps, each with a skill. A pattern begins once in a life, not before its foe
// has come into the picture, and ends for good when the health leaves its range.

// One sees when its wounds make it fight another way.
static void ShowNewPhase(Enemy& enemy)
{
    constexpr Colour kFury{1, 0.6f, 0.35f, 0.25f}; // a flash: it would be a flat shape if it lasted
    constexpr float kHeld = 0.06f, kFades = 0.25f;
    enemy.RequestColorChanage(kFury, kHeld, kFades);
    const Vec3 place = enemy.object->LocalPosition();
    SpawnFieldEffect(enemy.object->Parent(), "horn_blast", place, Common::GetSortingOrder(place.y, 3));
}

void Enemy::ProcessActionPattern()
{
    if (spawnScreenOut && hp > 0) // nobody could keep it from what it does out there
        return;
    const float health = maxHP() > 0 ? static_cast<float>(hp) / static_cast<float>(maxHP()) : 0;
    auto applies = [health](const PlayData_EnemyActionPattern& pattern) {
        return pattern.checkHPRange().min < health && health <= pattern.checkHPRange().max;
    };
    for (PlayData_EnemyActionPattern& pattern : enemyActionPatternList)
        if (pattern.currentSkill && !applies(pattern))
            StopActionPatternPart(std::exchange(pattern.currentSkill, nullptr));
    bool isNewPhase = false;
    for (PlayData_EnemyActionPattern& pattern : enemyActionPatternList)
        if (!pattern.currentSkill && pattern.executeCount == 0 && applies(pattern))
        {
            BeginNextPart(pattern);
            isNewPhase |= pattern.checkHPRange().max < 1;
        }
    if (isNewPhase && hp > 0)
        ShowNewPhase(*this);

    const bool isHeld = isPaused || isStun() || isKnockBack();
    for (PlayData_EnemyActionPattern& pattern : enemyActionPatternList)
    {
        if (!pattern.currentSkill || !applies(pattern))
            continue;
        if (!isHeld && !Battle().viewSpawnUnitDirection)
            pattern.currentTime += DeltaTime();
        if (pattern.currentTime > pattern.currentSkill->time)
        {
            StopActionPatternPart(pattern.currentSkill);
            BeginNextPart(pattern);
        }
    }
    if (!isHeld)
        AdvancePartAnim();
}

// As far as its patterns are settled: until one of them holds its attack.
float Enemy::SecondsToStandStill() const
{
    constexpr int kLooksAhead = 2; // steps: a skill, and the stillness that belongs to it
    float soonest = kFarthest;
    for (const PlayData_EnemyActionPattern& pattern : enemyActionPatternList)
    {
        float seconds = pattern.currentSkill ? pattern.currentSkill->time - pattern.currentTime : kFarthest;
        for (int i = 0; i < kLooksAhead && seconds < soonest; ++i)
            if (const Part part = pattern.Coming(i))
            {
                if (part->holdsAttack)
                    soonest = seconds;
                seconds += part->time;
            }
    }
    return soonest;
}

void Enemy::BeginNextPart(PlayData_EnemyActionPattern& pattern)
{
    pattern.NextActionPattern();
    if (pattern.currentSkill)
        ExecuteActionPatternPart(pattern.currentSkill);
}

void Enemy::ExecuteActionPatternPart(const Part& part)
{
    enemyActionPattern_SetAnim_start = part->setAnim_StartTime() > 0 ? part->setAnim_Start() : "";
    enemyActionPattern_SetAnim_start_lifetime =
        enemyActionPattern_SetAnim_start.empty() ? 0 : part->setAnim_StartTime();
    enemyActionPattern_SetAnim_end = part->setAnim_EndTime() > 0 ? part->setAnim_End() : "";
    enemyActionPattern_SetAnim_end_time_beginwait =
        enemyActionPattern_SetAnim_end.empty() ? 0 : part->time - part->setAnim_EndTime();
    if (!part->setAnim().empty())
        enemyActionPattern_SetAnim = part->setAnim();

    const bool isDelayed = part->soundDelayTime() != 0;
    enemyActionPattern_Sound = isDelayed ? part->sound() : "";
    enemyActionPattern_SoundDelayTime = isDelayed ? part->soundDelayTime() : 0;
    if (!isDelayed)
        Battle().PlaySound(part->sound());
    ExecuteSkill(part->skillID, part, part->time);
}

void Enemy::StopActionPatternPart(const Part& part)
{
    enemyActionPattern_SetAnim.clear();
    for (Enemy* enemy : Battle().enemyList)
        enemy->Stopbuff_ActionPatternPart(*part);
}

void Enemy::Stopbuff_ActionPatternPart(const PlayData_EnemyActionPatternPart& part)
{
    const auto ended = std::erase_if(buffList, [&](const PlayData_EnemyBuff& buff) {
        return buff.callActionPatternPart && buff.callActionPatternPart->uid == part.uid;
    });
    if (ended > 0)
        CalcBuffValue();
}

// The wait for its closing animation begins when the opening one is over.
void Enemy::AdvancePartAnim()
{
    const float step = DeltaTime();
    auto count = [step](float& time) { time = std::max(time - step, 0.0f); };
    if (enemyActionPattern_SetAnim_start_lifetime > 0)
        count(enemyActionPattern_SetAnim_start_lifetime);
    if (enemyActionPattern_SetAnim_start_lifetime <= 0 && enemyActionPattern_SetAnim_end_time_beginwait > 0)
        count(enemyActionPattern_SetAnim_end_time_beginwait);

    if (enemyActionPattern_SoundDelayTime <= 0 || enemyActionPattern_Sound.empty())
        return;
    enemyActionPattern_SoundDelayTime -= step;
    if (enemyActionPattern_SoundDelayTime > 0)
        return;
    Battle().PlaySound(enemyActionPattern_Sound);
    enemyActionPattern_SoundDelayTime = 0;
}
