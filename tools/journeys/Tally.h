#pragma once

#include "../players/Question.h"
#include "runstate/RemoveAction.h"
#include "screens/MarchViews.h"

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <utility>

// What has happened on a journey, counted beside the game: by who stood on the field when a fight was over, who is in
// the band and behind it, and where it has come to. At every camp and at the end it is held against what the game
// knows.
class Tally : public MarchWatcher
{
public:
    void Begin(); // the journey has set out
    void Look();
    void TakeBack(); // the game was closed, and goes on from its last save
    std::string Written() const;
    void Read(const std::string& written); // after a kill: what its last save knows is kept

    bool IsKept() const { return hasSave; }
    bool HasNews() const { return now.fights != kept.fights; } // a fight that no save knows of

    std::string Who() const;
    std::string How() const;

    struct Count
    {
        int fights = 0, won = 0, lost = 0, streak = 0, longestStreak = 0; // the first: with those that don't count
        std::map<std::string, int> beaten;                                // foes, by their tag
        std::map<std::string, int> deadFollowers;                         // by battle slot
        std::multiset<std::string> dead, waiting;                         // soldiers: for good, and told to wait
        std::set<std::pair<int, int>> places;                             // chapter and site
        int days = 0, relics = 0;                                         // marches to another site; found on the way
        std::string keepsakeOf;                                           // whose thing is carried along
        bool isGooseEaten = false;
    };
    Count now, kept;
    std::set<std::string> earned;                      // deeds that ask for foes: these stay, whatever is taken back
    std::map<std::string, std::pair<int, bool>> deeds; // those as they were before the journey: foes, and whether done
    int stoodAt = -1;                                  // the site where the band last was
    std::string practice;                              // what a fight that doesn't count has cost, or told of
    std::string mourned;                               // a story about the dead that came though nobody is
    bool sawGoose = false;                             // after it was eaten
    bool areLessonsOver = false; // skipped, or a fight was won after them; also for who goes back to a save before it

private:
    void March_RemoveAction(eRemoveAction how) override { leaving = how; }
    void Request_EndBattle(const std::string& stageID, bool win) override;

    void NoteFight(bool won);
    void NoteFoes();
    std::map<std::string, int> FollowersGone(); // since the last look
    void NoteFollowers(bool counts);
    void NoteLeavers();
    void NoteBand(bool inFight);
    void NotePlace();
    void NoteRelics();
    void NoteStory();
    void NoteGoose();
    void NoteSave();

    std::map<int, std::pair<std::string, int>> band; // soldiers at the last look: who, and their health
    std::map<std::string, int> followers;            // and who came behind them
    std::map<std::string, int> relics;
    std::map<std::string, std::string> met; // in this fight: great foes by their tag
    std::string story;
    eRemoveAction leaving{};
    int day = -1, chapter = 0, cruel = 0;
    bool marches = false, hasThing = false, hasSave = false, isMealOver = false;
    std::filesystem::file_time_type savedAt{};
};

std::span<const Question<Tally>> QuestionsOfTally();
