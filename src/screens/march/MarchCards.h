#pragma once

#include <string>

class HitArea;
class MarchCountry;
class March_Unit;
class Object;
class UIBattleSlot;

inline constexpr const char *kSwordmen = "swordman", *kPeople = "people"; // the battle slots that walk along

// The cards over those who follow the band, with their number. A tap on one tells more of them.
class MarchCards
{
public:
    MarchCards(const MarchCountry& country, Object& view);

    void View(bool shown) const;             // for good
    void ViewAndFoTime(float seconds) const; // then they fade
    // Each over the first of its own, if there is one, never over the other.
    void Follow(const March_Unit* swordman, const March_Unit* villager) const;

private:
    struct Card
    {
        Card(const MarchCountry& country, Object& view, const std::string& battleSlotID);
        void StandOver(const March_Unit* first, float x, const MarchCountry& country) const;

        UIBattleSlot* slot;
        HitArea* touch; // the land is a picture, in which nothing can be touched: the place for the thumb lies over it
    };

    const MarchCountry& country;
    Card swordmen, people;
};
