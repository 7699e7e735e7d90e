/*
 * Lists the columns of a preview layout row and writes such a row back as one tab-separated line.
 * Float lists travel as comma-separated text, so a whole list fits into one field; one helper
 * joins the values, the other splits them.
 */
#include "gamedata/OriginalGameData_PreviewSpawnTable.h"

#include "engine/core/Text.h"
#include "gamedata/Columns.h"

const Columns& OriginalGameData_PreviewSpawnTable::columns()
{
    using Row = OriginalGameData_PreviewSpawnTable;
    static const Columns all = {AS_WRITTEN(
        id, previewAddXPerSameYUnit, previewAddXPerSameYGroup, previewMinGapXPerSameYGroup, previewAddX, previewMulPosX,
        previewCountMul, group_previewAddXPerSameYUnit, group_previewAddX, group_previewMulPosX, group_previewCountMul,
        preview_viewScreenOutEnemy, preview_AutoStartX, edited_dev)};
    return all;
}

std::string OriginalGameData_PreviewSpawnTable::FloatArrayToString(const std::vector<float>& list)
{
    std::string text;
    for (float value : list)
        text += (text.empty() ? "" : ",") + ToText(value);
    return text;
}

std::vector<float> OriginalGameData_PreviewSpawnTable::StringFloatArray(std::string_view text)
{
    std::vector<float> list;
    for (const std::string& piece : Split(text, ","))
        list.push_back(ParseFloat(piece));
    return list;
}

std::string OriginalGameData_PreviewSpawnTable::ToStr() const
{
    auto flag = [](bool value) { return value ? "True" : "False"; };
    // The fourteen fields stand in the same order as in columns(); a new one needs its place there
    // as well as a placeholder and an argument here.
    return Format("{0}\t{1}\t{2}\t{3}\t{4}\t{5}\t{6}\t{7}\t{8}\t{9}\t{10}\t{11}\t{12}\t{13}", id,
                  previewAddXPerSameYUnit, previewAddXPerSameYGroup, previewMinGapXPerSameYGroup, previewAddX,
                  previewMulPosX, previewCountMul, FloatArrayToString(group_previewAddXPerSameYUnit),
                  FloatArrayToString(group_previewAddX), FloatArrayToString(group_previewMulPosX),
                  FloatArrayToString(group_previewCountMul), flag(preview_viewScreenOutEnemy), flag(preview_AutoStartX),
                  flag(edited_dev));
}
