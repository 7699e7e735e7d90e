#pragma once

#include "engine/core/EnumNames.h"
#include "engine/services/Service.h"

#include <filesystem>
#include <functional>
#include <string>

enum class SignInResult { Success = 0, InternalError = 1, Canceled = 2 };
template <>
struct EnumNames<SignInResult>
{
    static constexpr std::pair<std::string_view, SignInResult> list[] = {{"Success", SignInResult::Success},
                                                                         {"InternalError", SignInResult::InternalError},
                                                                         {"Canceled", SignInResult::Canceled}};
};

enum class SavedGameStatus {
    Success = 1,
    TimeoutError = -1,
    InternalError = -2,
    AuthenticationError = -3,
    BadInputError = -4
};
template <>
struct EnumNames<SavedGameStatus>
{
    static constexpr std::pair<std::string_view, SavedGameStatus> list[] = {
        {"Success", SavedGameStatus::Success},
        {"TimeoutError", SavedGameStatus::TimeoutError},
        {"InternalError", SavedGameStatus::InternalError},
        {"AuthenticationError", SavedGameStatus::AuthenticationError},
        {"BadInputError", SavedGameStatus::BadInputError}};
};

// A saved game of the platform's game service, as it is known once opened.
struct CloudGame
{
    std::string name = {};
    double playedTime = 0; // seconds
    std::string description = {};
};

// The platform's game service: who plays, and saved games that follow the player from device to device. Here it is a
// folder for each player, named by the setting "CloudFolder"; without one nobody can sign in.
class CloudGames
{
public:
    bool IsSignedIn() const { return signedIn; }
    void SignIn(bool interactive, std::function<void(SignInResult)> answer);
    void SignOut() { signedIn = false; }

    // A game that doesn't exist yet opens empty. There is one copy of each in the folder, so none can conflict.
    void Open(std::string name, std::function<void(SavedGameStatus, const CloudGame&)> answer);
    // Writes the bytes, and the played time and description that the game was given.
    void Commit(CloudGame game, std::string bytes, std::function<void(SavedGameStatus, const CloudGame&)> answer);
    void Read(CloudGame game, std::function<void(SavedGameStatus, const std::string& bytes)> answer);

    float timeOut = 30;
    ServiceTrouble trouble;

private:
    void Ask(const std::string& name, std::function<void(SavedGameStatus)> answer);

    bool signedIn = false;
};

CloudGames& GameCloud();
