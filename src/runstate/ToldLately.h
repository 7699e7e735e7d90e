#pragma once

#include <string_view>

// Which stories were told on this journey and on the one before it. It is kept beside the settings, so that a story can
// wait for a journey before it comes again.
namespace ToldLately {

void BeginJourney();
void Note(std::string_view story);
bool Has(std::string_view story); // on the journey before this one

} // namespace ToldLately
