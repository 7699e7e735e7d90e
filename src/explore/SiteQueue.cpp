#include "explore/SiteQueue.h"

void SiteQueue::Build(PlayData_SiteInArea&, std::string_view) {}
void SiteQueue::Clear() {}
std::string SiteQueue::Take() { return {}; }
void SiteQueue::ExecuteEncounterInsert(std::string_view) {}
void SiteQueue::RemoveExecuteEncounterInsert(std::string_view) {}
