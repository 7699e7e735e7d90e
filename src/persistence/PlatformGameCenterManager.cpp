/*
 * Signs in to the platform's game cloud and copies the achievement progress up and down. Upload
 * requests only set a flag and queue their callbacks; Update starts one upload at a time, which
 * runs through open, read, merge and commit, and ends in OnSavedGameWritten. A counter in the
 * settings under kReplaceKey says that the cloud copy is void: uploads then ignore its content,
 * and LoadDataFromCloud gives back empty data.
 */
#include "persistence/PlatformGameCenterManager.h"

#include "engine/core/Engine.h"
#include "persistence/AchievementManager.h"

// The list is emptied before the first call, so an action may queue itself again: it then waits
// for the next round instead of changing the list being walked.
template <class Waiting, class... Answer>
static void AnswerAll(Waiting& waiting, const Answer&... answer)
{
    for (auto& action : std::exchange(waiting, {}))
        if (action)
            action(answer...);
}

// ---- the account -------------------------------------------------------------------------------------------------

void PlatformGameCenterManager::SignIn(bool manual, std::function<void(bool)> action)
{
    PlatformGameCenterManager* manager = Instance();
    if (!manager)
        return;
    manager->waitForSignIn.push_back(std::move(action));
    // A sign-in is already under way; its answer will also reach the action just queued.
    if (manager->authenticating)
        return;
    auto answered = [manager = Ref(manager)](SignInResult result) {
        if (!manager)
            return;
        manager->authenticating = false;
        const bool isIn = result == SignInResult::Success;
        if (isIn)
            GameSettings().SetInt("GoogleLogin", 1);
        else
            SignOut();
        LogInfo("PlayformGameCenterManager ProcessAuthentication " +
                (isIn ? "Success" : "Failed - " + std::string(NameOf(result))));
        AnswerAll(manager->waitForSignIn, isIn);
    };
    manager->authenticating = true;
    if (authenticated())
        OnMainThread([answered] { answered(SignInResult::Success); });
    else
        GameCloud().SignIn(manual, answered);
}

bool PlatformGameCenterManager::IsInUse() { return authenticated() && GameSettings().GetInt("GoogleLogin") == 1; }
void PlatformGameCenterManager::SignOut() { GameSettings().Delete("GoogleLogin"); }

// ---- up ----------------------------------------------------------------------------------------------------------

void PlatformGameCenterManager::RequsetSaveDataToCloud(OnSaved action)
{
    PlatformGameCenterManager* manager = Instance();
    if (!manager)
        return;
    manager->requsetSaveDataToCloud = true;
    manager->waitForUpload.push_back(std::move(action));
}

void PlatformGameCenterManager::ReplaceCloudCopy()
{
    // It counts instead of just marking, so that SaveGame can notice a second call made while its
    // upload is on the way.
    GameSettings().SetInt(kReplaceKey, GameSettings().GetInt(kReplaceKey) + 1);
    RequsetSaveDataToCloud();
}

void PlatformGameCenterManager::ReplaceVoidCopyNow()
{
    if (GameSettings().Has(kReplaceKey))
        RequsetSaveDataToCloud();
}

void PlatformGameCenterManager::Update()
{
    if (requsetSaveDataToCloud && !isUploading && !authenticating)
        SaveDataToCloud();
}

void PlatformGameCenterManager::SaveDataToCloud()
{
    requsetSaveDataToCloud = false;
    // Callbacks queued from here on belong to the next upload, because this one may miss what they
    // were asked for.
    waitForThisUpload = std::exchange(waitForUpload, {});
    if (!IsReady())
        return AnswerAll(waitForThisUpload, SavedGameStatus::AuthenticationError);
    isUploading = true;
    GameCloud().Open(filename, [manager = Ref(this)](SavedGameStatus status, const CloudGame& game) {
        if (manager)
            manager->OnSavedGameOpenedToSave(status, game);
    });
}

void PlatformGameCenterManager::OnSavedGameOpenedToSave(SavedGameStatus status, const CloudGame& game)
{
    // Failures also end in OnSavedGameWritten, since it clears isUploading; without that Update
    // would never start another upload.
    if (status != SavedGameStatus::Success)
        return OnSavedGameWritten(status);
    GameCloud().Read(game, [manager = Ref(this), game](SavedGameStatus read, const std::string& before) {
        if (manager)
            manager->SaveGame(game, read, before);
    });
}

// Of two copies in conflict the platform keeps the one played longer: later uploads must count more.
static double PlayedTimeAfter(const CloudGame& game)
{
    constexpr std::int64_t kYear2000 = 946684800;
    // If the clock is behind the stored time, that time plus 1 is used: 900 seconds stored and 800
    // by the clock give 901.
    return std::max(static_cast<double>(UnixSeconds() - kYear2000), game.playedTime + 1);
}

void PlatformGameCenterManager::SaveGame(CloudGame game, SavedGameStatus status, const std::string& before)
{
    AchievementManager& kept = AchievementManager::Instance();
    const int beginnings = GameSettings().GetInt(kReplaceKey);
    const bool isReplaced = beginnings > 0;
    // A failed read doesn't matter when the old content is to be replaced anyway.
    if (status != SavedGameStatus::Success && !isReplaced)
        return OnSavedGameWritten(status);
    const bool isNew = isReplaced || before.empty();
    // Only an empty or void copy starts from no records. One that can't be decrypted yields
    // nothing and stops the upload, so it isn't overwritten.
    const auto there = isNew ? AchievementManager::Records() : kept.DecryptAchievementData_Array(before);
    if (!there)
    {
        LogErrorOnce("The progress in the cloud can't be read; it is left as it is");
        return OnSavedGameWritten(SavedGameStatus::InternalError);
    }
    game.playedTime = PlayedTimeAfter(game);
    game.description = "Saved game at " + LocalTimeText("yyyy-MM-dd HH:mm:ss");
    const std::string data =
        kept.EncryptAchievementData(kept.MergeAchievementData(*there, kept.GetAchievementData_Array()));
    GameCloud().Commit(std::move(game), data, [manager = Ref(this), beginnings](SavedGameStatus written, const auto&) {
        // If the counter went from 1 to 2 during the commit, the key stays, and the next upload
        // replaces the copy again.
        const bool isNewest = GameSettings().GetInt(kReplaceKey) == beginnings; // else he has begun anew since
        if (written == SavedGameStatus::Success && isNewest)
            GameSettings().Delete(kReplaceKey);
        if (manager)
            manager->OnSavedGameWritten(written);
    });
}

void PlatformGameCenterManager::OnSavedGameWritten(SavedGameStatus status)
{
    if (status != SavedGameStatus::Success)
        LogWarning("The progress didn't reach the cloud: " + std::string(NameOf(status)));
    isUploading = false;
    AnswerAll(waitForThisUpload, status);
}

// ---- down --------------------------------------------------------------------------------------------------------

void PlatformGameCenterManager::LoadDataFromCloud(OnLoaded action)
{
    // This answer comes at once, inside the call, not in a later frame.
    if (const PlatformGameCenterManager* manager = Instance(); !manager || !manager->IsReady())
        return action(SavedGameStatus::AuthenticationError, "");
    GameCloud().Open(filename, [action = std::move(action)](SavedGameStatus status, const CloudGame& game) {
        if (status != SavedGameStatus::Success)
            return action(status, "");
        GameCloud().Read(game, [action](SavedGameStatus read, const std::string& data) {
            const bool counts = read == SavedGameStatus::Success && !GameSettings().Has(kReplaceKey);
            action(read, counts ? data : "");
        });
    });
}
