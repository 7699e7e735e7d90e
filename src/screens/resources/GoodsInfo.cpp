/*
 * Whatever text is up is hidden before another starts, so one pointer and one tween serve the four
 * of them.
 */
#include "screens/resources/GoodsInfo.h"

#include "engine/core/Type.h"
#include "engine/ui/Widget.h"
#include "runstate/ExploreState.h"
#include "runstate/TutorialState.h"

#include <algorithm>

void GoodsInfo::Toggle(Widget* tip)
{
    if (Tutorial().currentPage || !Explore().readyUserOrderInCamping())
        return;
    // Has to be read before Hide(), which clears shown.
    const bool wasShown = shown == tip;
    Hide();
    if (wasShown)
        return;
    shown = tip;
    tip->object->SetActive(true);
    constexpr float kSeconds = 5, kFade = 0.25f;
    // Fades in and out over a quarter of a second: at 0.1 s and at 4.9 s alpha is 0.1 / 0.25 =
    // 0.4.
    auto show = [this](float time) { shown->SetAlpha(Clamp01(std::min(time, kSeconds - time) / kFade)); };
    showing = Tween(0, kSeconds, kSeconds, show, {.realTime = true, .owner = object, .done = [this] { Hide(); }});
}

void GoodsInfo::Hide()
{
    // The tween's step goes through shown, so it has to stop before shown becomes null.
    showing.Cancel();
    if (shown)
        shown->object->SetActive(false);
    shown = nullptr;
}

void GoodsInfo::OnDestroy()
{
    if (sInstance == this)
        sInstance = nullptr;
}

void GoodsInfo::Describe(TypeBuilder<GoodsInfo>& type)
{
    FIELDS(type, tweenFatigue, tweenPotion, tweenPowder, tweenGold);
    HANDLERS(type, Onclick_Fatigue, Onclick_Potion, Onclick_Powder, Onclick_Gold);
}
