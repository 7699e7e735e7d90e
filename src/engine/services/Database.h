#pragma once

#include "engine/services/Data.h"
#include "engine/services/Service.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// What to read: one place of the tree, or some of its children by the value of one of theirs.
struct DatabaseQuery
{
    std::string path;
    std::string orderByChild = {};                // none: the whole place, children by name
    std::optional<Data> startAt = {}, endAt = {}; // both included
    int first = 0, last = 0;                      // at most so many from one end; 0: all
};

struct DatabaseReply
{
    Outcome outcome = Outcome::Failed;
    std::string key; // the last name of the path
    Data value;
    std::vector<std::pair<std::string, Data>> children; // in the order asked for; equal ones by name
};

// The client of the ranking database, a tree of values that all players share. Each place is a JSON document: GET, PUT
// and PATCH <address>/scores/ann, to read with ?orderBy=score&startAt=10&endAt=20&first=3 (or last). The settings
// "RankingDatabaseAddress" and "RankingDatabaseKey" name the address and what lets one in; without an address a file of
// this device stands in.
class Database
{
public:
    using Written = std::function<void(Outcome)>;

    // Places are paths: "scores/ann". Names hold none of . # $ [ ] / and no control characters: other paths fail.
    void Set(std::string path, Data value, Written answer = {});
    void Update(std::string path, Data children, Written answer = {}); // replaces these children, leaves the others
    void Read(DatabaseQuery query, std::function<void(const DatabaseReply&)> answer);

    static std::string NewKey(); // for a new child; sorts in the order in which keys were made

    float timeOut = 10;
    ServiceTrouble trouble; // of the stand-in
};

Database& RankingDatabase();
