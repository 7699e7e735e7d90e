#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

// Stands in for the web script of the developers' spreadsheets, on this machine alone: it offers the tables and stories
// of content/ as they are written now, and keeps the play logs that it is sent.
class SheetServer
{
public:
    struct Options
    {
        int port = 8017; // 0: any
        std::string password = {};
        std::filesystem::path logs = "playlogs";
    };
    explicit SheetServer(Options options);
    ~SheetServer();

    std::string Address() const;

    using Form = std::vector<std::pair<std::string, std::string>>;
    std::string Answer(const Form& form) const;
    std::function<std::string(const Form& form)> answer; // instead of its own: for tests

private:
    std::string AnswerSafely(const Form& form);
    std::string KeepLog(const Form& form) const;

    struct Listening;
    std::unique_ptr<Listening> listening;
    const Options options;
};
