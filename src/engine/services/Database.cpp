/*
 * Reads and writes places of a shared tree, either over the web or in a file of this device when
 * no address is set. Set and Update meet in one function that checks the path, picks the side and
 * reports an outcome; Read does the same for queries. Both sides of Read build their reply with
 * ReplyTo, so filtering, sorting and trimming also happen here for what the server sends.
 * Callbacks keep copies of the path, data and query, so the caller's own may go away.
 */
#include "engine/services/Database.h"

#include "engine/core/Log.h"
#include "engine/core/Settings.h"
#include "engine/core/Text.h"
#include "engine/services/KeptFile.h"
#include "engine/services/Web.h"

#include <algorithm>
#include <chrono>
#include <memory>
#include <random>

namespace {

constexpr std::size_t kLargestReply = 16 << 20; // everybody who is better than somebody

std::string Address() { return GameSettings().GetText("RankingDatabaseAddress"); }

bool IsPath(std::string_view path)
{
    // The cast matters where char is signed: the bytes of non-ASCII letters would be negative and
    // count as control characters.
    auto isForbidden = [](char c) {
        return static_cast<unsigned char>(c) < 0x20 || c == 0x7F ||
               std::string_view(".#$[]").find(c) != std::string_view::npos;
    };
    // No slash at either end and no double one means that no name in the path is empty.
    bool isGood = !path.empty() && std::none_of(path.begin(), path.end(), isForbidden) && !StartsWith(path, "/") &&
                  !EndsWith(path, "/") && path.find("//") == path.npos;
    if (!isGood)
        LogError("The ranking database has no such place"); // the name may be a player's: it isn't logged
    return isGood;
}

// The result points into the tree or at the shared nothing, so the tree must outlive it.
const Data& At(const Data& tree, std::string_view path)
{
    const Data* place = &tree;
    for (const std::string& name : Split(path, "/"))
        place = &(*place)[name];
    return *place;
}

// The children that a query asks for, in its order.
std::vector<std::pair<std::string, Data>> Chosen(const Data& place, const DatabaseQuery& query)
{
    std::vector<std::pair<std::string, Data>> children(place.GetChildren().begin(), place.GetChildren().end());
    // Without an order the range and the counts are ignored, just as QueryText leaves them out.
    if (query.orderByChild.empty())
        return children;
    auto value = [&](const auto& child) -> const Data& { return child.second[query.orderByChild]; };
    // A child without the value compares as nothing, below everything else: a startAt of 10 drops
    // it, while an endAt of 20 alone keeps it.
    std::erase_if(children, [&](const auto& child) {
        return (query.startAt && Data::Compare(value(child), *query.startAt) < 0) ||
               (query.endAt && Data::Compare(value(child), *query.endAt) > 0);
    });
    // The children come in the order of their names, and a stable sort keeps that order among
    // equal values.
    std::stable_sort(children.begin(), children.end(),
                     [&](const auto& a, const auto& b) { return Data::Compare(value(a), value(b)) < 0; });
    auto most = static_cast<std::size_t>(std::max(query.first, query.last));
    // With five children, first = 2 keeps the two lowest and last = 2 the two highest, still in
    // ascending order.
    if (most > 0 && children.size() > most)
        children.erase(query.first > 0 ? children.begin() + query.first : children.begin(),
                       query.first > 0 ? children.end() : children.end() - query.last);
    return children;
}

// The stand-in: a tree in a file of this device.
std::filesystem::path TreeFile() { return GameFolders().data / "ranking.json"; }

KeptFile<Data> ReadTree() { return ReadKeptFile(TreeFile(), "The ranking of this device", Data::FromJson); }

Outcome ChangeTree(const std::string& path, const Data& data, bool onlyTheseChildren)
{
    KeptFile<Data> tree = ReadTree();
    // Without a readable file the change starts from an empty tree.
    Data root = tree.value.value_or(Data());
    // Each child is set on its own, so its siblings stay. Data has already dropped children that
    // hold nothing, so an update can't remove one.
    if (onlyTheseChildren)
        for (const auto& [name, child] : data.GetChildren())
            root.Set(path + '/' + name, child);
    else
        root.Set(path, data);
    return WriteFileAtomically(TreeFile(), root.ToJson(), tree.keepPrevious) ? Outcome::Done : Outcome::Failed;
}

// The real one: each place of the tree is a JSON document under the address.
WebRequest RequestFor(std::string_view path, std::string method, float timeOut)
{
    WebRequest request;
    request.method = std::move(method);
    request.address = Address();
    // Names are escaped one by one, which leaves the slashes between them as separators. An
    // address that already ends in a slash gets no second one.
    for (const std::string& name : Split(path, "/"))
        request.address += (EndsWith(request.address, "/") ? "" : "/") + EscapeForAddress(name);
    if (std::string key = GameSettings().GetText("RankingDatabaseKey"); !key.empty())
        request.headers.emplace_back("Authorization", "Bearer " + key);
    request.timeOut = timeOut;
    return request;
}

std::string QueryText(const DatabaseQuery& query)
{
    if (query.orderByChild.empty())
        return "";
    std::string text = "?orderBy=" + EscapeForAddress(query.orderByChild);
    // Values go out as JSON, so the text "10" keeps its quotes and differs from the number 10.
    auto add = [&](const char* name, const Data& value) {
        text += '&' + std::string(name) + '=' + EscapeForAddress(value.ToJson());
    };
    if (query.startAt)
        add("startAt", *query.startAt);
    if (query.endAt)
        add("endAt", *query.endAt);
    if (query.first > 0)
        add("first", query.first);
    else if (query.last > 0)
        add("last", query.last);
    return text;
}

void Write(const Database& database, std::string method, std::string path, Data data, Database::Written answer)
{
    // Calling an empty std::function would throw, so a caller without interest in the outcome gets
    // one that does nothing.
    if (!answer)
        answer = [](Outcome) {};
    if (!IsPath(path))
        return AnswerLater({.fails = true}, database.timeOut, std::move(answer));
    if (Address().empty())
        return AnswerLater(database.trouble, database.timeOut, [=](Outcome outcome) {
            answer(outcome == Outcome::Done ? ChangeTree(path, data, method == "PATCH") : outcome);
        });
    WebRequest request = RequestFor(path, std::move(method), database.timeOut);
    request.body = data.ToJson();
    request.bodyType = "application/json";
    SendWebRequest(std::move(request), [answer = std::move(answer)](const WebReply& reply) { answer(reply.outcome); });
}

DatabaseReply ReplyTo(const DatabaseQuery& query, const Data& place)
{
    DatabaseReply reply;
    reply.outcome = Outcome::Done;
    // The path has passed IsPath and so has a last name: "scores/ann" gives "ann".
    reply.key = Split(query.path, "/").back();
    reply.value = place;
    reply.children = Chosen(place, query);
    return reply;
}

DatabaseReply NoReply(Outcome outcome)
{
    DatabaseReply reply;
    reply.outcome = outcome;
    return reply;
}

} // namespace

Database& RankingDatabase()
{
    static Database database;
    return database;
}

void Database::Set(std::string path, Data value, Written answer)
{
    // A value of nothing is sent as null; in the file of this device it removes the place.
    Write(*this, "PUT", std::move(path), std::move(value), std::move(answer));
}

void Database::Update(std::string path, Data children, Written answer)
{
    Write(*this, "PATCH", std::move(path), std::move(children), std::move(answer));
}

void Database::Read(DatabaseQuery query, std::function<void(const DatabaseReply&)> answer)
{
    if (!IsPath(query.path))
        return AnswerLater({.fails = true}, timeOut, [=](Outcome outcome) { answer(NoReply(outcome)); });
    if (Address().empty())
        return AnswerLater(trouble, timeOut, [=](Outcome outcome) {
            // The tree is a temporary that lives to the end of this expression; ReplyTo copies
            // what it needs from it.
            answer(outcome == Outcome::Done ? ReplyTo(query, At(ReadTree().value.value_or(Data()), query.path))
                                            : NoReply(outcome));
        });
    WebRequest request = RequestFor(query.path, "GET", timeOut);
    request.address += QueryText(query);
    request.largestReply = kLargestReply;
    // Shared by the two callbacks below: the digest fills it from the body, and the answer takes
    // it from there. It stays empty if the body is no JSON that Data accepts.
    auto read = std::make_shared<std::optional<DatabaseReply>>();
    request.digest = [=](const std::string& body) {
        if (std::optional<Data> place = Data::FromJson(body))
            *read = ReplyTo(query, *place);
    };
    SendWebRequest(std::move(request), [=](const WebReply& reply) {
        if (reply.outcome == Outcome::Done && !*read)
            LogWarning("The ranking database answered with something else than data");
        // Without a parsed reply the outcome may not rank below Failed, even if the transfer
        // itself was Done. This depends on the order of Outcome's values.
        answer(*read ? **read : NoReply(std::max(reply.outcome, Outcome::Failed)));
    });
}

std::string Database::NewKey()
{
    using namespace std::chrono;
    static std::int64_t last = 0;
    static std::mt19937_64 source{std::random_device()()};
    std::int64_t now = duration_cast<microseconds>(system_clock::now().time_since_epoch()).count();
    // Each key gets a higher number than the one before: two calls in microsecond 1000 give 1000
    // and 1001.
    last = std::max(last + 1, now); // also when the clock is set back
    // Sixteen digits with leading zeros make the order of the texts that of the numbers: 31 ends
    // in "001f".
    auto hex = [](std::uint64_t number) {
        std::string digits(16, '0');
        for (std::size_t i = digits.size(); i-- > 0; number >>= 4)
            digits[i] = "0123456789abcdef"[number & 15];
        return digits;
    };
    // Eight random digits follow the time, so that keys made in the same microsecond on two
    // devices are unlikely to meet. A key has 24 characters.
    return hex(static_cast<std::uint64_t>(last)) + hex(source()).substr(8);
}
