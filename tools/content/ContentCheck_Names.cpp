#include "ContentCheck.h"

#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/core/Text.h"
#include "engine/draw/FigureAsset.h"
#include "engine/draw/Pictures.h"
#include "engine/sound/Audio.h"
#include "gamedata/Cells.h"
#include "gamedata/Columns.h"
#include "gamedata/Fighters.h"
#include "runstate/TagCondition.h"

static std::vector<std::string> TextsOf(const Column& column, iOriginalGameData& row)
{
    if (column.kind == Column::Kind::Text)
        return {column.Field<std::string>(row)};
    return column.Field<std::vector<std::string>>(row);
}

static std::string Describe(const Reference& reference)
{
    switch (reference.names)
    {
    case Names::Row:
        return "row in " + ReplaceAll(reference.of, " ", " or ");
    case Names::Soldier:
        return "soldier";
    case Names::Encounter:
        return "encounter";
    case Names::Text:
        return "text";
    case Names::Picture:
        return "picture";
    case Names::Place:
        return "place";
    case Names::Sound:
        return "sound";
    case Names::Colour:
        return "colour RRGGBBAA";
    case Names::Condition:
        return "condition";
    case Names::Template:
        return "template";
    case Names::Figure:
        return "figure";
    case Names::Skin:
        return "skin";
    case Names::Animation:
        return "animation";
    case Names::Slot:
        return "slot";
    case Names::Attachment:
        return "attachment";
    }
    return {};
}

void ContentCheck::CheckReference(const Reference& reference)
{
    const GameTable& table = *FindGameTable(reference.table);
    std::shared_ptr<iOriginalGameData> untouched = table.newRow();
    for (const std::string& name : Split(reference.columns, " "))
    {
        const Column& column = *table.columns().Find(name);
        const std::vector<std::string> byDefault = TextsOf(column, *untouched);
        const bool leadsThere = reference.names <= Names::Encounter && name != "id" && !name.starts_with("condition");
        for (const std::shared_ptr<iOriginalGameData>& row : tables.at(table.name).rows)
        {
            const std::vector<std::string> texts = TextsOf(column, *row);
            if (texts == byDefault) // an animation that the figure needn't have
                continue;
            const std::string figure = reference.names >= Names::Skin ? FigureOf(table.name, *row) : "";
            const auto asset = figure.empty() ? nullptr : FindFigure(figure);
            for (std::size_t i = reference.at; i < texts.size(); i += reference.group)
            {
                if (!texts[i].empty() && texts[i] != "@" && !IsKnown(reference, asset.get(), texts[i]))
                    ReportMissing(table.name, *row, name, Describe(reference), texts[i]);
                if (leadsThere && texts[i] != row->key())
                    inUse.insert(texts[i]);
            }
        }
    }
}

// Without a figure nothing is wrong with what should be in it.
bool ContentCheck::IsKnown(const Reference& reference, const FigureAsset* figure, std::string_view text) const
{
    const auto isIn = [&](FigureAsset::NameIndex FigureAsset::*names) {
        return !figure || FigureAsset::Find(figure->*names, text) != FigureAsset::kNone;
    };
    constexpr std::string_view kCopy = "$copyothersite:";
    switch (reference.names)
    {
    case Names::Row:
        return IsRowOf(reference.of, text);
    case Names::Soldier:
        return IsRowOf("UnitTable", text) || ParseMember<eUnit_Type>(text).has_value();
    case Names::Encounter:
        if (ToLower(text.substr(0, kCopy.size())) == kCopy)
            return IsRowOf("SiteTable", text.substr(kCopy.size()));
        return IsRowOf("StageTable RewardTable StoreTable PlaceTable PackageTable SiteTable", text) || IsKnot(text);
    case Names::Text:
        return IsRowOf("LanguageTable", text);
    case Names::Picture:
        return HasPicture(text);
    case Names::Place:
        return IsPlainName(text) &&
               std::filesystem::exists(GameFolders().content / "art/scenery" / text / "place.json");
    case Names::Sound:
        return text.starts_with('#') || Audio::HasSound(text); // '#' begins a sequence
    case Names::Colour:
        return text.size() == 8 && text.find_first_not_of("0123456789abcdefABCDEF") == text.npos;
    case Names::Condition:
        return TagCondition(text).IsSound();
    case Names::Template:
        return HasTemplate(text);
    case Names::Figure:
        return FindFigure(text) != nullptr;
    case Names::Skin:
        return isIn(&FigureAsset::skinNames);
    case Names::Animation:
        return isIn(&FigureAsset::animationNames);
    case Names::Slot:
        return isIn(&FigureAsset::slotNames);
    case Names::Attachment:
        return isIn(&FigureAsset::imageNames);
    }
    return false;
}

bool ContentCheck::IsRowOf(std::string_view names, std::string_view id) const
{
    for (const std::string& table : Split(names, " "))
        if (tables.at(table).ids.contains(id))
            return true;
    return false;
}

// As long as there are no stories, any name may become one of their knots.
bool ContentCheck::IsKnot(std::string_view id) const { return !story || story->HasKnot(id); }
