/*
 * Asks for a name and sends it with the best journey to the leaderboard in two calls, the second
 * only after the first succeeded. OnClick stores the name and starts the calls; the answers end in
 * TellRegistered or Failed. The number in attempt links them: sending, calling off and hiding each
 * raise it, so a late answer can tell that it is no longer awaited.
 */
#include "frontend/Window_RankingInputName.h"

#include "engine/core/Engine.h"
#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/WidgetTweens.h"
#include "framework/WindowMessageBox.h"
#include "frontend/Lobby.h"
#include "frontend/WindowRanking.h"
#include "gamedata/GameDataManager.h"
#include "persistence/HiScores.h"
#include "persistence/LeaderboardController.h"
#include "runstate/RunHost.h"

#include <algorithm>

static std::string TextOf(const char* key) { return GameDataManager::Instance().GetText(key); }

bool Window_RankingInputName::CheckAndRegsiterRanking()
{
    // True means that the window was opened, so a caller can tell whether the player is busy with
    // it.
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
static bool IsAnyNameGood() { return GameDataManager::Instance().selectLanguage == eLanguages::KOREAN; }

// A name kept from a time when Korean was selected may hold letters that the filter of Show
// refuses; then nothing is offered.
std::string Window_RankingInputName::OfferedName()
{
    const std::string last = GameSettings().GetText("rankingname_inputdata");
    // This goes byte by byte. In UTF-8 each byte of a letter beyond ASCII is above '~', so one
    // such letter rules out the whole name.
    const bool isGlobal =
        std::ranges::all_of(last, [](char c) { return LanternWardenGlobalName({}, static_cast<unsigned char>(c)); });
    return IsAnyNameGood() || isGlobal ? last : "";
}

void Window_RankingInputName::Show(const RankingData& record)
{
    constexpr int kLongestName = 9;
    data = record;
    object->SetActive(true);
    sending->SetActive(false);
    label_Score->SetText(Format(GameDataManager::Instance().GetText("text_score"), record.score));
    // The window is used again and again, so a filter from an earlier language has to go first.
    input_Name->filter = nullptr;
    if (!IsAnyNameGood())
        input_Name->filter = [this](const std::string& name, char32_t character) {
            const bool isGood = LanternWardenGlobalName(name, character);
            if (!isGood)
                PointAtCaption();
            return isGood;
        };
    input_Name->characterLimit = kLongestName;
    input_Name->SetValue(OfferedName());
}

// It says which letters a name may have.
void Window_RankingInputName::PointAtCaption()
{
    constexpr Colour kRefusal{1, 0.45f, 0.3f, 1}, kUsual{1, 1, 1, 1};
    constexpr float kSeconds = 1.5f;
    caption->SetTint(kRefusal);
    TweenColour::Begin(*caption->object, kSeconds, kUsual);
}

void Window_RankingInputName::Hide()
{
    PlayClickSound();
    // If the first step is still under way, its answer now stops there and the second is never
    // sent.
    ++attempt;
    object->SetActive(false);
    if (IsShown<WindowRanking>())
        WindowRanking::sInstance->RequestGetRanking();
}

bool Window_RankingInputName::OnBackKey()
{
    // During a sending the first press only calls it off and the next one closes the window.
    if (sending->IsActiveSelf())
        OnClick_SendCancel();
    else
        Hide();
    return true;
}

void Window_RankingInputName::OnClick()
{
    const std::string& name = input_Name->Value();
    // Trimmed for this test only: the name is stored and sent with its spaces.
    if (Trim(name).empty())
        return input_Name->Focus();
    sending->SetActive(true);
    data.name = name;
    // Stored before anything is sent, so that the name can be offered again even if the sending
    // fails.
    GameSettings().SetText("rankingname_inputdata", name);
    GameSettings().SetText("hiscore_detail", data.ToJson());

    const UserScore score = UserScore::Of(data);
    // The answer may come when the window is gone, hence the Ref that is tested first. Example:
    // this sending is number 1, calling it off makes attempt 2, and the answer finds 1 outdated
    // and goes no further.
    Leaderboard().AddScore(score, [window = Ref(this), mine = ++attempt, score](bool done) {
        if (!window || window->attempt != mine)
            return;
        if (!done)
            return window->Failed();
        // Success is noted before the window is looked at, because the score is registered even if
        // nobody waits for it.
        Leaderboard().AddScore2(score, [window, mine](bool isRegistered) {
            if (isRegistered)
                NoteRegistered();
            if (window)
                window->EndAttempt(mine, isRegistered);
        });
    });
}

// The ranking has the score from now on, whatever the player did meanwhile.
void Window_RankingInputName::NoteRegistered()
{
    HiScores::SetRegisterHiScore(true);
    if (Lobby::Instance)
        Lobby::Instance->RefreshRanking();
    HiScores::ForgetRankings();
    if (WindowRanking::sInstance)
        WindowRanking::sInstance->RequestGetRanking();
}

// Who has called it off is still told that it succeeded, unless he is gone or tries again.
void Window_RankingInputName::EndAttempt(int ended, bool isRegistered)
{
    // Say sending 1 was called off, which makes attempt 2, and then succeeds: the window is open
    // and nothing is being sent, so the player is told. If he has sent again, attempt is 3 and the
    // cover is up, so he hears nothing. A failure counts only while it is awaited.
    const bool waits = attempt == ended;
    if (isRegistered && (waits || (object->IsActive() && !sending->IsActiveSelf())))
        TellRegistered();
    else if (waits)
        Failed();
}

void Window_RankingInputName::TellRegistered()
{
    sending->SetActive(false);
    const auto close = [this] { object->SetActive(false); };
    // The ranking is offered only if it isn't open already. Both answers close this window.
    if (!IsShown<WindowRanking>() && WindowRanking::sInstance)
    {
        const auto open = [close] {
            close();
            WindowRanking::sInstance->Show();
        };
        return WindowMessageBox::sInstance->Show_YesNo(TextOf("text_complete_registerscore2"), open, close);
    }
    WindowMessageBox::sInstance->Show(TextOf("text_complete_registerscore"), close);
}

// Both steps come here only for the newest attempt, so a sending that was called off never reports
// a failure.
void Window_RankingInputName::Failed()
{
    sending->SetActive(false);
    if (WindowRanking::sInstance)
        WindowRanking::sInstance->RequestGetRanking();
    WindowMessageBox::sInstance->Show(TextOf("text_fail_registerscore"), [this] { object->SetActive(false); });
}

// What is on its way isn't taken back; only its answer loses its meaning. The window stays open
// for another try.
void Window_RankingInputName::OnClick_SendCancel()
{
    ++attempt;
    sending->SetActive(false);
    WindowMessageBox::sInstance->Show(TextOf("text_cancel_registerscore"));
}

void Window_RankingInputName::Describe(TypeBuilder<Window_RankingInputName>& type)
{
    FIELDS(type, label_Score, caption, input_Name, sending);
    HANDLERS(type, OnClick, Hide, OnClick_SendCancel);
}
