#include "battle/GameProcess.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/WidgetTweens.h"
#include "framework/TextInfo.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "runstate/TutorialState.h"
#include "screens/GainColours.h"
#include "screens/ScreenTest.h"
#include "screens/resources/GagueUserProperty.h"
#include "screens/resources/GoodsInfo.h"
#include "screens/resources/LabelCost.h"
#include "screens/resources/LabelUserProperty.h"
#include "screens/resources/OnOffAndHighlightButton.h"

class Resources : public ScreenTest
{
public:
    Resources()
    {
        OpenScene({});
        Explore().phase = Phase::Orders;
    }
    ~Resources() override { Explore() = {}; }

    template <class Display>
    Display& AddDisplay(eCostType type)
    {
        Object* made = Object::Create("display", &Canvas());
        made->Add<Label>().SetText("{0} {1}");
        auto& display = made->Add<Display>();
        if constexpr (requires { display.type; })
            display.type = type;
        return display;
    }
    static std::string Floating(const Component& display)
    {
        const auto* text = display.object->GetInChildren<TextInfo>();
        return text && text->object->IsActive() ? text->label->Text() : "";
    }
    static Colour ColourOf(const Component& display) { return display.object->Get<Widget>()->Tint(); }
};

TEST_F(Resources, FloatUpWhatChanged)
{
    run.SetGold(100);
    auto& gold = AddDisplay<LabelUserProperty>(eCostType::GOLD);
    gold.upAndDownEffect = gold.linkStoryEncounterAndBattleResult = true;
    host.Step();
    EXPECT_EQ(gold.object->Get<Label>()->Text(), "100");
    EXPECT_EQ(Floating(gold), "") << "the first number is no news";

    run.SetGold(150);
    host.Step(30);
    EXPECT_EQ(gold.object->Get<Label>()->Text(), "150");
    EXPECT_EQ(Floating(gold), "[b]+50");
    EXPECT_EQ(ColourOf(gold), kGain);
    host.Step(110);
    EXPECT_EQ(Floating(gold), "");
    EXPECT_EQ(ColourOf(gold), Colour::white);

    Explore().playing = Playing::Story; // it covers the numbers: the change waits
    run.SetGold(30);
    host.Step(500);
    EXPECT_EQ(Floating(gold), "[b]-120");
    Explore().playing = Playing::Nothing;
    host.Step(60);
    EXPECT_EQ(Floating(gold), "");
    EXPECT_EQ(ColourOf(gold), Colour::white);

    Explore().phase = Phase::Over;
    run.SetGold(5);
    host.Step();
    Explore().phase = Phase::Orders;
    host.Step(2);
    EXPECT_EQ(Floating(gold), "") << "another run";

    gold.object->SetActive(false); // a battle covers it, and ends the run
    run.SetGold(90);
    ResourceDisplay::BeginJourney();
    gold.object->SetActive(true);
    host.Step(2);
    EXPECT_EQ(Floating(gold), "") << "one that nobody saw begin";
}

TEST_F(Resources, KeepALongNumberInOneLine)
{
    run.SetGold(13075);
    auto& gold = *AddDisplay<LabelUserProperty>(eCostType::GOLD).object->Get<Label>();
    gold.SetSize({80, 44});
    host.Step();
    EXPECT_EQ(gold.ProcessedText(), "13075");
    EXPECT_FALSE(gold.IsOverfull());
}

TEST_F(Resources, AFatigueBarSlidesAndWarns)
{
    run.SetFatigue(0);
    Object* made = Object::Create("gauge", &Canvas());
    made->SetActive(false);
    auto& gauge = made->Add<GagueUserProperty>();
    auto addSprite = [&] { return &Object::Create("part", made)->Add<Sprite>(); };
    gauge.slider = addSprite();
    gauge.slider2 = addSprite();
    gauge.sprite_sliderBG = addSprite();
    for (int i = 0; i < 5; ++i)
        gauge.levelSpriteList.push_back(addSprite());
    gauge.type = eCostType::FATIGUE;
    gauge.subColor = {1, 0, 0, 1};
    gauge.warning2Color = {0, 0, 1, 1};
    made->SetActive(true);
    host.Step();
    auto marks = [&] {
        std::string shown;
        for (const Sprite* mark : gauge.levelSpriteList)
            shown += mark->object->IsActive() ? '+' : '-';
        return shown;
    };
    EXPECT_EQ(marks(), "+++--");

    const int half = run.fatigueMax / 2;
    run.SetFatigue(half);
    host.Step();
    EXPECT_FLOAT_EQ(gauge.slider2->FillAmount(), static_cast<float>(half) / static_cast<float>(run.fatigueMax));
    EXPECT_EQ(gauge.slider->FillAmount(), 0) << "it follows later";
    EXPECT_EQ(gauge.sprite_sliderBG->Tint(), gauge.subColor);
    host.Step(70);
    EXPECT_EQ(gauge.slider->FillAmount(), gauge.slider2->FillAmount());
    EXPECT_EQ(gauge.sprite_sliderBG->Tint(), Colour::white);

    run.SetFatigue(run.warning_Fatigue());
    host.Step();
    EXPECT_EQ(marks(), "---+-");
    run.SetFatigue(run.fatigueMax);
    host.Step(200);
    EXPECT_EQ(marks(), "----+");
    EXPECT_EQ(gauge.slider->Tint(), gauge.warning2Color);
    run.SetFatigue(0);
    host.Step(200);
    EXPECT_EQ(gauge.slider->Tint(), Colour::white);
}

TEST_F(Resources, PricesTurnRedWhileTheyCantBePaid)
{
    run.SetGold(20);
    auto& cost = AddDisplay<LabelCost>(eCostType::GOLD);
    const auto& label = *cost.object->Get<Label>();
    cost.SetData(eCostType::FATIGUE, 30);
    EXPECT_EQ(label.Text(), "{0} {1}");
    cost.SetData(eCostType::GOLD, 30);
    EXPECT_EQ(label.Text(), "Gold [dd3333]30[-]");
    run.SetGold(30);
    host.Step();
    EXPECT_EQ(label.Text(), "Gold 30");
}

TEST_F(Resources, AButtonFlashesOnceWhenItHasCooledDown)
{
    auto& battle = Object::Create("battle", &Canvas())->Add<GameProcess>();
    battle.SetEnabled(false); // it only has to be there
    battle.currentBattleStagedata = std::make_shared<OriginalGameData_Stage>();
    Object* made = Object::Create("button", &Canvas());
    auto& button = made->Add<OnOffAndHighlightButton>();
    button.invertCheckValue = false;
    button.checkCoolTimeSprite = &made->Add<Sprite>();
    Object* light = Object::Create("flash", made);
    light->SetActive(false);
    auto& flash = light->Add<TweenAlpha>();
    flash.runs = false;
    flash.seconds = 0.2f;
    button.completeCoolTimeTween = &flash;
    std::string seen;
    for (const float fill : {0.9f, 1.0f, 1.0f, 0.5f, 1.0f})
    {
        button.checkCoolTimeSprite->SetFillAmount(fill);
        host.Step(2);
        seen += flash.IsPlaying() ? '*' : '.';
        host.Step(20);
    }
    EXPECT_EQ(seen, ".*..*");
}

TEST_F(Resources, OneTipAtATime)
{
    Object* made = Object::Create("goods", &Canvas());
    auto& goods = made->Add<GoodsInfo>();
    auto addTip = [&] {
        auto& tip = Object::Create("tip", made)->Add<Widget>();
        tip.object->SetActive(false);
        return &tip;
    };
    goods.tweenGold = addTip();
    goods.tweenPotion = addTip();
    auto isShown = [](const Widget* tip) { return tip->object->IsActive(); };
    goods.Onclick_Potion();
    EXPECT_TRUE(isShown(goods.tweenPotion));
    goods.Onclick_Gold();
    EXPECT_TRUE(isShown(goods.tweenGold) && !isShown(goods.tweenPotion));
    goods.Onclick_Gold();
    EXPECT_FALSE(isShown(goods.tweenGold));
    goods.Onclick_Gold();
    host.Step(300);
    EXPECT_FALSE(isShown(goods.tweenGold)) << "it goes by itself";
    Explore().phase = Phase::March;
    goods.Onclick_Gold();
    EXPECT_FALSE(isShown(goods.tweenGold));
}
