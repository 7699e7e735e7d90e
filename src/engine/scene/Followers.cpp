/*
 * Moves an object beside a text or to another place while a certain object is shown, checking on
 * enable and at each update and writing a position only when it has to change.
 */
#include "engine/scene/Followers.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"

#include <utility>

void FollowsText::Follow()
{
    const Label* text = label.Get();
    const auto* widget = object->Get<Widget>();
    if (!text || !widget || !object->Parent())
        return;
    const Vec2 half = widget->Size() / 2, middle = widget->Middle();
    const Vec2 corner = side == Side::Above ? Vec2{0, text->UpperEdge()} : text->EndOfLastLine();
    const Vec3 inParent = object->Parent()->ToLocal(text->object->ToWorld(corner));
    const Vec3 present = object->LocalPosition();
    // With gap 10, a size of 40, a middle of 0 and the text's edge at 100, the object goes to 100
    // + 10 + 20 = 130, so its near edge is at 110.
    const Vec3 wanted = side == Side::Above ? Vec3{present.x, inParent.y + gap + half.y - middle.y, present.z}
                                            : Vec3{inParent.x + gap + half.x - middle.x, present.y, present.z};
    if (!(wanted == present))
        object->SetLocalPosition(wanted);
}

void PlaceWhileShown::Follow()
{
    const bool away = shown && shown->IsActive();
    if (away == isAway)
        return;
    isAway = away;
    const Vec3 present = object->LocalPosition();
    const Vec2 goal = away ? at : own;
    // Stored at the moment of leaving, so moves made at home before that aren't lost.
    if (away)
        own = present.XY();
    object->SetLocalPosition({goal.x, goal.y, present.z});
}

void PlaceWhileShown::Describe(TypeBuilder<PlaceWhileShown>& type)
{
    type.Field("object", &PlaceWhileShown::shown);
    FIELDS(type, at);
}
