#include "screens/resources/CheckPotion.h"

#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "runstate/RunData.h"

void CheckPotion::Update()
{
    const RunData* run = ReadRun();
    if (!run || prevCheckCount == run->potion())
        return;
    prevCheckCount = run->potion();
    const bool isEnough = *prevCheckCount >= checkCount;
    const std::string count = (viewMinus ? "-" : "") + ToText(checkCount);
    if (auto* label = object->Get<Label>())
        label->SetText(isEnough ? count : "[" + colorText + "]" + count + "[-]");
    if (ableViewObject)
        ableViewObject->SetActive(isEnough);
    if (disableViewObject)
        disableViewObject->SetActive(!isEnough);
}

void CheckPotion::Describe(TypeBuilder<CheckPotion>& type)
{
    FIELDS(type, checkCount, colorText, viewMinus, ableViewObject, disableViewObject);
}
