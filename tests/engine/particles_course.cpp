/*
 * Runs particle systems on recipes written to a folder of their own and counts or compares what
 * they would draw. "spray" is a single shot of 1 s with random lives and speeds, "rain" a loop of
 * 2 s with fixed ones, so its particles can be counted exactly. Time comes from host.Step or,
 * without playing, from Simulate. The last test leaves these recipes aside and checks those of the
 * game.
 */
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/draw/Batch.h"
#include "engine/draw/ParticleRecipe.h"
#include "engine/draw/Particles.h"
#include "engine/sound/Audio.h"

#include <gtest/gtest.h>

namespace {

class ParticlesTest : public testing::Test
{
protected:
    // Called for the host member, so the recipes are on the disk before the Host starts.
    static Host::Options Options()
    {
        Host::Options options;
        options.folders.content = options.folders.data / "content";
        auto folder = options.folders.content / "particles";
        std::filesystem::create_directories(folder);
        WriteFileAtomically(folder / "spray.json",
                            R"({"duration": 1, "emitters": [{"picture": "p", "rate": 50, "life": [0.5, 2],
                                "bursts": [[0.1, 7], [0.5, [2, 9]]], "speed": [10, 80], "angle": [0, 360],
                                "pull": [0, -90], "drag": 0.5, "size": [0.5, 2], "spin": [-90, 90]}]})");
        WriteFileAtomically(folder / "rain.json",
                            R"({"duration": 2, "loops": true, "emitters": [{"picture": "p", "rate": 10, "life": 3,
                                "bursts": [[1, 5]]}]})");
        WriteFileAtomically(folder / "broken.json", R"({"emitters": [{"picture": "p", "sped": 3}]})");
        return options;
    }

    // What would be drawn now.
    static std::vector<float> Corners(ParticleSystem& system)
    {
        // Three numbers for each vertex: x, y and the top byte of its tint. The length of the list
        // thus tells how many particles are drawn, and equal lists mean the same picture.
        Batch batch;
        system.Draw(batch);
        std::vector<float> corners;
        for (const Vertex& vertex : batch.Vertices())
            corners.insert(corners.end(), {vertex.x, vertex.y, static_cast<float>(vertex.tint >> 24)});
        return corners;
    }

    Host host{Options()};
    LogCapture log; // the pictures are missing
    ParticleSystem& system = Object::Create("effect")->Add<ParticleSystem>();
};

TEST_F(ParticlesTest, AnyTimeCanBeShownAndLooksAsIfPlayed)
{
    // With a seed of its own for each start, two runs could not be compared.
    system.SetAutomaticSeed(false);
    system.SetRecipe("spray");
    host.Step(35, 0.0199f); // 0.6965 s
    auto played = Corners(system);
    ASSERT_GT(system.Count(), 30);

    // The first call starts from the beginning, the second goes on from 0.3 to 0.6965 s, the time
    // that 35 steps took. The particles may not depend on how that time is cut up, apart from the
    // small tolerance below.
    system.Simulate(0.3f);
    system.Simulate(0.3965f, true, false); // goes on from there
    // Simulate leaves the system standing, so these steps must change nothing.
    host.Step(3);                          // and stands still
    auto shown = Corners(system);
    ASSERT_EQ(played.size(), shown.size());
    for (std::size_t i = 0; i < played.size(); ++i)
        ASSERT_NEAR(played[i], shown[i], 0.02f);

    // Before the beginning there is nothing to draw, and the system can still be shown at a later
    // time afterwards.
    system.Simulate(-0.1f);
    EXPECT_EQ(Corners(system).size(), 0u);
    system.Simulate(0.6965f);
    EXPECT_EQ(Corners(system).size(), played.size());
}

TEST_F(ParticlesTest, OneShotIsAliveUntilItsLastParticleIsGone)
{
    system.SetRecipe("spray");
    EXPECT_TRUE(system.IsAlive()); // before its first particle
    // The counts of steps fit 0.02 s for each. After 1.2 s nothing new comes, but the last
    // particles live on for at least half a second.
    host.Step(60);
    EXPECT_TRUE(system.IsAlive());
    // Now at 3.2 s, past the duration of 1 and the longest life of 2.
    host.Step(100);
    EXPECT_FALSE(system.IsAlive());
    system.Play();
    host.Step(10);
    EXPECT_GT(system.Count(), 0);
    // The second argument removes the living particles too; otherwise the system would be alive
    // until they had gone.
    system.Stop(true, true);
    EXPECT_FALSE(system.IsAlive());
}

TEST_F(ParticlesTest, WeatherGoesOnUntilItIsSwitchedOff)
{
    system.SetRecipe("rain");
    host.Step(500);
    // 10 a second with a life of 3 s keep 30 in the air. The bursts come at 1 s of each pass of 2
    // s, and after 10 s those before the one at 7 are gone.
    EXPECT_EQ(system.Count(), 30 + 5 + 5); // the bursts at 7 and 9 s
    system.SetLoops(false);
    system.SetEmits(false);
    // No particle has more than 0.7 s left from here: 30 steps are 0.6 s and leave some, 6 more
    // make 0.72 s and leave none.
    system.CutRemainingLife(0.7f);
    host.Step(30);
    EXPECT_GT(system.Count(), 0);
    host.Step(6);
    EXPECT_EQ(system.Count(), 0);
    system.SetLoops(true);
    system.SetEmits(true);
    system.Play();
    host.Step(10);
    EXPECT_GT(system.Count(), 0);
}

TEST_F(ParticlesTest, CallsReachTheSystemsBelowAndPausedOnesStandStill)
{
    ParticleSystem& below = Object::Create("below", system.object)->Add<ParticleSystem>();
    system.SetRecipe("spray");
    below.SetRecipe("rain");
    // Pausing the upper system holds the one below it as well, though neither has made a particle
    // yet.
    system.Pause();
    host.Step(50);
    EXPECT_EQ(system.Count() + below.Count(), 0);
    system.Play();
    host.Step(50);
    EXPECT_GT(below.Count(), 0);
    system.Stop(true, true);
    EXPECT_EQ(below.Count(), 0);
    // With false the call is for this system alone. The upper one then counts as alive through the
    // one below, but not by itself.
    below.Play(false);
    EXPECT_TRUE(system.IsAlive());
    EXPECT_FALSE(system.IsAlive(false));
}

TEST_F(ParticlesTest, MisspeltFieldsAreNamed)
{
    EXPECT_FALSE(system.SetRecipe("broken"));
    // The message names the file and the field, and a refused recipe must not upset the next step.
    EXPECT_EQ(log.Count("broken.json: unknown field \"sped\""), 1);
    host.Step();
}

TEST_F(ParticlesTest, WhatNoPictureCouldShowIsRefused)
{
    int number = 0;
    // Each text is put into an emitter that is otherwise good. The last one closes that emitter
    // early to reach the duration outside it, then opens another so that the brackets match.
    for (const char* field : {R"("rate": 1e9)", R"("rate": -1)", R"("life": -2)", R"("bursts": [[0, 1e9]])",
                              R"("bursts": [[-2147483648, 5]])", R"("grow": [])",
                              R"("pace": 1}], "duration": 1e-30, "emitters": [{"picture": "p")"})
    {
        // A new name for each text, so that no answer can come from a recipe read before.
        const std::string name = "bad" + ToText(++number);
        WriteFileAtomically(GameFolders().content / "particles" / (name + ".json"),
                            R"({"emitters": [{"picture": "p", )" + std::string(field) + "}]}");
        EXPECT_FALSE(system.SetRecipe(name)) << field;
        host.Step();
    }
}

} // namespace

TEST(Particles, AllOfTheGameCanBeReadAndHaveTheirPictures)
{
    Host host;
    LogCapture log;
    for (const std::string& name : ParticleRecipeNames())
    {
        auto recipe = FindParticleRecipe(name);
        // Stops at the first recipe that can't be read, because the lines below look into it.
        ASSERT_TRUE(recipe) << log.Text();
        EXPECT_TRUE(recipe->sound.empty() || Audio::HasSound(recipe->sound)) << name << ": " << recipe->sound;
        for (const auto& emitter : recipe->emitters)
            for (const std::string& picture : emitter.pictures)
                EXPECT_TRUE(HasPicture(picture)) << name << ": " << picture;
    }
}
