#pragma once

#include "engine/services/Service.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct AnalyticsParameter
{
    std::string name;
    std::variant<std::string, std::int64_t, double> value;

    AnalyticsParameter(std::string name, std::string text) : name(std::move(name)), value(std::move(text)) {}
    AnalyticsParameter(std::string name, std::string_view text) : name(std::move(name)), value(std::string(text)) {}
    AnalyticsParameter(std::string name, const char* text) : name(std::move(name)), value(std::string(text)) {}
    AnalyticsParameter(std::string name, int number) : name(std::move(name)), value(std::int64_t{number}) {}
    AnalyticsParameter(std::string name, std::int64_t number) : name(std::move(name)), value(number) {}
    AnalyticsParameter(std::string name, float number) : name(std::move(name)), value(double{number}) {}
    AnalyticsParameter(std::string name, double number) : name(std::move(name)), value(number) {}
};

// How runs are played: named events with parameters, one JSON object a line in a file of this device, or sent to the
// address of the setting "AnalyticsAddress". They are written beside the game, which never waits for that. The setting
// "Analytics" switches it off with 0.
class Analytics
{
public:
    Analytics();
    ~Analytics();
    Analytics& operator=(Analytics&& other);

    static constexpr std::string_view kEventLevelStart = "level_start", kEventLevelEnd = "level_end";

    // Answers whether events can be sent.
    void CheckDependencies(std::function<void(bool available)> answer);
    void SetUserId(std::string_view id);
    void SetInactivityTimeOut(float seconds); // after so long without an event a new session begins

    void LogEvent(std::string_view name, const std::vector<AnalyticsParameter>& parameters = {});
    void Flush(); // what was logged until now is written when this returns

    using Listener = std::function<void(std::string_view name, const std::vector<AnalyticsParameter>& parameters)>;
    Listener listener; // sees every event that is kept

    ServiceTrouble trouble;

private:
    std::string userId;
    float inactivityTimeOut = 30 * 60;
    std::int64_t lastEvent = 0; // seconds since 1970
    int session = 0;

    class Writer;
    std::unique_ptr<Writer> writer; // from the first event on
};

Analytics& GameAnalytics();
