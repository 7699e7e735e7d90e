#include "runstate/StoryState.h"

ShownStoryState storyState;
