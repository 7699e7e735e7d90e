#pragma once

#include "engine/core/OrderedMap.h"
#include "gamedata/HitEffects.h"

#include <array>
#include <string>
#include <string_view>
#include <vector>

// The sounds with which a stance meets blows: four lists, of which the attacker chooses one.
struct ShieldSounds
{
    std::array<const std::vector<std::string>*, 4> lists{};

    ShieldSounds() = default;
    template <class StateRow>
    ShieldSounds(const StateRow& row)
        : lists{&row.sound_shields, &row.sound_shields2, &row.sound_shields3, &row.sound_shields4}
    {}
};

// The sounds of a battle. What many do at once sounds once.
class BattleSounds
{
public:
    void BeginStep() { playSoundDict_ThisFrame.clear(); }

    bool Play(std::string_view name); // false: it has sounded in this step
    void Play(const std::vector<std::string>& list) { Play(Choose(list)); }
    void PlayAttack(eAttackSoundOption option, const std::vector<std::string>& attackSounds, int chosenShieldSound,
                    const ShieldSounds& shieldSounds);

    // Of a list one by lot, or the next where its first entry begins with "#". None of an empty list.
    std::string_view Choose(const std::vector<std::string>& list);

private:
    std::vector<std::size_t> playSoundDict_ThisFrame; // hashes of their names
    OrderedMap<std::string, int> playSoundDict_OrderCheck;
};
