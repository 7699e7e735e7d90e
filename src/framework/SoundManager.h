#pragma once

#include "engine/core/Component.h"
#include "engine/core/OrderedMap.h"

#include <string>
#include <string_view>

// Groups of sounds, as bits.
struct eSoundTag
{
    static constexpr unsigned None = 0, inGame = 2, UI = 4;
};

struct SoundData
{
    bool bgm = false; // music
    unsigned soundTags = eSoundTag::None;
    bool mute = false;
};

// The sounds of the game by name, at the volumes that the player has set. Before Init nothing is heard; names that
// aren't known, or are music where an effect is wanted, are ignored.
class SoundManager : public Component
{
public:
    static SoundManager& instance(); // made at the first use, kept across scenes

    void Init(); // the stored volumes and the list of sounds; once

    float soundVolume() const { return mSoundVolume; }
    float bgmVolume() const { return mBgmVolume; }
    float bgmVolumeInGame() const { return mBgmVolumeInGame; }
    void SetSoundVolume(float volume);     // the player's; stored
    void SetBgmVolume(float volume);       // the player's; stored
    void SetBgmVolumeInGame(float volume); // on top of it, for the moment

    void PlayBGM(std::string_view name);
    const std::string& playedBGM() const { return mPlayedBGM; } // the music started last
    void PauseBGM(bool pause);
    void MuteBGM(bool mute);

    void PlaySoundOnce(std::string_view name, float volumeScale = 1);
    void PlayLoopingSound(std::string_view name, float fadeSec = 0);
    void PlayStopSound(std::string_view name);
    void StopAll(bool realallstop); // music and loops; with realallstop what sounds once too

    void MuteSound(std::string_view name, bool mute);
    void MuteSoundByTag(unsigned soundTag, bool mute); // all that have one of these bits

    void OnDestroy() override;

private:
    const SoundData* Find(std::string_view name, bool bgm) const;
    void RefreshBGMVol() const;
    void ShowLoopVolume(std::string_view name, const SoundData& sound) const;

    OrderedMap<std::string, SoundData> soundDataDict;
    std::string mPlayedBGM;
    float mSoundVolume = 1, mBgmVolume = 1, mBgmVolumeInGame = 1;
    bool initCompelte = false;
};
