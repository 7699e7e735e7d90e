#include "Patience.h"
#include "engine/core/Files.h"
#include "engine/core/Host.h"
#include "engine/core/Log.h"
#include "engine/sound/Audio.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundReader.h"
#include "engine/sound/VorbisStream.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <future>

TEST(Audio, SoundsLastAsLongWithoutADevice)
{
    Host host;
    Audio::Source source;
    source.Play("sword_hit_1"); // 0.37 s
    EXPECT_TRUE(source.IsPlaying());
    host.Step(10);
    source.Pause();
    host.Step(50);
    EXPECT_TRUE(source.IsPlaying());
    source.Resume();
    host.Step(10);
    EXPECT_FALSE(source.IsPlaying());

    Audio::PlayLoop("Wind", 0.5f, 1);
    Audio::PlayLoop("Wind", 0.5f, 1);
    host.Step(2000);
    EXPECT_TRUE(Audio::IsLooping("Wind"));
    Audio::StopLoop("Wind", 1);
    EXPECT_FALSE(Audio::IsLooping("Wind"));
    EXPECT_EQ(Audio::PlayCount("Wind"), 1);
}

TEST(Audio, WhatIsPlayedIsReadBeforeWhatWaits)
{
    LogCapture log; // there are no such files
    std::promise<void> everythingIsOrdered;
    std::future<void> start = everythingIsOrdered.get_future();
    std::vector<int> read;
    {
        std::promise<void> end;
        SoundReader reader([&](int sound, const Samples&) {
            if (read.empty())
                start.wait();
            read.push_back(sound);
            if (read.size() == 5)
                end.set_value();
        });
        for (int sound = 0; sound < 5; ++sound)
            reader.Read(sound, "none", false);
        reader.ReadNext(4);
        everythingIsOrdered.set_value();
        end.get_future().wait();
    }
    EXPECT_LE(std::ranges::find(read, 4) - read.begin(), 1) << "behind the one that was being read already";
}

TEST(Audio, OnePieceOfMusicAtATime)
{
    Host host;
    Audio::PlayMusic("bgm");
    host.Step(5000);
    Audio::PlayMusic("bgm"); // goes on
    EXPECT_EQ(Audio::PlayCount("bgm"), 1);
    Audio::PlayMusic("victory");
    EXPECT_EQ(Audio::Music(), "victory");
    host.Step(500); // 10 s: played once
    EXPECT_EQ(Audio::Music(), "");
}

TEST(Audio, TheRoadsMusicGoesOnAfterAFanfare)
{
    Host host;
    Audio::PlayMusic("bgm");
    host.Step(1500, 1 / 50.0f);
    Audio::PlayMusic("victory");
    host.Step(100, 1 / 50.0f);
    EXPECT_NEAR(Audio::MusicTime(), 2, 0.1f) << "a fanfare always begins at its beginning";
    Audio::PlayMusic("bgm");
    host.Step(50, 1 / 50.0f);
    EXPECT_NEAR(Audio::MusicTime(), 31, 0.1f);
}

TEST(Audio, NamesWithoutNumberMeanAnyTakeAndUnknownOnesAreToldOnce)
{
    Host host;
    LogCapture log;
    Audio::PlayOnce("sword_hit");
    EXPECT_TRUE(Audio::HasSound("sword_hit"));
    EXPECT_EQ(log.Text(), "");
    Audio::PlayOnce("no_such_sound");
    Audio::PlayOnce("no_such_sound");
    EXPECT_EQ(log.Count("no_such_sound"), 1);
    EXPECT_EQ(Audio::PlayCount("no_such_sound"), 2);
}

class MixerTest : public testing::Test
{
protected:
    // A sound that is nothing but one height, so that its gain can be read from the stream.
    MixerTest()
    {
        auto* data = new std::int16_t[2 * kFrames];
        std::fill_n(data, 2 * kFrames, std::int16_t{10000});
        level = {std::shared_ptr<const std::int16_t>(data, [](const std::int16_t* old) { delete[] old; }), kFrames};
    }
    int After(float seconds)
    {
        std::vector<std::int16_t> stream(2 * static_cast<std::size_t>(seconds * Mixer::kRate));
        mixer.Mix(stream.data(), static_cast<int>(stream.size() / 2));
        return stream.back();
    }

    static constexpr int kFrames = 1000;
    Samples level;
    Mixer mixer;
};

TEST_F(MixerTest, FadesOverlapAndVolumeLeavesThemAlone)
{
    Mixer::Voice old = mixer.Play(1, 1, 0.5f, true);
    EXPECT_EQ(After(0.1f), 0); // waits for its samples
    mixer.Supply(1, level);
    EXPECT_EQ(After(0.1f), 5000);
    Mixer::Voice next = mixer.Play(2, 1, 1, true, 1);
    mixer.Supply(2, level);
    mixer.Stop(old, 1);
    EXPECT_FALSE(mixer.IsPlaying(old));
    EXPECT_NEAR(After(0.5f), 2500 + 5000, 10);
    mixer.SetGain(next, 0.6f);
    EXPECT_NEAR(After(0.25f), 1250 + 4500, 10);
    EXPECT_NEAR(After(1), 6000, 10);
    EXPECT_FALSE(mixer.Uses(1));
}

TEST_F(MixerTest, LoudMomentsAreNotCutOff)
{
    for (int i = 0; i < 5; ++i)
        mixer.Play(1, 1, 1, true);
    mixer.Supply(1, level);
    int loud = After(0.1f);
    EXPECT_GT(loud, 30000);
    EXPECT_LE(loud, 32767);
}

TEST(Mixer, LongMusicIsUnpackedWhileItPlays)
{
    Host host;
    const auto file =
        std::make_shared<const std::string>(ReadFile(GameFolders().content / "sounds/victory.ogg").value());
    const int frames = VorbisStream(file).Frames();
    ASSERT_NEAR(frames, Audio::SoundLength("victory") * Mixer::kRate, 1000);

    // The same from the beginning and from the middle, and again after its end.
    constexpr int kPiece = 5000;
    auto hear = [&](int from, int count) {
        Mixer mixer;
        mixer.Play(1, 1e4f, 1, true, 0, from);
        mixer.Supply(1, {nullptr, frames, file});
        std::vector<std::int16_t> stream(2 * static_cast<std::size_t>(count));
        mixer.Mix(stream.data(), count);
        return std::vector(stream.end() - 2 * kPiece, stream.end());
    };
    const auto middle = hear(0, frames / 2 + kPiece);
    EXPECT_GT(*std::ranges::max_element(middle), 100);
    EXPECT_EQ(hear(frames / 2, kPiece), middle);
    EXPECT_EQ(hear(frames / 2, frames + kPiece), middle);
}

TEST(Audio, AnOpenDeviceHearsTheFiles)
{
    Host host;
    const std::filesystem::path heard = GameFolders().data / "heard.raw";
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", heard.c_str(), 1);
    Audio::PlayMusic("victory", 1, 0); // before there is a device
    ASSERT_TRUE(Audio::Open());
    Audio::Source source;
    source.Play("ui_click"); // 0.06 s of real time
    EXPECT_TRUE(ComesTrue([&] { return !source.IsPlaying(); }));
    EXPECT_TRUE(ComesTrue([&] {
        const std::string stream = ReadFile(heard).value_or("");
        const std::string_view end = std::string_view(stream).substr(stream.size() / 2);
        return std::ranges::count_if(end, [](char byte) { return byte != 0; }) > 1000;
    })) << "the music goes on";
    Audio::Close();
}

TEST(Audio, ABrokenFileIsToldOnceAndOver)
{
    Host::Options options;
    options.folders.content = options.folders.data / "content";
    std::filesystem::create_directories(options.folders.content / "sounds");
    WriteFileAtomically(options.folders.content / "sounds/index.json",
                        R"({"sounds": [{"name": "torn", "volume": 1, "seconds": 9, "loop": true}]})");
    WriteFileAtomically(options.folders.content / "sounds/torn.ogg", "OggS and no more");
    Host host(options);
    LogCapture log;
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(Audio::Open());
    for (int again = 0; again < 2; ++again)
    {
        Audio::PlayLoop("torn");
        EXPECT_TRUE(ComesTrue([] { return !Audio::IsLooping("torn"); }));
    }
    Audio::Close();
    EXPECT_EQ(log.Count("torn.ogg"), 1);
}
