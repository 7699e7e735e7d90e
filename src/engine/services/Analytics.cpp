/*
 * Gathers named events and writes them as lines of JSON to a file or to a web address, on a thread
 * of its own. LogEvent stamps each event with time, user and session and puts it on a waiting
 * list; the thread empties the list about once a second, and Flush does so at once on the caller's
 * thread. One lock guards the list, another a whole round of writing. When the writer is
 * destroyed, its thread makes a last round first.
 */
#include "engine/services/Analytics.h"

#include "engine/core/Engine.h"
#include "engine/core/Files.h"
#include "engine/services/Records.h"
#include "engine/services/Web.h"

#include <condition_variable>
#include <cstdio>
#include <mutex>
#include <thread>

namespace fs = std::filesystem;

namespace {

constexpr std::uintmax_t kLargestFile = 8 << 20; // then a new one begins, and the one before the last goes

void AppendLines(const fs::path& file, const std::string& lines)
{
    std::error_code fault;
    // On a fault file_size gives the largest number there is, which would pass for a file over the
    // limit. Asking for the fault keeps a file that doesn't exist yet from being renamed.
    if (fs::file_size(file, fault) > kLargestFile && !fault)
        fs::rename(file, fs::path(file) += ".old", fault);
    fs::create_directories(file.parent_path(), fault);
    std::FILE* out = std::fopen(file.c_str(), "ab");
    if (!out || std::fwrite(lines.data(), 1, lines.size(), out) != lines.size())
        LogErrorOnce("The analytics file can't be written");
    if (out)
        std::fclose(out);
}

void PostLines(const std::string& address, const std::string& lines)
{
    // WriteAll mostly runs on the writer's thread, so the request is handed over, with copies that
    // outlast the caller's strings.
    OnMainThread([address, lines] {
        SendWebRequest({.address = address, .method = "POST", .body = lines, .bodyType = "application/x-ndjson"});
    });
}

bool IsOn() { return GameSettings().GetInt("Analytics", 1) != 0; }

} // namespace

// Takes events at no cost to the game, and writes them about once a second.
class Analytics::Writer
{
public:
    struct Parameters
    {
        std::vector<AnalyticsParameter> list;
        void ListFields(Fields& fields)
        {
            for (const AnalyticsParameter& parameter : list)
                std::visit([&](auto value) { fields(parameter.name, value); }, parameter.value);
        }
    };

    struct Event
    {
        std::int64_t time;
        std::string name, user;
        int session;
        Parameters parameters;
        void ListFields(Fields& fields)
        {
            fields("time", time)("event", name)("user", user)("session", session)("parameters", parameters);
        }
    };

    ~Writer()
    {
        {
            std::lock_guard lock(guard);
            ends = true;
        }
        // The lock is released before the join, since Run needs it to wake up and to fetch the
        // last events.
        end.notify_one();
        thread.join();
    }
    void Add(Event event)
    {
        std::lock_guard lock(guard);
        waiting.push_back(std::move(event));
    }
    void WriteAll()
    {
        // Held for the whole round, so a Flush that comes during one waits until it is through,
        // and batches keep their order.
        std::lock_guard onlyOne(writing);
        std::vector<Event> events;
        {
            std::lock_guard lock(guard);
            // Only the swap happens under this lock, so Add never waits for the writing.
            events.swap(waiting);
        }
        std::string lines;
        for (const Event& event : events)
            lines += WriteRecord(event) + '\n';
        if (!events.empty())
            address.empty() ? AppendLines(file, lines) : PostLines(address, lines);
    }

private:
    void Run()
    {
        for (bool isLast = false; !isLast;)
        {
            {
                std::unique_lock lock(guard);
                // False when just the second has passed, true once ends is set. WriteAll still
                // follows, so the last events aren't lost in the list.
                isLast = end.wait_for(lock, std::chrono::seconds(1), [this] { return ends; });
            }
            WriteAll();
        }
    }

    const std::string address = GameSettings().GetText("AnalyticsAddress"); // empty: the file
    const fs::path file = GameFolders().data / "analytics.jsonl";
    std::mutex guard, writing;
    std::condition_variable end;
    bool ends = false;
    std::vector<Event> waiting;
    std::thread thread{[this] { Run(); }}; // the last member: it uses the others
};

Analytics::Analytics() = default;
Analytics::~Analytics() = default;
Analytics& Analytics::operator=(Analytics&& other) = default;

Analytics& GameAnalytics()
{
    static Analytics analytics;
    return analytics;
}

void Analytics::CheckDependencies(std::function<void(bool)> answer)
{
    constexpr float kTimeOut = 10;
    AnswerLater(trouble, kTimeOut,
                [answer = std::move(answer)](Outcome outcome) { answer(outcome == Outcome::Done && IsOn()); });
}

void Analytics::SetUserId(std::string_view id) { userId = id; }
void Analytics::SetInactivityTimeOut(float seconds) { inactivityTimeOut = seconds; }

void Analytics::LogEvent(std::string_view name, const std::vector<AnalyticsParameter>& parameters)
{
    if (!IsOn())
        return;
    std::int64_t now = UnixSeconds();
    // The first event opens session 1. With a time-out of 1800 seconds, an event 1800 seconds
    // after the last one stays in its session, and one after 1801 opens the next.
    if (session == 0 || static_cast<float>(now - lastEvent) > inactivityTimeOut)
        ++session;
    lastEvent = now;
    if (!writer)
        writer = std::make_unique<Writer>();
    writer->Add({now, std::string(name), userId, session, {parameters}});
    if (listener)
        listener(name, parameters);
}

void Analytics::Flush()
{
    if (writer)
        writer->WriteAll();
}
