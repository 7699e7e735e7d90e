#pragma once

#include <functional>
#include <string>

// What a watched journey has to know again once its game was killed. It lies beside the game, and outlasts it.
class Diary
{
public:
    Diary();
    ~Diary();
    Diary(const Diary&) = delete;

    struct Entry
    {
        std::string counts, breaches;
        bool brokeRules = false; // in any of its lives
        bool isOver = false;     // the journey: there is nothing to go on with
    };
    void Write(const Entry& entry); // whoever is killed meanwhile has written the one before
    Entry Read() const;

private:
    struct Pages;
    Pages* pages;
};

// Plays a journey in a process of its own that is killed now and then, and begun anew, until it comes to its end.
void PlayInManyLives(int seed, const std::function<void(Diary&)>& play);
