#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"
#include "framework/AlphaFollowers.h"
#include "gamedata/RowModel.h"
#include "runstate/RemoveAction.h"

#include <optional>
#include <string>

class Figure;
class HeldLantern;
class MarchManager;
class Panel;
class Sprite;
class SpriteRenderer;
class TweenAlpha;
class WidgetRoot;
struct OriginalGameData_MarchUnitAndEnemy;
struct OriginalGameData_StageSpawnInfo;
struct OriginalGameData_Unit;
struct PlayData_Unit;

// A figure of the march: a soldier of the party, one of those who follow it, or a foe ahead. It is given orders, and
// walks, fades and shows its health by itself. It comes from the pool "March" and goes back there when it has left.
class March_Unit : public Component, public FadesWithParent
{
public:
    // One of these begins each use. Without a march it stands by itself, as on the screen of a lost run.
    void Init_Unit(const MarchManager* march, std::shared_ptr<PlayData_Unit> unit);
    void Init_Unit(const MarchManager* march, std::string_view unitID); // a follower
    void Init_Enemy(const MarchManager* march, TableRow<OriginalGameData_StageSpawnInfo> row);

    void RefreshUnitSpineAnim(bool upgrade); // he was trained
    void RefreshAnimSlot();                  // his equipment has changed

    // The band's light. Some have one of their own, the others take it on a pole.
    bool HasLight() const;
    void CarryLantern(bool carries, bool burns);
    bool HoldsPole() const;
    Vec3 Flame() const; // in the world

    void Order_Target(float x, float y, bool noMove,
                      bool fastMove); // there at once, or on foot; fast: he skips the way
    void Appear(float x);             // half a second before his place, wherever he was
    bool SkipsTheWay() const { return fastMove && !hasJumped && moveTo; }
    void OrderEnter();
    void OrderExit(eRemoveAction action);
    bool IsLeaving() const { return exitTime > 0; }
    void WaitTime(float seconds);
    void FadeIn(float seconds);

    void ViewHPBar(bool view);
    void ViewHPBar_HPEffect(float delay); // the bar shows what has changed, and follows after a while
    void HPBar_Up(bool up);               // so that neighbours don't cover each other's

    float alpha() const { return mAlpha; }
    void SetAlpha(float alpha);
    void SetParentAlpha(float alpha) override;
    void SetColor(Colour colour);
    void SetPlaceInRow(int place); // who goes before stands in front

    bool IsSoldier() const { return linkUnitPlayData != nullptr; }
    bool HasFallen() const;
    bool IsFollower(std::string_view unitID) const { return !IsSoldier() && linkBattleSlot_UnitID == unitID; }
    const std::string& MarchKey() const;
    const Figure& Body() const { return *anim; }
    float x() const { return object->LocalPosition().x; }

    std::shared_ptr<PlayData_Unit> linkUnitPlayData; // null for followers and foes
    std::string linkBattleSlot_UnitID, linkEnemyID;
    TableRow<OriginalGameData_StageSpawnInfo> enemySpawnData;
    TableRow<OriginalGameData_MarchUnitAndEnemy> originalMarchData; // never null after a beginning
    std::optional<float> moveTo;                                    // x; none while he stands

    void Build(); // what the template holds
    void Update() override;

private:
    enum class Rank { Standing = 1, Fallen = 3, OnTheMove = 5 }; // larger ones are nearer

    void Init(const MarchManager* newMarch, bool enemy, std::string_view id, bool upgrade);
    void ChooseFigure(bool upgrade);
    void SetAnim(const std::string& name, float speed);
    void SetAnim_Idle();
    void SetAnim_Shield();
    void SetAnim_Move(bool back);
    float Ground() const;
    void Stand();
    void Face(bool asEnemy);
    void SetRank(Rank rank);
    void Lie();
    void ShowFallen(bool fallen);
    void ShowHealth();
    void FollowHealth(float share);
    void ShowGauge();
    void Leave();
    void Enter();
    void Walk();
    void WalkFast(bool arrived, float goal, bool toTheRight, float& place);
    Routine coFadeIn(float seconds);

    const MarchManager* march = nullptr;
    Figure* anim = nullptr;
    SpriteRenderer* Sprite_UIMain = nullptr; // his shadow, which fades with him
    Panel* gauges = nullptr;
    HeldLantern* held = nullptr;
    enum class Lantern { Burns, IsOut, IsWithAnother };
    Lantern ownLantern = Lantern::Burns; // of who has one
    Sprite *Sprite_GaugeHP = nullptr, *Sprite_GaugeHP_Up = nullptr, *Sprite_GaugeHP_Down = nullptr;
    Sprite *Sprite_GaugeHPBG = nullptr, *fallenMark = nullptr;
    TweenAlpha* tween_Warning = nullptr;

    float mAlpha = 1, parentAlpha = 1, shownAlpha = 1;
    bool alphaIsSet = false; // in this frame
    Colour mColor;
    float speed = 1;             // of the animation, to go on with after a wait
    std::optional<float> ground; // y, where he was ordered to
    float exitTime = 0, enterTime = 0, waitTime = 0;
    eRemoveAction removeAction = eRemoveAction::MISSING;
    bool fastMove = false, hasJumped = false;
    float hpBardelayTimer = 0; // until the bars move
    Rank rank = Rank::Standing;
    int placeInRow = 0;
};
