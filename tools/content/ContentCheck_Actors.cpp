#include "ContentCheck.h"

#include "engine/draw/FigureAsset.h"
#include "gamedata/Columns.h"
#include "gamedata/OriginalGameData_Enemy.h"
#include "gamedata/OriginalGameData_EnemyState.h"
#include "gamedata/OriginalGameData_MarchUnitAndEnemy.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Reward.h"
#include "gamedata/OriginalGameData_Store.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_UnitState.h"

static bool IsMissing(const FigureAsset::NameIndex& names, const std::string& name)
{
    return !name.empty() && name != "@" && FigureAsset::Find(names, name) == FigureAsset::kNone;
}

// The animations that the row itself names; a figure may well lack those of the defaults.
void ContentCheck::CheckAnimations(const GameTable& table, iOriginalGameData& row, const std::string& figure)
{
    std::shared_ptr<const FigureAsset> asset = FindFigure(figure);
    if (!asset)
        return Report(table.name, row, "animSkeleton", "there is no figure \"" + figure + "\"");
    std::shared_ptr<iOriginalGameData> untouched = table.newRow();
    for (const Column& column : table.columns().List())
        if (column.name.starts_with("anim_") && column.kind == Column::Kind::Text)
        {
            const std::string& animation = column.Field<std::string>(row);
            if (animation != column.Field<std::string>(*untouched) && IsMissing(asset->animationNames, animation))
                Report(table.name, row, column.name, figure + " has no animation \"" + animation + "\"");
        }
}

template <class Actor, class State>
void ContentCheck::CheckStances(std::string_view actorTable, std::string_view stateTable, std::string State::*actorID)
{
    std::map<std::string, std::string> figures;
    for (const std::shared_ptr<iOriginalGameData>& row : tables.at(actorTable).rows)
    {
        const auto& actor = static_cast<const Actor&>(*row);
        figures[actor.id] = actor.animSkeleton;
        CheckAnimations(*FindGameTable(actorTable), *row, actor.animSkeleton);
        if (!IsRowOf(stateTable, actor.id + "_DEFAULT"))
            Report(actorTable, actor, "id", "it has no stance DEFAULT in " + std::string(stateTable));
    }
    for (const std::shared_ptr<const State>& state : Rows<State>(stateTable))
    {
        auto figure = figures.find((*state).*actorID);
        std::shared_ptr<const FigureAsset> asset = figure == figures.end() ? nullptr : FindFigure(figure->second);
        if (asset && IsMissing(asset->skinNames, state->animSkinName))
            Report(stateTable, *state, "animSkinName", figure->second + " has no skin \"" + state->animSkinName + "\"");
    }
}

void ContentCheck::CheckActors()
{
    CheckStances<OriginalGameData_Unit>("UnitTable", "UnitStateTable", &OriginalGameData_UnitState::unitID);
    CheckStances<OriginalGameData_Enemy>("EnemyTable", "EnemyStateTable", &OriginalGameData_EnemyState::enemyID);
}

void ContentCheck::CheckMarchFigures()
{
    const char* table = "MarchUnitAndEnemyTable";
    for (auto [actors, prefix] : {std::pair("UnitTable", "unit_"), std::pair("EnemyTable", "enemy_")})
        for (const auto& actor : tables.at(actors).rows)
            if (!IsRowOf(table, prefix + std::string(actor->key())))
                Report(actors, *actor, "id", std::string("it has no figure in ") + table);

    for (const auto& row : Rows<OriginalGameData_MarchUnitAndEnemy>(table))
    {
        if (!IsRowOf(row->enemy ? "EnemyTable" : "UnitTable", row->linkID))
            Report(table, *row, "linkID", "there is nobody \"" + row->linkID + "\"");
        std::shared_ptr<const FigureAsset> figure = row->spineName.empty() ? nullptr : FindFigure(row->spineName);
        if (!figure)
            Report(table, *row, "spineName", "there is no figure \"" + row->spineName + "\"");
        else if (IsMissing(figure->skinNames, row->skinName))
            Report(table, *row, "skinName", "the figure has no skin \"" + row->skinName + "\"");
        else
            for (const std::string& animation : {row->idleAnimName, row->moveAnimName, row->shieldAnimName})
                if (IsMissing(figure->animationNames, animation))
                    Report(table, *row, "idleAnimName", "the figure has no animation \"" + animation + "\"");
    }
}

// Whoever can join the party needs to know his row in the formation, and what he becomes in the other one.
void ContentCheck::CheckParty()
{
    std::set<std::string> party;
    auto join = [&](const std::vector<std::string>& ids) { party.insert(ids.begin(), ids.end()); };
    for (const auto& player : Rows<OriginalGameData_PlayerData>("PlayerDataTable"))
        join(player->militias), join(player->archers), join(player->magicians);
    for (const auto& store : Rows<OriginalGameData_Store>("StoreTable"))
        join(store->units), join(store->moreUnits);
    for (const auto& reward : Rows<OriginalGameData_Reward>("RewardTable"))
        join(reward->AddUnits), join(reward->AddRandomUnit);

    for (const auto& unit : Rows<OriginalGameData_Unit>("UnitTable"))
        if (party.contains(unit->id))
        {
            if (!unit->recommendType_Archer && !unit->recommendType_Sword)
                Report("UnitTable", *unit, "recommendType_Sword", "he can join the party and has no row in it");
            if (unit->otherPositionUnitID.empty())
                Report("UnitTable", *unit, "otherPositionUnitID",
                       "he can join the party and has no form for the other row");
        }
}
