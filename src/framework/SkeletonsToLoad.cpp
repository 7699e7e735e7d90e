/*
 * Hands the listed figure names to PreloadFigure in their order, at OnStart or, with AutoStart
 * off, when somebody calls PreloadSkeletons.
 */
#include "framework/SkeletonsToLoad.h"

#include "engine/core/Type.h"
#include "engine/draw/Figure.h"

void SkeletonsToLoad::PreloadSkeletons() const
{
    for (const std::string& figure : skeletonsToLoad)
        PreloadFigure(figure);
}

void SkeletonsToLoad::OnStart()
{
    if (AutoStart)
        PreloadSkeletons();
}

void SkeletonsToLoad::Describe(TypeBuilder<SkeletonsToLoad>& type) { FIELDS(type, skeletonsToLoad, AutoStart); }
