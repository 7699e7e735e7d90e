#include "devtools/DevRuntimeManager.h"
#include "devtools/DeveloperOrders.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "gamedata/Columns.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_PreviewSpawnTable.h"
#include "screens/march/MarchManager.h"

#include <span>

// Where a group stands when the band comes upon it: its row of PreviewSpawnTable, one column after the other.

using PreviewRow = OriginalGameData_PreviewSpawnTable;

// What lies between the id and the mark of a row that was edited: numbers, lists of them, and flags.
static std::span<const Column> PreviewValues()
{
    const std::vector<Column>& all = PreviewRow::columns().List();
    return std::span(all).subspan(1, all.size() - 2);
}

static std::string ReadValue(const Column& column, PreviewRow& row)
{
    switch (column.kind)
    {
    case Column::Kind::Float:
        return ToText(column.Field<float>(row));
    case Column::Kind::Floats:
        return PreviewRow::FloatArrayToString(column.Field<std::vector<float>>(row));
    default:
        return column.Field<bool>(row) ? "true" : "false";
    }
}

static void WriteValue(const Column& column, PreviewRow& row, const std::string& text)
{
    switch (column.kind)
    {
    case Column::Kind::Float:
        column.Field<float>(row) = ParseFloat(text);
        break;
    case Column::Kind::Floats:
        column.Field<std::vector<float>>(row) = PreviewRow::StringFloatArray(text);
        break;
    default:
        column.Field<bool>(row) = text == "true";
    }
}

// A copy of the group's row; null before one was chosen
std::unique_ptr<PreviewRow> DevRuntimeManager::CopyPreviewRow() const
{
    const auto row =
        stageidx < 0
            ? nullptr
            : GameDataManager::Instance().GetPreviewSpawn(previewSpawnIDList[static_cast<std::size_t>(stageidx)], true);
    return row ? std::make_unique<PreviewRow>(*row) : nullptr;
}

void DevRuntimeManager::ShowPreviewValue()
{
    const Column& column = PreviewValues()[static_cast<std::size_t>(previewValueIdx)];
    label_previewValue->SetText(column.name);
    const auto row = CopyPreviewRow();
    inputField_previewValue->SetValue(row ? ReadValue(column, *row) : "", false);
}

void DevRuntimeManager::OnClick_PreviewValue()
{
    previewValueIdx = GoRound(previewValueIdx + 1, PreviewValues().size());
    ShowPreviewValue();
}

// With each letter: the figures move while one writes.
void DevRuntimeManager::EditPreviewValue()
{
    ForDeveloper([&] {
        const auto row = CopyPreviewRow();
        if (!row)
            return;
        WriteValue(PreviewValues()[static_cast<std::size_t>(previewValueIdx)], *row, inputField_previewValue->Value());
        marchManagerDev->EditPreview(*row);
    });
}
