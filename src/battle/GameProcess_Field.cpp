#include "battle/BattleHost.h"
#include "battle/GameProcess.h"
#include "battle/LightningGenerator.h"
#include "enemies/Enemy.h"
#include "engine/agents/Agent.h"
#include "engine/core/Engine.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Scenery.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Widget.h"
#include "framework/AutoMove.h"
#include "framework/Common.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_StageChangeBGTable.h"
#include "runstate/ExploreState.h"
#include "runstate/Pick.h"
#include "runstate/UserDataManager.h"
#include "units/Unit.h"

#include <algorithm>

namespace {

enum Layer { kFighters, kGround }; // what cameras see

constexpr int kBehindAll = -32000, kOverFighters = 21000, kBeforeAll = 32000; // sorting orders
constexpr float kBehindArchers = -308;           // the left side of what one sees, from however near
constexpr Vec3 kCountry{0, -36};                 // what the screen's middle shows of it
constexpr float kHorizon = 118;                  // above the screen's middle: there the field ends
constexpr float kFullSize = 640;                 // of a camera that shows the canvas as it is
constexpr float kShowsAllFrom = 360;             // half the width that it shows
constexpr float kLandFrom = -340, kLandTo = 570; // of the canvas' height; the rest lies under the bars of the screen

template <class T>
T& Put(Object* parent, const char* name, int layer)
{
    Object* object = Object::Create(name, parent);
    object->layer = layer;
    return object->Add<T>();
}

Camera* PutCamera(Object* parent, const char* name, int depth, int layer)
{
    Camera& camera = Put<Camera>(parent, name, layer);
    camera.depth = depth;
    camera.layers = 1u << layer;
    return &camera;
}

Scenery* PutScenery(Object* parent, const char* name, int layer, int order, std::vector<std::string> parts)
{
    Scenery& scenery = Put<Scenery>(parent, name, layer);
    scenery.SetLayers(std::move(parts));
    scenery.SetSortingOrder(order);
    scenery.object->Add<AutoMove>().allowFlipY = false;
    return &scenery;
}

// The same place isn't laid out the same way each time.
void Scatter(const Scenery& ground, const Scenery& foreground)
{
    AutoMove& lot = *ground.object->Get<AutoMove>();
    lot.Range_Xmax = ground.Room();
    lot.Range_Xmin = -lot.Range_Xmax;
    lot.allowFlipX = lot.Range_Xmax > 0;
    lot.RefreshAutoMove();
    foreground.object->Get<AutoMove>()->CopyAutoMove(lot);
}

SpriteRenderer* PutFog(Object* parent, const char* name, const char* picture)
{
    SpriteRenderer& fog = Put<SpriteRenderer>(parent, name, kFighters);
    fog.SetPicture(picture);
    return &fog;
}

// Where the run has come to may change the looks of a stage. The first row that applies counts; null if none does.
// What is for certain sites isn't for a battle without one.
TableRow<OriginalGameData_StageChangeBGTable> ChangedLooks(std::string_view stageID)
{
    for (const auto& row : GameDataManager::Instance().stageChangeBGList)
        if ((row->id == "@" || row->id == stageID) && (Explore().currentSite || row->condition_HasLabelList.empty()) &&
            UserDataManager::IsLabelAndTagCheck(Explore().currentSite, row->condition_HasLabelList,
                                                row->condition_HasNotLabelList, row->condition_HasTagDict,
                                                row->condition_HasNotTagDict))
            return row;
    return nullptr;
}

} // namespace

// The field is no part of the screen: it stands in a tree of its own, which cameras see.
void GameProcess::BuildField()
{
    field = Object::Create("Battle");
    field->SetActive(false);
    BattleGroundParent = Object::Create("BattleGround", field);
    BattleGroundParent->SetSlant(kSlantOfGround);
    auto& words = Put<WidgetRoot>(field, "words", kFighters);
    words.inWorld = true;
    words.SetSortingOrder(kOverFighters);
    fieldWords = words.object;

    camera_BG = PutCamera(field, "camera_BG", 0, kGround);
    camera_BG->background = *Colour::Parse("0a0f19"); // below the land, as its foreground
    camera_Unit = PutCamera(field, "camera_Unit", 1, kFighters);
    camera_BG->object->SetLocalPosition(kCountry);

    ground =
        PutScenery(field, "ground", kGround, kBehindAll, {"sky", "moon", "clouds", "far", "middle", "near", "ground"});
    foreground = PutScenery(Object::Create("front", field), "foreground", kFighters, kBeforeAll, {"foreground"});
    bgUpperLayer_Top = PutFog(field, "fogBehind", "scenery/weather/fog-2");
    bgUpperLayer_Bottom = PutFog(field, "fogBefore", "scenery/weather/fog-3");
    bgUpperLayer_Bottom->SetSortingOrder(kBeforeAll);
    lightningGenerator = &Put<LightningGenerator>(field, "lightning", kFighters);
}

// --- The looks of a stage

void GameProcess::ShowStage()
{
    const OriginalGameData_Stage& stage = *currentBattleStagedata;
    field->SetActive(true);
    ground->SetPlace("");
    CalculationCameraPosAndSize();
    RaiseView(0);
    cameraOrthographicSize = static_cast<float>(stage.cameraOrthographicSize > 0 ? stage.cameraOrthographicSize
                                                                                 : playerData().cameraOrthographicSize);
    cameraPos = cameraStartPos = {kBehindArchers + cameraOrthographicSize * kCanvas.x / kCanvas.y,
                                  battleGround_maxY - kHorizon * cameraOrthographicSize / kFullSize};
    SeeFrom(cameraPos, cameraOrthographicSize);
    bloomEffect = Explore().bloomEffect;
    ShowLooks();
    HideForbiddenWeather();
}

// Where the band stands already it stays, if the looks allow it.
void GameProcess::ShowLooks()
{
    const OriginalGameData_Stage& stage = *currentBattleStagedata;
    auto changed = ChangedLooks(stageID);
    const std::vector<std::string>& places = changed && !changed->battleBG.empty() ? changed->battleBG : stage.battleBG;
    const std::string& shadow = changed ? changed->battleBG_UnitShadowColor : stage.battleBG_UnitShadowColor;
    if (std::ranges::count(places, ground->Place()) == 0)
    {
        const std::string place = Pick(places, LookRandom());
        ground->SetPlace(place);
        foreground->SetPlace(place);
        Scatter(*ground, *foreground);
    }
    const std::string& overlay = changed ? changed->unitDefaultOverlayColor : stage.unitDefaultOverlayColor;
    battleBG_UnitShadowColor = Colour::Parse(shadow).value_or(Colour::black);
    unitDefaultOverlayColor = Colour::Parse(overlay).value_or(Colour::clear);
    for (Enemy* enemy : enemyList)
        enemy->StandInLight(unitDefaultOverlayColor, battleBG_UnitShadowColor);
    RefreshFogValue();
}

// The battle before may have hidden what this one lets in.
void GameProcess::HideForbiddenWeather()
{
    const OriginalGameData_Stage& stage = *currentBattleStagedata;
    const bool letsAllIn = Explore().battleViewMode;
    BattleHost& host = BattleHostNow();
    host.RainHide(!letsAllIn && !stage.allowRain);
    host.WindHide(!letsAllIn && !stage.allowWind);
    host.EvilHide(!letsAllIn && !stage.allowEvil);
}

void GameProcess::RefreshFogValue()
{
    if (!currentBattleStagedata)
        return;
    auto read = [this](const auto& looks) {
        const bool bright = Explore().bloomEffect;
        battleBG_FogAlpha = bright ? looks.battleBG_FogAlpha2 : looks.battleBG_FogAlpha;
        battleBG_LandFogAlpha = bright ? looks.battleBG_LandFogAlpha2 : looks.battleBG_LandFogAlpha;
    };
    read(*currentBattleStagedata);
    if (auto changed = ChangedLooks(stageID))
        read(*changed);
    ShowFog();
    RefreshBGColor();
}

void GameProcess::ShowFog()
{
    const OriginalGameData_Stage& stage = *currentBattleStagedata;
    const float top = stage.fogMaxY == kNotSet ? stage.battleGroundMaxY + 20 : stage.fogMaxY;
    const float bottom = stage.fogMinY == kNotSet ? stage.battleGroundMinY - 50 : stage.fogMinY;
    bgUpperLayer_Top->object->SetLocalY(top);
    bgUpperLayer_Top->SetSortingOrder(Common::GetSortingOrder(top, -5));
    bgUpperLayer_Bottom->object->SetLocalY(bottom);
    for (SpriteRenderer* band : {bgUpperLayer_Top, bgUpperLayer_Bottom})
    {
        band->SetAlpha(battleBG_LandFogAlpha);
        band->object->SetActive(Explore().LowSpecMode_Fog);
    }
    ScreenEffects& effects = TheScreenEffects();
    effects.bloom = bloomEffect;
    effects.fog = Explore().LowSpecMode_Fog;
    effects.fogColour.a = battleBG_FogAlpha;
    effects.bottom = kLandFrom;
    effects.top = kLandTo;
}

// The view of the map and the march has its own.
void GameProcess::LeaveView()
{
    field->SetActive(false);
    bloomEffect = false;
    TheScreenEffects() = {.bloom = Explore().bloomEffect};
}

// Faint layers would show those behind them: a faint ground is a dark one.
void GameProcess::SetBGColor(Colour colour)
{
    ground->tint = foreground->tint = {colour.r * colour.a, colour.g * colour.a, colour.b * colour.a};
}

void GameProcess::RefreshBGColor() { SetBGColor(Colour::white); }

void GameProcess::RefreshLowSpec()
{
    if (!object->IsActive())
        return;
    bloomEffect = Explore().bloomEffect;
    for (Enemy* enemy : enemyList)
        enemy->RefreshLowSpec();
    for (Unit* unit : battleUnitList)
        unit->RefreshLowSpec();
    RefreshFogValue();
}

// --- The ground and the cameras

void GameProcess::CalculationCameraPosAndSize()
{
    const OriginalGameData_PlayerData& data = playerData();
    const OriginalGameData_Stage& stage = *currentBattleStagedata;
    auto choose = [](float ofStage, float ofPlayer) { return ofStage != 0 ? ofStage : ofPlayer; };
    battleGround_minX = choose(stage.battleGroundMinX, data.battleGroundMinX);
    battleGround_maxX = choose(stage.battleGroundMaxX, data.battleGroundMaxX);
    battleGround_minY = choose(stage.battleGroundMinY, data.battleGroundMinY);
    battleGround_maxY = choose(stage.battleGroundMaxY, data.battleGroundMaxY);
    if (!cameraLock)
        MakeRoomForFighters();
    minXInCamera = battleGround_minX;
    maxXInCamera = battleGround_maxX;
    SetAgentField(BattleGround(), kRoomInDepth);
}

// A free camera shows everybody: the ground grows with them.
void GameProcess::MakeRoomForFighters()
{
    constexpr float kMargin = 60;
    auto hold = [this](const auto& actor) {
        const Vec3 place = actor.object->LocalPosition();
        const float reach = actor.size() / 2 + kMargin;
        battleGround_minX = std::min(battleGround_minX, place.x - reach);
        battleGround_maxX = std::max(battleGround_maxX, place.x + reach);
        battleGround_minY = std::min(battleGround_minY, place.y - reach);
        battleGround_maxY = std::max(battleGround_maxY, place.y + reach);
    };
    for (const Unit* unit : battleUnitList)
        if (!unit->backAction)
            hold(*unit);
    for (const Enemy* enemy : enemyList)
        if (enemy->hp > 0)
            hold(*enemy);

    const float side = std::max(battleGround_maxX - battleGround_minX, battleGround_maxY - battleGround_minY);
    cameraOrthographicSize = std::max(kFullSize, side * kFullSize / (2 * kShowsAllFrom));
    auto middle = [](float low, float high) {
        return high > kShowsAllFrom || low < -kShowsAllFrom ? std::trunc((low + high) / 2) : 0;
    };
    cameraPos = cameraStartPos +
                Vec3{middle(battleGround_minX, battleGround_maxX), middle(battleGround_minY, battleGround_maxY)};
}

// The country is as large as it was drawn, however near one sees the fight.
void GameProcess::SeeFrom(Vec3 place, float size)
{
    const float share = size / kFullSize;
    Object* front = foreground->object->Parent();
    front->SetLocalPosition(place);
    front->SetLocalScale({share, share, 1});
    camera_Unit->object->SetLocalPosition(place);
    camera_Unit->size = size;
}

void GameProcess::FollowFighters()
{
    if (cameraLock)
        return;
    const float zoom = orthographicSizeSpeed * DeltaTime(), step = cameraMoveSpeed * DeltaTime();
    const Vec3 place = camera_Unit->object->LocalPosition(), way = cameraPos - place;
    SeeFrom(way.XY().Length() <= step ? cameraPos : place + way.Normalized() * step,
            camera_Unit->size + Clamp(cameraOrthographicSize - camera_Unit->size, -zoom, zoom));
}

static constexpr float kShakes = 0.4f; // seconds

void GameProcess::ShakeGround() { groundShakes = kShakes; }

// Gently: up and down, less and less.
void GameProcess::ShakeView()
{
    constexpr float kHeight = 0.005f, kTimesPerSecond = 10; // of the canvas' height
    groundShakes = std::max(groundShakes - DeltaTime(), 0.0f);
    const float strength = groundShakes / kShakes;
    camera_Unit->viewportY = camera_BG->viewportY =
        viewRaised + kHeight * strength * strength * std::sin(2 * kPi * kTimesPerSecond * groundShakes);
}

void GameProcess::RaiseView(float share)
{
    viewRaised = share;
    ShakeView(); // also while the battle stands still
}
