#include "explore/Rewards.h"

void Rewards::GetReward(std::string_view) {}
void Rewards::EndReward(const std::shared_ptr<PlayData_Reward>&) {}
