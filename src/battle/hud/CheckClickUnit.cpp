#include "battle/hud/CheckClickUnit.h"

#include "engine/core/Type.h"
#include "engine/ui/Sprite.h"
#include "runstate/RunHost.h"

void CheckClickUnit::OnClick() { RunHostNow().ShowUnitOfScore(*object->Get<Sprite>()); }

void CheckClickUnit::Describe(TypeBuilder<CheckClickUnit>& type) { HANDLERS(type, OnClick); }
