#include "engine/services/Web.h"

#include "engine/core/Engine.h"
#include "engine/services/WebWorker.h"

#include <optional>
#include <utility>

struct WebCall::State
{
    WebRequest request; // a stand-in's
    std::function<void(const WebReply&)> answer;
    // Weak, because the job's done holds this State: two shared pointers would keep each other
    // alive.
    std::weak_ptr<WebJob> job; // while it runs
    std::optional<WebReply> reply;
    Ref<Object> game; // an answer that comes after the game has ended is for nobody
    bool abandoned = false;

    void Take(WebReply newReply)
    {
        if (abandoned || !game)
            return;
        if (newReply.outcome != Outcome::Done)
            LogWarning("A web request failed: " + newReply.fault);
        reply = std::move(newReply);
        if (auto call = std::exchange(answer, {})) // it may let go of this request
            call(*reply);
    }
};

static std::unique_ptr<WebStandIn> standIn;

void SetWebStandIn(std::unique_ptr<WebStandIn> newStandIn) { standIn = std::move(newStandIn); }

static WebReply StandInReply(const WebRequest& request, Outcome outcome)
{
    if (outcome == Outcome::Done && standIn && standIn->reply)
    {
        // Here digest runs on the main thread, but before the answer, as with a real request.
        WebReply answered = standIn->reply(request);
        if (request.digest && answered.outcome == Outcome::Done)
            request.digest(answered.body);
        return answered;
    }
    WebReply reply;
    reply.outcome = outcome == Outcome::Done ? Outcome::Failed : outcome;
    reply.fault = outcome == Outcome::TimedOut ? "no answer in time" : "there is no connection";
    return reply;
}

static bool IsWebAddress(std::string_view address)
{
    std::string start = ToLower(address.substr(0, 8));
    return StartsWith(start, "http://") || StartsWith(start, "https://");
}

bool IsSafeAddress(std::string_view address)
{
    const std::string start = ToLower(address);
    // The ':' or '/' ends the host: a longer name that begins with the same digits doesn't pass.
    return StartsWith(start, "https://") || StartsWith(start, "http://127.0.0.1:") ||
           StartsWith(start, "http://127.0.0.1/");
}

WebCall SendWebRequest(WebRequest request, std::function<void(const WebReply&)> answer)
{
    WebCall call;
    call.state = std::make_shared<WebCall::State>();
    auto& state = *call.state;
    state.answer = std::move(answer);
    state.game = AlwaysActive().object;

    if (standIn || !IsWebAddress(request.address))
    {
        ServiceTrouble trouble = standIn ? standIn->trouble : ServiceTrouble{.fails = true};
        // Read before the request is moved away in the next line.
        float timeOut = request.timeOut;
        state.request = std::move(request);
        AnswerLater(trouble, timeOut,
                    [state = call.state](Outcome outcome) { state->Take(StandInReply(state->request, outcome)); });
        return call;
    }
    auto job = std::make_shared<WebJob>();
    job->request = std::move(request);
    job->done = [state = call.state](WebReply reply) {
        OnMainThread([state, reply = std::move(reply)] { state->Take(reply); });
    };
    state.job = job;
    StartWebJob(std::move(job));
    return call;
}

const WebReply* WebCall::Reply() const { return state && state->reply ? &*state->reply : nullptr; }

void WebCall::Abandon()
{
    if (!state)
        return;
    // A reply may already be queued for the main thread; Take then drops it by this flag.
    state->abandoned = true;
    state->answer = {};
    if (std::shared_ptr<WebJob> job = state->job.lock())
        AbandonWebJob(*job);
}

WebRequest PostForm(std::string address, std::vector<std::pair<std::string, std::string>> form)
{
    return {.address = std::move(address), .method = "POST", .form = std::move(form)};
}

std::string EscapeForAddress(std::string_view text)
{
    std::string escaped;
    for (char c : text)
    {
        bool isPlain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '-' ||
                       c == '_' || c == '.' || c == '~';
        constexpr const char* kDigits = "0123456789ABCDEF";
        // The cast keeps a byte above 127 from becoming a negative index: the byte C3 gives 12 and
        // 3, so "%C3".
        if (isPlain)
            escaped += c;
        else
            ((escaped += '%') += kDigits[static_cast<unsigned char>(c) >> 4]) += kDigits[c & 15];
    }
    return escaped;
}
