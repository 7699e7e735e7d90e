#include "runstate/ToldLately.h"

#include "engine/core/Settings.h"
#include "engine/core/Text.h"
#include "runstate/Counting.h"

#include <algorithm>

static constexpr char kNow[] = "toldStories", kBefore[] = "toldStoriesBefore"; // each as "|one|two|"

static bool Holds(const char* key, std::string_view story)
{
    return GameSettings().GetText(key).find(Format("|{0}|", NameKey(story))) != std::string::npos;
}

// A journey that told no more than its beginning is none to remember.
void ToldLately::BeginJourney()
{
    constexpr int kOneStory = 2; // bars
    if (std::ranges::count(GameSettings().GetText(kNow), '|') <= kOneStory)
        return;
    GameSettings().SetText(kBefore, GameSettings().GetText(kNow));
    GameSettings().Delete(kNow);
}

void ToldLately::Note(std::string_view story)
{
    if (!Holds(kNow, story))
        GameSettings().SetText(kNow, GameSettings().GetText(kNow, "|") + NameKey(story) + "|");
}

bool ToldLately::Has(std::string_view story) { return Holds(kBefore, story); }
