#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Ref.h"
#include "engine/core/Vector.h"

#include <algorithm>
#include <array>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class Agent;
class Effect_ParticleSystem;
class Figure;
class Label;
class Object;
class PooledEffect;
class Sprite;
class SpriteRange;
class SpriteRenderer;
class Widget;
class WidgetRoot;
struct FigureAsset;

inline constexpr int kSoldiers = 1, kFoes = 2; // the parties of their agents

// What a soldier and a foe have in common: a figure in three layers, places for effects and projectiles, a shadow, and
// a health bar over the head. BuildFighter makes all of it on a new template.
struct FighterBody
{
    Agent* rvoController = nullptr;
    bool looksLeft = false; // as foes do: what figures have on their right is on his left

    // The figure: layers of one skeleton, each with an animation of its own
    Object* anim2Parent = nullptr; // scaled by the stance, lifted by a push
    Figure* anim2 = nullptr;       // the legs, or the whole body
    Figure *anim2_Upper = nullptr, *anim2_Shield = nullptr;
    std::array<Figure*, 3> Layers() const { return {anim2, anim2_Upper, anim2_Shield}; }

    // Places on the body. They don't move with its bones.
    Object *transform_stun = nullptr, *transform_Shield = nullptr, *transform_Rush = nullptr;
    Object *transform_Weapon = nullptr, *transform_Dead = nullptr;
    Object *transform_ArrowTarget = nullptr, *transform_ArrowStart = nullptr, *transform_ThrowStart = nullptr;

    SpriteRenderer* Sprite_Shadow = nullptr;
    SpriteRange* Sprite_AttackRange = nullptr;
    Effect_ParticleSystem* effectParticleSystem_Rush = nullptr; // about him while he charges
    Ref<Effect_ParticleSystem> stun;

    // Widgets that hang on him
    WidgetRoot* gauges = nullptr;
    Sprite *Sprite_GaugeHPBG = nullptr, *Sprite_GaugeHP = nullptr;
    Widget* Sprite_GaugeHP_Marking = nullptr; // a mark for every so much health, for bars that are longer for it

    // Puts the figure of that name on all layers, and the places where it has them. False, with a log line, if there is
    // none; the same figure again changes nothing.
    bool WearFigure(std::string_view asset);
    bool SizeFigure(float size); // the places on the body go along; true if that was new
    void WearSkin(std::string_view skin);
    void PauseAnim2(); // until he chooses an animation again, be it the same
    void SetSlotsToSetup();
    void SetOverlayColor(Colour colour); // over all of it, as strong as its alpha
    Colour GetOverlayColor() const;
    void StandInLight(Colour overlay, Colour shadow); // of the place
    void Flinch();                                    // a jolt goes through him
    // Stops a layer that has come to this frame, at 30 a second; below 0: none.
    static void HoldAt(Figure& layer, int frame);

    // Attachments of the figure. A group is a layer ("lower", "upper", "shield"), "all" of them, or "auto": those whose
    // slot holds something by itself. An empty image is none.
    void ShowAttachment(std::string_view group, std::string_view slot, std::string_view image);
    void HideAttachment(std::string_view group, std::string_view slot);

    // Where a part of the body is: on the field, as high above the ground as he carries it
    Vec3 PlaceOf(const Object& part) const;

    // Where projectiles end and begin: on the ground, and how high above it
    Vec3 arrowTarget() const;
    Vec3 arrowStart() const;
    Vec3 throwStart() const;
    float arrowEndHeight() const;
    float arrowStartHeight() const;

    void SetHealthBarSize(float width, float height);
    void SizeShadow(float size);

    // How far and wide a blow reaches: a fan on the ground that fades
    void ShowFan(float direction, float angle, float reach, Colour colour);
    void FadeFan(float perSecond);

    bool SortLayers(int order);                                 // true if that was new
    void ShowRanges(bool on, std::span<const float> diameters); // for developers

    // Who stands among others lets them be seen: he steps off their place, but not out of reach of whom he fights. At
    // speed 0, as behind a shield, he shifts his feet.
    struct Reach
    {
        Vec3 foe;
        float sizeOfFoe, range;
        bool Holds(Vec3 place) const;
    };
    void StepAside(float speed, const std::optional<Reach>& keeps = {});

    // Where a step leads him. Nobody leaves the field, and who stands outside of it comes in on foot.
    Vec3 StepWithinField(Vec3 step) const;

    // How he falls. A push that he suffered carries the effect along. Null if there is none.
    PooledEffect* ShowDeath(std::string_view effect, std::string_view effectIfPushed, float scale, Vec3 push,
                            int order) const;

    // Leaves his body on the field, which a push carries along. False if his figure can't fall.
    bool LeaveBody(Vec3 pushPerStep, int order) const;

    // The place for an effect: "shield", "weapon", "head"; null for others, which are bones.
    Object* PlaceFor(std::string_view part) const;

private:
    Object* Root() const;
    Vec3 OnGround(const Object& place) const;
    void FindPlaces(const FigureAsset& figure);
    std::vector<SpriteRange*> debugRanges; // made when they are first wanted
};

// From a place on the field to the edge of whoever stands there and is so wide; 0 for one inside.
inline float DistanceToEdge(Vec3 from, Vec3 middle, float size)
{
    return std::max((middle - from).XY().Length() - size / 2, 0.0f);
}
inline bool FighterBody::Reach::Holds(Vec3 place) const { return DistanceToEdge(place, foe, sizeOfFoe) <= range; }
