#include "screens/band/UnitInfo_Short.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Unit.h"

void UnitInfo_Short::Show(std::string_view unitID)
{
    data = GameDataManager::Instance().GetUnitData(unitID, true);
    object->SetActive(data != nullptr);
    if (!data)
        return;
    label_name2->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(data->name2));
    sprite_Unit->SetPicture(data->uiSprite);
}

std::string DescribeKind(const OriginalGameData_Unit& row)
{
    const GameDataManager& data = GameDataManager::Instance();
    return "[ffc467][" + data.CheckAndSetLanguageStr(row.name2) + "][-]\n" + data.CheckAndSetLanguageStr(row.storeDesc);
}

void UnitInfo_Short::Describe(TypeBuilder<UnitInfo_Short>& type)
{
    FIELDS(type, label_name2, sprite_Unit, object_selected);
}
