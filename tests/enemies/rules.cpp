#include "enemies/EnemyField.h"

#include "engine/agents/Agent.h"
#include "engine/ui/Label.h"

using enum eStatusEffect;
using Stance = eEnemyState_Type;

class EnemyRules : public EnemyField
{};

TEST_F(EnemyRules, DamageGoesThroughArmourFireShellAndGuard)
{
    PutFoe("plain", R"("armor": 3, "armorDamageMul": 0.2, "minDamage": 1)");
    PutFoe("shelled", R"("shell_HitCount": 2, "shell_ignoreDamage": true, "shell_ignoreFire": true)");
    PutFoe("guarded", R"("autoDefence_stunAttack": 1, "autoDefenceTime": 2, "autoDefenceArmorDamageMulAdd": 0.5)",
           {{"DEFAULT", ""}, {"SHIELD", ""}});
    Begin();
    const auto lost = [this](const char* id, bool burns, bool guards, std::vector<int> hits, eStatusEffect ignored,
                             bool ignoreArmor) {
        Enemy& enemy = Put(id);
        if (burns) // every hit x 1.2 and 2 more
            enemy.AddStatusEffect(FIRE, 100, eStatusEffect_Overlapping::MAX, false);
        if (guards)
            enemy.KnockBackAndStun({}, 1, 1);
        for (int damage : hits)
            enemy.SetDamage(damage, ignored, ignoreArmor);
        host->Step();
        const int taken = enemy.maxHP() - enemy.hp;
        enemy.Kill(true, true, false);
        return taken;
    };
    EXPECT_EQ(lost("plain", false, false, {10}, NONE, false), 5);
    EXPECT_EQ(lost("plain", false, false, {10}, NONE, true), 10);
    EXPECT_EQ(lost("plain", false, false, {2}, NONE, false), 1) << "the least damage";
    EXPECT_EQ(lost("plain", true, false, {10}, NONE, true), 14);
    EXPECT_EQ(lost("plain", true, false, {10}, FIRE, true), 10);
    EXPECT_EQ(lost("plain", true, false, {10}, ALL, true), 10);
    EXPECT_EQ(lost("shelled", true, false, {10}, NONE, false), 0) << "a whole shell stops hits, and fire";
    EXPECT_EQ(lost("shelled", false, false, {10, 10}, NONE, false), 20) << "but not those that break it";
    EXPECT_EQ(lost("guarded", false, true, {10, 10}, NONE, false), 15) << "a new guard softens one hit";
    EXPECT_EQ(lost("plain", false, false, {999, 5}, NONE, false), 100);
}

TEST_F(EnemyRules, FireLastsAsWeatherAndRulesSay)
{
    using enum eStatusEffect_Overlapping;
    PutFoe("wet", R"("fireTime_LastMul": 0.5)");
    PutFoe("fireproof", R"("fireTime_LastMul": 0)");
    Begin();
    Enemy& fireproof = Put("fireproof", 0, 200);
    for (int arrow = 0; arrow < 2; ++arrow)
        fireproof.AddStatusEffect(FIRE, 10, MAX, false);
    EXPECT_FALSE(fireproof.isStatusEffect(FIRE));
    Enemy& enemy = Put("wet", 0, 0);
    const auto left = [&] { return enemy.statusEffectList.empty() ? 0 : enemy.statusEffectList[0].remainTime; };
    enemy.AddStatusEffect(FIRE, 10, MAX, false);
    EXPECT_EQ(left(), 5) << "how easily it burns counts for a new fire";
    enemy.AddStatusEffect(FIRE, 3, MAX, false);
    EXPECT_EQ(left(), 5);
    enemy.AddStatusEffect(FIRE, 3, ADD, false);
    EXPECT_EQ(left(), 8);
    enemy.AddStatusEffect(FIRE, 3, MIN, false);
    EXPECT_EQ(left(), 3);
    enemy.AddStatusEffect(RESET, 0, MAX, false);
    EXPECT_EQ(left(), 3);
    EXPECT_TRUE(Enemy::LastFireEnemy == &enemy);

    const int before = enemy.hp;
    host->Step(100);
    EXPECT_LT(enemy.hp, before) << "it hurts by itself";
    host->Step(100);
    EXPECT_FALSE(enemy.isStatusEffect(FIRE));
    enemy.AddStatusEffect(FIRE, 3, MAX, false);
    enemy.AddStatusEffect(RESET, 1, MAX, false);
    EXPECT_FALSE(enemy.isStatusEffect(FIRE));
}

// With the game's own tuning: a push is large from 700 on.
TEST_F(EnemyRules, PushesAndStunsTakeHoldByTheirStrength)
{
    PutFoe("light");
    PutFoe("heavy", R"("noLargeKnockback": true, "stunTime_LastMul": 0.5)");
    PutFoe("guarded", R"("autoDefence_stunAttack": 2, "autoDefenceTime": 0.5)", {{"DEFAULT", ""}, {"SHIELD", ""}});
    Begin();
    struct Case
    {
        const char *name, *id;
        Vec3 push;
        float stun;
        bool large, lifts;
        float stunned;
    };
    for (const Case& c : {Case{"a strong push with a stun", "light", {700, 0}, 1, true, true, 1},
                          Case{"a little weaker", "light", {699, 0}, 1, false, true, 1},
                          Case{"without a stun", "light", {2000, 0}, 0, false, false, 0},
                          Case{"on one who is heavy", "heavy", {2000, 0}, 1, false, false, 0.5f},
                          Case{"a stun alone", "light", {}, 2, false, false, 2}})
    {
        SCOPED_TRACE(c.name);
        Enemy& enemy = Put(c.id);
        enemy.KnockBackAndStun(c.push, c.stun, 1);
        EXPECT_EQ(enemy.largeKnockBack, c.large);
        EXPECT_EQ(enemy.stunTime, c.stunned);
        EXPECT_EQ(enemy.isKnockBack(), c.push.x > 0);
        host->Step(3);
        EXPECT_EQ(enemy.height > 0, c.lifts);
        enemy.Kill(true, true, false);
    }

    Enemy& twice = Put("light");
    twice.KnockBackAndStun({100, 0}, 0, 1);
    const float one = twice.knockBackPower.Length();
    twice.KnockBackAndStun({0, 100}, 0, 1);
    EXPECT_FLOAT_EQ(twice.knockBackPower.Length(), one) << "two pushes share the way, and lose no strength";
    EXPECT_FLOAT_EQ(twice.knockBackPower.x, twice.knockBackPower.y);
    twice.KnockBackAndStun({}, 2, 1);
    twice.KnockBackAndStun({}, 1, 1);
    EXPECT_EQ(twice.stunTime, 2) << "the longer stun counts";

    Enemy& guarded = Put("guarded", 0, 100);
    for (int warded = 1; warded <= 2; ++warded)
    {
        guarded.KnockBackAndStun({}, 1, 1);
        EXPECT_FALSE(guarded.isStun());
        EXPECT_EQ(guarded.state, Stance::SHIELD);
        guarded.SetState(Stance::DEFAULT);
        EXPECT_EQ(guarded.state, Stance::SHIELD) << "its guard stays up";
        host->Step(40);
        EXPECT_EQ(guarded.state, Stance::DEFAULT) << "and goes down by itself";
    }
    guarded.KnockBackAndStun({}, 1, 1);
    EXPECT_TRUE(guarded.isStun()) << "it could ward off two";
}

TEST_F(EnemyRules, NoPushTakesItOffTheFieldOrIntoIt)
{
    PutFoe("light");
    Begin();
    Enemy &inside = Put("light", battle->battleGround_maxX - 5), &outside = Put("light", 900);
    for (Enemy* enemy : {&inside, &outside})
        enemy->KnockBackAndStun({900, -300}, 1, 1);
    host->Step(60);
    EXPECT_FLOAT_EQ(inside.object->LocalPosition().x, battle->battleGround_maxX);
    EXPECT_FLOAT_EQ(outside.object->LocalPosition().x, 900) << "who hasn't come in yet must not leap onto the field";
    EXPECT_EQ(inside.height, 0);
    EXPECT_FALSE(inside.isKnockBack());
    EXPECT_EQ(inside.rvoController->layer, 1u) << "others go round it again";
}

// Buffs are folded in the order in which they came.
TEST_F(EnemyRules, BuffsFoldInTheirOrderAndEnd)
{
    PutFoe("foe", R"("attack": 10, "armor": 4)");
    const char* rows = R"(
        {"id": "more", "changeValueNames": ["attack", "attack"], "changeValueOverlaps": ["ADD", "MAX"], "changeValue": [5, 3]},
        {"id": "double", "changeValueNames": ["attack_LastMul"], "changeValueOverlaps": ["REPLACE"], "changeValue": [2]},
        {"id": "still", "changeValueNames": ["attack"], "changeValueOverlaps": ["ADD"], "changeValue": [0]},
        {"id": "hard", "changeValueNames": ["armor"], "changeValueOverlaps": ["ADD"], "changeValue": [2]},
        {"id": "bond", "endCondition_ParentDead": true, "changeValueNames": ["armor"], "changeValueOverlaps": ["ADD"], "changeValue": [7]},
        {"id": "asleep", "changeValueNames": ["attack_LastMul", "moveSpeed_LastMul"], "changeValueOverlaps": ["REPLACE", "REPLACE"],
         "changeValue": [0, 0]},
        {"id": "fury", "changeValueNames": ["attack_LastMul", "moveSpeed_LastMul"], "changeValueOverlaps": ["MAX", "MAX"],
         "changeValue": [1.5, 1.5]},
        {"id": "short", "changeValueNames": ["armor", "attack"], "changeValueOverlaps": ["ADD"]})";
    PutRows("EnemyBuffTable", rows);
    Begin();
    const auto attackWith = [this](std::vector<const char*> buffs) {
        Enemy& enemy = Put("foe");
        for (const char* id : buffs)
            enemy.AddBuff(nullptr, &enemy, id, 10);
        const int attack = enemy.attack();
        enemy.Kill(true, true, false);
        return attack;
    };
    EXPECT_EQ(attackWith({"more"}), 15);
    EXPECT_EQ(attackWith({"double", "still"}), 40) << "the second starts from the doubled attack";
    EXPECT_EQ(attackWith({"still", "double"}), 20);
    EXPECT_EQ(attackWith({"asleep", "fury"}), 15);
    EXPECT_EQ(attackWith({"short", "nowhere"}), 10) << "a row that lacks values changes nothing";

    Enemy &foe = Put("foe"), &caster = Put("foe", 0, 100);
    foe.AddBuff(nullptr, &foe, "asleep", 0.1f);
    foe.AddBuff(nullptr, &foe, "fury", 0.1f);
    EXPECT_EQ(foe.moveSpeed(), 0) << "no fury wakes a sleeper";
    foe.AddBuff(nullptr, &caster, "hard", 1);
    foe.AddBuff(nullptr, &caster, "hard", 0.1f);
    foe.AddBuff(nullptr, &caster, "bond", 100);
    EXPECT_EQ(foe.armor(), 15);
    foe.KnockBackAndStun({}, 0.5f, 1);
    host->Step(20);
    EXPECT_EQ(foe.armor(), 15) << "time stands still for one who is stunned";
    host->Step(15);
    EXPECT_EQ(foe.armor(), 13);
    caster.Kill(true, true, false);
    host->Step();
    EXPECT_EQ(foe.armor(), 6) << "this one ends with whoever cast it";
    foe.AddBuff(nullptr, static_cast<Enemy*>(nullptr), "bond", 100);
    host->Step();
    EXPECT_EQ(foe.armor(), 13) << "and stays where nobody did";
}

TEST_F(EnemyRules, ItsNextLifeHasNothingOfTheLast)
{
    PutFoe("first", R"("shell_HitCount": 3, "shell_viewCountText": true, "addChildY": 20, "addAnimY": 15, "attack": 5)",
           {{"DEFAULT", ""}, {"RUSH", R"("animsacle": 2)"}});
    PutFoe("second");
    Begin();
    Enemy& fresh = Put("second");
    const float head = fresh.transform_stun->LocalPosition().y;

    Enemy& used = Put("first", 0, 50, {"rush"});
    EXPECT_EQ(used.state, Stance::RUSH);
    host->Step();
    EXPECT_EQ(used.transform_stun->LocalPosition().y, 2 * head + 20) << "over the head of one twice as large";
    used.AddStatusEffect(FIRE, 50, eStatusEffect_Overlapping::MAX, false);
    used.AddBuff(nullptr, &used, "FoeBuff_Slow", 50);
    used.SetDamage(10, NONE, false);
    used.KnockBackAndStun({900, 0}, 5, 1);
    host->Step(4);
    ASSERT_GT(used.height, 0);
    const Label& count = *used.object->Find("defenceCount")->Get<Label>();
    EXPECT_EQ(count.Text(), "2") << "hits that its shell still takes";
    const Ref<Enemy> life = &used;
    used.Kill(true, true, false);
    EXPECT_FALSE(life);

    Enemy& reborn = Put("second");
    ASSERT_EQ(&reborn, &used) << "the pool gives it again";
    host->Step();
    EXPECT_EQ(reborn.state, Stance::DEFAULT);
    EXPECT_EQ(reborn.hp, 100);
    EXPECT_FALSE(reborn.isStun() || reborn.isKnockBack() || reborn.isStatusEffect(FIRE));
    EXPECT_EQ(reborn.mShellRemainCount, 0);
    EXPECT_EQ(count.Text(), "");
    EXPECT_TRUE(reborn.buffList.empty());
    EXPECT_EQ(reborn.rvoController->layer, 1u);
    EXPECT_EQ(reborn.anim2Parent->LocalPosition().y, 0);
    EXPECT_EQ(reborn.transform_stun->LocalPosition().y, head);
    EXPECT_NE(reborn.uniqueInstanceID, fresh.uniqueInstanceID);
}
