#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

struct Ending;

// Many journeys by the same kind of player on the same road, as lines of a table.
class Figures
{
public:
    void Add(const Ending& ending);
    static void PrintHead();
    void PrintRow(std::string_view road, std::string_view player) const;

    // How many of a hundred journeys had each of them; of modes how many of a hundred that had them were cleared.
    void PrintChoices() const;

private:
    struct Count
    {
        int journeys = 0, cleared = 0;
    };
    void PrintShares(std::string_view title, const std::vector<std::string>& ids) const;
    void PrintModes() const;
    void PrintPurses() const;
    void PrintShared(std::string_view title, const std::set<std::string>& encounters) const;

    Count all;
    int lostInChapter[4] = {};
    int driven = 0; // journeys with three defeats in a row
    int ordinary = 0, wonByReserves = 0, wonByCharges = 0;
    double minutes = 0, readingMinutes = 0, clearedMinutes = 0, battles = 0, fatigue = 0;
    int reached[4] = {}; // each chapter
    double gold[4] = {}, powder[4] = {}, followers[4] = {};
    std::vector<float> waits;
    std::map<int, std::set<std::string>> hadBySeed;
    std::map<std::string, Count> had;
};
