#include "frontend/Window_RankingInputName.h"

#include "engine/core/Engine.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "framework/WindowMessageBox.h"
#include "frontend/Lobby.h"
#include "frontend/WindowRanking.h"
#include "gamedata/GameDataManager.h"
#include "persistence/HiScores.h"
#include "persistence/LeaderboardController.h"
#include "runstate/RunHost.h"

static std::string TextOf(const char* key) { return GameDataManager::Instance().GetText(key); }

bool Window_RankingInputName::CheckAndRegsiterRanking()
{
    const auto record = HiScores::GetCurrentHiscoreData();
    if (record && sInstance)
        sInstance->Show(*record);
    return record && sInstance;
}

// Outside of Korea names are written so that every player can read them.
static bool LanternWardenGlobalName(const std::string&, char32_t character)
{
    return character >= ' ' && character <= '~';
}

void Window_RankingInputName::Show(const RankingData& record)
{
    constexpr int kLongestName = 9;
    data = record;
    object->SetActive(true);
    sending->SetActive(false);
    label_Score->SetText("SCORE : " + ToText(record.score));
    input_Name->filter = nullptr;
    if (GameDataManager::Instance().selectLanguage != eLanguages::KOREAN)
        input_Name->filter = LanternWardenGlobalName;
    input_Name->characterLimit = kLongestName;
    input_Name->SetValue(GameSettings().GetText("rankingname_inputdata"));
}

void Window_RankingInputName::Hide()
{
    PlayClickSound();
    ++attempt;
    object->SetActive(false);
    if (IsShown<WindowRanking>())
        WindowRanking::sInstance->RequestGetRanking();
}

bool Window_RankingInputName::OnBackKey()
{
    if (sending->IsActiveSelf())
        OnClick_SendCancel();
    else
        Hide();
    return true;
}

void Window_RankingInputName::OnClick()
{
    const std::string& name = input_Name->Value();
    if (Trim(name).empty())
        return input_Name->Focus();
    sending->SetActive(true);
    data.name = name;
    GameSettings().SetText("rankingname_inputdata", name);
    GameSettings().SetText("hiscore_detail", data.ToJson());

    const auto asLongAsItCounts = [window = Ref(this), mine = ++attempt](auto next) {
        return [=](bool done) {
            if (!window || window->attempt != mine)
                return;
            if (done)
                next(*window);
            else
                window->Failed();
        };
    };
    const UserScore score = UserScore::Of(data);
    Leaderboard().AddScore(score, asLongAsItCounts([=](Window_RankingInputName&) {
                               Leaderboard().AddScore2(score, asLongAsItCounts([](Window_RankingInputName& window) {
                                                           window.Registered();
                                                       }));
                           }));
}

void Window_RankingInputName::Registered()
{
    sending->SetActive(false);
    HiScores::SetRegisterHiScore(true);
    if (Lobby::Instance)
        Lobby::Instance->RefreshRanking();
    for (const char* key : {"myRankingGetTime", "rankingGetTime", "myRankingGetTime_ver2", "rankingGetTime_ver2"})
        GameSettings().Delete(key);
    const auto close = [this] { object->SetActive(false); };
    if (!IsShown<WindowRanking>() && WindowRanking::sInstance)
    {
        const auto open = [close] {
            close();
            WindowRanking::sInstance->Show();
        };
        return WindowMessageBox::sInstance->Show_YesNo(TextOf("text_complete_registerscore2"), open, close);
    }
    if (WindowRanking::sInstance)
        WindowRanking::sInstance->RequestGetRanking();
    WindowMessageBox::sInstance->Show(TextOf("text_complete_registerscore"), close);
}

void Window_RankingInputName::Failed()
{
    sending->SetActive(false);
    if (WindowRanking::sInstance)
        WindowRanking::sInstance->RequestGetRanking();
    WindowMessageBox::sInstance->Show(TextOf("text_fail_registerscore"), [this] { object->SetActive(false); });
}

void Window_RankingInputName::OnClick_SendCancel()
{
    ++attempt;
    sending->SetActive(false);
    WindowMessageBox::sInstance->Show(TextOf("text_cancel_registerscore"));
}

void Window_RankingInputName::Describe(TypeBuilder<Window_RankingInputName>& type)
{
    FIELDS(type, label_Score, input_Name, sending);
    HANDLERS(type, OnClick, Hide, OnClick_SendCancel);
}
