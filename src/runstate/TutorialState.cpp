#include "runstate/TutorialState.h"

TutorialState tutorialState;
