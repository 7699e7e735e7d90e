#pragma once

class GameProcess;
struct OriginalGameData_PlayerData;

// The wind of a battle rises to a storm and calms again, and carries fire from foe to foe.
class Wind
{
public:
    void Blow(GameProcess& battle); // for a step
    bool IsStrong() const { return mStrongWind; }

private:
    void Change(const OriginalGameData_PlayerData& rules);
    void SpreadFire(GameProcess& battle);

    bool mStrongWind = false;
    float strongWindTimer = 0, fireSpreadTimer = 0;
};
