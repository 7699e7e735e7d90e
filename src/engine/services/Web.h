#pragma once

#include "engine/services/Service.h"

#include <cstddef>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Web requests. They run beside the game and answer on the main thread in a later frame.

struct WebRequest
{
    std::string address; // http or https; the certificate is checked
    std::string method = "GET";
    std::vector<std::pair<std::string, std::string>> form = {}; // sent by POST, escaped
    std::string body = {};                                      // instead of a form
    std::string bodyType = {};
    std::vector<std::pair<std::string, std::string>> headers = {};
    float timeOut = 30; // seconds of real time for the whole
    std::size_t largestReply = 64 << 20;
    std::function<void(const std::string& body)> digest = {}; // beside the game: what takes long to read
};

struct WebReply
{
    Outcome outcome = Outcome::Failed; // Done: an answer of success came
    int status = 0;                    // of the web server; 0 if none answered
    std::string body;
    std::string fault; // what went wrong, without the address
    float seconds = 0;
};

// A request on its way. Letting go of it changes nothing.
class WebCall
{
public:
    const WebReply* Reply() const; // null until it came
    void Abandon();                // it will not answer any more

private:
    friend WebCall SendWebRequest(WebRequest request, std::function<void(const WebReply&)> answer);
    struct State;
    std::shared_ptr<State> state;
};

WebCall SendWebRequest(WebRequest request, std::function<void(const WebReply&)> answer = {});
WebRequest PostForm(std::string address, std::vector<std::pair<std::string, std::string>> form);

// Who listens on the way can't read along, or there is no way: it is this machine.
bool IsSafeAddress(std::string_view address);

// "a b&c" as "a%20b%26c": one value inside of an address.
std::string EscapeForAddress(std::string_view text);

// Answers instead of the web while it is set, on the game's own clock.
struct WebStandIn
{
    std::function<WebReply(const WebRequest&)> reply; // none: every request fails
    ServiceTrouble trouble = {};
};
void SetWebStandIn(std::unique_ptr<WebStandIn> standIn);
