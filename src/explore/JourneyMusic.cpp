#include "explore/JourneyMusic.h"

#include "battle/GameProcess.h"
#include "engine/core/Clock.h"
#include "engine/sound/Audio.h"
#include "framework/SoundManager.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/ExploreState.h"
#include "runstate/RowValues.h"

#include <algorithm>

static bool IsResting(Phase phase) { return phase == Phase::Camp || phase == Phase::Orders || phase == Phase::Visit; }

std::string_view JourneyMusic::Choose()
{
    const ExploreState& now = Explore();
    const bool isFighting = now.playing == Playing::Battle;
    if (std::exchange(wasFighting, isFighting) && !isFighting)
        return now.winSite ? "victory" : "defeat";
    const std::string_view played = Audio::Music();
    if (isFighting) // an ordinary battle keeps the music of the road, a little lower
        return GameProcess::MusicOf(*OrEmptyRow(GameDataManager::Instance().GetStageData(now.encounter, false)));
    if (played == "victory" || played == "defeat")
        return played;
    return IsResting(now.phase) ? "camp" : "bgm";
}

void JourneyMusic::Update()
{
    constexpr float kInBattle = 0.6f, kFalls = 0.2f, kRises = 0.33f; // volumes, and their change in a second
    if (Explore().gameOver())
        return;
    SoundManager& sounds = SoundManager::instance();
    const std::string_view wanted = Choose();
    if (Audio::Music() != wanted)
        sounds.PlayBGM(wanted);
    const float volume = sounds.bgmVolumeInGame();
    const float goal = wasFighting && wanted == "bgm" ? kInBattle : 1;
    if (volume != goal)
        sounds.SetBgmVolumeInGame(volume > goal ? std::max(volume - kFalls * DeltaTime(), goal)
                                                : std::min(volume + kRises * DeltaTime(), goal));
}

void JourneyMusic::OnDestroy() { SoundManager::instance().SetBgmVolumeInGame(1); }
