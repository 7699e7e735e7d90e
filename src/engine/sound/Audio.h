#pragma once

#include <filesystem>
#include <string_view>

// Sounds by name from content/sounds/. Silent without a device; unknown names log once. Volumes are 0 to 1.
namespace Audio {

struct Clip; // a loaded sound

// A sound source of its own, as an enemy or a menu holds it.
class Source
{
public:
    ~Source();
    void Play(std::string_view sound, float volume = 1, bool loops = false);
    void Pause();
    void Resume();
    void Stop();
    void SetVolume(float volume);
    bool IsPlaying() const;

private:
    int channel = -1;
    unsigned serial = 0;
};

void PlayOnce(std::string_view sound, float volume = 1);
void PlayLoop(std::string_view sound, float volume = 1, float fadeSeconds = 0); // once per name
void StopLoop(std::string_view sound, float fadeSeconds = 0);
void SetLoopVolume(std::string_view sound, float volume);
bool IsLooping(std::string_view sound);

// One piece of music at a time; another one takes over within the fade. It goes on across scenes.
void PlayMusic(std::string_view music, float volume = 1, float fadeSeconds = 1);
void StopMusic(float fadeSeconds = 0);
std::string_view Music(); // now playing, or empty
void SetMusicVolume(float volume);

void StopAll();
void PauseAll(bool paused); // while the window is away

bool HasSound(std::string_view sound);
float SoundLength(std::string_view sound);
int PlayCount(std::string_view sound); // since the start: for tests
} // namespace Audio
