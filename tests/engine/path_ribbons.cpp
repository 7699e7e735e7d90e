/*
 * Measures ribbons, trails and lightning by the box round their vertices, and asks paths for
 * places along their length. No picture is compared: each drawable fills a batch of its own and
 * Extent reduces that to four edges. Trails and bolts live on time, so their tests step the host
 * until they must have gone.
 */
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/draw/Batch.h"
#include "engine/draw/LightningBolt.h"
#include "engine/draw/Spline.h"
#include "engine/draw/Trail.h"

#include <gtest/gtest.h>

namespace {

// The box round everything that a drawable draws.
Batch::Rect Extent(Drawable& drawable)
{
    Batch batch;
    drawable.Draw(batch);
    // Starts inside out, so the first vertex sets the edges. If nothing is drawn, right stays at
    // -INFINITY, which the tests use to ask for an empty drawing.
    Batch::Rect box{INFINITY, INFINITY, -INFINITY, -INFINITY};
    for (const Vertex& vertex : batch.Vertices())
        box = {std::min(box.left, vertex.x), std::min(box.bottom, vertex.y), std::max(box.right, vertex.x),
               std::max(box.top, vertex.y)};
    return box;
}

SplinePoint At(float x, float y)
{
    SplinePoint point;
    point.position = {x, y};
    return point;
}

TEST(Path, RunsThroughItsPointsAtAnEvenPace)
{
    Host host;
    SplineRibbon& path = Object::Create("path")->Add<SplineRibbon>();
    // Without points there is no path and the answer is zero; with one point each share is that
    // point.
    EXPECT_EQ(path.Evaluate(0.5f), Vec3());
    path.SetPoints({At(5, 5)});
    EXPECT_EQ(path.Evaluate(0.5f), Vec3(5, 5));

    path.SetPoints({At(0, 0), At(30, 40), At(300, 0)});
    EXPECT_EQ(path.Evaluate(0), Vec3(0, 0));
    EXPECT_EQ(path.Evaluate(1), Vec3(300, 0));
    // Project turns a place into its share of the path, and Evaluate must lead back to within a
    // unit.
    EXPECT_LT((path.Evaluate(path.Project({30, 40})) - Vec3(30, 40)).Length(), 1);
    // Equal shares must be equally long although the first leg is far shorter than the second. The
    // limit lies below 0.95 so that share + 0.1 ends at about 1 in the last round.
    for (float share = 0; share < 0.95f; share += 0.1f)
        EXPECT_NEAR((path.Evaluate(share + 0.1f) - path.Evaluate(share)).Length(), path.Length() / 10, 3);

    path.SetPoints({At(0, 0), At(100, 0)});
    const float straight = path.Length();
    SplinePoint bent = At(0, 0);
    bent.tangent2 = {0, 80};
    // Changing one point must renew the measured length as well.
    path.SetPoint(0, bent);
    EXPECT_GT(path.Length(), straight + 10);
}

TEST(Path, IsDrawnFromAndToAShare)
{
    Host host;
    SplineRibbon& path = Object::Create("path")->Add<SplineRibbon>();
    path.SetPoints({At(0, 0), At(100, 0), At(200, 0)});
    const Batch::Rect whole = Extent(path);
    path.clipFrom = 0.25f;
    path.clipTo = 0.5f;
    const Batch::Rect part = Extent(path);
    // How wide one unit of the path is drawn, so the quarter and the half of 200 can be compared
    // as 50 and 100 units.
    const float unit = (whole.right - whole.left) / 200;
    EXPECT_NEAR(part.left, whole.left + 50 * unit, 0.01f);
    EXPECT_NEAR(part.right, whole.left + 100 * unit, 0.01f);
    // The end now lies before the start at 0.25, which draws nothing.
    path.clipTo = 0;
    EXPECT_EQ(Extent(path).right, -INFINITY);
}

TEST(Trail, FollowsAndFadesOut)
{
    Host host;
    Trail& trail = Object::Create("arrow")->Add<Trail>();
    for (int i = 0; i < 50; ++i)
    {
        // The trail is made by movement alone: 10 units before each step.
        trail.object->SetPosition({static_cast<float>(i) * 10, 0});
        host.Step();
    }
    const Batch::Rect flying = Extent(trail);
    EXPECT_GT(flying.right, flying.left);
    host.Step(20); // stands still for longer than a point lasts
    EXPECT_EQ(Extent(trail).right, -INFINITY);
}

TEST(Lightning, StrikesItsGoalAndIsGone)
{
    Host host;
    LightningBolts& bolts = Object::Create("bolts")->Add<LightningBolts>();
    const Random::State before = RuleRandom().Save();
    // The goal has a height of 50 besides its place on the ground.
    bolts.Strike({0, 300}, {0, 0, 50});
    EXPECT_EQ(before.value, RuleRandom().Save().value); // how it looks changes no game
    host.Step(5);
    EXPECT_TRUE(bolts.IsStriking());
    EXPECT_GT(Extent(bolts).top, Extent(bolts).bottom);
    host.Step(10);
    EXPECT_FALSE(bolts.IsStriking());
}

} // namespace
