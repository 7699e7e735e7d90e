/*
 * Puts the texts of the game tables into the windows and screens that show them, in four
 * languages, and checks that none overflows its label or shrinks too far. InEachLanguage switches
 * the language and runs a test's own loop over the table rows; the loop opens a screen with one
 * row, and CheckScreen looks at the labels in view. For a battle the texts go straight into the
 * labels instead. The screens live on from row to row, so each pass sets up what it shows.
 */
#include "area/PlayData_SiteInArea.h"
#include "battle/GameProcess.h"
#include "battle/hud/UIRelicButton.h"
#include "battle/hud/UISkills2Info.h"
#include "battle/hud/WindowBattleSlotInfo.h"
#include "engine/ui/Label.h"
#include "gamedata/OriginalGameData_BattleSlot.h"
#include "gamedata/OriginalGameData_Relic.h"
#include "gamedata/OriginalGameData_Reward.h"
#include "gamedata/OriginalGameData_SiteInfo.h"
#include "gamedata/OriginalGameData_Skill.h"
#include "gamedata/OriginalGameData_Stage.h"
#include "gamedata/OriginalGameData_Unit.h"
#include "runstate/PlayData_Place.h"
#include "runstate/PlayData_Reward.h"
#include "runstate/PlayData_Store.h"
#include "runstate/StoryState.h"
#include "screens/ResultAllGood.h"
#include "screens/ScreenTest.h"
#include "screens/UnitDetailInfo.h"
#include "screens/WindowBattleResult.h"
#include "screens/WindowNotice_Relic.h"
#include "screens/WindowRelicInfo.h"
#include "screens/band/EditPlayerUnit.h"
#include "screens/band/UnitInfo_Short.h"
#include "screens/band/UnitInfo_UnitList.h"
#include "screens/band/UnitListScreen.h"
#include "screens/band/UnitPosScreen.h"
#include "screens/camp/PlaceMenu.h"
#include "screens/camp/RepairMenu.h"
#include "screens/forge/SelectUpgradeButton.h"
#include "screens/forge/UnitInfo_UnitUpgrade.h"
#include "screens/forge/UpgradeScreen.h"
#include "screens/map/PanelSiteInfo.h"
#include "screens/stores/ProductStoreMenu.h"
#include "screens/stores/StoreMenu_Product.h"
#include "screens/stores/StoreMenu_Unit.h"

// What the tables tell has room where it is shown, and is large enough to be read, in every language.
class Texts : public ScreenTest
{
public:
    void InEachLanguage(const std::function<void()>& show)
    {
        using enum eLanguages;
        // The language changes before show runs, so show must fetch its texts itself; strings
        // fetched outside it would stay in the language before.
        for (const eLanguages language : {KOREAN, ENGLISH, JAPANESE, CHINESE_SIMPLIFIED})
        {
            ChangeLanguage(language);
            show();
        }
    }

    static void Check(const Label& label)
    {
        // Compared with the size as shown, so a label that shrinks its text to fit can fail here
        // without being overfull.
        constexpr float kSmallest = 21;
        EXPECT_FALSE(label.IsOverfull()) << label.object->Path() << ": " << label.Text();
        EXPECT_GE(label.ShownFontSize(), kSmallest) << label.object->Path() << ": " << label.Text();
    }
    void CheckScreen()
    {
        // One step lets the screen take in what was set before anything is measured.
        host.Step();
        // Labels without text or without any opacity are passed over, as the player can't read
        // them.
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
            // Both windows are filled before the check, so one look covers the relic in either.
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
                // Set again before each reward, so that each window has the same long news to
                // tell; the last list alone has seven names.
                UntoldBattles() = {{"Unit_Noel"},
                                   {{"people", "", 5, 2}},
                                   {"Unit_Captain", "Unit_Joseph", "Unit_Merchant", "Unit_Kinnen", "Unit_Ulrich",
                                    "Unit_Hammer", "Unit_Wenna"}};
                WindowBattleResult::sInstance->Show(std::make_shared<PlayData_Reward>(id));
                CheckScreen();
            }
    });
}

TEST_F(Texts, FitIntoTheMap)
{
    auto& panel = Add<PanelSiteInfo>("PanelSiteInfo");
    PlayData_SiteInArea site;
    InEachLanguage([&] {
        for (const auto& row : data.siteInfoList)
            for (const std::string* text : {&row->desc_preview, &row->desc_before, &row->desc_success, &row->desc_fail})
            {
                site.siteID = row->id;
                panel.Show(site, data.CheckAndSetLanguageStr(*text));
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
            // Without Reset the lines would pile up, and the check would no longer be about one
            // relic.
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
            // A three-figure number makes the line long; the details of the same unit are filled
            // as well and go through the same check.
            sum.AddUnitInfo_Bad(unit->id, Format(data.GetText("text_aftermath_hurt"), 120));
            details.Show(unit->id);
            CheckScreen();
        }
    });
}

TEST_F(Texts, FitIntoStores)
{
    auto& goods = Add<StoreMenu_Product>("StoreMenu_Product");
    auto& inn = Add<StoreMenu_Unit>("StoreMenu_Unit");
    // With no gold and no room for followers the menus have to refuse, and that is the state in
    // which their words are measured.
    run.SetGold(0);
    run.SetBattleSlotUnitAndCallCount("people", 8); // as many as there can be
    InEachLanguage([&] {
        for (const auto& [id, row] : data.storeDict)
        {
            goods.Show(std::make_shared<PlayData_Store>(id));
            for (ProductStoreMenu* product : goods.ProductList)
                if (product->object->IsActive())
                {
                    // What the menu says of a chosen product is seen only while it is chosen, so
                    // each row gets its own click and check.
                    goods.OnClickProduct(*product->object);
                    CheckScreen();
                }
        }
        // Closed before the inn opens, so that the labels of the two menus aren't measured
        // together.
        goods.Close();
        const auto store = std::make_shared<PlayData_Store>("inn_ashford");
        for (const auto& unit : data.unitList)
        {
            // The unit under test comes first, and Ivan fills the two other rows.
            store->buyUnitList = {unit->id, "Unit_Ivan", "Unit_Ivan"};
            inn.Show(store);
            if (unit->useStartSelectUnit)
                CheckScreen();
        }
        inn.Close();
    });
}

TEST_F(Texts, FitIntoCampsAndForges)
{
    auto& band = Add<UnitPosScreen>("UnitPosScreen");
    auto& list = Add<UnitListScreen>("UnitListScreen");
    auto& forge = Add<UpgradeScreen>("UpgradeScreen");
    auto& place = Add<PlaceMenu>("PlaceMenu");
    auto& repair = Add<RepairMenu>("RepairMenu");
    auto& picker = Add<EditPlayerUnit>("EditPlayerUnit");
    // Six screens exist at once. The chosen one is made active and the others inactive before show
    // fills it, so CheckScreen measures a single screen.
    auto showAlone = [&](auto& screen, auto show) {
        for (Object* each : {band.object, list.object, forge.object, place.object, repair.object, picker.object})
            each->SetActive(each == screen.object);
        show();
        CheckScreen();
    };
    run.SetPowder(0);
    InEachLanguage([&] {
        for (const auto& [id, row] : data.placeDict)
            showAlone(place, [&] { place.Show(std::make_shared<PlayData_Place>(id)); });
        showAlone(repair, [&] { repair.Show(); });
        for (SelectUpgradeButton* button : forge.selectUpgradeButtonList)
            showAlone(forge, [&] {
                forge.Show();
                forge.OnClickSelectUpgrade(*button->object);
            });
        for (const auto& unit : data.unitList)
        {
            if (!unit->useStartSelectUnit)
                continue;
            // The band is replaced by this one unit, so the first tile in the lists below is about
            // it.
            run.unitList = {std::make_shared<PlayData_Unit>(unit->id)};
            showAlone(band, [&] { band.Show(); });
            // The band screen has shown the unit on its feet; from here on it has fallen, which
            // gives the revival mode somebody to offer.
            run.unitList[0]->SetHP(0);
            showAlone(repair, [&] {
                repair.Show();
                repair.OnClick_UnitRevivalMode();
            });
            showAlone(list, [&] {
                list.Show();
                list.OnClick_SelectUnit(*list.unitInfoList_militia[0]->object);
            });
            showAlone(forge, [&] {
                forge.Show();
                forge.OnClick_UnitMode();
                // Units without a powder price aren't clicked; for them the forge is measured with
                // nobody chosen.
                if (unit->upgradeCostPowder > 0)
                    forge.OnClick_Unit(*forge.selectUnitButtonList[0]->object);
            });
        }
        showAlone(picker, [&] { picker.Show_AllUnit(); });
        // Each tile is clicked in a pass of its own, since a new choice takes the place of the
        // last.
        for (UnitInfo_Short* tile : picker.unitInfoList)
            showAlone(picker, [&] { picker.OnClick_SelectUnit(*tile->object); });
    });
}

TEST_F(Texts, FitIntoABattle)
{
    auto& battle = Add<GameProcess>("GameProcess");
    auto textOf = [this](const std::string& key) { return data.CheckAndSetLanguageStr(key); };
    InEachLanguage([&] {
        // These labels are filled by hand, wave by wave, so no battle has to be played to reach a
        // late text.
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
        // Eight names, as many as a full band has, each followed by a comma and a space, the last
        // one too.
        for (std::size_t i = 0; i < 8; ++i)
            names += textOf(data.unitList[i]->name) + ", ";
        Check(*battle.label_Unit0RetreatInfo, Format(data.GetText("text_unit0_retreat"), names));
    });
}
