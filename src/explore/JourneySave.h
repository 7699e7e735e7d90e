#pragma once

#include <string_view>

struct SavedAllData;

// The journey's part of a saved run, and the way back into it.
namespace JourneySave {

void FillSave(SavedAllData& data); // with what the run state doesn't know

// Puts the saved run in place of the current one; Explore() then says where it goes on. False: the player was told why
// that can't be, the file is kept, and nothing has changed.
bool Load(std::string_view slot);

} // namespace JourneySave
