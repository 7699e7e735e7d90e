#include "engine/services/Analytics.h"

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Settings.h"
#include "engine/core/Text.h"
#include "engine/services/Records.h"

#include <cstdio>

namespace fs = std::filesystem;

namespace {

constexpr std::uintmax_t kLargestFile = 8 << 20; // then a new one begins, and the one before the last goes

struct Parameters
{
    const std::vector<AnalyticsParameter>& list;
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

void AppendLine(const std::string& line)
{
    fs::path file = GameFolders().data / "analytics.jsonl";
    std::error_code fault;
    if (fs::file_size(file, fault) > kLargestFile && !fault)
        fs::rename(file, fs::path(file) += ".old", fault);
    fs::create_directories(file.parent_path(), fault);
    std::FILE* out = std::fopen(file.c_str(), "ab");
    if (!out || std::fwrite(line.data(), 1, line.size(), out) != line.size())
        LogErrorOnce("The analytics file can't be written");
    if (out)
        std::fclose(out);
}

bool IsOn() { return GameSettings().GetInt("Analytics", 1) != 0; }

} // namespace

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
    if (session == 0 || static_cast<float>(now - lastEvent) > inactivityTimeOut)
        ++session;
    lastEvent = now;
    AppendLine(WriteRecord(Event{now, std::string(name), userId, session, {parameters}}) + '\n');
    if (listener)
        listener(name, parameters);
}
