#pragma once

#include "References.h"
#include "engine/story/Story.h"
#include "engine/story/StorySource.h"
#include "gamedata/GameTables.h"
#include "story/StoryFunctions.h"

#include <map>
#include <set>
#include <string>
#include <vector>

struct FigureAsset;
struct StoryCall;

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
        std::map<std::string, iOriginalGameData*, std::less<>> ids; // by which others name its rows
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
    void ReportMissing(std::string_view table, const iOriginalGameData& row, std::string_view column,
                       const std::string& what, const std::string& name);

    void CheckReference(const Reference& reference);
    bool IsKnown(const Reference& reference, const FigureAsset* figure, std::string_view text) const;
    bool IsRowOf(std::string_view tables, std::string_view id) const;
    bool IsKnot(std::string_view id) const;

    void ReadStories();
    void CheckStories();
    void CheckCircles(const StorySource& source);
    std::vector<std::string> FaultsOf(const StoryCall& call) const;
    bool IsKnown(StoryArgument argument, std::string_view name) const;
    void CheckUses();
    void CheckDraws();
    void CheckNeededRows();
    void CheckLanguages();
    std::string FigureOf(std::string_view table, iOriginalGameData& row) const;
    void CheckActors();
    void CheckAnimations(const GameTable& table);
    void CheckParty();
    void CheckSpawns();
    void CheckWarnings();
    void CheckStores();
    void CheckUpgrades();
    void LoadAsTheGameDoes();

    std::map<std::string_view, Table> tables;
    std::vector<StorySource> stories;         // of each language, as far as they can be compiled
    std::unique_ptr<Story> story;             // to ask for knots; null as long as there are no stories
    std::set<std::string, std::less<>> inUse; // what rows and stories lead to, or give
    std::vector<std::string> found;
};
