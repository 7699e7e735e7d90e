/*
 * Keeps saved games as files in one folder and answers through callbacks. Open, Commit and Read
 * first go through Ask, which settles whether the service answers, the player is signed in and the
 * name will do; only after a success do they touch a file. Find and Commit share the form of the
 * file, with a check sum that tells damaged bytes from good ones. A game without a file counts as
 * empty, not as an error.
 */
#include "engine/services/CloudGames.h"

#include "engine/core/Settings.h"
#include "engine/services/KeptFile.h"
#include "engine/services/Records.h"

#include <zlib.h>

namespace fs = std::filesystem;

static void ListFields(Fields& fields, CloudGame& game)
{
    // These texts name the fields in the stored line, so a changed one no longer matches the files
    // already written.
    fields("name", game.name)("playedTime", game.playedTime)("description", game.description);
}

namespace {

// A game is one file: a line of JSON about it, then its bytes.
struct Stored
{
    CloudGame game = {};
    std::int64_t checkSum = 0; // of the bytes
    std::string bytes = {};
    void ListFields(Fields& fields) { KEEP(fields, game, checkSum); }
};

std::string Folder() { return GameSettings().GetText("CloudFolder"); }
fs::path FileOf(const std::string& name) { return fs::path(Folder()) / (name + ".game"); }

std::int64_t SumOf(const std::string& bytes)
{
    // The sum is unsigned with 32 bits, so it fits into the signed 64 without turning negative.
    return static_cast<std::int64_t>(crc32_z(0, reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size()));
}

std::optional<Stored> Parse(const std::string& file)
{
    Stored stored;
    // Only the first line break divides the file; the bytes after it may hold any number of them.
    std::size_t end = file.find('\n');
    if (end == std::string::npos || !ReadRecord(file.substr(0, end), stored))
        return {};
    stored.bytes = file.substr(end + 1);
    return SumOf(stored.bytes) == stored.checkSum ? std::optional(stored) : std::nullopt;
}

KeptFile<Stored> Load(const std::string& name) { return ReadKeptFile(FileOf(name), "The cloud game " + name, Parse); }

// Nothing if the game can't be read; an empty one if there is none.
std::optional<Stored> Find(const std::string& name)
{
    KeptFile<Stored> kept = Load(name);
    return kept.exists ? std::move(kept.value) : Stored{{name}};
}

} // namespace

CloudGames& GameCloud()
{
    static CloudGames cloud;
    return cloud;
}

void CloudGames::SignIn(bool /*interactive*/, std::function<void(SignInResult)> answer)
{
    AnswerLater(trouble, timeOut, [this, answer = std::move(answer)](Outcome outcome) {
        // A failed attempt also ends an earlier sign-in. Failure, time-out and a missing folder
        // all give the same InternalError.
        signedIn = outcome == Outcome::Done && !Folder().empty();
        answer(signedIn ? SignInResult::Success : SignInResult::InternalError);
    });
}

// Answers with what stands in the way of the game, or with success.
void CloudGames::Ask(const std::string& name, std::function<void(SavedGameStatus)> answer)
{
    // The first obstacle in this order is the answer. Whether the player is signed in is looked up
    // when the outcome arrives, not when Ask is called. The name is checked because FileOf makes
    // it part of a path.
    AnswerLater(trouble, timeOut, [this, name, answer = std::move(answer)](Outcome outcome) {
        answer(outcome == Outcome::TimedOut    ? SavedGameStatus::TimeoutError
               : outcome == Outcome::Failed    ? SavedGameStatus::InternalError
               : !signedIn || Folder().empty() ? SavedGameStatus::AuthenticationError
               : !IsPlainName(name)            ? SavedGameStatus::BadInputError
                                               : SavedGameStatus::Success);
    });
}

void CloudGames::Open(std::string name, std::function<void(SavedGameStatus, const CloudGame&)> answer)
{
    Ask(name, [name, answer = std::move(answer)](SavedGameStatus status) {
        if (status != SavedGameStatus::Success)
            return answer(status, {name});
        std::optional<Stored> stored = Find(name);
        // If the file is there but can't be read, the caller gets an error and a game with nothing
        // but its name.
        answer(stored ? status : SavedGameStatus::InternalError, stored ? stored->game : CloudGame{name});
    });
}

void CloudGames::Commit(CloudGame game, std::string bytes,
                        std::function<void(SavedGameStatus, const CloudGame&)> answer)
{
    // The game is copied, not moved, because Ask takes a reference to its name in the same call.
    Ask(game.name, [game, bytes = std::move(bytes), answer = std::move(answer)](SavedGameStatus status) {
        if (status != SavedGameStatus::Success)
            return answer(status, game);
        std::string file = WriteRecord(Stored{game, SumOf(bytes)}) + '\n' + bytes;
        // The present file is loaded first, for the flag that tells the write whether to keep the
        // previous copy.
        bool isWritten = WriteFileAtomically(FileOf(game.name), file, Load(game.name).keepPrevious);
        answer(isWritten ? status : SavedGameStatus::InternalError, game);
    });
}

void CloudGames::Read(CloudGame game, std::function<void(SavedGameStatus, const std::string&)> answer)
{
    Ask(game.name, [game, answer = std::move(answer)](SavedGameStatus status) {
        if (status != SavedGameStatus::Success)
            return answer(status, "");
        // Only the name of the game is used. One that was never committed gives success with no
        // bytes.
        std::optional<Stored> stored = Find(game.name);
        answer(stored ? status : SavedGameStatus::InternalError, stored ? stored->bytes : "");
    });
}
