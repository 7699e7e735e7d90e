#pragma once

#include <memory>
#include <string_view>

class Journey;
struct PlayData_Reward;

// Gives what a reward holds, shows it, and goes on when it was read.
class Rewards
{
public:
    explicit Rewards(Journey& journey) : journey(journey) {}

    void GetReward(std::string_view id);
    void EndReward(const std::shared_ptr<PlayData_Reward>& reward);

private:
    void Show(const std::shared_ptr<PlayData_Reward>& reward);

    Journey& journey;
    std::shared_ptr<PlayData_Reward> shown; // until it was read
};
