/*
 * Answers forms posted to "/" with plain text: lists, tables, stories and dates, or the receipt
 * for a play log. The constructor binds the port and starts a thread that listens; the destructor
 * stops the server and waits for that thread. A request passes through AnswerSafely, which admits
 * one at a time, to the replacement in answer if there is one, or else to Answer. Answer checks
 * the password, then either has KeepLog write the log or builds a reply from the built-in files.
 */
#include "SheetServer.h"

#include "engine/core/Files.h"
#include "engine/core/Text.h"
#include "gamedata/BuiltInFiles.h"
#include "gamedata/DataLists.h"
#include "gamedata/StoryFiles.h"

#include <httplib.h>

#include <algorithm>
#include <fstream>
#include <mutex>
#include <thread>

namespace fs = std::filesystem;

// Keeps httplib out of the header. The destructor of SheetServer must therefore stay in this file,
// where the type is complete.
struct SheetServer::Listening
{
    httplib::Server server;
    int port = 0;
    std::mutex one; // question at a time
    std::thread thread;
};

SheetServer::SheetServer(Options newOptions) : listening(std::make_unique<Listening>()), options(std::move(newOptions))
{
    httplib::Server& server = listening->server;
    server.set_keep_alive_max_count(1); // or stopping waits for the game
    server.Post("/", [this](const httplib::Request& request, httplib::Response& response) {
        response.set_content(AnswerSafely({request.params.begin(), request.params.end()}), "text/plain; charset=utf-8");
    });
    const char* here = "127.0.0.1";
    // Brings both ways of binding to one result: the real port, or a number not above 0 if it
    // failed. A wanted 8017 gives 8017 if it is free and 0 if not.
    listening->port = options.port == 0                         ? server.bind_to_any_port(here)
                      : server.bind_to_port(here, options.port) ? options.port
                                                                : 0;
    // Thrown before the thread starts: the destructor doesn't run for a half-built object, and a
    // thread left unjoined would end the program.
    if (listening->port <= 0)
        throw std::runtime_error("Port " + ToText(options.port) + " is in use.");
    listening->thread = std::thread([&server] { server.listen_after_bind(); });
    while (!server.is_running()) // before that it can't be stopped
        std::this_thread::yield();
}

SheetServer::~SheetServer()
{
    // Stopping makes listen_after_bind return; without it the join would wait forever.
    listening->server.stop();
    listening->thread.join();
}

// Uses the port that was bound, so it is right for options.port 0 as well.
std::string SheetServer::Address() const { return "http://127.0.0.1:" + ToText(listening->port) + "/"; }

std::string SheetServer::AnswerSafely(const Form& form)
{
    // httplib serves requests on several threads; the lock keeps their reading of files and
    // writing of logs apart.
    const std::lock_guard lock(listening->one);
    return answer ? answer(form) : Answer(form);
}

// ---- what it offers ----------------------------------------------------------------------------------------------

static std::string FieldOf(const SheetServer::Form& form, std::string_view name)
{
    const auto field = std::ranges::find(form, name, &std::pair<std::string, std::string>::first);
    return field == form.end() ? "" : field->second;
}

// Null means that the name is no story; Tables and DateOf tell the two kinds apart by this.
static const StoryScript* ScriptOf(std::string_view name)
{
    const auto script = std::ranges::find(StoryScripts, name, &StoryScript::name);
    return script == std::end(StoryScripts) ? nullptr : &*script;
}

static std::vector<std::string> Tables()
{
    std::vector<std::string> names = BuiltInFileNames();
    std::erase_if(names, [](const std::string& name) { return ScriptOf(name); });
    return names;
}

// That of its last change, whichever file it was in
static std::string DateOf(const std::string& name)
{
    // Earlier than the date of any real file, so the first match replaces it.
    fs::file_time_type last = fs::file_time_type::min();
    const fs::path content = GameFolders().content;
    if (const StoryScript* script = ScriptOf(name))
        for (const auto& file : fs::recursive_directory_iterator(content / "stories"))
            last = file.path().stem() == script->language ? std::max(last, file.last_write_time()) : last;
    else
        last = fs::last_write_time(content / "tables" / (name + ".json"));
    // The file clock may count from another start than the system clock, so the time is converted
    // before its seconds are taken.
    const auto onTheWall = std::chrono::file_clock::to_sys(last);
    const std::int64_t seconds = std::chrono::floor<std::chrono::seconds>(onTheWall).time_since_epoch().count();
    return LocalTimeText("yyyy.MM.dd,HH:mm:ss", seconds);
}

static std::string ListOfTables()
{
    std::vector<GameDataTableInfo> list;
    for (const std::string& name : Tables())
        list.push_back({name, DateOf(name), "", ""});
    return ToJson(list);
}

static std::string ListOfSets()
{
    // The object stays open here, so that the loop can add a pair for a story that has files: a
    // script named Abc adds "abc":"Abc". The return closes it.
    std::string set = R"([{"id":"content","info":"content")";
    for (const StoryScript& script : StoryScripts)
        if (!ReadStoryFiles(script.name).empty())
            set += ",\"" + ToLower(script.name) + "\":\"" + std::string(script.name) + "\"";
    return set + "}]";
}

std::string SheetServer::Answer(const Form& form) const
{
    const std::string action = FieldOf(form, "action"), type = FieldOf(form, "type"), file = FieldOf(form, "fileid");
    const std::string end = "_ENDTYPE\n";
    // Comes before all else, so that a wrong password neither gets data nor writes a log.
    if (FieldOf(form, "pass") != options.password)
        return "PASS_ERROR";
    // A named log file decides this alone; the action isn't looked at.
    if (!FieldOf(form, "logfile").empty())
        return KeepLog(form);
    if (action == "getGamedataFileSetList")
        return "GAMEDATAFILESET_LIST " + ListOfSets();
    if (action == "getGamedataTableList")
        return "GAMEDATATABLE_LIST Version" + end + ListOfTables();
    if (action == "getAllGamedataTables")
    {
        // The tables follow one another without a separator; the TYPE_ mark opens the next. One
        // that can't be read counts as an empty list.
        std::string tables = "ALLGAMEDATATABLES ";
        for (const std::string& name : Tables())
            tables += "TYPE_" + name + end + ReadBuiltInFile(name).value_or("[]");
        return tables;
    }
    const std::vector<std::string> names = BuiltInFileNames();
    const std::string& wanted = action == "getGamedataTable" ? type : file;
    // Just names from the list go on to DateOf and ReadBuiltInFile, so a form can't make up a
    // path.
    if (std::ranges::find(names, wanted) == names.end())
        return "MISSING_PARAM";
    if (action == "getGamedataTable")
        return "GAMEDATATABLE " + wanted + end + ReadBuiltInFile(wanted).value_or("");
    if (action == "getGameDataFile")
        return "STORYENCONUNTER " + DateOf(wanted) + "\n" + ReadBuiltInFile(wanted).value_or("");
    if (action == "getGamedataFileUpdateDate")
        return "GAMEDATA_FILE_UPDATEDATE " + DateOf(wanted);
    return "MISSING_PARAM";
}

// ---- play logs ---------------------------------------------------------------------------------------------------

// "Log_2026/12/24_07:30:00_player" is a name of a sheet, not of a file.
static std::string FileNameOf(std::string log)
{
    for (char& c : log)
        if (!IsPlainName(std::string("x") + c))
            c = '-';
    return log;
}

std::string SheetServer::KeepLog(const Form& form) const
{
    fs::create_directories(options.logs);
    // Appends, so a log that arrives in several forms under one name grows in one file.
    std::ofstream out(options.logs / (FileNameOf(FieldOf(form, "logfile")) + ".csv"), std::ios::app);
    // Rows are numbered from 1 without gaps: with log1, log2 and log4, the last is not kept.
    for (int row = 1;; ++row)
    {
        const std::string text = FieldOf(form, "log" + ToText(row));
        if (text.empty())
            break;
        out << text << '\n';
    }
    if (const std::string info = FieldOf(form, "log_gamedatainfo"); !info.empty())
        out << info << '\n';
    // A file that couldn't be opened leaves the stream failed, the writes above do nothing, and
    // this reports it.
    return out ? "LOGGED" : "LOG_ERROR";
}
