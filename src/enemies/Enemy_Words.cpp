#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/NameList.h"
#include "gamedata/OriginalGameData_EnemyBuff.h"
#include "gamedata/OriginalGameData_EnemySkill.h"
#include "projectiles/Arrow.h"
#include "units/Unit.h"

#include <algorithm>

// The words over its head

static constexpr float kAhead = 1.5f; // seconds before a blow: who heeds them at once is in time

// What is coming stands out; what is always so would cover those behind.
void Enemy::ShowBuffText()
{
    constexpr float kComing = 18, kAlways = 14;
    const std::string coming = ComingText();
    announces = !coming.empty();
    label_Debug->SetFontSize(coming.empty() ? kAlways : kComing);
    label_Debug->SetText(coming.empty() ? BuffText() : coming);
}

static void AddText(std::string& text, const std::string& more)
{
    if (!more.empty())
        AddName(text, GameDataManager::Instance().CheckAndSetLanguageStr(more));
}

// Of several skills the one that comes first. What is far off is told no longer than one reads it.
const std::string* Enemy::AnnouncedSkill() const
{
    constexpr float kIsRead = 3;
    const std::string* next = nullptr;
    float soonest = kFarthest;
    for (const auto& [id, announcement] : delaySkillIDAndPrevText)
    {
        const auto row = GameDataManager::Instance().GetEnemySkill(id, false);
        const float whole = row ? row->delayExecuteSkill : 0, left = std::min(SecondsToSkill(id), whole);
        if (left >= whole - kIsRead && left < soonest)
            next = &id, soonest = left;
    }
    return next;
}

std::string Enemy::ComingText() const
{
    std::string text;
    if (const std::string* skill = AnnouncedSkill())
        AddText(text, *delaySkillIDAndPrevText.Get(*skill));
    if (text.empty())
        AddText(text, thrownText);
    if (text.empty() && announcesAttackFor > 0)
        AddText(text, originalEnemyStateData->attackReadyText);
    return text;
}

std::string Enemy::BuffText() const
{
    std::string text;
    for (const PlayData_EnemyBuff& buff : buffList)
        AddText(text, buff.originalData->alwaysText);
    return text;
}

// They stand until it has struck: whoever is out of its reach for a moment isn't safe yet. But who is kept from
// striking by push after push tells in vain, and falls silent for a while.
void Enemy::AnnounceAttack()
{
    constexpr float kStays = 0.8f, kLongest = 3, kRests = 2.5f;
    const bool hasWords = !originalEnemyStateData->attackReadyText.empty(), wasComing = announcesAttackFor > 0;
    const bool isComing = hasWords && SecondsToStrike() <= kAhead;
    const bool hasStruck = !hasWords || (!isComing && SecondsToAttack() > kAhead);
    const float step = DeltaTime();
    if (hasStruck || hasAnnouncedFor < 0)
        announcesAttackFor = 0;
    else
        announcesAttackFor = isComing ? kStays : announcesAttackFor - step;

    const bool counts = announcesAttackFor > 0 || hasAnnouncedFor < 0;
    if (!isStun() && !isKnockBack())
        hasAnnouncedFor = counts ? hasAnnouncedFor + step : std::max(hasAnnouncedFor - step, 0.0f);
    if (hasAnnouncedFor > kLongest)
        hasAnnouncedFor = -kRests;
    if (wasComing != (announcesAttackFor > 0))
        ShowBuffText();
}

// What it throws is announced until it has hit or was thrown back.
void Enemy::FollowAnnouncedThrow()
{
    if (thrownText.empty() || (lastShotArrow && lastShotArrow->isAnnounced && lastShotArrow->IsAbleParrying()))
        return;
    thrownText.clear();
    ShowBuffText();
}

// Announced in this step, it doesn't count down yet.
float Enemy::SecondsToSkill(const std::string& id) const
{
    const float* seconds = delaySkillSeconds.Get(id);
    return seconds ? *seconds : kFarthest;
}

float Enemy::SecondsToSaidBlow() const
{
    using enum eEnemySkill_TargetType;
    if (!thrownText.empty())
        return 0;
    if (const std::string* skill = AnnouncedSkill())
    {
        const auto row = GameDataManager::Instance().GetEnemySkill(*skill, false);
        return row->targetType == THIS || row->targetType >= UNIT_ALL ? SecondsToSkill(*skill) : kFarthest;
    }
    if (announcesAttackFor <= 0)
        return kFarthest;
    return std::min(SecondsToStrike(), kAhead);
}

float Enemy::ShareOfCallLeft() const
{
    float share = 1;
    if (hp > 0 && Battle().currentWaveMaxStageTime > 0) // else the last wave has come meanwhile
        for (const auto& [id, announcement] : delaySkillIDAndPrevText)
            if (const auto row = GameDataManager::Instance().GetEnemySkill(id, false); row && row->nextWave)
                share = std::min(share, SecondsToSkill(id) / row->delayExecuteSkill);
    return share;
}
