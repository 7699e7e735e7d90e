#pragma once

#include "../players/BattlePlayer.h"

#include <cstddef>
#include <set>
#include <string>
#include <vector>

class Object;
class PlayData_SiteInArea;

// Who leads a journey in the player's place, through the same windows and orders.
class Traveller
{
public:
    enum class Kind {
        Random,
        Careful,
        Slow,  // careful, too, but looks up only every three seconds in a fight
        Timid, // careful, too, but leaves every fight by the button
        Greedy
    };
    static constexpr int kFramesBetweenActs = 25; // half a second

    explicit Traveller(Kind kind) : kind(kind) {}

    void Act();             // answers what is open, or gives the next order
    bool WatchesTheFight(); // the random look up every ten seconds or so
    BattlePlayer::Manner FightsBy() const;
    float SecondsOfThought() const { return thought; } // that a person would have read and decided until now
    bool Reads() const { return reads; }               // something is open that he answers
    int Decisions() const { return decisions; }        // until now: answers, purchases, ways

    static std::vector<const Object*> Asking();  // the open windows that want an answer
    static bool IsInReach(const Object& object); // a touch gets at something in it

private:
    bool IsCareful() const { return kind != Kind::Random && kind != Kind::Greedy; }
    bool AnswerWindows();
    void Consider(const Object& window, std::size_t choices = 2);
    void ChooseInStory();
    void ChooseBand(); // where a journey brings none
    void ChooseWhoLeaves();
    void WorkInForge();
    bool UseRelic();
    void CareForParty();
    void LineUp();
    bool VisitPlace();

    // In a store. The careful rest before they hire and keep gold for potions; the greedy spend all on soldiers.
    void Shop();
    void BuyGoods();
    void Rest();
    void Hire();
    PlayData_SiteInArea* ChooseWay() const;

    Kind kind;
    int looks = 0; // at a fight
    float thought = 0;
    bool reads = false;
    int decisions = 0;
    std::string read;                 // the last text
    int visitedAt = -1;               // the place whose doors were tried
    int door = 0;                     // the next one there
    int relicsUsedAt = -1;            // the place where he last looked for one,
    std::set<std::string> usedRelics; // and those that he used there
    std::vector<std::size_t> likings; // the upgrades in the order in which he wants them
};
