#include "battle/LightningGenerator.h"

#include "enemies/Enemy.h"
#include "engine/core/Type.h"
#include "engine/draw/LightningBolt.h"

void LightningGenerator::OnCreate()
{
    constexpr int kBeforeAll = 20000;
    lightning = &object->Add<LightningBolts>();
    lightning->SetSortingOrder(kBeforeAll);
}

void LightningGenerator::LightningStrikes(const Enemy& target)
{
    constexpr float kSky = 810;
    const Vec3 place = target.object->Position();
    lightning->Strike({place.x, kSky, place.z}, target.transform_Lightning->Position());
}
