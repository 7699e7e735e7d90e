#include "screens/march/March_Unit.h"

#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_MarchUnitAndEnemy.h"
#include "gamedata/OriginalGameData_StageSpawnInfo.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/RowValues.h"
#include "runstate/UserDataManager.h"
#include "runstate/UserData_UnitSkill.h"
#include "screens/march/MarchManager.h"
#include "screens/march/MarchOrders.h"
#include "units/HeldLantern.h"
#include "units/TemplateParts.h"

#include <algorithm>

// ---- the template ------------------------------------------------------------------------------------------------

static Sprite* PutBar(const char* name, Object* parent, Colour ink)
{
    auto* bar = Put<Sprite>(name, parent);
    bar->SetPicture("interface/health-fill");
    bar->SetSize({40, 4});
    bar->SetTint(ink);
    bar->object->SetActive(false);
    return bar;
}

void March_Unit::Build()
{
    constexpr float kOverHead = 32; // for what stands at the height of a bar
    Sprite_UIMain = Put<SpriteRenderer>("shadow", object);
    Sprite_UIMain->SetPicture("effects/figure-shadow");
    Sprite_UIMain->SetSortingOrder(MarchOrder::kShadows);
    held = Put<HeldLantern>("lantern", object);
    anim = Put<Figure>("figure", object);
    held->Build(*anim, HeldLantern::Side::Ahead);

    auto* tree = Put<WidgetRoot>("gauges", object);
    tree->inWorld = true;
    tree->SetSortingOrder(MarchOrder::kMarks);
    tree->object->SetLocalY(kOverHead);
    gauges = Put<Panel>("bars", tree->object);
    Sprite_GaugeHPBG = Put<Sprite>("health", gauges->object);
    Sprite_GaugeHPBG->SetPicture("interface/health-frame");
    Sprite_GaugeHPBG->SetSize({42, 6});
    Sprite_GaugeHP_Up = PutBar("gain", Sprite_GaugeHPBG->object, {0.45f, 0.76f, 0.68f});
    Sprite_GaugeHP_Down = PutBar("loss", Sprite_GaugeHPBG->object, {0.71f, 0.28f, 0.235f});
    Sprite_GaugeHP = PutBar("fill", Sprite_GaugeHPBG->object, {0.847f, 0.706f, 0.416f});
    Sprite_GaugeHP->object->SetActive(true);

    fallenMark = Put<Sprite>("fallen", gauges->object);
    fallenMark->SetPicture("icons/states/needs-revival");
    fallenMark->SetSize({30, 30});
    fallenMark->object->SetLocalY(22);
    tween_Warning = &fallenMark->object->Add<TweenAlpha>();
    tween_Warning->from = 1;
    tween_Warning->to = 0.35f;
    tween_Warning->seconds = 0.7f;
    tween_Warning->style = WidgetTween::Style::PingPong;
    fallenMark->object->SetActive(false);
}

// ---- who it is ---------------------------------------------------------------------------------------------------

static bool IsInOtherRow(const PlayData_Unit& unit)
{
    return unit.militiaPos != (unit.originalGameData->type == eUnit_Type::MILITIA);
}

void March_Unit::Init(const MarchManager* newMarch, bool enemy, std::string_view id, bool upgrade)
{
    march = newMarch;
    linkUnitPlayData = nullptr;
    enemySpawnData = nullptr;
    linkEnemyID = enemy ? id : "";
    linkBattleSlot_UnitID = enemy ? "" : id;
    originalMarchData = OrEmptyRow(GameDataManager::Instance().GetMarchUnitAndEnemy(enemy, id, true));

    SetRank(Rank::Standing);
    SetAlpha(1);
    object->SetLocalScale({originalMarchData->scale, originalMarchData->scale, 1});
    object->SetLocalRotation(0);
    Sprite_GaugeHPBG->object->SetActive(false);
    fallenMark->object->SetActive(false);
    Sprite_UIMain->SetPicture("effects/figure-shadow");
    held->Show(false, true);
    ownLantern = Lantern::Burns;
    exitTime = enterTime = waitTime = hpBardelayTimer = 0;
    fastMove = hasJumped = false;
    removeAction = eRemoveAction::MISSING;
    moveTo.reset();
    ground.reset();
    ChooseFigure(upgrade);
    SetColor(march ? march->unitColor : Colour::white);
}

void March_Unit::ChooseFigure(bool upgrade)
{
    const OriginalGameData_MarchUnitAndEnemy& row = *originalMarchData;
    if (row.spineName.empty())
        return;
    const std::string& wanted = upgrade && !row.spineName_Upgrade.empty() ? row.spineName_Upgrade : row.spineName;
    if (anim->Asset() != wanted)
        anim->SetAsset(wanted);
    if (!row.skinName.empty())
        anim->SetSkin(row.skinName);
    anim->Play({}); // the idle one begins anew
    SetAnim_Idle();
}

void March_Unit::Init_Unit(const MarchManager* newMarch, std::shared_ptr<PlayData_Unit> unit)
{
    const std::string id = IsInOtherRow(*unit) ? unit->originalGameData->otherPositionUnitID : unit->originalUnitDataID;
    Init(newMarch, false, id, unit->isUpgrade());
    linkUnitPlayData = std::move(unit);
    RefreshAnimSlot();
    ViewHPBar(true);
    Face(false);
}

void March_Unit::Init_Unit(const MarchManager* newMarch, std::string_view unitID)
{
    Init(newMarch, false, unitID, false);
    Face(false);
}

void March_Unit::Init_Enemy(const MarchManager* newMarch, TableRow<OriginalGameData_StageSpawnInfo> row)
{
    Init(newMarch, true, row->enemyID, false);
    enemySpawnData = std::move(row);
    SetAnim_Shield();
    Face(true);
}

const std::string& March_Unit::MarchKey() const { return originalMarchData->mKey; }

bool March_Unit::HasFallen() const { return IsSoldier() && linkUnitPlayData->hp() <= 0; }

// ---- how he looks ------------------------------------------------------------------------------------------------

void March_Unit::RefreshUnitSpineAnim(bool upgrade)
{
    ChooseFigure(upgrade);
    RefreshAnimSlot();
}

static void Attach(Figure& figure, const std::string& mode, const std::string& slot, const std::string& picture)
{
    const bool isAlways = mode == "lower" || mode == "all" || mode == "upper" || mode == "shield";
    if (isAlways || (mode == "auto" && figure.HasSlot(slot)))
        figure.SetAttachment(slot, picture);
}

// ---- the light ---------------------------------------------------------------------------------------------------

static constexpr const char* kLight = "light"; // a place on those who carry one

bool March_Unit::HasLight() const { return ::HasLight(*anim); }

Vec3 March_Unit::Flame() const { return HasLight() ? anim->BonePosition(kLight) : held->Flame(); }

void March_Unit::CarryLantern(bool carries, bool burns)
{
    held->Show(carries && !HasLight(), burns);
    const bool isOfBand = anim->HasSlot("lantern");
    const Lantern now = !carries && isOfBand ? Lantern::IsWithAnother : burns ? Lantern::Burns : Lantern::IsOut;
    if (std::exchange(ownLantern, now) != now)
        RefreshAnimSlot();
}

bool March_Unit::HoldsPole() const { return held->IsHeld(); }

// ---- his equipment -----------------------------------------------------------------------------------------------

// What the row shows and hides, then what each of his skills brings
void March_Unit::RefreshAnimSlot()
{
    if (HasLight())
    {
        const bool burns = ownLantern == Lantern::Burns, isOut = ownLantern == Lantern::IsOut;
        anim->SetAttachment("lantern", burns ? "lantern" : isOut ? "lantern-out" : "");
        anim->SetAttachment("glow", burns ? "glow" : "");
    }
    if (!IsSoldier())
        return;
    const auto own = linkUnitPlayData->originalGameData;
    const auto row = IsInOtherRow(*linkUnitPlayData)
                         ? OrEmptyRow(GameDataManager::Instance().GetUnitData(own->otherPositionUnitID, true))
                         : own;
    const bool second = !row->condition_upgrade_Slot2.empty() && UserDataManager::sInstance &&
                        Run().GetUpgradeLv(row->condition_upgrade_Slot2) > 0;
    const auto& shown =
        second && !row->showAttachmentsSlot2.empty() ? row->showAttachmentsSlot2 : row->showAttachmentsSlot;
    const auto& hidden =
        second && !row->hideAttachmentsSlot2.empty() ? row->hideAttachmentsSlot2 : row->hideAttachmentsSlot;
    for (std::size_t i = 0; i + 2 < shown.size(); i += 3)
        Attach(*anim, shown[i], shown[i + 1], shown[i + 2]);
    for (std::size_t i = 0; i + 1 < hidden.size(); i += 2)
        if (hidden[i] != "auto")
            Attach(*anim, hidden[i], hidden[i + 1], "");
    if (!UserDataManager::sInstance)
        return;
    for (const auto* skills : {&row->skills, &row->skills_limited})
        for (const std::string& id : *skills)
            if (const auto skill = Run().GetUnitSkillData(id, false); skill && skill->showAttachmentsSlot().size() >= 3)
            {
                const auto& slot = skill->showAttachmentsSlot();
                Attach(*anim, slot[0], slot[1], slot[2]);
            }
}

// Nobody moves in step with the others.
void March_Unit::SetAnim(const std::string& name, float newSpeed)
{
    if (name.empty() || anim->Animation() == name || HasFallen())
        return;
    anim->SetSlotsToSetup();
    anim->Play(name, true);
    speed = newSpeed;
    if (waitTime <= 0)
        anim->SetSpeed(speed);
    RefreshAnimSlot();
    anim->SetTrackTime(LookRandom().Float(0, anim->TrackLength()));
}

void March_Unit::SetAnim_Idle() { SetAnim(originalMarchData->idleAnimName, originalMarchData->idleAnim_timeScale); }

// Of a foe who waits behind his shield; all others just stand.
void March_Unit::SetAnim_Shield()
{
    const auto& states = enemySpawnData ? enemySpawnData->startState : std::vector<std::string>();
    auto isShield = [](std::string name) {
        std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::toupper(c); });
        return name == "SHIELD";
    };
    if (!states.empty() && isShield(states.front()) && !originalMarchData->shieldAnimName.empty())
        SetAnim(originalMarchData->shieldAnimName, originalMarchData->shieldAnim_timeScale);
    else
        SetAnim_Idle();
}

void March_Unit::SetAnim_Move(bool back)
{
    SetAnim(originalMarchData->moveAnimName, originalMarchData->moveAnim_timeScale);
    Face(back ? linkEnemyID.empty() : !linkEnemyID.empty());
}

void March_Unit::Face(bool asEnemy) { anim->SetFlipX(originalMarchData->defaultFlip != asEnemy); }

void March_Unit::SetRank(Rank newRank)
{
    rank = newRank;
    const int order = MarchOrder::kFigures + static_cast<int>(rank) * 100 - placeInRow;
    held->SetSortingOrder(order);
    anim->SetSortingOrder(order);
}

void March_Unit::SetPlaceInRow(int place)
{
    placeInRow = std::min(place, 99);
    SetRank(rank);
}

// The figure darkens as it fades, and the farther back it stands.
void March_Unit::SetColor(Colour colour)
{
    constexpr Colour kFallen{0.8f, 0.86f, 0.96f};
    constexpr float kDarkens = 0.011f; // for each unit farther back
    mColor = colour;
    const Colour lit = HasFallen() ? colour * kFallen : colour;
    const float back = std::max(object->LocalPosition().y - MarchManager::kGroundY, 0.0f);
    const float shade = std::clamp(mAlpha, 0.0f, 1.0f) * std::max(1 - kDarkens * back, 0.0f);
    const Colour tint{lit.r * shade, lit.g * shade, lit.b * shade, shownAlpha};
    anim->SetTint(tint);
    held->SetTint(tint);
}

void March_Unit::SetAlpha(float alpha)
{
    mAlpha = alpha;
    alphaIsSet = true;
    shownAlpha = std::clamp(alpha * parentAlpha, 0.0f, 1.0f);
    Sprite_UIMain->SetAlpha(shownAlpha);
    gauges->SetAlpha(shownAlpha);
    SetColor(mColor);
}

void March_Unit::SetParentAlpha(float alpha)
{
    const bool wasSet = alphaIsSet;
    parentAlpha = alpha;
    SetAlpha(mAlpha);
    alphaIsSet = wasSet;
}
