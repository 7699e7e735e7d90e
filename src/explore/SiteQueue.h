#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class PlayData_SiteInArea;
struct SupportArrow;

// What plays at the current site, one after another, and what follows its battles. All of it is saved: it stands in
// Explore(), and is written here.
namespace SiteQueue {

// What comes before the site's own encounter, that one, and what follows; the link of a jump goes before all.
void Build(PlayData_SiteInArea& site, std::string_view linkEncounterID = {});
void Clear();
std::string Take(); // the next, or empty
void ExecuteEncounterInsert(std::string_view id);
void RemoveExecuteEncounterInsert(std::string_view id); // the first of that name
void Append(const std::vector<std::string>& ids);       // after what waits already
void DropEncounters();                                  // the party leaves as it came
std::string TakeBeforeLeaving();                        // the next, or empty

// A battle is followed by what was registered for it, if that names anything for its end. The site's own rewards are
// for its own battle, or for whichever comes where it has none.
void ReserveBattleRewards(const PlayData_SiteInArea& site);
std::string TakeBattleReward(); // what follows the battle that has just ended, or empty
void ForgetRegisteredRewards(); // their battle hasn't come

void PromiseArrows(std::shared_ptr<SupportArrow> volley); // for the next battle; null: none

} // namespace SiteQueue
