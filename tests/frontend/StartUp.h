#pragma once

#include "GameStart.h"
#include "engine/services/StoragePermission.h"
#include "engine/services/Web.h"
#include "frontend/UpdateGameDataManager.h"

#include <algorithm>

// The game from its first scene on, with a server that may offer newer data.
class StartUp : public GameStart
{
protected:
    ~StartUp() override
    {
        SetWebStandIn(nullptr);
        SetPlatform(Platform::Desktop);
        ThePermission() = {};
        UpdateGameDataManager::allowsCheats = false;
    }

    // A server that offers these tables, all with one date.
    void Offer(std::vector<std::pair<std::string, std::string>> tables, const std::string& date = "2027-01-01")
    {
        offered = std::move(tables);
        std::vector<GameDataTableInfo> list;
        for (const auto& [name, text] : offered)
            list.push_back({name, date, "", ""});
        answers = {{"gamedatalist2.txt", "[]"}, {"gamedatalist.txt", ToJson(list)}};
        for (const auto& [name, text] : offered)
            answers[name + ".txt"] = text;
        GameSettings().SetText("UpdateServer", kServer);
        auto standIn = std::make_unique<WebStandIn>();
        standIn->reply = [this](const WebRequest& request) {
            const std::string file = request.address.substr(std::string(kServer).size());
            asked.push_back(file);
            if (onAsked)
                onAsked();
            if (file == unanswered)
                return WebReply();
            if (file == troubled)
                return WebReply{Outcome::Failed, 502, "", "bad gateway", 0};
            const auto found = answers.find(file);
            return found == answers.end() ? WebReply{Outcome::Failed, 404, "", "not found", 0}
                                          : WebReply{Outcome::Done, 200, FileHelper::EncryptStr(found->second), "", 0};
        };
        web = standIn.get();
        SetWebStandIn(std::move(standIn));
    }
    // What the game asks for after the lists, until it is in the lobby
    std::vector<std::string> Start()
    {
        asked.clear();
        Open("Updater");
        EXPECT_TRUE(ComesToTheLobby(60));
        std::erase_if(asked, [](const std::string& file) { return file.starts_with("gamedatalist"); });
        return asked;
    }
    static std::string Stored(const std::string& table)
    {
        return FileHelper::ReadWithoutLinks(table + ".txt").value_or("none");
    }

    static constexpr const char* kServer = "https://data.test/spring/";
    std::vector<std::pair<std::string, std::string>> offered;
    std::map<std::string, std::string> answers;
    std::vector<std::string> asked;
    std::function<void()> onAsked;
    std::string unanswered; // the connection is gone when this is asked for
    std::string troubled;   // the server can't send this now
    WebStandIn* web = nullptr;
};
