#include "framework/AutoSwitches.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/ui/Sprite.h"

void AutoRotation::Update()
{
    if (remainTime <= 0)
        return;
    object->SetLocalRotation(object->LocalRotation() + rotaionSpeedPerSecond * DeltaTime());
    remainTime -= DeltaTime();
}

void AutoRotation::Describe(TypeBuilder<AutoRotation>& type) { FIELDS(type, rotaionSpeedPerSecond, time); }

void AutoDisable::SetTimeOut(float seconds)
{
    lifeTime = seconds;
    SetEnabled(true);
}

void AutoDisable::Update()
{
    lifeTime -= DeltaTime();
    if (lifeTime <= 0)
        object->SetActive(false);
}

void AutoHide::OnStart() { sprite = object->Get<Sprite>(); }

void AutoHide::Update()
{
    if (!sprite || sprite->Alpha() <= 0)
        object->SetActive(false);
}

void ClickAndHide::OnClick()
{
    if (target)
        target->SetActive(false);
}

void ClickAndHide::Describe(TypeBuilder<ClickAndHide>& type)
{
    FIELDS(type, target);
    HANDLERS(type, OnClick);
}
