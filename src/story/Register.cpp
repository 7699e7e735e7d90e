/*
 * Ties the two components of stories to the names they are registered under.
 */
#include "story/Register.h"

#include "story/TypewriteLineEffect.h"
#include "story/Window_StoryEncounter.h"

void RegisterStory()
{
    RegisterComponent<TypewriteLineEffect>("TypewriteLineEffect");
    RegisterComponent<Window_StoryEncounter>("Window_StoryEncounter");
}
