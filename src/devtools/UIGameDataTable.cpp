#include "devtools/UIGameDataTable.h"

#include "devtools/GoogleSheetHelper.h"
#include "devtools/GoogleSheetProcess_Runtime.h"
#include "engine/core/Text.h"
#include "engine/core/Type.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/GameDataManager.h"

#include <algorithm>

template <class Info>
static void AddOnes(std::vector<DataFileDates>& all, const std::vector<Info>& infos, std::string Info::*name,
                    std::string DataFileDates::*date)
{
    constexpr bool isFile = std::is_same_v<Info, GameDataFileInfo>;
    for (const Info& info : infos)
    {
        auto known = std::ranges::find(all, info.*name, &DataFileDates::name);
        if (known == all.end())
            known = all.insert(known, {info.*name, "", "", isFile});
        (*known).*date = info.updateDate;
    }
}

std::vector<DataFileDates> DataFileDates::All()
{
    const GameDataManager& here = GameDataManager::Instance();
    std::vector<DataFileDates> all;
    AddOnes(all, here.gameDataTableList, &GameDataTableInfo::tableName, &DataFileDates::local);
    AddOnes(all, here.gameDataFileList, &GameDataFileInfo::fileName, &DataFileDates::local);
    AddOnes(all, GoogleSheetHelper::gameDataFileInfoList, &GameDataFileInfo::fileName, &DataFileDates::server);
    AddOnes(all, GoogleSheetHelper::gameDataTableInfos, &GameDataTableInfo::tableName, &DataFileDates::server);
    return all;
}

void UIGameDataTable::SetData(const DataFileDates& data, bool odd)
{
    constexpr Colour kDiffers{1, 0.46078432f, 0.007843138f, 1}, kSame{0.5f, 0.5f, 0.5f, 1}, kOdd{0.7f, 0.7f, 0.75f, 1};
    dataName = data.name;
    file = data.file;
    ground->SetTint(odd ? kOdd : Colour{});
    labelName->SetText(data.name);
    for (auto [label, date] : {std::pair(labelLocalTime, &data.local), std::pair(labelServerTime, &data.server)})
    {
        label->SetText(ReplaceAll(*date, ",", "\n"));
        label->SetInk(data.Differs() ? kDiffers : kSame);
    }
    buttonDownload->SetActive(data.Differs());
}

// The scripts of a set belong together: they come all at once.
void UIGameDataTable::OnClickDownload()
{
    if (file)
        GoogleSheetProcess_Runtime::Instance->GetStoryEncounterFile();
    else
        GoogleSheetProcess_Runtime::Instance->GetGameDataTable(dataName);
}

void UIGameDataTable::Describe(TypeBuilder<UIGameDataTable>& type)
{
    FIELDS(type, ground, labelName, labelLocalTime, labelServerTime, buttonDownload);
    HANDLERS(type, OnClickDownload);
}
