#pragma once

#include <string>

class Host;
struct Arguments;
struct Habit;

// Lets players of one habit each fight the ordinary stages, all with the same bands: those of journeys that come to the
// stage's chapter. Tells which habit is worth how much, and where.
class Habits
{
public:
    static void Prepare();                         // before the workers, who share the result
    static bool Print(const Arguments& arguments); // false: there is nothing of that name

    explicit Habits(const Arguments& arguments) : arguments(arguments) {}

    // While a fight runs, the journey's how manieth: once in each chapter. False: this journey has nothing more to
    // tell.
    bool Measure(Host& host, int fight);

    struct Sum; // of the fights of one habit at one stage

private:
    void FightInACopy(Host& host, const std::string& stage, const Habit& habit, Sum& sum) const;

    const Arguments& arguments;
    int last = 0, chapter = 0, fights = 0; // the last fight, its chapter, the fights there
};
