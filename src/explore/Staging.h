#pragma once

#include "gamedata/RowModel.h"

#include <string>
#include <string_view>

struct OriginalGameData_EncounterDirection;

// Who and what stands at a site, beside the band. An encounter is staged once there, before it begins; what was staged
// last is what stands there. It is saved, and written here.
namespace Staging {

using Direction = TableRow<OriginalGameData_EncounterDirection>;

Direction Due(std::string_view encounterID); // null: there is none, or it was staged already
// Without a row the party just walks in.
void Arrive(const std::string& encounterID, float timeWithRow, float timeWithout);
void Begin(std::string_view encounterID, const Direction& direction, float time); // after others at the site
void ShowSeller(const std::string& storeID); // unless he stands there; a relic's story may have taken his place
void ShowPlace(bool isArrival);              // if the band rests in one
void ShowAgain();                            // after a break
void Forget();

} // namespace Staging
