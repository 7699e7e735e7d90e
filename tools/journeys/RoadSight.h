#pragma once

#include "../players/Question.h"

#include <array>
#include <map>
#include <memory>
#include <string>
#include <vector>

class Label;
class PlayData_Area;

// A journey as its player sees it, at one look.
class RoadSight
{
public:
    void Look();

    std::string Who() const;
    std::string How() const;

    using Purse = std::array<int, 4>; // gold, powder, potions, fatigue
    std::vector<const Label*> labels; // that can be read
    std::string unsound;              // a text among them in which something was left out,
    std::string foreign;              // one in another language,
    std::string cramped;              // and one that is longer than its place
    std::string covered;              // the window that asks, where no touch gets at its answers
    std::string broken;               // what the map has named, where something else waits now
    Purse told = {}, given = {};      // since the last look,
    Purse toldAnew = {};              // and if the summaries have begun anew
    std::vector<int> prices = {0};    // one of them was paid besides
    bool keepsPaidSky = true;

private:
    void ReadLabels();
    void CountWhatIsTold();
    void ReadPrices();
    void LookUp();
    void CompareMap();
    void TryToAnswer();

    Purse had = {};
    bool wasInStore = false;
    bool marches = false;
    int relicTurns = 0;
    std::vector<int> openPrices = {0}; // of the answers that are open
    std::map<int, Purse> toldBefore;   // by the summary's object
    std::weak_ptr<PlayData_Area> map;  // that was seen last,
    std::map<int, std::string> named;  // and what waits ahead on it, by the id of its place
    std::map<std::string, bool> read;  // texts that were looked at, and whether they are sound
};

std::span<const Question<RoadSight>> QuestionsOfRoad();
