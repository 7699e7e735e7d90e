// The bar above him, and how he lies when he has fallen.

#include "screens/march/March_Unit.h"

#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/StoryState.h"
#include "screens/march/MarchManager.h"

#include <algorithm>

static constexpr const char* kFall = "Fall";

static float ShareOfHealth(const PlayData_Unit& unit)
{
    return unit.maxHP() > 0 ? static_cast<float>(unit.hp()) / static_cast<float>(unit.maxHP()) : 0;
}

static void HideBar(Sprite* bar) { bar->object->SetActive(false); }
static void ShowBar(Sprite* bar, float share)
{
    bar->object->SetActive(true);
    bar->SetFillAmount(share);
}

void March_Unit::ViewHPBar(bool view)
{
    if (!IsSoldier())
        return;
    Sprite_GaugeHPBG->object->SetActive(view);
    Sprite_GaugeHP->SetFillAmount(ShareOfHealth(*linkUnitPlayData));
    HideBar(Sprite_GaugeHP_Up);
    HideBar(Sprite_GaugeHP_Down);
    hpBardelayTimer = 0;
}

void March_Unit::ViewHPBar_HPEffect(float delay)
{
    Sprite_GaugeHPBG->object->SetActive(IsSoldier());
    if (!IsSoldier())
        return;
    const float health = ShareOfHealth(*linkUnitPlayData), shown = Sprite_GaugeHP->FillAmount();
    HideBar(Sprite_GaugeHP_Up);
    HideBar(Sprite_GaugeHP_Down);
    hpBardelayTimer = delay;
    if (shown < health)
        ShowBar(Sprite_GaugeHP_Up, health);
    else if (shown > health)
    {
        ShowBar(Sprite_GaugeHP_Down, shown);
        Sprite_GaugeHP->SetFillAmount(health);
    }
}

void March_Unit::HPBar_Up(bool up) { Sprite_GaugeHPBG->object->SetLocalY(up ? 108 : 85.7f); }

void March_Unit::ShowHealth()
{
    if (!IsSoldier())
        return;
    const float health = ShareOfHealth(*linkUnitPlayData);
    if (hpBardelayTimer <= 0)
        Sprite_GaugeHP->SetFillAmount(health);
    else if ((hpBardelayTimer -= DeltaTime()) <= 0)
        FollowHealth(health);
    ShowFallen(health <= 0);
    ShowGauge();
}

// The gauge grows to what was gained; what was lost shrinks to the gauge.
void March_Unit::FollowHealth(float health)
{
    constexpr float kBarsPerSecond = 1.5f, kGoesOn = 0.01f;
    const float step = kBarsPerSecond * DeltaTime();
    float behind = 0;
    if (Sprite_GaugeHP_Up->object->IsActiveSelf())
    {
        Sprite_GaugeHP->SetFillAmount(std::min(Sprite_GaugeHP->FillAmount() + step, health));
        behind = health - Sprite_GaugeHP->FillAmount();
    }
    else if (Sprite_GaugeHP_Down->object->IsActiveSelf())
    {
        Sprite_GaugeHP_Down->SetFillAmount(Sprite_GaugeHP_Down->FillAmount() - step);
        behind = Sprite_GaugeHP_Down->FillAmount() - Sprite_GaugeHP->FillAmount();
    }
    hpBardelayTimer = behind > 0 ? kGoesOn : 0;
    if (behind > 0)
        return;
    HideBar(Sprite_GaugeHP_Up);
    HideBar(Sprite_GaugeHP_Down);
}

void March_Unit::Lie()
{
    anim->SetSlotsToSetup();
    anim->Play(kFall, false);
    anim->SetTrackTime(anim->TrackLength());
    RefreshAnimSlot();
}

void March_Unit::ShowFallen(bool fallen)
{
    if (fallen != fallenMark->object->IsActiveSelf())
    {
        fallenMark->object->SetActive(fallen);
        Sprite_UIMain->SetPicture(fallen ? "effects/stretcher" : "effects/figure-shadow");
        if (fallen)
            tween_Warning->PlayForward();
    }
    if (fallen != (anim->Animation() == kFall))
        fallen ? Lie() : moveTo ? SetAnim_Move(false) : Stand();
    if (fallen)
        SetRank(Rank::Fallen);
    else if (enterTime <= 0 && exitTime <= 0 && rank != Rank::Standing)
        SetRank(Rank::Standing);
}

// A story has the march for itself.
void March_Unit::ShowGauge()
{
    constexpr float kGoesIn = 0.5f;
    const bool isFallen = fallenMark->object->IsActiveSelf();
    const bool isWanted = !StoryShown().isShown || hpBardelayTimer > 0 || (march && march->alwaysViewUnitInfo);
    const float faded = std::max(Sprite_GaugeHPBG->Alpha() - DeltaTime() / kGoesIn, 0.0f);
    Sprite_GaugeHPBG->SetAlpha(isFallen ? 0 : isWanted ? 1 : faded);
}
