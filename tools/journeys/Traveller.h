#pragma once

#include <string>

class PlayData_SiteInArea;

// Who leads a journey in the player's place, through the same windows and orders.
class Traveller
{
public:
    enum class Kind { Random, Careful, Greedy };
    explicit Traveller(Kind kind) : kind(kind) {}

    void Act();                   // answers what is open, or gives the next order
    bool WatchesTheFight() const; // the random look up every ten seconds or so

private:
    bool AnswerWindows();
    void ChooseInStory() const;
    void ChooseWhoLeaves();
    void WorkInForge();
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
    int visitedAt = -1; // the place whose doors were tried
    int door = 0;       // the next one there
};
