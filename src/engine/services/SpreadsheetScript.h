#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

// The web script of the developers' spreadsheets: takes a form of texts, answers with a text. One answer for each
// request: the script's own, "CONN_ERROR" and what went wrong, or "TIME_OUT". The form holds a password: it leaves this
// machine by https only.
class SpreadsheetScript
{
public:
    SpreadsheetScript(); // as the settings "SpreadsheetAddress", "SpreadsheetId" and "SpreadsheetPassword" say

    std::string address, spreadsheetId, password; // the last two go into each form as "ssid" and "pass"
    float timeOut = 300;
    bool usesPost = true; // else the form goes into the address

    using Form = std::vector<std::pair<std::string, std::string>>;
    void Send(Form form, std::function<void(const std::string& reply, float seconds)> answer) const;

    std::function<void(const std::string& status)> onStatus; // told when a request sets off
};

SpreadsheetScript& GameSpreadsheets(); // what the data loader and the play log share
