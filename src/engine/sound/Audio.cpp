/*
 * Plays sounds by name from an index and keeps the voices going even without a device. Calls go
 * through one Player: Find turns a name into a number in sounds, Start gets a voice for it from
 * the mixer at once, and Provide supplies the samples now or when the reader has them. That number
 * joins the list, the reader and the mixer, so the list mustn't change while a reader exists. Open
 * makes the reader and hooks the mixer to the device; Close undoes both. samplesMutex guards the
 * samples and file state of the sounds.
 */
#include "engine/sound/Audio.h"

#include "engine/core/Clock.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Random.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundReader.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <nlohmann/json.hpp>

namespace Audio {
namespace {

template <class Value>
using ByName = std::unordered_map<std::string, Value, TextHash, std::equal_to<>>;

// Short sounds are read at the start and kept. Music and ambience are read when they are wanted, and stay packed: eight
// minutes of music would take 88 MB.
constexpr float kLongestKept = 5;

struct Sound
{
    std::string name, kind;
    float volume = 1, seconds = 0;
    bool loops = false;
    bool goesOn = false; // music that is taken up where it was left
    int leftAt = 0;      // there
    enum class File { Unread, Ordered, Read } file = File::Unread;
    Samples samples = {}; // none of a broken file
};

class Player
{
public:
    struct Running
    {
        Mixer::Voice voice = 0;
        float own = 1; // the loudness of the sound
    };

    void Begin()
    {
        counts.clear();
        musicVolume = 1;
        for (Sound& sound : sounds)
            sound.leftAt = 0;
        known = reader != nullptr; // while it reads, the list must stay as it is
    }

    // The number of a sound, of one of its takes, or -1.
    int Find(std::string_view name)
    {
        if (!Knows(name))
        {
            LogErrorOnce("There is no sound \"" + std::string(name) + "\"");
            return -1;
        }
        // With "step_1" and "step_2" in the index, "step" gives one of their numbers, and "step_2"
        // its own.
        const std::vector<int>& list = takes.find(name)->second;
        return list.size() == 1 ? list[0] : list[LookRandom().Int(0, static_cast<int>(list.size()))];
    }
    bool Knows(std::string_view name)
    {
        // Set before the reading, so a broken index isn't read again with each name.
        if (!std::exchange(known, true))
            ReadIndex();
        return takes.contains(name);
    }

    Running Start(std::string_view name, float volume, bool loops, float fadeSeconds = 0)
    {
        ++counts[std::string(name)];
        int number = Find(name);
        if (number < 0)
            return {};
        const Sound& sound = sounds[number];
        // The voice gets its length from the index, so it can run before, or without, its samples.
        Running running{Voices().Play(number, sound.seconds, sound.volume * volume, loops, fadeSeconds, sound.leftAt),
                        sound.volume};
        if (reader)
            Provide(number, true);
        return running;
    }

    // Without a device sounds last as long as they would with one.
    Mixer& Voices()
    {
        const double now = RealTime();
        // Without a reader, the mixer is moved on by the time since the last call: half a second
        // is half of kRate frames.
        if (!reader && now > heardUntil)
            mixer.PassUnheard(static_cast<int>((now - heardUntil) * Mixer::kRate));
        heardUntil = now;
        return mixer;
    }

    std::vector<Known> All()
    {
        Knows("");
        std::vector<Known> all;
        for (const auto& [name, numbers] : takes)
            all.push_back({name, sounds[numbers.front()].kind});
        return all;
    }

    void Open()
    {
        Knows("");
        reader = std::make_unique<SoundReader>([this](int number, const Samples& samples) {
            {
                std::lock_guard lock(samplesMutex);
                sounds[number].samples = samples;
                sounds[number].file = Sound::File::Read;
            }
            mixer.Supply(number, samples);
        });
        // Short sounds are ordered ahead; a long one only if a voice that was started without a
        // device waits for it.
        for (std::size_t i = 0; i < sounds.size(); ++i)
            if (const bool isPlaying = mixer.Uses(static_cast<int>(i)); sounds[i].seconds <= kLongestKept || isPlaying)
                Provide(static_cast<int>(i), isPlaying);
    }
    void Close() { reader = nullptr; }

    std::vector<Sound> sounds;
    ByName<Running> loops;
    ByName<int> counts;
    std::string music;
    Running musicVoice;
    float musicVolume = 1, musicScale = 1;

private:
    void ReadIndex()
    {
        sounds.clear();
        takes.clear();
        const auto file = GameFolders().content / "sounds" / "index.json";
        try
        {
            // A missing file is read as empty text, which the parser refuses, so it ends in the
            // log like a broken one.
            const auto index = nlohmann::json::parse(ReadFile(file).value_or(""));
            // The values stand in the order of Sound's first fields. A bad entry ends the loop,
            // and the sounds before it stay.
            for (const auto& entry : index.at("sounds"))
                AddSound({entry.at("name"), entry.value("kind", ""), entry.at("volume"), entry.at("seconds"),
                          entry.at("loop"), entry.value("goesOn", false)});
        }
        catch (const std::exception& fault)
        {
            LogErrorOnce(file.string() + ": " + fault.what());
        }
    }

    void AddSound(Sound sound)
    {
        const int number = static_cast<int>(sounds.size());
        takes[sound.name] = {number};
        // In "step_12" the last character that is no digit is the '_' at 4, so the sound also
        // becomes a take of "step". "step12" has none there, and a name of digits alone gives
        // npos.
        const auto end = sound.name.find_last_not_of("0123456789");
        if (end != std::string::npos && sound.name[end] == '_')
            takes[sound.name.substr(0, end)].push_back(number);
        sounds.push_back(std::move(sound));
    }

    // Hands the samples to the voices that wait for them, now or when they have been read.
    void Provide(int number, bool isPlaying)
    {
        // The state is copied under the lock, and the reader and mixer are called after its
        // release: the reader's callback takes the same lock.
        std::unique_lock lock(samplesMutex);
        ForgetLongOnes(number);
        Sound& sound = sounds[number];
        const Sound::File before = sound.file;
        const Samples samples = sound.samples;
        if (before == Sound::File::Unread)
            sound.file = Sound::File::Ordered;
        lock.unlock();
        if (before == Sound::File::Unread)
            reader->Read(number, GameFolders().content / "sounds" / (sound.name + ".ogg"),
                         sound.seconds > kLongestKept);
        else if (before == Sound::File::Read)
            mixer.Supply(number, samples);
        if (isPlaying && before != Sound::File::Read)
            reader->ReadNext(number);
    }

    // The caller holds samplesMutex. A long sound goes back to Unread when no voice uses it, so
    // the next start reads it again; one that is still Ordered is left alone.
    void ForgetLongOnes(int besides)
    {
        for (std::size_t i = 0; i < sounds.size(); ++i)
            if (sounds[i].seconds > kLongestKept && sounds[i].file == Sound::File::Read &&
                static_cast<int>(i) != besides && !mixer.Uses(static_cast<int>(i)))
            {
                sounds[i].samples = {};
                sounds[i].file = Sound::File::Unread;
            }
    }

    bool known = false;             // the index has been read
    ByName<std::vector<int>> takes; // sounds by full name, and by name without number
    Mixer mixer;
    std::mutex samplesMutex;
    std::unique_ptr<SoundReader> reader; // while a device is open
    double heardUntil = 0;
};

Player& ThePlayer()
{
    static Player player;
    return player;
}

} // namespace

// ---- sources

void Source::Play(std::string_view sound, float volume, bool loops)
{
    Stop();
    voice = ThePlayer().Start(sound, volume, loops).voice;
}

void Source::Pause() { ThePlayer().Voices().Pause(voice, true); }
void Source::Resume() { ThePlayer().Voices().Pause(voice, false); }
void Source::Stop()
{
    if (voice)
        ThePlayer().Voices().Stop(std::exchange(voice, 0));
}
bool Source::IsPlaying() const { return voice && ThePlayer().Voices().IsPlaying(voice); }

// ---- effects and loops

void PlayOnce(std::string_view sound, float volume) { ThePlayer().Start(sound, volume, false); }

void PlayLoop(std::string_view sound, float volume, float fadeSeconds)
{
    // A loop whose voice has ended counts as not looping and gets a new voice in the same entry.
    if (IsLooping(sound))
        return SetLoopVolume(sound, volume);
    ThePlayer().loops[std::string(sound)] = ThePlayer().Start(sound, volume, true, fadeSeconds);
}

void StopLoop(std::string_view sound, float fadeSeconds)
{
    auto& loops = ThePlayer().loops;
    if (auto found = loops.find(sound); found != loops.end())
    {
        // The entry goes at once even if the voice still fades, so PlayLoop during the fade starts
        // a second voice.
        ThePlayer().Voices().Stop(found->second.voice, fadeSeconds);
        loops.erase(found);
    }
}

void StopLoops(float fadeSeconds)
{
    while (!ThePlayer().loops.empty())
        StopLoop(std::string(ThePlayer().loops.begin()->first), fadeSeconds);
}

void SetLoopVolume(std::string_view sound, float volume)
{
    const auto& loops = ThePlayer().loops;
    // own is the loudness from the index: with 0.5 there and a volume of 0.4 the gain is 0.2, as
    // Start would set it.
    if (auto found = loops.find(sound); found != loops.end())
        ThePlayer().Voices().SetGain(found->second.voice, found->second.own * volume);
}

bool IsLooping(std::string_view sound)
{
    const auto& loops = ThePlayer().loops;
    auto found = loops.find(sound);
    return found != loops.end() && ThePlayer().Voices().IsPlaying(found->second.voice);
}

// ---- music

void PlayMusic(std::string_view music, float volume, float fadeSeconds)
{
    Player& player = ThePlayer();
    // Kept before the comparison, so that the same music goes on and just changes its loudness.
    player.musicScale = volume;
    if (Music() == music)
        return SetMusicVolume(player.musicVolume);
    // Looked up before StopMusic: an unknown name leaves the present music playing.
    const int number = player.Find(music);
    if (number < 0)
        return;
    StopMusic(fadeSeconds);
    player.music = music;
    player.musicVoice = player.Start(music, volume * player.musicVolume, player.sounds[number].loops, fadeSeconds);
}

void StopMusic(float fadeSeconds)
{
    Player& player = ThePlayer();
    // The place is taken before the voice stops, and the name cleared last, as left points into
    // it. Music that has ended by itself keeps its earlier place.
    if (const std::string_view left = Music(); !left.empty())
        if (Sound& sound = player.sounds[player.Find(left)]; sound.goesOn)
            sound.leftAt = player.Voices().Position(player.musicVoice.voice);
    player.Voices().Stop(player.musicVoice.voice, fadeSeconds);
    player.music.clear();
}

void PauseMusic(bool paused) { ThePlayer().Voices().Pause(ThePlayer().musicVoice.voice, paused); }

std::string_view Music()
{
    Player& player = ThePlayer();
    return !player.music.empty() && player.Voices().IsPlaying(player.musicVoice.voice) ? player.music
                                                                                       : std::string_view();
}

float MusicTime()
{
    Player& player = ThePlayer();
    return static_cast<float>(player.Voices().Position(player.musicVoice.voice)) / Mixer::kRate;
}

void SetMusicVolume(float volume)
{
    Player& player = ThePlayer();
    player.musicVolume = volume;
    // Three factors: with 0.5 from the index, 0.8 from here and 0.5 from PlayMusic the gain is
    // 0.2.
    player.Voices().SetGain(player.musicVoice.voice, player.musicVoice.own * volume * player.musicScale);
}

// ---- everything

void StopAll()
{
    // Unlike StopMusic, this doesn't store where the music was.
    ThePlayer().Voices().StopAll();
    ThePlayer().loops.clear();
    ThePlayer().music.clear();
}

void PauseAll(bool paused) { ThePlayer().Voices().PauseAll(paused); }

bool HasSound(std::string_view sound) { return ThePlayer().Knows(sound); }
std::vector<Known> KnownSounds() { return ThePlayer().All(); }

float SoundLength(std::string_view sound)
{
    // Asked first, since Find gives -1 for an unknown name, which is no index.
    return HasSound(sound) ? ThePlayer().sounds[ThePlayer().Find(sound)].seconds : 0;
}

int PlayCount(std::string_view sound)
{
    const auto& counts = ThePlayer().counts;
    auto found = counts.find(sound);
    return found == counts.end() ? 0 : found->second;
}

// ---- the game and the device

void Begin()
{
    // The voices stop before the list may be read anew, since they refer to its numbers.
    StopAll();
    ThePlayer().Begin();
}

bool Open()
{
    constexpr int kLatency = 1024; // frames
    if (Mix_OpenAudioDevice(Mixer::kRate, AUDIO_S16SYS, 2, kLatency, nullptr, 0) != 0)
    {
        LogWarning(std::string("No sound: ") + Mix_GetError());
        return false;
    }
    ThePlayer().Open();
    Mix_HookMusic(
        [](void* mixer, Uint8* stream, int bytes) {
            // Two channels of 2 bytes make 4: a stream of 4096 bytes is 1024 frames.
            constexpr int kFrameBytes = 2 * sizeof(std::int16_t);
            static_cast<Mixer*>(mixer)->Mix(reinterpret_cast<std::int16_t*>(stream), bytes / kFrameBytes);
        },
        &ThePlayer().Voices());
    return true;
}

void Close()
{
    // Unhooked first, so that the device's thread no longer calls the mixer while the rest is
    // taken down.
    Mix_HookMusic(nullptr, nullptr);
    ThePlayer().Close();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

} // namespace Audio
