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
    std::erase_if(wanted, [button](const Ref<HitArea>& kept) { return kept == button; });
    if (wanted.size() == marks.size())
        wanted.erase(wanted.begin()); // the newest wish counts most
    wanted.emplace_back(button);
    ShowMarks();
}

void KeptTap::ShowMarks()
{
    constexpr float kAround = 1.1f; // times the button
    for (std::size_t i = 0; i < marks.size(); ++i)
    {
        const HitArea* button = i < wanted.size() ? wanted[i].Get() : nullptr;
        marks[i]->object->SetActive(button != nullptr);
        if (!button)
            continue;
        const auto& widget = *button->object->Get<Widget>();
        const float width = kAround * std::min(widget.Size().x, widget.Size().y);
        marks[i]->SetSize({width, width});
        marks[i]->object->SetPosition(button->object->Position());
    }
}

void KeptTap::Forget()
{
    wanted.clear();
    ShowMarks();
}

void KeptTap::Press()
{
    const std::vector<Ref<HitArea>> buttons = wanted;
    Forget();
    for (const Ref<HitArea>& button : buttons)
        if (object->IsActive()) // the one before has begun a scene
            Keep(button.Get());
        else if (button && Input::FrontmostAt(button->object->Position().XY()) == button)
        {
            PlayClickSound();
            button->Click();
        }
}

void KeptTap::Describe(TypeBuilder<KeptTap>& type) { FIELDS(type, marks); }
