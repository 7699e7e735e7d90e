#include "screens/march/March_ButtonRevival.h"

#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "framework/TextInfo.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"
#include "screens/march/March_Unit.h"

#include <algorithm>
#include <cmath>

void March_ButtonRevival::Init(March_Unit& fallen)
{
    marchUnit = &fallen;
    const float size = object->Parent() ? 1 / object->Parent()->LocalScale().x : 1;
    object->SetLocalScale({size, size, 1});
    const OriginalGameData_Unit& row = *fallen.linkUnitPlayData->originalGameData;
    label->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(row.name));
    sprite_Icon->SetPicture("icons/" + row.uiSprite);
    sprite_Icon->SetNaturalSize();
}

void March_ButtonRevival::SetPos(Vec3 place, bool left)
{
    pos = place;
    const float x = std::fabs(sprite_Line->object->LocalPosition().x);
    sprite_Line->object->SetLocalX(left ? x : -x);
}

void March_ButtonRevival::Update()
{
    constexpr float kShortLeft = 20, kShortRight = 50;
    if (!marchUnit)
        return;
    object->SetLocalPosition(pos);
    const Object& line = *sprite_Line->object;
    const float scale = object->Parent() ? object->Parent()->LocalScale().x : 1;
    const Vec2 way = (marchUnit->object->LocalPosition() - pos - line.LocalPosition()).XY() * scale;
    const float length = std::trunc(way.Length()) - (line.LocalPosition().x > 0 ? kShortRight : kShortLeft);
    sprite_Line->SetWidth(std::max(length, 0.0f));
    sprite_Line->object->SetRight(way);
}

// Whoever knows how to wake the fallen has a word to say, also if there is no potion left.
void March_ButtonRevival::OnClick_Revival()
{
    if (marchUnit && marchUnit->linkUnitPlayData)
        Run().UseHeal2(*marchUnit->linkUnitPlayData);
    for (const auto& unit : Run().unitList)
    {
        const OriginalGameData_Unit& row = *unit->originalGameData;
        if (row.unitRevivalHP <= 0 || row.abilityText.empty())
            continue;
        if (TextInfo* text = TextInfo::PutBelow(textParent, {0, 260}))
            text->ShowText_Outline(26, GameDataManager::Instance().CheckAndSetLanguageStr(row.abilityText));
        return;
    }
}

void March_ButtonRevival::Describe(TypeBuilder<March_ButtonRevival>& type)
{
    FIELDS(type, sprite_Icon, sprite_Line, label, textParent);
    HANDLERS(type, OnClick_Revival);
}
