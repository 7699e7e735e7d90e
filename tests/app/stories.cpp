// Every story of the game is told to each of its ends, in every language.

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "gamedata/OriginalGameData_DynamicCallStoryEncounter.h"
#include "gamedata/OriginalGameData_Place.h"
#include "gamedata/OriginalGameData_Reward.h"
#include "gamedata/OriginalGameData_Site.h"
#include "gamedata/StoryFiles.h"
#include "runstate/StoryState.h"
#include "screens/ResultAllGood.h"
#include "screens/ScreenTest.h"
#include "story/Window_StoryEncounter.h"

#include <gtest/gtest.h>

#include <regex>
#include <set>

namespace {

class StoriesTest : public ScreenTest
{
protected:
    explicit StoriesTest(eLanguages language)
    {
        ChangeLanguage(language);
        GameDataManager::Instance().AllLoadGameDataTable(true);
        OpenScene({"Window_StoryEncounter"});
        window = Window_StoryEncounter::sInstance;
        const std::vector<StorySource::File> files =
            ReadStoryFiles(GameDataManager::Instance().storyEncounterFileName());
        for (const StorySource::File& file : files)
        {
            Find(file.text, R"(\n== (\w+))", knots);
            Find(file.text, R"re((?:On|Add)Tag\("(\w+)")re", tags);
        }
    }

    static void Find(const std::string& text, const char* pattern, std::set<std::string>& found)
    {
        const std::regex expression(pattern);
        for (std::sregex_iterator at(text.begin(), text.end(), expression), end; at != end; ++at)
            found.insert((*at)[1]);
    }

    // The journey, as far as a story asks for it.
    void EndSite() override { isOver = true; }
    void GameClear() override
    {
        EXPECT_TRUE(run.IsOnTag("GAMECLEAR")) << "scores, deeds and game modes go by it";
        isOver = true;
    }
    void OnClickNext(bool) override {}
    void PlayEncounter(std::string_view id) override
    {
        next = id;
        isOver = true;
    }

    virtual void PrepareBand() {}

    void Begin(const std::string& knot, bool isRich)
    {
        run.Init();
        RuleRandom().Seed(7);
        window->ResetRun();
        run.SetGold(isRich ? 500 : 0);
        run.SetPowder(isRich ? 500 : 0);
        run.SetPotion(isRich ? 9 : 0);
        run.SetFatigue(isRich ? 0 : run.fatigueMax);
        if (isRich)
            for (const std::string& tag : tags)
                run.OnTag(tag);
        PrepareBand();
        isOver = false;
        next.clear();
        window->Show(knot, {});
        Settle();
    }
    // Waits until the passage stands, also one that comes by itself.
    void Settle()
    {
        do
            host.Step(1);
        while (!isOver && window->IsWaitViewButtonAndNextKnot_Time());
    }
    void Click(std::size_t button)
    {
        window->OnClickButton(button);
        host.Step(8, 0.1f); // the button lights up first
        Settle();
    }

    static constexpr float kFeet = 182; // of those who stand by the road
    float TopOfPage() const
    {
        float top = 0;
        for (const Sprite* part : {window->sprite_TextBG, window->sprite_infoUnitName})
            if (part->object->IsActive())
                top = std::max(top, part->object->ToWorld(Vec2{0, part->Size().y / 2}).y);
        return top;
    }

    virtual void CheckLooks(const std::string& where)
    {
        const Label& text = window->IsOverMap() ? *window->label_content2 : *window->label_content;
        std::size_t shown = 0;
        for (std::size_t i = 0; i < window->label_buttons.size(); ++i)
        {
            const Label& label = *window->label_buttons[i];
            if (!window->sprite_buttonBGs[i]->object->IsActiveSelf())
                continue;
            ++shown;
            EXPECT_EQ(label.Text().find('<'), std::string::npos) << where << ": " << label.Text();
            EXPECT_LE(label.PrintedHeight(), 85) << where << ": " << label.Text();
            EXPECT_LE(window->sprite_buttonBGs[i]->Size().x, 800) << where << ": " << label.Text();
        }
        EXPECT_LE(TopOfPage(), kFeet) << where << ": " << text.Text();
        const int room = window->IsOverMap() ? 4 : shown > 2 ? 6 : 8;
        EXPECT_LE(text.LineCount(), room) << where << ": " << text.Text();
        EXPECT_EQ(text.Text().find('<'), std::string::npos) << where << ": " << text.Text();
    }

    // Each choice of each passage once. From a new passage he goes on with one; for the others he begins again.
    void TellAll(const std::string& encounter, bool isRich)
    {
        const std::string where = encounter + (isRich ? " (rich)" : "");
        std::set<std::string> taken;
        std::vector<std::vector<std::size_t>> ways{{}};
        const auto nextWay = [&] {
            std::vector<std::size_t> way = std::move(ways.back());
            ways.pop_back();
            return way;
        };
        while (!ways.empty())
        {
            std::vector<std::size_t> way = nextWay();
            Begin(encounter, isRich);
            for (std::size_t choice : way)
                if (!isOver)
                    Click(choice);
            while (!isOver)
            {
                CheckLooks(where);
                const std::vector<std::size_t> open = window->OpenChoices();
                EXPECT_FALSE(open.empty() && !window->sprite_ScreenButton->IsActive()) << where << " can't be left";
                const std::size_t waiting = ways.size();
                for (std::size_t choice : open)
                    if (taken.insert(window->label_content->Text() + "|" + std::to_string(choice)).second)
                    {
                        ways.push_back(way);
                        ways.back().push_back(choice);
                    }
                if (ways.size() == waiting)
                    break;
                way = nextWay();
                Click(way.back());
            }
        }
    }

    void TellEach()
    {
        std::vector<std::string> faults;
        SetLogListener([&](LogLevel level, std::string_view line) {
            if (level == LogLevel::Error)
                faults.emplace_back(line);
        });
        ASSERT_GT(knots.size(), 100u);
        for (const std::string& knot : knots)
            if (knot != "InitKnot")
                for (bool isRich : {false, true})
                {
                    TellAll(knot, isRich);
                    for (const std::string& fault : std::exchange(faults, {}))
                        ADD_FAILURE() << knot << ": " << fault;
                }
        SetLogListener(nullptr);
    }

    Window_StoryEncounter* window = nullptr;
    std::set<std::string> knots, tags;
    bool isOver = false;
    std::string next;
};

template <eLanguages language>
struct StoriesIn : StoriesTest
{
    StoriesIn() : StoriesTest(language) {}
};

// A suite for each language: they run at the same time.
using KoreanStories = StoriesIn<eLanguages::KOREAN>;
using EnglishStories = StoriesIn<eLanguages::ENGLISH>;
using JapaneseStories = StoriesIn<eLanguages::JAPANESE>;
using ChineseStories = StoriesIn<eLanguages::CHINESE_SIMPLIFIED>;
TEST_F(KoreanStories, AreToldToEachOfTheirEnds) { TellEach(); }
TEST_F(EnglishStories, AreToldToEachOfTheirEnds) { TellEach(); }
TEST_F(JapaneseStories, AreToldToEachOfTheirEnds) { TellEach(); }
TEST_F(ChineseStories, AreToldToEachOfTheirEnds) { TellEach(); }

// Lost fights in a row cost more and more, so whatever follows a fight, on the road or in a story, counts on or anew.
TEST_F(EnglishStories, KnowHowManyFightsWereLostInARow)
{
    std::set<std::string> won, lost;
    for (const auto& [id, site] : GameDataManager::Instance().siteDict)
    {
        won.insert(site->successEncounters.begin(), site->successEncounters.end());
        lost.insert(site->failEncounters.begin(), site->failEncounters.end());
    }
    for (const StorySource::File& file : ReadStoryFiles(GameDataManager::Instance().storyEncounterFileName()))
    {
        Find(file.text, R"re(RegisterBattleReward\("(\w+)")re", won);
        Find(file.text, R"re(RegisterBattleReward\("\w+", ?"(\w+)")re", lost);
    }
    ASSERT_GT(won.size(), 40u);
    const auto countAfter = [this](const std::string& end) {
        constexpr const char* kCount = "lost_in_a_row";
        Begin(knots.contains(end) ? end : "way_back", true); // who is rich has lost one before
        const auto reward = GameDataManager::Instance().GetRewardData(end, false);
        return run.GetTagCount(kCount) +
               (reward ? std::ranges::count(reward->AddTags, kCount) - std::ranges::count(reward->OffTags, kCount) : 0);
    };
    for (const std::string& end : won)
        EXPECT_EQ(countAfter(end), 0) << end;
    for (const std::string& end : lost)
        EXPECT_EQ(countAfter(end), 2) << end;
}

class MetStories : public EnglishStories
{
protected:
    // Whole, as the tables call them
    std::set<std::string> Met(bool alsoOnConditions) const
    {
        std::set<std::string> met;
        const GameDataManager& data = GameDataManager::Instance();
        auto add = [&](const std::vector<std::string>& encounters) {
            for (const std::string& encounter : encounters)
                if (knots.contains(encounter))
                    met.insert(encounter);
        };
        for (const auto& [id, site] : data.siteDict)
            add(site->encounterIDs);
        for (const auto& [id, place] : data.placeDict)
            for (const auto* door : {&place->button1encounters, &place->button2encounters, &place->button3encounters,
                                     &place->button4encounters})
                add(*door);
        for (const auto& [id, call] : data.dynamicCallStoryEncounterDict)
            if (alsoOnConditions || call->condition_HasTags.empty())
                add({call->encounterID});
        return met;
    }
};

// Nobody is named and nothing is asked of anybody where all have fallen.
class FallenBandTest : public MetStories
{
protected:
    void PrepareBand() override
    {
        for (const auto& unit : run.unitList)
            unit->SetHP(0);
    }
    void CheckLooks(const std::string& where) override
    {
        static const std::regex withoutName("(^|\\n) |  |“”|“[,.?]|: ?\\.|: ?”");
        std::string shown = window->label_content->Text() + "\n" + window->label_content2->Text();
        for (std::size_t choice : window->OpenChoices())
            shown += "\n" + window->label_buttons[choice]->Text();
        EXPECT_FALSE(std::regex_search(shown, withoutName)) << where << ": " << shown;
    }
};

TEST_F(FallenBandTest, IsAskedForNobody)
{
    const std::set<std::string> met = Met(false); // others are called only while somebody can stand
    ASSERT_GT(met.size(), 100u);
    for (const std::string& encounter : met)
        TellAll(encounter, true);
}

// Who finds no room leaves something else.
class FullMilitiaTest : public MetStories
{
protected:
    void PrepareBand() override
    {
        run.SetBattleSlotUnitAndCallCount("swordman", kNoLimit);
        run.SetFatigue(run.fatigueMax / 2);
    }
    void CheckLooks(const std::string& where) override
    {
        if (!window->resultAllGood->label_systemmsg->object->IsActive())
            return;
        const auto isGain = [](const Label* label) { return label->object->GetInParents<ResultAllGood>() != nullptr; };
        EXPECT_GT(std::ranges::count_if(FindComponents<Label>(), isGain), 1)
            << where << ": " << window->label_content->Text();
        ++timesFull;
    }
    int timesFull = 0;
};

TEST_F(FullMilitiaTest, IsNotAllThatAStoryHasToSay)
{
    for (const std::string& encounter : Met(true))
        TellAll(encounter, true);
    EXPECT_GT(timesFull, 0);
}

} // namespace
