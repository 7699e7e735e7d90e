// Where objects are: local and world places.

#include "engine/core/Object.h"

namespace {

Affine LocalMatrix(Vec3 position, float degrees, Vec3 scale)
{
    float cosine = 1, sine = 0;
    if (degrees != 0)
    {
        cosine = std::cos(degrees / kDegrees);
        sine = std::sin(degrees / kDegrees);
    }
    return {cosine * scale.x, sine * scale.x, -sine * scale.y, cosine * scale.y, position, scale.z};
}

float WithinOneTurn(float degrees)
{
    float rest = std::fmod(degrees, 360.0f);
    return rest < 0 ? rest + 360 : rest;
}

} // namespace

Affine Affine::operator*(const Affine& inner) const
{
    Affine both;
    both.xx = xx * inner.xx + yx * inner.xy;
    both.xy = xy * inner.xx + yy * inner.xy;
    both.yx = xx * inner.yx + yx * inner.yy;
    both.yy = xy * inner.yx + yy * inner.yy;
    both.at = Vec3(*this * inner.at.XY(), at.z + zz * inner.at.z);
    both.zz = zz * inner.zz;
    return both;
}

const Affine& Object::WorldMatrix() const
{
    if (moved)
    {
        Affine local = LocalMatrix(parent ? parent->Slanted(localPosition) : localPosition, localRotation, localScale);
        if (liesFlat)
        {
            const float ofGround = SlantOfGround();
            local.xx += ofGround * local.xy;
            local.yx += ofGround * local.yy;
        }
        worldMatrix = parent ? parent->WorldMatrix() * local : local;
        moved = false;
    }
    return worldMatrix;
}

// A matrix is only up to date if those above it are: so below one that is out of date, all are.
void Object::MarkMoved()
{
    if (moved)
        return;
    moved = true;
    if (moveWatcher)
        moveWatcher->OnMoved();
    for (Object* child : children)
        child->MarkMoved();
}

void Object::SetSlant(float toTheRight)
{
    slant = toTheRight;
    MarkMoved();
}

void Object::LieFlat()
{
    liesFlat = true;
    MarkMoved();
}

float Object::SlantOfGround() const
{
    const Object* ground = parent;
    while (ground && ground->slant == 0)
        ground = ground->parent;
    return ground ? ground->slant : 0;
}

void Object::SetLocalPosition(Vec3 position)
{
    if (position.x == localPosition.x && position.y == localPosition.y && position.z == localPosition.z)
        return;
    localPosition = position;
    MarkMoved();
}

void Object::SetLocalRotation(float degrees)
{
    localRotation = degrees;
    MarkMoved();
}

void Object::SetLocalScale(Vec3 scale)
{
    localScale = scale;
    MarkMoved();
}

void Object::SetPosition(Vec3 worldPosition)
{
    SetLocalPosition(parent ? parent->ToLocal(worldPosition) : worldPosition);
}

// Below a mirrored parent everything turns the other way round.
float Object::Rotation() const
{
    float degrees = localRotation;
    for (const Object* above = parent; above; above = above->parent)
    {
        bool mirrors = above->localScale.x * above->localScale.y < 0;
        degrees = above->localRotation + (mirrors ? -degrees : degrees);
    }
    return WithinOneTurn(degrees);
}

void Object::SetRotation(float degrees)
{
    if (!parent)
        return SetLocalRotation(degrees);
    Vec3 outer = parent->Scale();
    float turn = degrees - parent->Rotation();
    SetLocalRotation(WithinOneTurn(outer.x * outer.y < 0 ? -turn : turn));
}

Vec3 Object::Scale() const
{
    Vec3 scale = localScale;
    for (const Object* above = parent; above; above = above->parent)
        scale = {scale.x * above->localScale.x, scale.y * above->localScale.y, scale.z * above->localScale.z};
    return scale;
}

Vec2 Object::Right() const
{
    float radians = Rotation() / kDegrees;
    return {std::cos(radians), std::sin(radians)};
}

void Object::SetRight(Vec2 direction)
{
    if (direction.Length() > kShortestDirection)
        SetRotation(std::atan2(direction.y, direction.x) * kDegrees);
}

Vec3 Object::ToWorld(Vec3 local) const
{
    const Affine& matrix = WorldMatrix();
    return {matrix * Slanted(local).XY(), matrix.at.z + matrix.zz * local.z};
}

Vec3 Object::ToLocal(Vec3 world) const
{
    const Affine& m = WorldMatrix();
    Vec2 from = world.XY() - m.at.XY();
    float z = m.zz != 0 ? (world.z - m.at.z) / m.zz : 0;
    float area = m.xx * m.yy - m.xy * m.yx;
    if (area == 0) // scaled to nothing: every local point is there
        return {0, 0, z};
    const float y = (from.y * m.xx - from.x * m.xy) / area;
    return {(from.x * m.yy - from.y * m.yx) / area - slant * y, y, z};
}
