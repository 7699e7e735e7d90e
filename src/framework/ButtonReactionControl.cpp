#include "framework/ButtonReactionControl.h"

#include "engine/core/Type.h"
#include "engine/ui/Button.h"

void ButtonReactionControl::OnStart()
{
    button = object->Get<Button>();
    const auto* face = object->Get<Sprite>();
    if (!button || !face || face->Picture().empty())
        return;
    light = &Object::Create("light", object)->Add<Sprite>();
    light->SetPicture(face->Picture());
    light->SetFlat(Colour::white);
    light->SetSize(face->Size());
    light->SetAlpha(0);
}

void ButtonReactionControl::Update()
{
    if (!light)
        return;
    const Button::State state = button->CurrentState();
    light->SetAlpha(state == Button::State::Pressed ? pressedAlpha : state == Button::State::Hover ? hoverAlpha : 0);
}

void ButtonReactionControl::Describe(TypeBuilder<ButtonReactionControl>& type)
{
    FIELDS(type, hoverAlpha, pressedAlpha);
}
