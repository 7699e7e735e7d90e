#include "battle/GameProcess.h"
#include "battle/hud/UIRelicButton.h"
#include "battle/hud/UISkills2Info.h"
#include "battle/hud/WindowBattleSlotInfo.h"
#include "engine/ui/Label.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Reward.h"
#include "gamedata/OriginalGameData_Skill.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Reward.h"
#include "screens/ResultAllGood.h"
#include "screens/ScreenTest.h"
#include "screens/UnitDetailInfo.h"
#include "screens/WindowBattleResult.h"
#include "screens/WindowNotice_Relic.h"
#include "screens/WindowRelicInfo.h"

// What the tables tell has room where it is shown, and is large enough to be read, in every language.
class Texts : public ScreenTest
{
public:
    void InEachLanguage(const std::function<void()>& show)
    {
        using enum eLanguages;
        for (const eLanguages language : {KOREAN, ENGLISH, JAPANESE, CHINESE_SIMPLIFIED})
        {
            ChangeLanguage(language);
            show();
        }
    }

    static void Check(const Label& label)
    {
        constexpr float kSmallest = 21;
        EXPECT_FALSE(label.IsOverfull()) << label.object->Path() << ": " << label.Text();
        EXPECT_GE(label.ShownFontSize(), kSmallest) << label.object->Path() << ": " << label.Text();
    }
    void CheckScreen()
    {
        host.Step();
        for (const Label* label : FindComponents<Label>())
            if (!label->Text().empty() && TotalAlpha(*label->object) > 0)
                Check(*label);
    }
    static void Check(Label& label, const std::string& text)
    {
        label.SetText(text);
        Check(label);
    }

    const GameDataManager& data = GameDataManager::Instance();
};

TEST_F(Texts, FitIntoWindows)
{
    OpenScene({"WindowBattleSlotInfo", "WindowRelicInfo", "WindowBattleResult", "WindowNotice_Relic"});
    InEachLanguage([this] {
        for (const auto& relic : data.relicList)
        {
            WindowRelicInfo::sInstance->Show_RelicInBattle(relic->id, {}, {});
            WindowNotice_Relic::sInstance->Show(relic->id);
            CheckScreen();
        }
        for (const auto& [id, slot] : data.battleSlotDict)
        {
            WindowBattleSlotInfo::sInstance->Show(id);
            CheckScreen();
        }
        for (const auto& [id, reward] : data.rewardDict)
            if (reward->rewardWindowType != eRewardWindowType{})
            {
                WindowBattleResult::sInstance->Show(std::make_shared<PlayData_Reward>(id));
                CheckScreen();
            }
    });
}

TEST_F(Texts, FitIntoTheSummary)
{
    auto& sum = Add<ResultAllGood>("ResultAllGood");
    UnitDetailInfo& details = Add<UnitDetailInfo>("UnitDetailInfo");
    InEachLanguage([&] {
        for (const auto& relic : data.relicList)
        {
            sum.Reset();
            sum.AddRelic_Good(relic->id);
            CheckScreen();
        }
        for (const auto& [id, slot] : data.battleSlotDict)
        {
            sum.Reset();
            sum.AddBattleSlot(id, -12);
            CheckScreen();
        }
        for (const auto& unit : data.unitList)
        {
            sum.Reset();
            sum.AddUnitInfo_Bad(unit->id, Format(data.GetText("text_aftermath_hurt"), 120));
            details.Show(unit->id);
            CheckScreen();
        }
    });
}

TEST_F(Texts, FitIntoABattle)
{
    auto& battle = Add<GameProcess>("GameProcess");
    auto textOf = [this](const std::string& key) { return data.CheckAndSetLanguageStr(key); };
    InEachLanguage([&] {
        for (const auto& [id, stage] : data.stageDict)
            for (const std::string* wave :
                 {&stage->startText_Wave2, &stage->startText_Wave3, &stage->startText_Wave4, &stage->startText_Wave5})
                Check(*battle.label_NextWave, textOf(*wave));
        for (const auto& relic : data.relicList)
            Check(*battle.battleSlot2aList[0]->label, textOf(relic->textInBattle));
        for (const auto& [id, skill] : data.skillDict)
        {
            Check(*battle.skill2Button1->elementList[0]->label, textOf(skill->name));
            Check(*battle.label_skillReady, Format(data.GetText("text_skill_ready"), textOf(skill->name)));
        }
        std::string names;
        for (std::size_t i = 0; i < 8; ++i)
            names += textOf(data.unitList[i]->name) + ", ";
        Check(*battle.label_Unit0RetreatInfo, Format(data.GetText("text_unit0_retreat"), names));
    });
}
