#pragma once

struct SavedAllData;

// The journey's part of a saved run.
namespace JourneySave {

void FillSave(SavedAllData& data);
bool Restore(const SavedAllData& data); // false: the tables no longer know it, and nothing has changed

} // namespace JourneySave
