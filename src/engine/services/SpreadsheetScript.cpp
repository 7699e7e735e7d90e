/*
 * Sends a form with the spreadsheet's id and password to the script and turns each outcome into
 * one text. Send refuses an address that IsSafeAddress doesn't accept, adds both fields, and
 * passes the request to SendWebRequest, whose reply comes back as the body or as an error text.
 */
#include "engine/services/SpreadsheetScript.h"

#include "engine/core/Settings.h"
#include "engine/core/Text.h"
#include "engine/services/Web.h"

SpreadsheetScript::SpreadsheetScript()
    : address(GameSettings().GetText("SpreadsheetAddress")), spreadsheetId(GameSettings().GetText("SpreadsheetId")),
      password(GameSettings().GetText("SpreadsheetPassword"))
{}

SpreadsheetScript& GameSpreadsheets()
{
    static SpreadsheetScript script;
    return script;
}

void SpreadsheetScript::Send(Form form, std::function<void(const std::string&, float)> answer) const
{
    // Asked before the password joins the form. The refusal also goes through AnswerLater, so the
    // caller never gets it while Send still runs.
    if (!IsSafeAddress(address))
        return AnswerLater({}, timeOut, [answer = std::move(answer)](Outcome) {
            answer("CONN_ERRORThe address of the spreadsheets must begin with https://", 0);
        });
    form.emplace_back("ssid", spreadsheetId);
    form.emplace_back("pass", password);
    WebRequest request = PostForm(address, std::move(form));
    if (!usesPost)
    {
        request.method = "GET";
        request.address += '?';
        // An '&' in a value arrives as %26 and doesn't split it; the last pair also ends with '&'.
        for (const auto& [name, value] : request.form)
            request.address += EscapeForAddress(name) + '=' + EscapeForAddress(value) + '&';
        request.form.clear();
    }
    request.timeOut = timeOut;
    if (onStatus)
        onStatus("Establishing Connection"); // without the address: whoever has it can write to the sheets
    SendWebRequest(std::move(request), [answer = std::move(answer)](const WebReply& reply) {
        if (reply.outcome == Outcome::TimedOut)
            answer("TIME_OUT", reply.seconds);
        else if (reply.outcome == Outcome::Failed)
            answer("CONN_ERRORConnection error after " + ToText(reply.seconds) + " seconds: " + reply.fault,
                   reply.seconds);
        else
            answer(reply.body, reply.seconds);
    });
}
