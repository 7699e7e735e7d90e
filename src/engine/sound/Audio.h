#pragma once

#include <string>
#include <string_view>
#include <vector>

// Sounds by name from content/sounds/. A name without its number ("sword_hit") means any of its takes; unknown names
// log once. Each sound has a loudness of its own in the index there, which is always applied: callers give only what
// comes on top of it, 0 to 1. Everything works without a device too, only unheard.
namespace Audio {

// A sound source of its own, as an enemy or a menu holds it.
class Source
{
public:
    Source() = default;
    ~Source() { Stop(); }
    Source(const Source&) = delete;
    Source& operator=(const Source&) = delete;

    void Play(std::string_view sound, float volume = 1, bool loops = false);
    void Pause();
    void Resume();
    void Stop();
    bool IsPlaying() const; // also while paused

private:
    unsigned voice = 0;
};

void PlayOnce(std::string_view sound, float volume = 1);
void PlayLoop(std::string_view sound, float volume = 1, float fadeSeconds = 0); // once per name
void StopLoop(std::string_view sound, float fadeSeconds = 0);
void StopLoops(float fadeSeconds = 0);
void SetLoopVolume(std::string_view sound, float volume);
bool IsLooping(std::string_view sound);

// One piece of music at a time; another one takes over within the fade. It goes on across scenes. What the index marks
// with "goesOn" is taken up where it was left. How loud it is: its
// own loudness x the volume given here x the music volume.
void PlayMusic(std::string_view music, float volume = 1, float fadeSeconds = 1);
void StopMusic(float fadeSeconds = 0);
void PauseMusic(bool paused);
std::string_view Music(); // now playing, or empty
float MusicTime();        // seconds into it
void SetMusicVolume(float volume);

void StopAll();
void PauseAll(bool paused); // while the window is away

bool HasSound(std::string_view sound);
struct Known
{
    std::string name, kind; // "music", "interface", "weapons" …
};
std::vector<Known> KnownSounds(); // also those that have several takes, without number
float SoundLength(std::string_view sound);
int PlayCount(std::string_view sound); // how often it was asked for since the start: for tests

void Begin(); // a new game: silence, and nothing has been played yet
// For the program with a window: from Open to Close sounds are heard. False, with a log line, without a device.
bool Open();
void Close();

} // namespace Audio
