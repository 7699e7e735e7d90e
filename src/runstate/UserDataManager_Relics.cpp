#include "runstate/UserDataManager.h"

bool UserDataManager::IsUnlockRelic(std::string_view) { return false; }
bool UserDataManager::AbleGetRelic(std::string_view, bool) const { return false; }
bool UserDataManager::AddRelic(std::string_view, bool, bool) { return false; }
bool UserDataManager::RemoveRelic(std::string_view) { return false; }
bool UserDataManager::UseRelic(std::string_view) { return false; }
bool UserDataManager::GetNewRelic() const { return false; }
bool UserDataManager::GetRecommandRelic() const { return false; }
int UserDataManager::GetAllRelicCount(bool) const { return 0; }
