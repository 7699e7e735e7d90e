#pragma once

#include "gamedata/RowModel.h"
#include "runstate/SavedRecord.h"

struct OriginalGameData_Place;

// Up to four buttons: a text, a picture (without one the button isn't there), an encounter and what plays before it.
struct Saved_PlayData_Place
{
    std::string originalGameDataID;
    std::string button1Text, button2Text, button3Text, button4Text;
    std::string button1Image, button2Image, button3Image, button4Image;
    std::string button1EncounterID, button2EncounterID, button3EncounterID, button4EncounterID;
    std::vector<std::string> button1_beforeEncounterList, button2_beforeEncounterList, button3_beforeEncounterList,
        button4_beforeEncounterList;
    std::string DevCreateDate = SavedRecordDate();

    void ListFields(Fields& fields);
};

// One of them.
struct PlaceButton
{
    std::string &text, &image, &encounterID;
    std::vector<std::string>& beforeEncounterList;
};

// The place of a site. Making one takes the encounters that were registered for its buttons.
struct PlayData_Place : Saved_PlayData_Place
{
    explicit PlayData_Place(std::string_view id);
    explicit PlayData_Place(const Saved_PlayData_Place& data);

    void SetButtonInfo(int idx, std::string_view text, std::string_view buttonimage, std::string_view encounter,
                       std::string_view beforeEncounter); // idx from 1 to 4
    PlaceButton Button(int idx);                          // from 1 to 4
    const Saved_PlayData_Place& GetSavedData() const { return *this; }

    TableRow<OriginalGameData_Place> originalGameData; // never null
};
