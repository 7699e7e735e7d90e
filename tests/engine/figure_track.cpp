/*
 * Plays a small figure written to a folder of its own and compares times, events, bones and slots
 * with sums done by hand. A fixture writes the figure's file, starts a Host on that folder and
 * gives the figure its asset, so each of its tests begins in the set-up pose without an animation.
 * Time moves in two ways: Advance moves the figure alone, host.Step runs whole frames. A last
 * test, outside the fixture, reads the figures of the game itself.
 */
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Figure.h"
#include "engine/draw/FigurePose.h"

#include <gtest/gtest.h>

namespace {

// A post with an arm and a flag on it, small enough to do the sums by hand.
constexpr std::string_view kPost = R"({
  "figure": "post",
  "bones": [{"name": "root"}, {"name": "arm", "parent": "root", "at": [0, 10], "turn": 90},
            {"name": "flag", "parent": "arm", "at": [5, 0]}],
  "slots": [{"name": "pole", "bone": "root", "group": "lower", "image": "pole"},
            {"name": "flag", "bone": "flag", "group": "upper", "image": "flag"},
            {"name": "hand", "bone": "arm", "group": "upper", "image": ""}],
  "images": {"pole": {"file": "pole.svg", "size": [4, 20], "pivot": [2, 20]},
             "flag": {"file": "../../icons/flag.svg", "size": [8, 6], "pivot": [0, 3]},
             "torn": {"file": "torn.svg", "size": [8, 6], "pivot": [0, 3]}},
  "skins": {"default": {}, "old": {"flag": "torn"}},
  "anchors": {"tip": {"bone": "flag", "at": [3, 0]}},
  "mix": 0.1,
  "animations": {
    "Stand": {"length": 1, "turn": {"arm": [[0, 170]]}},
    "Wave": {"length": 1, "groups": ["upper"], "turn": {"arm": [[0, -170]]},
             "image": {"flag": [[0, "flag"], [0.5, ""]]}, "events": [[0, "up"], [0.5, "down"], [1, "end"]]},
    "Round": {"length": 2, "turn": {"arm": [[0, 0], [1, 100], [2, 360], [2, 0]]}, "move": {"root": [[0.5, 4, 0]]}}
  }
})";

class FigureTest : public testing::Test
{
protected:
    // Runs while the host member is being built, so the file is there before the Host starts.
    static Host::Options Options()
    {
        Host::Options options;
        options.folders.content = options.folders.data / "content";
        auto folder = options.folders.content / "art/figures/post";
        std::filesystem::create_directories(folder);
        WriteFileAtomically(folder / "figure.json", kPost);
        return options;
    }
    FigureTest() { figure.SetAsset("post"); }

    // Members are built in this order: the host has to exist before an object is created, and the
    // figure before the constructor's body gives it its asset.
    Host host{Options()};
    Figure& figure = Object::Create("post")->Add<Figure>();
};

TEST_F(FigureTest, TrackRunsAsItsPlayersRelyOn)
{
    EXPECT_TRUE(figure.IsComplete()); // without an animation
    figure.Play("Round", true);
    figure.Advance(1.5f);
    EXPECT_FALSE(figure.IsComplete());
    // 1.5 + 1 is past the length of 2. The track time of a loop is not wrapped round but goes on
    // to 2.5.
    figure.Advance(1);
    EXPECT_TRUE(figure.IsComplete()); // a loop too, after its first pass
    EXPECT_FLOAT_EQ(figure.TrackTime(), 2.5f);

    // An unknown name is ignored, and what was playing stays.
    figure.Play("no such thing");
    EXPECT_EQ(figure.Animation(), "Round");
    figure.SetTrackTime(0.3f);
    figure.SetSpeed(0);
    host.Step(5);
    EXPECT_FLOAT_EQ(figure.TrackTime(), 0.3f);

    figure.SetSpeed(2);
    figure.Play("Round", false); // from its beginning
    EXPECT_FLOAT_EQ(figure.TrackTime(), 0);
    figure.SetLoop(true); // counts for the next one only
    // Ten steps of 0.15 s at double speed would be 3 s. The track stops at its length of 2,
    // because it was started without a loop and SetLoop doesn't reach it any more.
    host.Step(10, 0.15f);
    EXPECT_FLOAT_EQ(figure.TrackTime(), 2);

    // The empty name takes the animation away, and then the length is 0 and the track counts as
    // complete, as it did at the start.
    figure.Play("");
    EXPECT_EQ(figure.Animation(), "");
    EXPECT_EQ(figure.TrackLength(), 0);
    EXPECT_TRUE(figure.IsComplete());
}

TEST_F(FigureTest, EventsAreToldOnceInEveryPass)
{
    std::string told;
    figure.onEvent = [&](std::string_view event) { told += std::string(event) + " "; };
    figure.Play("Wave", false);
    // 1.2 s in small steps run past the end of 1 s. Each event comes once, also those that lie
    // exactly at the beginning and the end.
    for (int i = 0; i < 12; ++i)
        figure.Advance(0.1f);
    EXPECT_EQ(told, "up down end ");

    told.clear();
    figure.Play("Wave", true);
    // One long step has to tell everything it passes, in order: the first pass up to its "end" at
    // 1, then "up" at 1 and "down" at 1.5 of the second.
    figure.Advance(1.6f);
    EXPECT_EQ(told, "up down end up down ");

    told.clear();
    figure.onEvent = [&](std::string_view event) {
        told += event;
        // The handler changes the animation in the middle of Advance. That one call would reach
        // "down" and "end" too, but they are dropped as soon as Wave is replaced.
        figure.Play("Stand");
    };
    figure.Play("Wave", true);
    figure.Advance(1);
    EXPECT_EQ(told, "up"); // the animation it belonged to is over
}

TEST_F(FigureTest, BonesLieWhereTheFileSays)
{
    figure.object->SetPosition({100, 0, 7});
    // The arm starts at height 10 and is turned by 90 degrees, so the flag's 5 and the tip's 3
    // count upward: 10 + 5 + 3 = 18. An unknown name gives the place of the figure itself.
    EXPECT_EQ(figure.BonePosition("tip"), Vec3(100, 18, 7)); // the arm points up
    EXPECT_EQ(figure.BonePosition("unknown"), Vec3(100, 0, 7));
    figure.Play("Round", false);
    // The arm is keyed from 0 to 100 degrees in the first second, so 0.9 s adds 90 to its own 90.
    // The root has passed its only key and stays 4 to the right, which puts the flag at 104 - 5.
    figure.SetTrackTime(0.9f); // 90 degrees further: to the left
    EXPECT_NEAR(figure.BonePosition("flag").x, 104 - 5, 1e-3f);
    EXPECT_NEAR(figure.BoneRotation("flag"), 180, 1e-3f);
    // Mirrored about the figure's place at 100: the root goes to 96 and the flag to its right.
    figure.SetFlipX(true);
    EXPECT_NEAR(figure.BonePosition("flag").x, 96 + 5, 1e-3f);
    // Two keys at the same time leave no span to divide by. The arm points up again, with the flag
    // at 10 + 5.
    figure.SetTrackTime(2); // the second of two keys at the same time puts the arm right
    EXPECT_NEAR(figure.BonePosition("flag").y, 15, 1e-3f);
}

TEST_F(FigureTest, FollowersStandWhereTheBoneIsInTheSameFrame)
{
    BoneFollower& follower = Object::Create("effect")->Add<BoneFollower>(); // made before its leader moves
    follower.figure = &figure;
    follower.bone = "tip";
    figure.Play("Round", false);
    // The arm turns in every one of these steps, so a follower placed before the figure has moved
    // would be a frame behind and miss the position.
    host.Step(40);
    EXPECT_EQ(follower.object->Position(), figure.BonePosition("tip"));
    EXPECT_NEAR(follower.object->Rotation(), figure.BoneRotation("tip"), 0.01f);
}

TEST_F(FigureTest, NewAnimationTakesOverTheShortWayRound)
{
    figure.Play("Stand");
    figure.Play("Wave");
    // Wave starts from the pose that Stand left and reaches its own 90 - 170 = -80, which is 280,
    // after the 0.1 s of "mix".
    EXPECT_NEAR(figure.BoneRotation("arm"), 260, 1e-3f); // 90 + 170
    figure.Advance(0.05f);
    // Half of the mix is over. From 170 to -170 it is 20 degrees the short way, so the middle is
    // 260 + 10; the plain mean of the two keys would be 0 and leave the arm at 90.
    EXPECT_NEAR(figure.BoneRotation("arm"), 270, 1e-3f); // not by way of 0
    figure.Advance(0.06f);
    EXPECT_NEAR(figure.BoneRotation("arm"), 280, 1e-3f);

    // Switching the object off drops the old pose, so Stand is at 260 at once instead of starting
    // from 280.
    figure.object->SetActive(false); // nobody saw the old pose: no taking over
    figure.object->SetActive(true);
    figure.Play("Stand");
    EXPECT_NEAR(figure.BoneRotation("arm"), 260, 1e-3f);
}

TEST_F(FigureTest, SlotsShowWhatSkinGameAndAnimationAgreeOn)
{
    const auto asset = FindFigure("post");
    FigurePose pose(*asset);
    const int flag = asset->slotNames.at("flag"), hand = asset->slotNames.at("hand");
    const int whole = asset->imageNames.at("flag"), torn = asset->imageNames.at("torn");
    // The path is resolved from the figure's own folder, and the name has neither the art folder
    // nor the ending.
    EXPECT_EQ(asset->images[whole].picture, "icons/flag");

    pose.Wear(asset->skins[asset->skinNames.at("old")]);
    EXPECT_EQ(pose.ImageIn(flag), torn);
    pose.SetAttachment(hand, whole);
    EXPECT_EQ(pose.ImageIn(hand), whole);
    pose.Start(asset->animations[asset->animationNames.at("Wave")]);
    EXPECT_EQ(pose.ImageIn(flag), whole); // keys say so
    // The game's choice goes before the key of the animation, which goes before the skin. An empty
    // key is the exception: it hides the slot whatever the game has put there.
    pose.SetAttachment(flag, FigureAsset::kNone);
    EXPECT_EQ(pose.ImageIn(flag), FigureAsset::kNone); // hidden by the game
    pose.SetAttachment(flag, torn);
    EXPECT_EQ(pose.ImageIn(flag), torn);
    pose.time = 0.6f;
    EXPECT_EQ(pose.ImageIn(flag), FigureAsset::kNone); // hidden by the animation
    // Wave names only the group "upper", so the pole in "lower" is not among its slots.
    EXPECT_EQ(pose.animation->drawnSlots, (std::vector{flag, hand}));
}

TEST_F(FigureTest, WhatHasNoEdgeGetsNoLightAboutIt)
{
    // Marks the flag's image as soft, so only the pole is left with a rim.
    const std::string burning = ReplaceAll(kPost, R"(flag.svg",)", R"(flag.svg", "soft": true,)");
    WriteFileAtomically(GameFolders().content / "art/figures/burning/figure.json", burning);
    constexpr std::size_t kSides = 8, kCorners = 4;
    LogCapture log; // there are no such pictures
    for (const auto& [asset, parts] : {std::pair{"post", 2}, {"burning", 1}})
    {
        figure.SetAsset(asset);
        Batch batch;
        figure.DrawRim(batch, 2, Colour::white);
        // Each part is drawn once for each of 8 sides with 4 corners. For "post" these are pole
        // and flag, 2 * 8 * 4 = 64, since the hand is empty; for "burning" it is 32.
        EXPECT_EQ(batch.Vertices().size(), parts * kSides * kCorners) << asset;
    }
}

TEST_F(FigureTest, AnotherAssetKeepsTheAnimationAndUnknownOnesChangeNothing)
{
    figure.SetSkin("old");
    figure.Play("Wave", true);
    figure.Advance(0.7f);
    LogCapture log;
    // A name that leads out of the figures' folder is refused, and the running track isn't
    // touched.
    EXPECT_FALSE(figure.SetAsset("../post"));
    EXPECT_FLOAT_EQ(figure.TrackTime(), 0.7f);
    // Setting an asset starts its animation again from 0, even if it is the same asset, but keeps
    // the names of animation and skin.
    EXPECT_TRUE(figure.SetAsset("post"));
    EXPECT_EQ(figure.Animation() + figure.Skin(), "Waveold");
    EXPECT_FLOAT_EQ(figure.TrackTime(), 0);
    EXPECT_TRUE(figure.HasSlot("flag"));
    EXPECT_FALSE(figure.HasSlot("hand")); // empty in the set-up pose
}

TEST_F(FigureTest, AnImageThatIsNoNameCostsTheFigureAlone)
{
    // The key that hides the flag gets a number where a name belongs. The step must get through
    // without the figure, and the complaint appears once.
    const std::string broken = ReplaceAll(kPost, R"([0.5, ""])", "[0.5, 99]");
    WriteFileAtomically(GameFolders().content / "art/figures/broken/figure.json", broken);
    LogCapture log;
    figure.SetAsset("broken");
    host.Step();
    EXPECT_EQ(log.Count("Wave: "), 1) << log.Text();
}

} // namespace

TEST(Figures, AllOfTheGameCanBeRead)
{
    Host host;
    LogCapture log;
    // Loose files beside the folders are passed over; each folder must hold a figure that can be
    // read.
    for (const auto& folder : std::filesystem::directory_iterator(GameFolders().content / "art/figures"))
        EXPECT_TRUE(!folder.is_directory() || FindFigure(folder.path().filename().string())) << log.Text();
}
