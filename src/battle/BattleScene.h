#pragma once

#include "engine/core/Colour.h"

#include <string>
#include <vector>

class UISkills2Info;
class Camera;
class KeptTap;
class Label;
class LightningGenerator;
class Object;
class Panel;
class Scenery;
class Sprite;
class SpriteRenderer;
class Toggle;
class TweenAlpha;
class UICallUnit;
class UIRelicButton;

// What the scene gives the battle: colours, numbers, widgets and cameras. Everything that is only seen may be missing.
struct BattleScene
{
    // Flashes of those who are hit: held for the first time, then fading for the second
    Colour UnitDamageColor{1, 0.35f, 0.3f, 0.5f}, UnitShieldDamageColor{1, 0.85f, 0.6f, 0.55f};
    Colour EnemyDamageColor{1, 1, 1, 0.8f}, EnemyShieldDamageColor{0.6f, 0.75f, 0.9f, 0.6f};
    Colour EnemyFireStatusDamageColor{1, 0.5f, 0.15f, 0.6f};
    float damageColorMaxTime1 = 0.1f, damageColorMaxTime2 = 0.2f;
    Colour ParryingEnemyColor{1, 0.93f, 0.55f, 0.9f};
    Colour enemyParryingTargetColor{1, 0.82f, 0.4f, 0.45f}; // of those whose charge can be parried
    float parryingColorMaxTime1 = 0.12f, parryingColorMaxTime2 = 0.09f;

    Colour unitDefaultOverlayColor = Colour::clear; // laid over every fighter, as strong as its alpha

    // Pace
    float slowPlayTimeScale = 0.05f;
    float selectUnitFO = 0.15f;                                       // seconds until slow play is that slow
    float range2TimeCheckScale = 1.2f, range2TimeCheckAddTime = 0.3f; // how long a soldier may take to reach his target
    int enemyDeleyMaxCount = 30, enemyDeleyMinCount = 30;             // enemies that look for targets in one step

    // Cameras
    bool cameraLock = true; // else they follow the fighters
    float orthographicSizeSpeed = 200, cameraMoveSpeed = 200;
    Camera *camera_Unit = nullptr, *camera_BG = nullptr; // the fighters, and the ground behind them

    // The field. The parent of all fighters is there in every battle, at the origin and unscaled.
    Object* BattleGroundParent = nullptr;
    Object* fieldWords = nullptr;                     // the names of those who fall, over all fighters
    Scenery *ground = nullptr, *foreground = nullptr; // the place's layers behind and before the fighters
    SpriteRenderer *bgUpperLayer_Top = nullptr, *bgUpperLayer_Bottom = nullptr; // bands of fog, behind and before them
    Object* evilEffectRender = nullptr;
    LightningGenerator* lightningGenerator = nullptr;

    // The screen
    Panel* panel_UI = nullptr;   // the buttons
    KeptTap* hudCover = nullptr; // keeps all touches from them while a scene runs
    Label *label_NextWave = nullptr, *label_NextWave2 = nullptr;
    Sprite *sprite_Black = nullptr, *sprite_StageTime = nullptr;
    Sprite* stageTimeSign = nullptr; // of those who come next
    Label* stageTimeText = nullptr;  // what the time is for
    Object *pauseButton = nullptr, *skipButton = nullptr, *backButton = nullptr;
    TweenAlpha* pauseButtonTween = nullptr;
    Object *retreatButton = nullptr, *retreatButton_Relic = nullptr;
    Object* callBackButton = nullptr; // while the band walks off
    Sprite *sprite_parringGauge = nullptr, *sprite_parringAddCountGauge = nullptr;
    Label* sprite_parringAbleCount = nullptr; // so named by the layout
    Label *label_unitCount = nullptr, *label_skillReady = nullptr;
    Label* label_Refusal = nullptr; // why a button did nothing
    Sprite* parryReady = nullptr;   // a ring that closes round the shield: now
    Sprite* parryMissed = nullptr;  // where it still was for who was too early

    // Skills, slots and relics
    UISkills2Info* skill2Button1 = nullptr;
    std::vector<UICallUnit*> battleSlot1List;     // of slots
    std::vector<UIRelicButton*> battleSlot2aList; // of relics
    Object *relicPanel = nullptr, *relicButtonParent = nullptr, *particle_ArrowAdd = nullptr;
    Label *label_RelicCount = nullptr, *label_RelicCount2 = nullptr;

    // The window that opens when the last soldier has fallen and others wait in slots
    Object *unit0Window = nullptr, *unit0Window_RetreatButton = nullptr;
    Sprite* unit0Panel = nullptr; // lower where it offers no retreat
    Label* label_Unit0RetreatInfo = nullptr;

    // For developers
    std::vector<Object*> cheatButtonList;
    Toggle* toggle_TestPause = nullptr;
};
