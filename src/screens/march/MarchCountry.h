#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Object.h"
#include "engine/core/Tween.h"

#include <array>
#include <string>

class Camera;
class March_Unit;
class RenderTexture;
class Scenery;
class SpriteRenderer;

// What one march view sees: a tree of its own with the land, the lantern's light and whoever walks there, drawn by a
// camera of its own. On the road the eye goes along with the band, so that the land passes by.
class MarchCountry
{
public:
    explicit MarchCountry(Vec2 size); // of the picture that shows it
    ~MarchCountry();
    MarchCountry(const MarchCountry&) = delete;
    MarchCountry& operator=(const MarchCountry&) = delete;

    void SetShown(bool shown);
    std::shared_ptr<RenderTexture> Picture() const;
    Vec3 InPicture(const Object& seen) const;                     // where it stands there, from the middle
    Object& World() const { return *world; }                      // who walks there, and what stands beside the road
    Object* Bring(Object* spawned) const;                         // makes what came from a pool visible here
    void SetFigureScale(float scale, float y, float seconds = 0); // 0.6 shows them as they were drawn

    void ShowLand(const std::string& name, float fadeSeconds); // by its name in the art; an unknown one shows none
    const std::string& Land() const { return land; }
    void FinishFades();

    void GoAlong(float leaderX); // until the next arrival
    // The band is about to be put so far to the right of where it is. Nobody sees the leap: the eye makes it too, then
    // goes to its place. What else stays in view has to make it as well.
    void Arrive(float leap, float time);
    void Pan(float leap); // all that is there makes the leap, and the eye goes to its place
    void Stay();          // the eye is in its place at once
    bool GoesAlong() const { return goesAlong; }

    // What changes by itself, each frame. Whoever bears the lantern needn't lead.
    void Update(const March_Unit* leader, const March_Unit* bearer, Colour glow);

private:
    struct Strip // one land, behind and before the band
    {
        Scenery *behind = nullptr, *before = nullptr;
        void Set(const std::string& name, float alpha);
    };
    void PutLand(Strip& strip, int order);
    void MoveEye(float newX);
    void FollowLeader(float x);
    void ShineLantern(const March_Unit* bearer, Colour glow);
    void DrawClouds();

    Object* root;
    Ref<Object> rootLife;
    int layer = 0;
    Camera* camera = nullptr;
    Object *holder = nullptr, *UnitParent = nullptr, *world = nullptr;
    SpriteRenderer *halo = nullptr, *pool = nullptr;
    std::array<Strip, 2> strips; // the one that goes, and the one that is there or comes
    std::string land;
    TweenHandle landFade, eyeMove, scaling;
    float eye = 0, passed = 0; // how far the eye is from its place at a site; how much land lies behind the band
    bool goesAlong = false;
    bool isNew = true;       // the band has just been put there: the eye needn't be seen to find it
    float keepsLeaderAt = 0; // on the road
    float clouds = 0, light = 0;
};
