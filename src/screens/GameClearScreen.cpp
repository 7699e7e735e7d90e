#include "screens/GameClearScreen.h"

#include "engine/core/Text.h"
#include "engine/core/Tween.h"
#include "engine/draw/Figure.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "engine/ui/WidgetTweens.h"
#include "framework/SoundManager.h"
#include "gamedata/GameDataManager.h"
#include "runstate/PlayData_Unit.h"
#include "runstate/UserDataManager.h"
#include "screens/PartyPicture.h"
#include "screens/WindowScore.h"

// What became of the fire: the last story leaves one of these tags.
static std::string EndingOfStory()
{
    for (const char* ending : {"end_home", "end_keeper", "end_self", "end_oil", "end_night"})
        if (Run().IsOnTag(ending))
            return ending;
    return {};
}

void GameClearScreen::ShowEnding()
{
    const std::string ending = EndingOfStory();
    label_Ending->SetText(ending.empty() ? ""
                                         : GameDataManager::Instance().GetLanguageText("clear_" + ending, true, false));
    for (Object* picture : endings)
        picture->SetActive(Run().IsOnTag(picture->Name())); // who stayed by the fire
}

void GameClearScreen::OnEnable()
{
    if (!UserDataManager::sInstance)
        return;
    constexpr float kComes = 1.6f;
    WakeButtonsLater(*object);
    object->Get<Panel>()->SetAlpha(0);
    TweenAlpha::Begin(*object, kComes, 1);
    SoundManager::instance().PlayBGM("introbgm");
    dark->SetActive(false);
    ShowParty();
    ShowEnding();
    const int score = Run().GetScore();
    label_Score->object->Parent()->SetActive(score != UserDataManager::kNoRankedScore);
    label_Score->SetText(Format(GameDataManager::Instance().GetText("text_score"), score));
}

void GameClearScreen::ShowParty()
{
    std::vector<std::shared_ptr<PlayData_Unit>> party = Run().unitList;
    std::erase_if(party, [](const auto& unit) { return unit->hp() <= 0; });
    StandInACircle(marchUnit, party);
    for (std::size_t i = 0; i < shadows.size(); ++i)
        shadows[i]->SetActive(marchUnit[i]->object->IsActiveSelf());
}

void GameClearScreen::OnClick_Score()
{
    if (WindowScore::sInstance)
        WindowScore::sInstance->Show_Current();
}

void GameClearScreen::Leave(std::function<void()> call)
{
    if (dark->IsActiveSelf())
        return;
    dark->SetActive(true);
    DelayedCall(dark->Get<TweenAlpha>()->seconds, std::move(call), {.owner = object});
}

void GameClearScreen::Describe(TypeBuilder<GameClearScreen>& type)
{
    FIELDS(type, marchUnit, shadows, endings, label_Ending, label_Score, dark);
    HANDLERS(type, OnClick_Score);
}
