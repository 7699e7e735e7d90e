/*
 * Declares what the runstate commands print; ShowNotices alone may change the run it gets.
 */
#pragma once

#include <string_view>

class UserDataManager;

void ShowRun(const UserDataManager& run);
void ShowNotices(UserDataManager& run); // and forgets them
void ShowReward(std::string_view id);
void ShowStore(std::string_view id);
void ShowPlace(std::string_view id);
