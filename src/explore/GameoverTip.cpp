#include "explore/GameoverTip.h"

#include "engine/core/Text.h"
#include "gamedata/GameDataManager.h"
#include "runstate/ExploreState.h"
#include "runstate/RunData.h"

using Tips = std::vector<std::string>;

// The great foe of the last battle, else one of a lost battle before it.
static Tips TipOfGreatFoe(const std::string& enemyTag)
{
    static const OrderedMap<std::string, std::string> tips{{"named_zombie", "text_tip_named_zombie"},
                                                           {"named_skeleton", "text_tip_named_skeleton"},
                                                           {"named_giant", "text_tip_named_giant"},
                                                           {"named_larva", "text_tip_named_larva"},
                                                           {"named_ghostknight", "text_tip_named_ghostknight"},
                                                           {"named_demon", "text_tip_named_demon"},
                                                           {"boss_assassin", "text_tip_boss_assassin"},
                                                           {"boss_kingdom", "text_tip_boss_kingdom"},
                                                           {"boss_badnit", "text_tip_boss_bandit"}, // so spelled
                                                           {"boss_brother", "text_tip_boss_brother"},
                                                           {"boss_last", "text_tip_boss_last"}};
    const std::string* tip = tips.Get(enemyTag);
    return tip ? Tips{*tip} : Tips{};
}

static Tips TipsOfSpecialFoes(const ExploreState& met)
{
    Tips tips;
    if (met.tipcheck_meet_daemon)
        tips.push_back("text_tip_random_deamon");
    if (met.tipcheck_meet_larva)
        tips.push_back("text_tip_random_larva");
    if (met.tipcheck_meet_zombieboom)
        tips.push_back("text_tip_random_zombiebomb");
    if (met.tipcheck_meet_ghostknight)
        tips.push_back("text_tip_random_ghostknight");
    return tips;
}

static Tips AnyTips()
{
    constexpr int kTexts = 21;
    Tips tips{"text_tip_random_fire"};
    for (int i = 0; i < kTexts; ++i)
        if (std::string text = GameDataManager::Instance().GetText("text_tip_random_" + ToText(i), true); !text.empty())
            tips.push_back(std::move(text));
    return tips;
}

Tips GetGameoverTip()
{
    const ExploreState& met = Explore();
    for (const Tips* foes : {&met.tmp_tipcheck_meet_naemdAndBoss, &met.tipcheck_runaway_naemdAndBoss})
        if (!foes->empty())
            return TipOfGreatFoe(foes->front());
    if (Tips tips = TipsOfSpecialFoes(met); !tips.empty())
        return tips;

    constexpr float kRarely = 0.3f;
    const bool isEarly = ReadRun()->chapter <= 3;
    if (isEarly && met.tipcheck_meet_ableparyying && met.tipcheck_paryying_prob <= kRarely)
        return {"text_tip_parrying"};
    if (isEarly && met.tipcheck_meet_ableparyying_projectile && met.tipcheck_paryying_projectile_prob <= kRarely)
        return {"text_tip_parrying_projectile"};
    return AnyTips();
}
