/*
 * Keeps a list of voices and adds them up into one stream of 16-bit stereo. Play appends a voice,
 * Supply hands samples to those waiting for them, and Mix, or PassUnheard in its place, moves them
 * on. Those two only mark a voice as over; Play, Stop and StopAll erase it. All calls from outside
 * take the one mutex, and the private helpers count on it being held.
 */
#include "engine/sound/Mixer.h"

#include "engine/sound/VorbisStream.h"

#include <algorithm>
#include <cmath>

Mixer::Mixer() = default;
Mixer::~Mixer() = default;

Mixer::Voice Mixer::Play(int sound, float seconds, float gain, bool loops, float fadeSeconds, int from)
{
    std::lock_guard lock(mutex);
    RemoveEnded();
    if (playing.size() >= kMostVoices) // the oldest that would end by itself makes room
    {
        // New voices go to the end, so the first one that doesn't loop is the oldest. If all of
        // them loop, the new sound is refused with 0.
        auto oldest = std::find_if(playing.begin(), playing.end(), [](const Playing& p) { return !p.loops; });
        if (oldest == playing.end())
            return 0;
        playing.erase(oldest);
    }
    Playing started;
    started.voice = ++lastVoice;
    started.sound = sound;
    // An estimate until Supply brings the real length. It is at least 1 because the next line
    // divides by it: 50000 in a sound of one second begins at 5900.
    started.length = std::max(1, static_cast<int>(seconds * kRate));
    started.position = from % started.length;
    started.loops = loops;
    started.gain = {gain, gain, 0};
    if (fadeSeconds > 0)
    {
        started.fade.value = 0;
        started.fade.To(1, fadeSeconds);
    }
    playing.push_back(std::move(started));
    return lastVoice;
}

void Mixer::Supply(int sound, const Samples& samples)
{
    std::lock_guard lock(mutex);
    for (Playing& waiting : playing)
        if (waiting.sound == sound && !waiting.IsReady())
        {
            waiting.samples = samples;
            // Each voice needs a stream of its own, because a stream remembers how far it has
            // read.
            if (samples.packed)
                waiting.stream = std::make_unique<VorbisStream>(samples.packed);
            waiting.length = samples.frames;
            // The estimate may have been longer than the file. A position at the very end is then
            // wrapped or ended by Add.
            waiting.position = std::min(waiting.position, samples.frames);
            waiting.over = samples.frames == 0; // there was nothing to read
        }
}

Mixer::Playing* Mixer::Find(Voice voice)
{
    auto found =
        std::find_if(playing.begin(), playing.end(), [=](const Playing& p) { return p.voice == voice && !p.over; });
    return found == playing.end() ? nullptr : &*found;
}

void Mixer::RemoveEnded()
{
    std::erase_if(playing, [](const Playing& p) { return p.over; });
}

void Mixer::SetGain(Voice voice, float gain, float seconds)
{
    std::lock_guard lock(mutex);
    if (Playing* found = Find(voice); found && !found->ending)
        found->gain.To(gain, seconds);
}

void Mixer::Stop(Voice voice, float fadeSeconds)
{
    std::lock_guard lock(mutex);
    if (Playing* found = Find(voice))
        found->End(fadeSeconds);
    RemoveEnded();
}

void Mixer::StopAll()
{
    std::lock_guard lock(mutex);
    // Voices being heard still slide out over kShortSlide, 441 frames, and stay in the list until
    // that is done.
    for (Playing& each : playing)
        each.End(0);
    RemoveEnded();
}

void Mixer::Pause(Voice voice, bool on)
{
    std::lock_guard lock(mutex);
    if (Playing* found = Find(voice))
        found->paused = on;
}

void Mixer::PauseAll(bool on)
{
    std::lock_guard lock(mutex);
    allPaused = on;
}

bool Mixer::IsPlaying(Voice voice) const
{
    std::lock_guard lock(mutex);
    const Playing* found = Find(voice);
    return found && !found->ending;
}

int Mixer::Position(Voice voice) const
{
    std::lock_guard lock(mutex);
    const Playing* found = Find(voice);
    return found ? found->position : 0;
}

bool Mixer::Uses(int sound) const
{
    std::lock_guard lock(mutex);
    return std::any_of(playing.begin(), playing.end(), [=](const Playing& p) { return p.sound == sound && !p.over; });
}

// ---- the stream

void Mixer::Slide::To(float newGoal, float seconds)
{
    goal = newGoal;
    // At least one frame, which rules out a division by zero. From 0 to 1 in 0.01 seconds makes
    // steps of 1/441.
    step = (goal - value) / std::max(1.0f, seconds * kRate);
}

void Mixer::Slide::Move(int frames)
{
    value += step * static_cast<float>(frames);
    // Lands exactly on the goal, since Mix and PassUnheard compare a fade with 0 to end its voice.
    if (step >= 0 ? value >= goal : value <= goal)
        value = goal, step = 0;
}

void Mixer::Playing::End(float fadeSeconds)
{
    fade.To(0, std::max(fadeSeconds, kShortSlide));
    ending = true;
    over = paused || !IsReady(); // nobody would hear it fade
}

void Mixer::Playing::Add(float* sum, int frames)
{
    while (frames > 0 && !over)
    {
        if (position == length)
        {
            position = 0;
            over = !loops;
            continue;
        }
        const int count = std::min(frames, length - position);
        const std::int16_t* data = stream ? stream->Read(position, count) : samples.data.get() + 2 * position;
        for (int i = 0; i < count; ++i)
        {
            const float level = gain.value * fade.value;
            *sum++ += static_cast<float>(*data++) * level;
            *sum++ += static_cast<float>(*data++) * level;
            gain.Move(1);
            fade.Move(1);
        }
        position += count;
        frames -= count;
    }
}

// Loud moments are pressed together instead of cut off.
static std::int16_t Limit(float value)
{
    constexpr float kMost = 32767, kKnee = 0.7f * kMost;
    const float size = std::fabs(value);
    // Up to about 22937 nothing changes. Above it the curve nears 32767 without passing it, so a
    // sum of 32767 comes out as 30423.
    const float limited = size <= kKnee ? size : kKnee + (kMost - kKnee) * std::tanh((size - kKnee) / (kMost - kKnee));
    return static_cast<std::int16_t>(std::copysign(limited, value));
}

void Mixer::Mix(std::int16_t* stream, int frames)
{
    std::lock_guard lock(mutex);
    sum.assign(static_cast<std::size_t>(frames) * 2, 0);
    if (!allPaused)
        for (Playing& each : playing)
            if (!each.over && !each.paused && each.IsReady())
            {
                each.Add(sum.data(), frames);
                each.over = each.over || (each.ending && each.fade.value == 0);
            }
    std::transform(sum.begin(), sum.end(), stream, Limit);
}

// Unlike Mix, it also moves voices that still wait for samples, by their estimated length, so that
// one that doesn't loop ends anyway.
void Mixer::PassUnheard(int frames)
{
    std::lock_guard lock(mutex);
    if (allPaused)
        return;
    for (Playing& each : playing)
    {
        if (each.over || each.paused)
            continue;
        each.gain.Move(frames);
        each.fade.Move(frames);
        // Wider than int, as the sum could overflow. A loop of 44100 frames at 44000 stands at 412
        // after 512 more.
        const long long reached = static_cast<long long>(each.position) + frames;
        each.over = (each.ending && each.fade.value == 0) || (!each.loops && reached >= each.length);
        each.position = static_cast<int>(reached % each.length);
    }
}
