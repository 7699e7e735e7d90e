#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

class VorbisStream;

// The sound of a file, ready to be heard: left and right in turn, at Mixer::kRate. A long one stays packed until it is
// played, piece by piece.
struct Samples
{
    std::shared_ptr<const std::int16_t> data;
    int frames = 0;
    std::shared_ptr<const std::string> packed = {}; // in place of data
};

// Plays voices into one stream. Every change of loudness is a slide, so that nothing clicks. Where there is no device
// to ask for the stream, time passes unheard, and voices end as they would.
class Mixer
{
public:
    static constexpr int kRate = 44100; // frames a second
    using Voice = unsigned;             // 0: none; a number is never used twice

    Mixer();
    ~Mixer();
    // `sound` names the samples, which may come later; until then the voice waits. It begins at a frame.
    Voice Play(int sound, float seconds, float gain, bool loops, float fadeSeconds = 0, int from = 0);
    void Supply(int sound, const Samples& samples);
    void SetGain(Voice voice, float gain, float seconds = kShortSlide);
    void Stop(Voice voice, float fadeSeconds = 0);
    void StopAll();
    void Pause(Voice voice, bool on);
    void PauseAll(bool on);
    bool IsPlaying(Voice voice) const; // also while paused
    int Position(Voice voice) const;   // the frame that it has come to; 0 if it is over
    bool Uses(int sound) const;

    void Mix(std::int16_t* stream, int frames); // called by the device, on a thread of its own
    void PassUnheard(int frames);

private:
    static constexpr float kShortSlide = 0.01f;
    static constexpr std::size_t kMostVoices = 64;
    struct Slide
    {
        float value = 1, goal = 1, step = 0; // a frame
        void To(float newGoal, float seconds);
        void Move(int frames);
    };
    struct Playing
    {
        Voice voice = 0;
        int sound = 0;
        int length = 0, position = 0; // frames
        Samples samples;
        std::unique_ptr<VorbisStream> stream;
        Slide gain, fade; // multiplied, so that a change of volume leaves a fade alone
        bool loops = false, paused = false, ending = false, over = false;

        bool IsReady() const { return samples.data || stream; }
        void End(float fadeSeconds);
        void Add(float* sum, int frames);
    };
    Playing* Find(Voice voice);
    const Playing* Find(Voice voice) const { return const_cast<Mixer*>(this)->Find(voice); }
    void RemoveEnded();

    mutable std::mutex mutex;
    std::vector<Playing> playing; // the device only marks what is over; callers remove it
    std::vector<float> sum;
    Voice lastVoice = 0;
    bool allPaused = false;
};
