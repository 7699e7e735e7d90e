#include "screens/map/SiteBGManager.h"

#include "engine/core/Clock.h"
#include "engine/core/Type.h"
#include "engine/ui/Widget.h"

void SiteBGManager::Show(float fiTime)
{
    const bool isAtOnce = fiTime == 0 || noFadeMode;
    for (Widget* picture : bgList)
        if (picture->object->Name() == selectBGID)
        {
            picture->object->SetActive(true);
            if (isAtOnce)
                picture->SetAlpha(1);
        }
    if (!isAtOnce)
        in = {selectBGID, fiTime};
}

void SiteBGManager::Hide(float foTime)
{
    if (foTime == 0 || selectBGID.empty() || noFadeMode)
        AllHide();
    else
        out = {selectBGID, foTime};
}

void SiteBGManager::AllHide()
{
    for (Widget* picture : bgList)
    {
        picture->SetAlpha(0);
        picture->object->SetActive(false);
    }
}

void SiteBGManager::Update()
{
    Step(out, 0);
    Step(in, 1);
}

void SiteBGManager::Step(Fade& fade, float goal)
{
    const float way = fade.rate * DeltaTime();
    bool hasEnded = false;
    for (Widget* picture : bgList)
    {
        if (fade.id.empty() || picture->object->Name() != fade.id)
            continue;
        picture->SetAlpha(Clamp01(picture->Alpha() + (goal > 0 ? way : -way)));
        hasEnded = picture->Alpha() == goal;
        picture->object->SetActive(picture->Alpha() > 0 || goal > 0);
    }
    if (hasEnded)
        fade = {};
}

void SiteBGManager::Describe(TypeBuilder<SiteBGManager>& type) { FIELDS(type, noFadeMode, bgList); }
