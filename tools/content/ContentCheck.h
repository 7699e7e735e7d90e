#pragma once

#include "References.h"
#include "engine/story/Story.h"
#include "gamedata/GameTables.h"

#include <map>
#include <set>
#include <string>
#include <vector>

// Checks the game's content in GameFolders().content: that cells fit their columns, and that whatever a row names is
// there. Each finding names table, row and column.
class ContentCheck
{
public:
    std::vector<std::string> Run();

private:
    struct Table
    {
        std::vector<std::shared_ptr<iOriginalGameData>> rows;
        std::set<std::string, std::less<>> ids; // by which others name its rows
    };
    template <class Row>
    std::vector<std::shared_ptr<const Row>> Rows(std::string_view table) const
    {
        std::vector<std::shared_ptr<const Row>> rows;
        for (const auto& row : tables.at(table).rows)
            rows.push_back(std::static_pointer_cast<const Row>(row));
        return rows;
    }

    void Read(const GameTable& table);
    void Report(std::string_view table, const iOriginalGameData& row, std::string_view column, std::string reason);

    void CheckReference(const Reference& reference);
    bool IsKnown(const Reference& reference, std::string_view text) const;
    bool IsRowOf(std::string_view tables, std::string_view id) const;
    bool IsKnot(std::string_view id) const;

    void ReadStories();
    void CheckNeededRows();
    void CheckLanguages();
    void CheckActors();
    template <class Actor, class State>
    void CheckStances(std::string_view actorTable, std::string_view stateTable, std::string State::*actorID);
    void CheckAnimations(const GameTable& table, iOriginalGameData& row, const std::string& figure);
    void CheckMarchFigures();
    void CheckParty();
    void LoadAsTheGameDoes();

    std::map<std::string_view, Table> tables;
    std::unique_ptr<Story> story; // to ask for knots; null as long as there are no stories
    std::vector<std::string> found;
};
