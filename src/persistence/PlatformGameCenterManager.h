#pragma once

#include "engine/services/CloudGames.h"
#include "framework/SingletonMono.h"

#include <functional>
#include <string>
#include <vector>

// The player's account at the platform's game service, and the one saved game there, which holds what outlasts the
// runs. Every request is answered, none within the call that makes it, except where nobody is signed in.
class PlatformGameCenterManager : public SingletonMono<PlatformGameCenterManager>
{
public:
    static bool authenticated() { return GameCloud().IsSignedIn(); }
    static void SignIn(bool manual, std::function<void(bool)> action); // manual: the player is asked, if need be
    static bool IsInUse(); // signed in, and the player hasn't signed out here
    static void SignOut(); // the account stays signed in at the platform

    // Uploads what is kept, at the next frame: once, however many ask. It is merged with what lies there.
    using OnSaved = std::function<void(SavedGameStatus)>;
    static void RequsetSaveDataToCloud(OnSaved action = {});
    static void ReplaceCloudCopy();   // the player has begun anew: what lies there doesn't count any more
    static void ReplaceVoidCopyNow(); // if he began anew while nothing could be uploaded

    using OnLoaded = std::function<void(SavedGameStatus, const std::string& data)>;
    static void LoadDataFromCloud(OnLoaded action); // empty: there is no copy

    void Update() override; // at most one upload at a time, none while it is being asked who plays

private:
    void SaveDataToCloud();
    void OnSavedGameOpenedToSave(SavedGameStatus status, const CloudGame& game);
    void SaveGame(CloudGame game, SavedGameStatus status, const std::string& before);
    void OnSavedGameWritten(SavedGameStatus status);
    bool IsReady() const { return !authenticating && authenticated(); }

    static constexpr const char* filename = "lanternwardens_achievement_save2";
    // How often the player has begun anew, kept until an upload has replaced the copy
    static constexpr const char* kReplaceKey = "replace_cloudcopy";

    bool authenticating = false, requsetSaveDataToCloud = false, isUploading = false;
    std::vector<std::function<void(bool)>> waitForSignIn;
    std::vector<OnSaved> waitForUpload, waitForThisUpload;
};
