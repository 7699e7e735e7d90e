#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Clock.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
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
    constexpr float kComing = 18, kAlways = 16;
    const std::string_view coming = WhatComes().text;
    announces = !coming.empty();
    label_Debug->SetFontSize(announces ? kComing : kAlways);
    label_Debug->SetText(announces ? GameDataManager::Instance().CheckAndSetLanguageStr(coming) : BuffText());
}

bool Enemy::Speaks() const { return announces && hp > 0 && label_Debug->IsEnabled(); }

bool Enemy::AsksForShields() const { return Speaks() && WhatComes().kind == Coming::Kind::ToHold; }

// What flies already comes first.
Enemy::Coming Enemy::WhatComes() const
{
    using enum Coming::Kind;
    if (!thrownText.empty())
        return {thrownText, ToThrowBack, SecondsToThrown()};
    const Coming skill = ComingSkill();
    if (announcesAttackFor <= 0)
        return skill;
    const bool isHeld = state != eEnemyState_Type::RUSH && projectile().empty();
    const Coming attack{originalEnemyStateData->attackReadyText, isHeld ? ToHold : ToThrowBack,
                        std::min(SecondsToStrike(), kAhead), kAhead};
    return skill.IsBlow() && skill.seconds <= attack.seconds ? skill : attack;
}

// Of several skills the one that comes first. What is far off is told no longer than one reads it.
Enemy::Coming Enemy::ComingSkill() const
{
    constexpr float kIsRead = 3;
    using enum Coming::Kind;
    using enum eEnemySkill_TargetType;
    Coming next;
    for (const auto& [id, announcement] : delaySkillIDAndPrevText)
    {
        const auto row = GameDataManager::Instance().GetEnemySkill(id, false);
        const float whole = row ? row->delayExecuteSkill : 0, left = std::min(SecondsToSkill(id), whole);
        if (!row || left < whole - kIsRead || left >= next.seconds)
            continue;
        const bool isBlow = row->targetType == THIS || row->targetType >= UNIT_ALL;
        next = {announcement, !isBlow ? Plan : row->projectileID.empty() ? ToHold : ToThrowBack, left, whole};
    }
    return next;
}

// The latest of what is always so
std::string Enemy::BuffText() const
{
    const auto last = std::ranges::find_if(buffList.rbegin(), buffList.rend(), [](const PlayData_EnemyBuff& buff) {
        return !buff.originalData->alwaysText.empty();
    });
    return last == buffList.rend() ? ""
                                   : GameDataManager::Instance().CheckAndSetLanguageStr(last->originalData->alwaysText);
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

// Until the first of what it has announced and thrown can be thrown back
float Enemy::SecondsToThrown() const
{
    float seconds = kFarthest;
    for (const Arrow* arrow : Battle().arrowList)
        if (arrow->isAnnounced && arrow->caster_Enemy.Get() == this)
            seconds = std::min(seconds, std::max(arrow->SecondsToParrying(), 0.0f));
    return seconds;
}

// What it throws is announced until all of it has hit or was thrown back, also while it still circles.
void Enemy::FollowAnnouncedThrow()
{
    if (thrownText.empty() || SecondsToThrown() < kFarthest)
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
    const Coming coming = WhatComes();
    return coming.IsBlow() ? coming.seconds : kFarthest;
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
