#pragma once

#include "engine/core/Tween.h"

#include <string>
#include <string_view>
#include <vector>

class Journey;

// Which chapter comes, and on which map: its start, its first move, its end. Where nothing can be drawn nothing
// changes, and the answer is false.
class Chapters
{
public:
    explicit Chapters(Journey& journey) : journey(journey) {}

    bool StartRun();
    bool StartChapter(std::string_view chapterID, std::string_view areaID, bool skipEncounter);
    bool MoveChapter(std::string_view chapterID, std::string_view areaID, bool skipEncounter);
    bool NextChapter(std::string_view chapterID);
    bool EndChapter(bool skipEndSiteStoryEncounter); // with its last story, or with the next chapter
    void WaitForFirstMove(bool skipEncounter);       // also for the player's choice of his first band
    void MakeFirstMove();                            // if it is due and nothing plays

    static bool HasRoadEnded(); // too early, in the journey that is continued. Asked once

    // Those that can be the run's chapter of that number, each overlap group once, shuffled by the rules' dice.
    static std::vector<std::string> GetAbleChapterList(int chapter);

private:
    Journey& journey;
    bool skipFirstEncounter = false;
    TweenHandle firstMove; // until it is due
};
