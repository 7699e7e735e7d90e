#pragma once

#include <string>
#include <string_view>

class PlayData_SiteInArea;

// What plays at the current site, one after another. The queue itself is saved: it stands in Explore().
namespace SiteQueue {

// What comes before the site's own encounter, that one, and what follows; the link of a jump goes before all.
void Build(PlayData_SiteInArea& site, std::string_view linkEncounterID = {});
void Clear();
std::string Take(); // the next, or empty
void ExecuteEncounterInsert(std::string_view id);
void RemoveExecuteEncounterInsert(std::string_view id); // the first of that name

} // namespace SiteQueue
