#include "runstate/JourneyPhase.h"

bool JourneyPhase::moveAndNoCamping() const
{
    switch (phase)
    {
    case Phase::None:
    case Phase::Over:
        return false;
    case Phase::Orders:
    case Phase::Visit:
        return campIsFading;
    default:
        return true;
    }
}

bool JourneyPhase::mayLeave() const
{
    return phase == Phase::Orders || (phase == Phase::Site && playing == Playing::Store);
}

const std::string& JourneyPhase::playEncounter_NextFrame() const
{
    static const std::string none;
    return playing == Playing::Due ? encounter : none;
}
