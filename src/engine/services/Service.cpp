#include "engine/services/Service.h"

#include "engine/core/Component.h"
#include "engine/core/Engine.h"

static Routine coAnswerLater(float seconds, Outcome outcome, std::function<void(Outcome)> answer)
{
    if (seconds > 0)
        co_await RealSeconds(seconds);
    else
        co_await NextFrame();
    answer(outcome);
}

void AnswerLater(ServiceTrouble trouble, float timeOut, std::function<void(Outcome)> answer)
{
    Outcome outcome = trouble.fails ? Outcome::Failed : Outcome::Done;
    // With a time-out of 30, a delay of 40 becomes 30 and TimedOut, even if fails is set.
    if (trouble.silent || trouble.delay > timeOut)
    {
        trouble.delay = timeOut;
        outcome = Outcome::TimedOut;
    }
    AlwaysActive().StartRoutine(coAnswerLater(trouble.delay, outcome, std::move(answer)));
}
