/*
 * Turns the fill of a sprite into a share, where 1 means cooled down. The two state objects follow
 * it in any case, but the movement and the bar wait while there is no active battle or it is
 * paused. prevalue keeps the share of the last frame that got past that test, which is how the
 * moment of getting ready is noticed.
 */
#include "screens/resources/OnOffAndHighlightButton.h"

#include "battle/GameProcess.h"
#include "engine/core/Type.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"

void OnOffAndHighlightButton::Update()
{
    if (!checkCoolTimeSprite)
        return;
    // Inverted, a fill of 0.25 is a share of 0.75, and an empty sprite means ready.
    const float fill = checkCoolTimeSprite->FillAmount(), share = invertCheckValue ? 1 - fill : fill;
    const bool isReady = share >= 1;
    ShowReady(isReady);
    const GameProcess* battle = GameProcess::sInstance;
    if (!battle || !battle->object->IsActive() || battle->pause())
        return;
    // Without an earlier share nothing plays, so a button that is ready from the start stays
    // quiet.
    if (completeCoolTimeTween && isReady && prevalue && *prevalue < 1)
    {
        completeCoolTimeTween->object->SetActive(true);
        completeCoolTimeTween->ResetToBeginning();
        completeCoolTimeTween->PlayForward();
    }
    else if (completeCoolTimeTween && !isReady)
        completeCoolTimeTween->object->SetActive(false);
    prevalue = share;
    if (coolTime2_widthChange)
        ShowBar(invertValue_CoolTime2_widthChange ? 1 - share : share);
}

void OnOffAndHighlightButton::ShowReady(bool isReady)
{
    if (cooltimeComplete)
        cooltimeComplete->SetActive(isReady);
    if (cooltimeNotComplete)
        cooltimeNotComplete->SetActive(!isReady);
}

void OnOffAndHighlightButton::ShowBar(float share)
{
    // The full width is read once, before SetWidth() below changes it.
    if (!coolTime2_widthChange_width)
        coolTime2_widthChange_width = coolTime2_widthChange->Size().x;
    coolTime2_widthChange->object->SetActive(share > 0);
    coolTime2_widthChange->SetWidth(std::trunc(std::max(share, 0.0f) * *coolTime2_widthChange_width));
}

void OnOffAndHighlightButton::Describe(TypeBuilder<OnOffAndHighlightButton>& type)
{
    FIELDS(type, checkCoolTimeSprite, invertCheckValue, cooltimeComplete, cooltimeNotComplete, completeCoolTimeTween,
           coolTime2_widthChange, invertValue_CoolTime2_widthChange);
}
