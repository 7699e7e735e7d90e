/*
 * Keeps a table of the known sounds with their kind, tags and mute state, and passes requests on
 * to Audio at the right volume. Init fills the table and reads the stored volumes; until then Find
 * knows no name and nothing is played. Setters and mutes change the state here first and then
 * bring running music and loops into line through RefreshBGMVol and ShowLoopVolume.
 */
#include "framework/SoundManager.h"

#include "engine/core/Engine.h"
#include "engine/sound/Audio.h"

static SoundManager* sInstance = nullptr;

SoundManager& SoundManager::instance()
{
    if (!sInstance)
    {
        Object* manager = Object::Create("(singleton) SoundManager");
        manager->KeepAcrossScenes();
        sInstance = &manager->Add<SoundManager>();
    }
    return *sInstance;
}

void SoundManager::OnDestroy()
{
    // A second component that is destroyed leaves the current one in place. After the current one
    // has gone, instance() makes a fresh one, which needs its own Init.
    if (sInstance == this)
        sInstance = nullptr;
}

static unsigned TagOf(std::string_view kind)
{
    // Music gets no bits, so MuteSoundByTag never reaches it.
    return kind == "music" ? eSoundTag::None : kind == "interface" ? eSoundTag::UI : eSoundTag::inGame;
}

void SoundManager::Init()
{
    if (std::exchange(initCompelte, true))
        return;
    LogInfo("soundmanager init !!");
    // The table is filled before the volumes are set, because SetSoundVolume goes through it to
    // adjust loops.
    for (const auto& [name, kind] : Audio::KnownSounds())
        soundDataDict[name] = {kind == "music", TagOf(kind)};
    SetSoundVolume(GameSettings().GetFloat("soundVolume", 1));
    SetBgmVolume(GameSettings().GetFloat("bgmVolume", 1));
}

// ---- volumes -----------------------------------------------------------------------------------------------------

void SoundManager::SetSoundVolume(float volume)
{
    // An unchanged volume is neither shown nor stored again; a stored 1 ends here during Init, as
    // it equals the initial value.
    if (volume == mSoundVolume)
        return;
    mSoundVolume = volume;
    for (const auto& [name, sound] : soundDataDict)
        ShowLoopVolume(name, sound);
    GameSettings().SetFloat("soundVolume", volume);
}

void SoundManager::SetBgmVolume(float volume)
{
    mBgmVolume = volume;
    RefreshBGMVol();
    GameSettings().SetFloat("bgmVolume", volume);
}

void SoundManager::SetBgmVolumeInGame(float volume)
{
    mBgmVolumeInGame = volume;
    RefreshBGMVol();
}

void SoundManager::RefreshBGMVol() const
{
    const SoundData* playing = soundDataDict.Get(mPlayedBGM);
    // The two volumes multiply: 0.5 for the moment and 0.8 from the player give 0.4. With no music
    // started yet there is no entry, and the product is set all the same.
    Audio::SetMusicVolume(playing && playing->mute ? 0 : mBgmVolumeInGame * mBgmVolume);
}

void SoundManager::ShowLoopVolume(std::string_view name, const SoundData& sound) const
{
    if (!sound.bgm)
        Audio::SetLoopVolume(name, sound.mute ? 0 : mSoundVolume);
}

// ---- music -------------------------------------------------------------------------------------------------------

const SoundData* SoundManager::Find(std::string_view name, bool bgm) const
{
    const SoundData* sound = soundDataDict.Get(name);
    // An empty name and "@" are passed over without an error, and so is every name before Init.
    if (!sound && initCompelte && !name.empty() && name != "@")
        LogErrorOnce("There is no sound \"" + std::string(name) + "\"");
    return sound && sound->bgm == bgm ? sound : nullptr;
}

void SoundManager::PlayBGM(std::string_view name)
{
    constexpr float kFade = 1;
    if (!Find(name, true))
        return;
    // Must precede RefreshBGMVol, which looks up the mute state of the music by this name.
    mPlayedBGM = name;
    RefreshBGMVol();
    Audio::PlayMusic(name, 1, kFade);
}

void SoundManager::PauseBGM(bool pause) { Audio::PauseMusic(pause); }

void SoundManager::MuteBGM(bool mute)
{
    // Marks all music, not just what is playing, so that a piece started later is silent too.
    for (auto& [name, sound] : soundDataDict)
        if (sound.bgm)
            sound.mute = mute;
    RefreshBGMVol();
}

// ---- effects -----------------------------------------------------------------------------------------------------

void SoundManager::PlaySoundOnce(std::string_view name, float volumeScale)
{
    const SoundData* sound = Find(name, false);
    if (sound && !sound->mute)
        Audio::PlayOnce(name, mSoundVolume * volumeScale);
}

void SoundManager::PlayLoopingSound(std::string_view name, float fadeSec)
{
    // A muted loop is started at volume 0 rather than skipped as in PlaySoundOnce, so that
    // unmuting makes it heard.
    if (const SoundData* sound = Find(name, false))
        Audio::PlayLoop(name, sound->mute ? 0 : mSoundVolume, fadeSec);
}

void SoundManager::PlayStopSound(std::string_view name)
{
    if (Find(name, false))
        Audio::StopLoop(name);
}

void SoundManager::StopAll(bool realallstop)
{
    if (realallstop)
        return Audio::StopAll();
    Audio::StopMusic();
    Audio::StopLoops();
}

void SoundManager::MuteSound(std::string_view name, bool mute)
{
    // Looked up without Find, since both music and effects can be muted here.
    SoundData* sound = soundDataDict.Get(name);
    if (!sound)
        return;
    sound->mute = mute;
    ShowLoopVolume(name, *sound);
    RefreshBGMVol();
}

void SoundManager::MuteSoundByTag(unsigned soundTag, bool mute)
{
    // One common bit is enough: a soundTag of 6 reaches both inGame (2) and UI (4).
    for (auto& [name, sound] : soundDataDict)
        if (sound.soundTags & soundTag)
            MuteSound(name, mute);
}
