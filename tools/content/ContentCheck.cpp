#include "ContentCheck.h"

#include "app/Register.h"
#include "engine/core/Files.h"
#include "engine/core/Host.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "gamedata/Columns.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/JourneyNeeds.h"
#include "gamedata/OriginalGameData_Language.h"
#include "gamedata/OriginalGameData_Skill.h"
#include "gamedata/StoryFiles.h"

#include <algorithm>
#include <cctype>

std::vector<std::string> ContentCheck::Run()
{
    RegisterGame();
    Host game; // it knows the templates
    for (const GameTable& table : GameTables())
        Read(table);
    ReadStories();
    CheckStories();
    for (const Reference& reference : References())
        CheckReference(reference);
    CheckUses();
    CheckDraws();
    CheckNeededRows();
    CheckLanguages();
    CheckActors();
    CheckParty();
    CheckSpawns();
    CheckWarnings();
    CheckStores();
    CheckUpgrades();
    if (found.empty())
        LoadAsTheGameDoes();
    return std::move(found);
}

void ContentCheck::Read(const GameTable& table)
{
    std::optional<std::string> text = ReadFile(GameFolders().content / "tables" / (std::string(table.name) + ".json"));
    if (!text)
        found.push_back(std::string(table.name) + ": the file is missing");
    TableText read = ReadGameTable(table, text.value_or("[]"), true);
    for (const TableFault& fault : read.faults)
        found.push_back(fault.Text(table.name));

    // Rows of these tables share the name by which others mean them.
    static const std::map<std::string_view, const char*> kSharedNames = {{"UpgradeTable", "upgradeName"},
                                                                         {"StaticSiteTable", "groupID"},
                                                                         {"StageSpawnInfoTable", "id"},
                                                                         {"SiteInfoTable", "id"}};
    auto shared = kSharedNames.find(table.name);
    const Column* name = shared == kSharedNames.end() ? nullptr : table.columns().Find(shared->second);
    Table& known = tables[table.name];
    for (const std::shared_ptr<iOriginalGameData>& row : read.rows)
        known.ids.emplace(name ? name->Field<std::string>(*row) : row->key(), row.get());
    known.rows = std::move(read.rows);
}

// The stories of all languages must be the same but for their words.
void ContentCheck::ReadStories()
{
    for (const StoryScript& script : StoryScripts)
    {
        const std::vector<StorySource::File> files = ReadStoryFiles(script.name);
        if (files.empty() && std::filesystem::exists(GameFolders().content / "stories"))
            found.push_back(std::string(script.name) + ": there are no stories");
        if (files.empty())
            continue;
        StorySource source(files);
        const std::vector<std::string> faults =
            source.Errors().empty() && !stories.empty() ? stories.front().DifferencesOf(source) : source.Errors();
        found.insert(found.end(), faults.begin(), faults.end());
        if (source.Errors().empty())
            stories.push_back(std::move(source));
    }
    if (!stories.empty())
        story = Story::Load(stories.front().Compile(), "StoryEncounterScript");
}

void ContentCheck::Report(std::string_view table, const iOriginalGameData& row, std::string_view column,
                          std::string reason)
{
    TableFault fault{row.number, std::string(row.key()), std::string(column), std::move(reason)};
    found.push_back(fault.Text(table));
}

void ContentCheck::ReportMissing(std::string_view table, const iOriginalGameData& row, std::string_view column,
                                 const std::string& what, const std::string& name)
{
    Report(table, row, column, "there is no " + what + " \"" + name + "\"");
}

// What the game asks for by name, whatever else there is.
void ContentCheck::CheckNeededRows()
{
    static const std::pair<std::string, std::string> kNeeded[] = {
        {"PlayerDataTable", "player"},      {"SkillTable", kPotionSkill},    {"SkillTable", kFireArrowSkill},
        {"SkillTable", kThunderArrowSkill}, {"BattleSlotTable", "swordman"}, {"BattleSlotTable", "people"},
        {"StageTable", "speedCheck"},       {"UnitTable", "Unit_Alisi"},     {"UnitTable", "Unit_Noel"},
        {"UnitTable", "Unit_Joseph"},       {"UnitTable", "Unit_Hammer"},    {"UnitTable", "Unit_Kinnen"},
        {"UnitTable", "Unit_Ivan"},         {"SiteInfoTable", "@"},
    };
    for (const auto& [table, id] : kNeeded)
        if (!IsRowOf(table, id))
            found.push_back(table + ": the game needs a row " + id);
}

// What the game fills in: "{0}", "{1:D2}", "$reward_gold".
static std::set<std::string_view> ValuesIn(std::string_view text)
{
    std::set<std::string_view> values;
    for (std::size_t i = 0; (i = text.find_first_of("{$", i)) != text.npos; ++i)
    {
        auto isWord = [](char c) { return c == '_' || std::isalnum(static_cast<unsigned char>(c)); };
        std::string_view rest = text.substr(i);
        std::size_t end = std::find_if_not(rest.begin() + 1, rest.end(), isWord) - rest.begin();
        if (rest[0] == '$' ? end > 1 : rest.size() > 1 && std::isdigit(static_cast<unsigned char>(rest[1])))
            values.insert(rest.substr(0, rest[0] == '$' ? end : rest.find('}') + 1));
    }
    return values;
}

// Every text in every language, with the same places for values.
void ContentCheck::CheckLanguages()
{
    using Row = OriginalGameData_Language;
    for (const std::shared_ptr<const Row>& row : Rows<Row>("LanguageTable"))
        for (auto [column, text] :
             {std::pair("Korean", &Row::Korean), std::pair("English", &Row::English),
              std::pair("Japanese", &Row::Japanese), std::pair("Chinese_Simplified", &Row::Chinese_Simplified)})
            if (((*row).*text).empty())
                Report("LanguageTable", *row, column, "the text is missing");
            else if (ValuesIn((*row).*text) != ValuesIn(row->Korean))
                Report("LanguageTable", *row, column, "its values differ from those of the Korean text");
}

// The registry's own complaints: packages, sites that copy others, patterns.
void ContentCheck::LoadAsTheGameDoes()
{
    LogListener before = SetLogListener([this](LogLevel level, std::string_view line) {
        if (level == LogLevel::Error)
            found.emplace_back(line);
    });
    GameDataManager::Instance().AllLoadGameDataTable(true);
    SetLogListener(before);
    if (const std::string lacking = WhatJourneysLack(); !lacking.empty())
        found.push_back("players would refuse this as an update: it lacks " + lacking);
}
