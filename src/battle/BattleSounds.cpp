#include "battle/BattleSounds.h"

#include "engine/core/Random.h"
#include "framework/SoundManager.h"
#include "runstate/ExploreState.h"

#include <algorithm>

bool BattleSounds::Play(std::string_view name)
{
    const std::size_t key = std::hash<std::string_view>{}(name);
    if (Explore().speedCheckMode || name.empty() ||
        std::ranges::find(playSoundDict_ThisFrame, key) != playSoundDict_ThisFrame.end())
        return false;
    playSoundDict_ThisFrame.push_back(key);
    SoundManager::instance().PlaySoundOnce(name, 1);
    return true;
}

std::string_view BattleSounds::Choose(const std::vector<std::string>& list)
{
    const int count = static_cast<int>(list.size());
    if (count == 0)
        return {};
    int chosen = 0;
    if (count >= 2 && list[0].starts_with('#'))
    {
        int& next = playSoundDict_OrderCheck[list[0]];
        chosen = 1 + next % (count - 1);
        next = chosen;
    }
    else
        chosen = LookRandom().Int(0, count);
    return list[static_cast<std::size_t>(chosen)];
}

// The list that the attacker asks for, if the stance has it, else the first
static const std::vector<std::string>& ChosenOf(const ShieldSounds& sounds, int choice)
{
    static const std::vector<std::string> none;
    const std::size_t place = static_cast<std::size_t>(std::clamp(choice, 1, 4)) - 1;
    for (const auto* list : {sounds.lists[place], sounds.lists[0]})
        if (list && !list->empty())
            return *list;
    return none;
}

void BattleSounds::PlayAttack(eAttackSoundOption option, const std::vector<std::string>& attackSounds,
                              int chosenShieldSound, const ShieldSounds& shieldSounds)
{
    using enum eAttackSoundOption;
    const std::vector<std::string>& ofShield = ChosenOf(shieldSounds, chosenShieldSound);
    if (option == CHECK_SHIELD_OR_ATTACK_SOUND)
        return Play(ofShield.empty() ? attackSounds : ofShield);
    if (option != ONLYSHIELD_SOUND)
        Play(attackSounds);
    if (option != ONLYATTACK_SOUND)
        Play(ofShield);
}
