#include "frontend/LobbyBackdrop.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/draw/Batch.h"
#include "engine/ui/Sprite.h"
#include "persistence/AchievementManager.h"

void LobbyBackdrop::OnEnable()
{
    lastBeacon->SetActive(AchievementManager::Instance().GetAchievement_Clear("clear_normal"));
}

void LobbyBackdrop::Update()
{
    const float goal = isHard ? 1.0f : 0.0f, step = DeltaTime() / HardModeTime;
    if (shown != goal)
        Show(isHard ? shown + step : shown - step);
}

void LobbyBackdrop::ShowHardAtOnce(bool hard)
{
    isHard = hard;
    Show(hard ? 1 : 0);
}

void LobbyBackdrop::Show(float share)
{
    shown = Clamp01(share);
    HardMode_Upper->SetAlpha(shown);
    HardMode_Upper2->SetAlpha(shown);
    HardMode_Parent->SetLocalY(Lerp(NoHardMode_FloatY, HardMode_FloatY, shown));
    const float scale = kCanvas.y / 2 / Lerp(NoHardMode_CameraSize, HardMode_CameraSize, shown);
    object->SetLocalScale({scale, scale, 1});
    object->SetLocalY(kCanvas.y * Lerp(NoHardMode_CameraViewPortRectY, HardMode_CameraViewPortRectY, shown));
}

void LobbyBackdrop::Describe(TypeBuilder<LobbyBackdrop>& type)
{
    FIELDS(type, NoHardMode_FloatY, HardMode_FloatY, NoHardMode_CameraViewPortRectY, HardMode_CameraViewPortRectY,
           NoHardMode_CameraSize, HardMode_CameraSize, HardModeTime, HardMode_Parent, lastBeacon, HardMode_Upper,
           HardMode_Upper2);
}
