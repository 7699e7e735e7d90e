#pragma once

#include <string>
#include <string_view>
#include <vector>

class Journey;

// Which chapter comes, and on which map: its start, its first move, its end.
class Chapters
{
public:
    explicit Chapters(Journey& journey) : journey(journey) {}

    void StartRun(); // chooses the first chapter
    void StartChapter(std::string_view chapter, std::string_view area, bool skipEncounter);
    void MoveChapter(std::string_view chapter, std::string_view area, bool skipEncounter); // chapter empty: drawn
    void NextChapter(std::string_view chapter);
    void EndChapter(bool skipEndSiteStoryEncounter); // with its last story, or with the next chapter
    bool ProcesMoveSiteReady();                      // makes the first move if it is due and nothing plays

    // Those that can be chapter number `chapter`, each overlap group once, in no order.
    static std::vector<std::string> GetAbleChapterList(int chapter);

private:
    Journey& journey;
    bool moveSiteReady = false; // the first move comes when nothing plays any more
    bool skipEncounter = false; // and nothing plays there
};
