#pragma once

#include "area/PlayData_Area.h"
#include "engine/core/Host.h"
#include "explore/EncounterHost.h"
#include "explore/Journey.h"
#include "persistence/SaveLoadHelper.h"
#include "runstate/StoryState.h"
#include "runstate/TestRun.h"

// A journey without a window, on a straight road of sites with one side route. What plays is only noted; the test ends
// it.
class Road : public TestRun, public EncounterHost
{
public:
    Road()
    {
        tables.BuiltIn("PlayerDataTable", R"([{"id": "player", "fatigueMax": 20, "warning_Fatigue": 15,
            "fatigue_SiteMove": 3, "nextStage_healRatio": 0.1, "maxChapter": 3, "tweenNextSiteMode": true}])");
        tables.BuiltIn("ChapterTable", R"([{"id": "chapter", "areaIDs": ["area"], "weatherMaxRange": [0]}])");
        tables.BuiltIn("AreaTable", R"([{"id": "area", "rangeLength": [5]}])");
        tables.BuiltIn("SiteTable", R"([{"id": "meadow"}])");
    }
    ~Road() override
    {
        Journey::End();
        SaveLoadHelper::DeleteSave(SaveLoadHelper::kSlot); // its folder goes with the test
    }

    // Sites 0 to 4 of the main route, and site 5, which leaves site 1 upward and comes back at site 3
    Journey& SetOut()
    {
        Start();
        Add("sword", 100);
        Add("Bow", 37);
        ExploreState& now = Explore();
        now.currentChapter = GameDataManager::Instance().GetChapterData("chapter", true);
        now.currentArea = std::make_shared<PlayData_Area>("area");
        PlayData_Area& area = *now.currentArea;
        for (int i = 0; i < 6; ++i)
        {
            auto site = std::make_unique<PlayData_SiteInArea>(
                i < 5 ? eSiteRouteType::MAIN : eSiteRouteType::SUBROUTE_GOAL, nullptr);
            site->SetData("meadow", "@");
            if (i > 0 && i < 5)
            {
                site->prevSite = area.mainRouteSiteList.back();
                site->prevSite->nextSite = site.get();
            }
            if (i < 5)
                area.mainRouteSiteList.push_back(site.get());
            area.allSiteInAreaList.push_back(std::move(site));
        }
        At(5).prevSite = &At(1);
        At(5).nextSite = &At(3);
        At(1).subRoute_Up = &At(5);
        now.currentSite = &At(0);
        return Journey::Begin(*this, nullptr);
    }
    PlayData_SiteInArea& At(int site)
    {
        return *Explore().currentArea->allSiteInAreaList[static_cast<std::size_t>(site)];
    }
    void Wait(float seconds) { host.Step(static_cast<int>(seconds * 60)); }

    // EncounterHost
    void PrepareBattle(const std::string&) override {}
    void StartBattle(const std::string& stageID) override { played.push_back(stageID); }
    bool HasStory(std::string_view id) const override { return id.starts_with("story"); }
    std::string FastPlay(const std::string& id) override { return id; }
    void ShowStory(const std::string& id, const StoryOpening&) override { played.push_back(id); }
    void ShowStoryOfReward(const std::shared_ptr<PlayData_Reward>&) override {}
    void ShowStoryBesideBattle(const std::string&) override {}
    void ShowReward(const std::shared_ptr<PlayData_Reward>&) override {}
    void ShowStore(const std::shared_ptr<PlayData_Store>&) override { ++storesShown; }
    void CloseStore() override {}

    Host host;
    std::vector<std::string> played;
    int storesShown = 0;
};
