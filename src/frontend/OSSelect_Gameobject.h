#pragma once

#include "engine/core/Engine.h"

#include <vector>

// Shows the objects that were made for the kind of device, and hides those for others.
class OSSelect_Gameobject : public Component
{
public:
    std::vector<Object*> androidList, iosList, etcList;

    void OnEnable() override
    {
        const auto& shown = CurrentPlatform() == Platform::Android  ? androidList
                            : CurrentPlatform() == Platform::IPhone ? iosList
                                                                    : etcList;
        for (const auto* list : {&androidList, &iosList, &etcList})
            for (Object* other : *list)
                other->SetActive(false);
        for (Object* own : shown) // some may be made for several
            own->SetActive(true);
    }
    static void Describe(TypeBuilder<OSSelect_Gameobject>& type) { FIELDS(type, androidList, iosList, etcList); }
};
