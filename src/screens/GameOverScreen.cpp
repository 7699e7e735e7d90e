#include "screens/GameOverScreen.h"

#include "battle/GameProcess.h"
#include "engine/core/Engine.h"
#include "engine/draw/Figure.h"
#include "engine/draw/Scenery.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Widget.h"
#include "engine/ui/WidgetTweens.h"
#include "framework/SoundManager.h"
#include "framework/WindowManager.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_GameMode.h"
#include "runstate/ExploreState.h"
#include "runstate/GameModes.h"
#include "runstate/Pick.h"
#include "runstate/RunHost.h"
#include "runstate/SafeModeManager.h"
#include "runstate/UserDataManager.h"
#include "screens/PartyPicture.h"
#include "screens/WindowScore.h"

static std::string TextOf(std::string_view key)
{
    return GameDataManager::Instance().GetLanguageText(key, true, false);
}

// The band stands where it last fought.
static void ShowPlaceOfLastFight(const Object& screen)
{
    const GameProcess* battle = GameProcess::sInstance;
    if (!battle || !battle->ground || battle->ground->Place().empty())
        return;
    for (const char* part : {"sky", "place"})
        screen.Child(part)->Get<Scenery>()->SetPlace(battle->ground->Place());
}

void GameOverScreen::Show(const std::vector<std::string>& tipList, bool leftAllLying)
{
    RunHostNow().ProcessHiScore(Run().GetScore());
    tipBG->SetActive(false);
    tipSkipButton->SetActive(false);
    tipSkipButton2->SetActive(false);
    tipRemainTime = -1;
    SoundManager::instance().StopAll(false);

    label_NewMode->object->SetActive(RefreshGameoverAndNewModeInfo());
    ShowPlaceOfLastFight(*object);
    ShowParty();
    ShowModeAndScore();
    ShowJourney(leftAllLying);
    ShowTip(Pick(tipList, LookRandom()));
    RunHostNow().PlaySound("Quest_Game_Alert_Cinematic_Drum_Impact_Howl_Airy_1");
    object->SetActive(true);
    WakeButtonsLater(*object);
    constexpr float kComes = 1;
    object->Get<Panel>()->SetAlpha(0);
    TweenAlpha::Begin(*object, kComes, 1);
}

// ---- the run -----------------------------------------------------------------------------------------------------

void GameOverScreen::ShowParty()
{
    constexpr Colour kMoonlight{0.66f, 0.74f, 0.8f};
    const float last = StandParty(marchUnit, Explore().lastHeroList, 42, 36);
    StandParty(moonlit, Explore().lastHeroList, 42, 36);
    for (std::size_t i = 0; i < moonlit.size(); ++i)
    {
        moonlit[i]->SetTrackTime(marchUnit[i]->TrackTime());
        moonlit[i]->SetFill(kMoonlight);
    }
    Object& party = *marchUnit.front()->object->Parent();
    party.SetLocalX(-last / 2 * party.LocalScale().x);
}

void GameOverScreen::ShowModeAndScore()
{
    const char* mode = ByDifficulty("text_EasyMode", "text_NormalMode", "text_HardMode");
    const int score = Run().GetScore();
    label_Chapter->SetText(TextOf(mode) + "  CHAPTER " + ToText(Run().chapter));
    label_Score->SetText("SCORE : " + ToText(score));
    label_Score->object->Parent()->SetActive(score != UserDataManager::kNoRankedScore);
}

void GameOverScreen::OnClick_Score()
{
    if (WindowScore::sInstance)
        WindowScore::sInstance->Show_Current();
}

bool GameOverScreen::RefreshGameoverAndNewModeInfo()
{
    const std::string ids = GameModes::GetAndDeleteNoewModeInfo();
    if (ids.empty())
        return false;
    for (Object* button : sprite_NewModeList)
        button->SetActive(false);
    newModeIDList.clear();
    for (const std::string& id : Split(ids, ","))
        if (const auto mode = GameDataManager::Instance().GetGameMode(id, true);
            mode && newModeIDList.size() < sprite_NewModeList.size())
        {
            Object& button = *sprite_NewModeList[newModeIDList.size()];
            button.Child("icon")->Get<Sprite>()->SetPicture(mode->icon);
            button.SetActive(true);
            newModeIDList.push_back(id);
        }
    label_NewMode->SetText(TextOf("text_new_gamemode"));
    constexpr float kHalfStep = 45; // from one button to the next
    Object& row = *sprite_NewModeList.front()->Parent();
    row.SetLocalX(row.LocalScale().x * -kHalfStep * (static_cast<float>(newModeIDList.size()) - 1));
    return true;
}

void GameOverScreen::OnClick_GameMode(Object& sender)
{
    for (std::size_t i = 0; i < newModeIDList.size(); ++i)
        if (sprite_NewModeList[i] == &sender)
            RunHostNow().Show_Mode(newModeIDList[i]);
}

// ---- the tip -----------------------------------------------------------------------------------------------------

// Some numbers stand in the table of texts.
static float NumberIn(std::string_view key, float otherwise)
{
    const float number = ParseFloat(GameDataManager::Instance().GetLanguageText(key, false, false));
    return number > 0 ? number : otherwise;
}

void GameOverScreen::ShowTip(const std::string& tip)
{
    ShowPictures(tip);
    const bool hasPicture = !imageTip.empty();
    tipText = hasPicture ? TextOf(tip) : tip;
    label_Tip->SetText(tipText);
    for (Label* label : label_Tip2a_List)
        label->SetText(tipText);
    label_Tip->object->SetActive(!hasPicture);
    label_Tip2->object->SetActive(hasPicture);
    time1 = NumberIn(hasPicture ? "text_tip_parrying_time1" : "text_tip_time1", 0.5f);
    time2 = NumberIn(hasPicture ? "text_tip_parrying_time2" : "text_tip_time2", 3.5f);
}

// Sets imageTip, if the tip is one with a picture.
void GameOverScreen::ShowPictures(std::string_view tip)
{
    const bool isOfFoe = StartsWith(tip, "text_tip_named_") || StartsWith(tip, "text_tip_boss_");
    const bool hasPicture = ShowPicture(tip) || isOfFoe;
    for (Object* picture : texture_tip2list)
        picture->SetActive(picture->Name() == tip);
    imageTip = hasPicture ? tip : "";
}

// ---- the ways out ------------------------------------------------------------------------------------------------

// After the tutorial the easy road is recommended.
void GameOverScreen::OnClick_SetSelectMode()
{
    if (!Run().IsOnTag("TUTORIAL") || !WindowMessageBox::sInstance)
        return Leave(true);
    auto tryEasyMode = [this] {
        RunHostNow().RequestEasyMode();
        Leave(true);
    };
    WindowMessageBox::sInstance->Show_YesNo(GameDataManager::Instance().GetText("text_advice_easymode2"), tryEasyMode,
                                            [this] { Leave(true); });
}

void GameOverScreen::OnClick_SetMainMenu()
{
    if (!Run().IsOnTag("TUTORIAL") || !WindowMessageBox::sInstance)
        return Leave(false);
    WindowMessageBox::sInstance->Show(GameDataManager::Instance().GetText("text_advice_easymode"),
                                      [this] { Leave(false); });
}

void GameOverScreen::Leave(bool toSelectMode)
{
    if (SafeModeManager::CountLobbyReturn())
    {
        using enum eSafeMode_GotoScreen;
        const auto start = ByDifficulty(START_EASY, START_NORMAL, START_HARD);
        SafeModeManager::SetSafeModeAfter(toSelectMode ? start : LOBBY, false, false, tipText, imageTip, true);
        return RunHostNow().LoadSafeModeScene(true);
    }
    gotoSelectMode = toSelectMode;
    tipBG->SetActive(true);
    ViewTip();
}

void GameOverScreen::ViewTip()
{
    tipRemainTime = time2;
    auto showSkipButtons = [this] {
        const bool isLeaving = tipRemainTime > 0;
        tipSkipButton->SetActive(isLeaving);
        tipSkipButton2->SetActive(isLeaving);
    };
    DelayedCall(time1, showSkipButtons, {.owner = object});
}

void GameOverScreen::OnClick_SkipTip()
{
    if (tipRemainTime > 0)
        tipRemainTime = 0.01f;
}

void GameOverScreen::Update()
{
    const bool isCovered = tipBG->IsActive() || (WindowManager::instance && WindowManager::instance->IsShowChild());
    marchUnit.front()->object->Parent()->SetActive(!isCovered);
    if (tipRemainTime <= 0)
        return;
    tipRemainTime -= DeltaTime();
    if (tipRemainTime > 0)
        return;
    if (gotoSelectMode)
        RunHostNow().Restart();
    else
        RunHostNow().GotoMainMenu();
}

void GameOverScreen::Describe(TypeBuilder<GameOverScreen>& type)
{
    FIELDS(type, label_NewMode, label_Chapter, label_Journey, label_Score, label_Tip, label_Tip2, label_Tip2a_List,
           sprite_NewModeList, texture_parrying, texture_parrying_projectile, texture_larva, texture_deamon,
           texture_zombiebomb, texture_firearrow, texture_ghostknight, texture_tip2list, marchUnit, moonlit, tipBG,
           tipSkipButton, tipSkipButton2);
    HANDLERS(type, OnClick_SetSelectMode, OnClick_SetMainMenu, OnClick_SkipTip, OnClick_GameMode, OnClick_Score);
}
