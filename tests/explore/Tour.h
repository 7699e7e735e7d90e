#pragma once

#include "Road.h"
#include "engine/core/Tween.h"
#include "runstate/PlayData_Reward.h"

#include <gtest/gtest.h>

// A journey of short chapters that plays by itself: stories and rewards end a frame later, after what they ask for.
class Tour : public Road
{
public:
    Tour()
    {
        tables.BuiltIn("ChapterTable", R"([
            {"id": "one", "ableChapterRange": [1], "areaIDs": ["moor"], "weatherMaxRange": [0]},
            {"id": "two", "ableChapterRange": [2], "areaIDs": ["wood"], "weatherMaxRange": [0]}])");
        tables.BuiltIn("AreaTable", R"([
            {"id": "moor", "rangeLength": [2], "startSite": "gate", "endSiteIDs": ["inn"],
             "backupMainRouteSites": ["inn"], "backupSubRouteSites": ["inn"]},
            {"id": "wood", "rangeLength": [2], "startSite": "edge", "endSiteIDs": ["inn"],
             "backupMainRouteSites": ["inn"], "backupSubRouteSites": ["inn"]}])");
        tables.BuiltIn("SiteTable", R"([{"id": "gate", "encounterIDs": ["story_gate"]},
            {"id": "edge", "encounterIDs": ["story_edge"]}, {"id": "inn", "encounterIDs": ["story_inn"]}])");
        tables.BuiltIn("RewardTable", R"([{"id": "map", "goNextChapter": ["two"]}])");
    }
    Journey& Begin()
    {
        Start();
        Add("sword", 100);
        Add("Bow", 37);
        Journey& journey = Journey::Begin(*this, nullptr);
        EXPECT_TRUE(journey.StartRun());
        return journey;
    }
    // A journey in which nothing can happen any more would hold the player for ever.
    void Wait(float seconds)
    {
        for (int frame = 0; frame < static_cast<int>(seconds * 50); ++frame)
        {
            host.Step();
            ASSERT_FALSE(Journey::sInstance && Journey::sInstance->IsStuck());
        }
    }
    void ShowStory(const std::string& id, const StoryOpening&) override
    {
        played.push_back(id);
        DelayedCall(0,
                    [this, id] {
                        if (auto asked = std::exchange(asks[id], {}))
                            asked();
                        Journey::sInstance->EndSite();
                    },
                    {.owner = Journey::sInstance->object});
    }
    void ShowReward(const std::shared_ptr<PlayData_Reward>& reward) override
    {
        DelayedCall(0, [reward] { Journey::sInstance->EndReward(reward); }, {.owner = Journey::sInstance->object});
    }

    std::map<std::string, std::function<void()>> asks; // what a story does before it ends
};
