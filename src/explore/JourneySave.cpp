#include "explore/JourneySave.h"

void JourneySave::FillSave(SavedAllData&) {}
bool JourneySave::Restore(const SavedAllData&) { return false; }
