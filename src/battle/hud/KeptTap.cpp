#include "battle/hud/KeptTap.h"

#include "battle/GameProcess.h"
#include "engine/core/Type.h"
#include "engine/ui/Button.h"
#include "engine/ui/Input.h"
#include "runstate/RunHost.h"

#include <algorithm>

void KeptTap::OnStart()
{
    auto& cover = *object->Get<HitArea>();
    cover.OnPress([this, &cover](bool down, const Pointer& pointer) {
        if (down && !GameProcess::sInstance->viewEndDirection)
            Keep(dynamic_cast<Button*>(Input::UnderCover(cover, pointer)));
    });
}

void KeptTap::Keep(HitArea* button)
{
    if (!button)
        return;
    constexpr float kAround = 1.1f; // times the button
    wanted = button;
    const auto& widget = *button->object->Get<Widget>();
    const float width = kAround * std::min(widget.Size().x, widget.Size().y);
    mark->SetSize({width, width});
    mark->object->SetPosition(button->object->Position());
    mark->object->SetActive(true);
}

void KeptTap::Forget()
{
    wanted = {};
    mark->object->SetActive(false);
}

void KeptTap::Press()
{
    HitArea* button = wanted.Get();
    Forget();
    if (!button || Input::FrontmostAt(button->object->Position().XY()) != button)
        return;
    PlayClickSound();
    button->Click();
}

void KeptTap::Describe(TypeBuilder<KeptTap>& type) { FIELDS(type, mark); }
