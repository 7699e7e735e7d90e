#pragma once

#include "engine/services/Analytics.h"

#include <string>
#include <string_view>
#include <vector>

// An event of a run while it is put together. Its keys, their order and their spelling are read by others: they stay.
class RunEvent
{
public:
    explicit RunEvent(std::string_view name) : name(name) { paramList.clear(); }

    template <class Value>
    RunEvent& Add(std::string key, Value&& value)
    {
        paramList.emplace_back(std::move(key), std::forward<Value>(value));
        return *this;
    }
    RunEvent& AddReplayCount();  // how many journeys were begun here
    RunEvent& AddReplayCount2(); // and how many got under way
    RunEvent& AddArea();         // chapter and area by id
    enum class UnitName { Name, Id };
    RunEvent& AddPossessions(UnitName by = UnitName::Name); // resources, party, battle slots, upgrades
    RunEvent& AddRelics();
    RunEvent& AddTitles();
    RunEvent& AddModes();
    RunEvent& AddVersion();
    void Send();

    static std::string Upgrades(); // the codes of those bought

private:
    std::string_view name;
    static inline std::vector<AnalyticsParameter> paramList; // used again by each event
};

// "a", "b" as "a,b"
void AddToList(std::string& list, std::string_view entry);
std::string ListOf(const std::vector<std::string>& entries);
