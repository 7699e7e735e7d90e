#pragma once

#include "runstate/PlayData_Store.h"
#include "runstate/RunValues.h"
#include "screens/ScreenTest.h"

#include <functional>

// The screens of a stop over a run. The test stands in for the journey; it answers questions when it likes, also twice.
class StopTest : public ScreenTest
{
public:
    void Show_YesNo(const std::string& text, std::function<void()> yes) override
    {
        told.push_back(text);
        answer = std::move(yes);
    }
    void PlayEncounter(std::string_view id) override { told.push_back("PlayEncounter " + std::string(id)); }
    void PlayEncounter_OnlyPlace(const std::vector<std::string>& before, std::string_view id) override
    {
        told.push_back("Door " + std::string(id) + (before.empty() ? "" : " after " + before.front()));
    }
    void OnclickMenu_Default() override { told.push_back("OnclickMenu_Default"); }
    void EndSite() override { told.push_back("EndSite"); }

    std::vector<std::string> Told() { return std::exchange(told, {}); }
    void YesTwice()
    {
        const std::function<void()> yes = std::exchange(answer, {});
        ASSERT_TRUE(yes);
        yes();
        yes();
    }
    std::vector<int> Band() const // by unique id
    {
        std::vector<int> ids;
        for (const auto& unit : run.unitList)
            ids.push_back(unit->uniqueID);
        return ids;
    }
    void Recruit(std::initializer_list<const char*> units)
    {
        for (const char* unit : units)
            run.CreateUnit(unit);
    }

    std::function<void()> answer;
};
