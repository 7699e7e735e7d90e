#include "AnyFight.h"

#include "FightWatch.h"
#include "RandomHand.h"
#include "app/SingleBattle.h"
#include "battle/GameProcess.h"
#include "enemies/Enemy.h"
#include "engine/core/Engine.h"
#include "engine/sound/Audio.h"
#include "framework/ConsoleManager.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "gamedata/OriginalGameData_Upgrade.h"
#include "runstate/ExploreState.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"

#include <algorithm>
#include <cmath>

static constexpr float kFrame = 0.02f; // one step of the rules

std::uint64_t AnyFight::Seed() const { return std::hash<std::string>{}(stage) + static_cast<std::uint64_t>(seed); }

// The ids of those rows that may be chosen
template <class Table, class Test>
static std::vector<std::string> Ids(const Table& table, Test isMeant)
{
    std::vector<std::string> ids;
    for (const auto& [id, row] : table)
        if (isMeant(*row))
            ids.push_back(id);
    return ids;
}

static const std::string& OneOf(const std::vector<std::string>& ids, Random& random)
{
    return ids[static_cast<std::size_t>(random.Int(0, static_cast<int>(ids.size())))];
}

void AnyFight::Gather(UserDataManager& run)
{
    constexpr int kMost = 8;
    const auto heroes =
        Ids(GameDataManager::Instance().unitDict, [](const auto& row) { return row.useStartSelectUnit; });
    run.unitList.clear();
    for (int left = random.Int(1, kMost + 1); left > 0; --left)
    {
        const auto soldier = run.CreateUnit(OneOf(heroes, random));
        soldier->upgradeLv = random.Int(0, 3) == 0;
        soldier->militiaPos ^= random.Int(0, 5) == 0; // in the other row
        if (random.Int(0, 4) == 0)
            soldier->SetHP(std::max(1, soldier->maxHP() / random.Int(2, 9)));
    }
}

void AnyFight::Equip(UserDataManager& run)
{
    const GameDataManager& tables = GameDataManager::Instance();
    const auto relics = Ids(tables.relicDict, [](const auto& row) { return row.inBattle; });
    std::vector<std::string> upgrades;
    for (const auto& [id, levels] : tables.upgradeDict)
        upgrades.push_back(id);
    for (int left = random.Int(0, 9); left > 0; --left)
        run.AddRelic(OneOf(relics, random), false, false);
    for (int left = random.Int(0, 9); left > 0; --left)
        run.Upgrade(OneOf(upgrades, random), random.Int(1, 4), true, true);
    run.SetPotion(random.Int(0, 6));
    run.SetTotalArrow(random.Int(0, 9));
    for (const char* reserves : {"swordman", "people"})
        run.SetBattleSlotUnitAndCallCount(reserves, random.Int(0, 7));
}

void AnyFight::Open()
{
    constexpr eWeather kWeathers[] = {eWeather::NORMAL, eWeather::RAIN, eWeather::WIND, eWeather::EVIL};
    ConsoleManager::noCheat = true;         // a player has none
    GameSettings().SetInt("autoConfig", 1); // no benchmark
    RuleRandom().Seed(Seed());
    LookRandom().Seed(Seed());
    Explore().weather = kWeathers[random.Int(0, 4)];
    SingleBattle::stageID = stage;
    LoadScene("battle");
    host.Step(1, kFrame);
    if (seed % 3 != 0)
    {
        Gather(Run());
        Equip(Run());
    }
    host.Step(1, kFrame); // the battle begins with the next frame
}

// As a story may promise it. Nobody hides where foes come from behind.
void AnyFight::PromiseArrows() const
{
    constexpr int kOnce = 7; // in so many fights
    if (seed % kOnce == 3 && GameDataManager::Instance().GetStageData(stage, true)->addUserUnitPosX == 0)
        GameProcess::sInstance->RequestSupportArrow("Unit_VolleyArcher", 4, 4);
}

// Raises the shields for a moment as the ring about their button closes.
class ShieldHand
{
public:
    explicit ShieldHand(const ScreenSight& screen) : screen(screen) {}

    void Pass(float seconds)
    {
        constexpr float kMoment = 0.4f;
        using enum eUnitState_Type;
        const bool areUp = screen.battle.onActionUnitType[eUnit_Type::MILITIA] == SHIELD;
        if (screen.battle.pause())
            return;
        sinceOrder += seconds;
        if (areUp ? sinceOrder < kMoment : !screen.HasRingClosed())
            return;
        screen.battle.GiveOrder(eUnit_Type::MILITIA, areUp ? DEFAULT : SHIELD);
        sinceOrder = 0;
    }

private:
    const ScreenSight& screen;
    float sinceOrder = 0; // seconds
};

void AnyFight::Watch(Breaches& breaches, float longest)
{
    constexpr const char* kStaysWon = "A fight that is won stays won";
    const bool givesUp = seed % 4 == 0, parries = seed % 5 == 0;
    std::vector<std::string> leaves;
    if (!givesUp)
        leaves = {"abandon", "retreat", "Retreat"};
    if (parries)
        leaves.push_back("UIUnitInfo"); // orders
    RandomHand hand(Seed(), leaves);
    Open();
    GameProcess& battle = *GameProcess::sInstance;
    FightWatch watch(battle, breaches);
    ShieldHand shield(watch.Screen());
    bool isWon = false, isRetreating = false;
    for (float now = 0; battle.object->IsActive() && now < longest; now += kFrame)
    {
        hand.Pass(host, kFrame);
        if (parries)
            shield.Pass(kFrame);
        host.Step(1, kFrame);
        if (now == 0)
            PromiseArrows();
        breaches.moment = Format("{0} with seed {1}, second {2}", stage, seed, battle.playBatteTime);
        watch.Look(kFrame);
        const bool isClear = !battle.viewEndDirection && !battle.RequestGameOver && battle.playBatteTime > 1 &&
                             std::ranges::none_of(battle.enemyList, [](const Enemy* enemy) { return enemy->hp > 0; });
        if (isWon && battle.isRetreating && !std::exchange(isRetreating, true))
            breaches.Tell(kStaysWon, stage, "the band runs away");
        if (isClear && !std::exchange(isWon, true))
        {
            isRetreating = battle.isRetreating;
            hand.Press(host, "etreat"); // the moment is short: nobody comes upon it by chance
        }
    }
    if (battle.object->IsActive())
        return;
    host.Step(2, kFrame);
    if (std::abs(TimeScale() - 1) > 0.01f)
        breaches.Tell("After a fight time goes at its own pace", stage, Format("pace {0}", TimeScale()));
    if (isWon && Audio::Music() != "victory")
        breaches.Tell(kStaysWon, stage, Format("after \"{0}\" was pressed", hand.LastPress()));
}
