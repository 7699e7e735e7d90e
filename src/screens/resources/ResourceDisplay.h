#pragma once

#include "engine/core/Component.h"
#include "gamedata/CostType.h"

#include <limits>
#include <optional>

template <class T>
class TypeBuilder;

// One resource of the run, as its displays see it.
struct ResourceLevel
{
    enum class Warning { None, Low, Out }; // of what the party uses up; of fatigue: high, and as high as it gets

    int value = 0, most = 0;
    int warnsAt = kNever;
    Warning warning = Warning::None;

    static constexpr int kNever = std::numeric_limits<int>::max();
    static std::optional<ResourceLevel> Of(eCostType type); // none for what nobody displays
};

// Watches a resource. It holds still while a run starts and once it is over: what it then finds is no change.
class ResourceDisplay : public Component
{
public:
    static void BeginJourney() { ++journey; } // also for those that nobody sees at that moment

    eCostType type = eCostType::NONE;
    bool warningView = true;
    bool linkStoryEncounterAndBattleResult = false; // changes stay in sight until the story or the battle's result ends

    void Update() override;

protected:
    virtual void ShowFirst() = 0;
    virtual void ShowChange(int before) = 0;
    virtual void ShowSame() = 0;

    bool IsHeld() const;
    template <class T>
    static void DescribeInto(TypeBuilder<T>& type)
    {
        type.Field("type", &ResourceDisplay::type);
        type.Field("warningView", &ResourceDisplay::warningView);
        type.Field("linkStoryEncounterAndBattleResult", &ResourceDisplay::linkStoryEncounterAndBattleResult);
    }

    ResourceLevel level;

private:
    static inline int journey = 0;
    int shownJourney = -1; // none
};
