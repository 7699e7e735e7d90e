/*
 * Fills a place's four buttons from its row and lets a single button be rewritten later. Button
 * gathers the separate saved fields of one button into references, so SetButton writes straight
 * into the record that GetSavedData returns. Making a place from an id draws its encounters and
 * takes registered ones from the run; making it from a saved record keeps what was drawn and just
 * looks the row up again.
 */
#include "runstate/PlayData_Place.h"

#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Place.h"
#include "runstate/Pick.h"
#include "runstate/RowValues.h"
#include "runstate/UserDataManager.h"

using Texts = std::vector<std::string>;

// The array is read without a check, so idx must be from 1 to 4. The returned copy still refers to
// this object's fields and must not outlive it.
PlaceButton PlayData_Place::Button(int idx)
{
    PlaceButton buttons[] = {
        {button1Text, button1Image, button1EncounterID, button1_beforeEncounterList},
        {button2Text, button2Image, button2EncounterID, button2_beforeEncounterList},
        {button3Text, button3Image, button3EncounterID, button3_beforeEncounterList},
        {button4Text, button4Image, button4EncounterID, button4_beforeEncounterList},
    };
    return buttons[idx - 1];
}

// The button comes by value, but its members are references, so the assignments reach the place
// itself.
static void SetButton(PlaceButton button, std::string_view text, std::string_view image, std::string_view encounter,
                      Texts before)
{
    button.text = text;
    button.image = image;
    button.encounterID = encounter;
    button.beforeEncounterList = std::move(before);
}

// What was registered for these locations comes here and nowhere else; the row's own story follows.
static Texts TakeEncountersBefore(const Texts& locations, const std::string& story)
{
    Texts encounters;
    for (const std::string& location : locations)
        encounters.push_back(Run().TakeRegisterEncounter(location));
    encounters.push_back(story);
    // Empty strings from a location or from a row without a story are dropped: "", "e5" and ""
    // leave just "e5".
    std::erase(encounters, "");
    return encounters;
}

PlayData_Place::PlayData_Place(std::string_view id)
    : originalGameData(OrEmptyRow(GameDataManager::Instance().GetPlaceData(id, true)))
{
    originalGameDataID = id;
    auto set = [&](int idx, const std::string& text, const std::string& image, const Texts& encounters,
                   const Texts& locations, const std::string& story) {
        // Drawn first because the text depends on it: without an encounter the text stays empty,
        // while the image is set and the registered encounters are taken all the same.
        std::string encounter = Pick(encounters);
        SetButton(Button(idx), encounter.empty() ? "" : text, image, encounter, TakeEncountersBefore(locations, story));
    };
    const OriginalGameData_Place& row = *originalGameData;
    set(1, row.button1text, row.button1Image, row.button1encounters, row.button1_excute_RegisterEncounter_before,
        row.button1_before_storyEncounter);
    set(2, row.button2text, row.button2Image, row.button2encounters, row.button2_excute_RegisterEncounter_before,
        row.button2_before_storyEncounter);
    set(3, row.button3text, row.button3Image, row.button3encounters, row.button3_excute_RegisterEncounter_before,
        row.button3_before_storyEncounter);
    set(4, row.button4text, row.button4Image, row.button4encounters, row.button4_excute_RegisterEncounter_before,
        row.button4_before_storyEncounter);
}

// The base is copied first, so originalGameDataID already holds the saved id when the row is
// looked up.
PlayData_Place::PlayData_Place(const Saved_PlayData_Place& data)
    : Saved_PlayData_Place(data),
      originalGameData(OrEmptyRow(GameDataManager::Instance().GetPlaceData(originalGameDataID, true)))
{}

void PlayData_Place::SetButtonInfo(int idx, std::string_view text, std::string_view buttonimage,
                                   std::string_view encounter, std::string_view beforeEncounter)
{
    // Other numbers are ignored, which keeps Button within its array. An empty beforeEncounter
    // gives an empty list, not a list with one empty entry.
    if (idx >= 1 && idx <= 4)
        SetButton(Button(idx), text, buttonimage, encounter,
                  beforeEncounter.empty() ? Texts{} : Texts{std::string(beforeEncounter)});
}
