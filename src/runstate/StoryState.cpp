#include "runstate/StoryState.h"

StoryState storyState;
