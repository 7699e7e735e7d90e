/*
 * Checks rules that tie rows of several tables together: figures and stances of soldiers and foes,
 * who can join the party, warnings, prices, and what upgrades point to. Each check goes through
 * the loaded rows, and what breaks a rule is handed to Report, ReportMissing or CheckReference
 * before the next row has its turn. FigureOf serves the checks of actors, since a row may borrow
 * its figure from somebody else. The tables have to be loaded first: tables.at throws for a name
 * that it doesn't hold.
 */
#include "ContentCheck.h"

#include "gamedata/Columns.h"
#include "gamedata/OriginalGameData_EnemySkill.h"
#include "gamedata/OriginalGameData_EnemyState.h"
#include "gamedata/OriginalGameData_PlayerData.h"
#include "gamedata/OriginalGameData_Reward.h"
#include "gamedata/OriginalGameData_StageSpawnInfo.h"
#include "gamedata/OriginalGameData_Store.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "runstate/Counting.h"
#include "screens/resources/Resource.h"
#include "screens/stores/StoreMoney.h"

// The figure that a row is about: its own, or that of the soldier or foe whom it names.
std::string ContentCheck::FigureOf(std::string_view table, iOriginalGameData& row) const
{
    const Columns& columns = FindGameTable(table)->columns();
    // The row's own figure goes first. A column that is there but empty doesn't end the search:
    // the next one is tried, and then the actor below.
    for (const char* name : {"animSkeleton", "spineName"})
        if (const Column* column = columns.Find(name); column && !column->Field<std::string>(row).empty())
            return column->Field<std::string>(row);
    // The first of these columns that the table has decides, and the later ones aren't tried even
    // if it leads to nobody. A row with unitID "Knight" and no figure of its own gets the figure
    // of the row Knight in UnitTable, by the same steps.
    for (auto [name, actors] :
         {std::pair("unitID", "UnitTable"), std::pair("enemyID", "EnemyTable"), std::pair("EnemyID", "EnemyTable")})
        if (const Column* column = columns.Find(name))
        {
            const auto& ids = tables.at(actors).ids;
            const auto actor = ids.find(column->Field<std::string>(row));
            // An id without a row gives an empty figure, so callers can't tell an unknown actor
            // from one who has no figure.
            return actor == ids.end() ? std::string() : FigureOf(actors, *actor->second);
        }
    return {};
}

// Makes its references on the spot from the names of the columns, so a new text column that starts
// with anim_ is checked without an entry of its own in References().
void ContentCheck::CheckAnimations(const GameTable& table)
{
    for (const Column& column : table.columns().List())
        if (column.name.starts_with("anim_") && column.kind == Column::Kind::Text)
            CheckReference({table.name, column.name, Names::Animation});
}

void ContentCheck::CheckActors()
{
    const std::string march = "MarchUnitAndEnemyTable";
    // Soldiers and foes follow the same rules in different tables. A soldier Knight needs the row
    // Knight_DEFAULT in UnitStateTable and unit_Knight in the marching table; a foe Wolf needs
    // Wolf_DEFAULT in EnemyStateTable and enemy_Wolf. The prefix keeps a soldier and a foe of the
    // same id apart, as they share the marching table.
    for (const auto& [actors, states, prefix] :
         {std::tuple("UnitTable", "UnitStateTable", "unit_"), std::tuple("EnemyTable", "EnemyStateTable", "enemy_")})
    {
        CheckAnimations(*FindGameTable(actors));
        for (const std::shared_ptr<iOriginalGameData>& actor : tables.at(actors).rows)
        {
            const std::string id(actor->key());
            if (FigureOf(actors, *actor).empty())
                Report(actors, *actor, "animSkeleton", "it needs a figure");
            if (!IsRowOf(states, id + "_DEFAULT"))
                Report(actors, *actor, "id", std::string("it has no stance DEFAULT in ") + states);
            if (!IsRowOf(march, prefix + id))
                Report(actors, *actor, "id", "it has no figure in " + march);
        }
    }
    // The loop above only asks whether a marching row exists. It may still have no figure, neither
    // its own nor that of the actor whom it names.
    for (const std::shared_ptr<iOriginalGameData>& marching : tables.at(march).rows)
        if (FigureOf(march, *marching).empty())
            Report(march, *marching, "spineName", "it needs a figure");
}

// Whoever can join the party needs to know his row in the formation, and what he becomes in the other one.
void ContentCheck::CheckParty()
{
    // Ids from the player data, stores and rewards, each kept once however many lists name it.
    // They have to be complete before the units are looked at below. An id without a row in
    // UnitTable passes unnoticed here, since that loop starts from the units.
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
            // Either flag is enough. The finding has to name one column, though setting the other
            // would settle it as well.
            if (!unit->recommendType_Archer && !unit->recommendType_Sword)
                Report("UnitTable", *unit, "recommendType_Sword", "he can join the party and has no row in it");
            if (unit->otherPositionUnitID.empty())
                Report("UnitTable", *unit, "otherPositionUnitID",
                       "he can join the party and has no form for the other row");
        }
}

// A foe enters in one of the stances that he has.
void ContentCheck::CheckSpawns()
{
    for (const auto& spawn : Rows<OriginalGameData_StageSpawnInfo>("StageSpawnInfoTable"))
        for (const std::string& state : spawn->startState)
        {
            // A text that is no member of the enum gives no stance, and is caught before the key
            // is made from it. The key joins foe and stance, so it doesn't help if only another
            // foe has that stance.
            const auto stance = ParseMember<eEnemyState_Type>(state);
            if (!stance || !IsRowOf("EnemyStateTable", OriginalGameData_EnemyState::GetKey(spawn->enemyID, *stance)))
                Report("StageSpawnInfoTable", *spawn, "startState", spawn->enemyID + " has no stance " + state);
        }
}

// What soldiers can be spared by their shields is said in time. A charge is seen, and has its ring.
void ContentCheck::CheckWarnings()
{
    for (const auto& stance : Rows<OriginalGameData_EnemyState>("EnemyStateTable"))
        if (stance->condition_noShield && stance->state != eEnemyState_Type::RUSH && stance->attackReadyText.empty())
            Report("EnemyStateTable", *stance, "attackReadyText", "it strikes without a warning");
    // This rests on the order of the enum: UNIT_ALL and whatever comes after it needs a warning,
    // so a new member has to be put on the right side. The text alone isn't enough, as a delay of
    // 0 would leave no time to read it.
    for (const auto& skill : Rows<OriginalGameData_EnemySkill>("EnemySkillTable"))
        if (skill->targetType >= eEnemySkill_TargetType::UNIT_ALL &&
            (skill->prevViewText.empty() || skill->delayExecuteSkill <= 0))
            Report("EnemySkillTable", *skill, "prevViewText", "it reaches soldiers without a warning");
}

// Nothing is paid for what stores don't trade in, nor by soldiers who have no price in it.
void ContentCheck::CheckStores()
{
    // NONE passes, so a store may leave any of these columns unused. One store can give up to four
    // findings.
    for (const auto& store : Rows<OriginalGameData_Store>("StoreTable"))
        for (const auto& [column, type] :
             {std::pair("enum_costType", store->costType), std::pair("enum_product1", store->product1),
              std::pair("enum_product2", store->product2), std::pair("enum_product3", store->product3)})
            if (type != eCostType::NONE && !FindTraded(type))
                Report("StoreTable", *store, column, "stores don't trade in it");

    // Starts from the soldiers and not from the ids, so a soldier who is named twice in one column
    // is reported once for it. The price is asked in the money of this store: the same soldier can
    // pass in one store and be reported in another.
    for (const auto& store : Rows<OriginalGameData_Store>("StoreTable"))
        for (const auto& [column, soldiers] :
             {std::pair("units", &store->units), std::pair("moreUnits", &store->moreUnits)})
            for (const auto& soldier : Rows<OriginalGameData_Unit>("UnitTable"))
                if (Contains(*soldiers, soldier->id) && PriceOf(*soldier, store->costType) <= 0)
                    Report("StoreTable", *store, column,
                           soldier->id + " would join for nothing: he has no price in its money");
}

// What an upgrade changes is named beside the kind of it.
void ContentCheck::CheckUpgrades()
{
    // Where targetID is looked up. A type that isn't listed is not checked, so a new one whose
    // targets are rows needs an entry here.
    static const std::map<eUpgrade_Type, const char*> kTargets = {{eUpgrade_Type::SKILL, "SkillTable"},
                                                                  {eUpgrade_Type::UNITSKILL, "UnitSkillTable"},
                                                                  {eUpgrade_Type::UNITID, "UnitTable"},
                                                                  {eUpgrade_Type::PROJECTILE, "ProjectileTable"}};
    // Where valueStr is looked up. This goes by the stat and not by the type; with other stats the
    // text is left alone.
    static const std::map<eUpgradeStatName, const char*> kValues = {{eUpgradeStatName::buff, "UnitBuffTable"},
                                                                    {eUpgradeStatName::projectile, "ProjectileTable"}};
    for (const auto& upgrade : Rows<OriginalGameData_Upgrade>("UpgradeTable"))
    {
        // Generic, because the two maps have different enums as keys.
        const auto check = [&](const auto& tablesByKind, auto kind, const char* column, const std::string& id) {
            const auto table = tablesByKind.find(kind);
            if (table != tablesByKind.end() && !IsRowOf(table->second, id))
                ReportMissing("UpgradeTable", *upgrade, column, std::string("row in ") + table->second, id);
        };
        // Target and value are checked apart. A change of type SKILL with the stat projectile has
        // its targetID looked up in SkillTable and its valueStr in ProjectileTable, and can give
        // two findings.
        for (const OriginalGameData_UpgradeData& change : upgrade->upgradeDataList)
        {
            check(kTargets, change.type, "stat_targets", change.targetID);
            check(kValues, change.statName, "stat_values", change.valueStr);
        }
    }
}
