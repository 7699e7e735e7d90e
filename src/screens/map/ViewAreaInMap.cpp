#include "screens/map/ViewAreaInMap.h"

#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Chapter.h"
#include "runstate/ExploreState.h"

void ViewAreaInMap::Init(TableRow<OriginalGameData_Chapter> chapter)
{
    data = std::move(chapter);
    object->SetActive(data != nullptr);
    if (!data)
        return;
    label1->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(data->desc1));
    label2->SetText(GameDataManager::Instance().CheckAndSetLanguageStr(data->desc2));
}

void ViewAreaInMap::OnClick() { Explore().selectNextArea = data; }

void ViewAreaInMap::Describe(TypeBuilder<ViewAreaInMap>& type)
{
    FIELDS(type, label1, label2);
    HANDLERS(type, OnClick);
}
