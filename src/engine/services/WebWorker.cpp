/*
 * Runs all requests on one detached thread with curl's multi interface. StartWebJob queues a job
 * in Work::newJobs and wakes the thread; Work::Run makes a Transfer of it, lets curl move the
 * bytes, and has Finish call the job's done. The guard covers newJobs, stops and ended, while the
 * transfers belong to the thread alone. Once the thread runs, other threads just wake the multi
 * handle, which curl allows.
 */
#include "engine/services/WebWorker.h"

#include "engine/core/Text.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <curl/curl.h>
#include <mutex>
#include <thread>

namespace {

constexpr auto kLongestFarewell =
    std::chrono::milliseconds(500); // a name that isn't found yet mustn't hold up the exit
constexpr long kMostRedirects = 5;

std::string FormText(const WebRequest& request)
{
    std::string text;
    for (const auto& [name, value] : request.form)
        text += (text.empty() ? "" : "&") + EscapeForAddress(name) + '=' + EscapeForAddress(value);
    return text;
}

// One request in the hands of the web library.
class Transfer
{
public:
    explicit Transfer(std::shared_ptr<WebJob> newJob) : job(std::move(newJob)), easy(curl_easy_init())
    {
        const WebRequest& request = job->request;
        // Filled before SetMethod, which gives curl a pointer into this text and no copy; it must
        // stay unchanged until the transfer ends.
        body = request.form.empty() ? request.body : FormText(request);
        SetAddress(request);
        SetMethod(request);
        for (const auto& [name, value] : request.headers)
            AddHeader(name + ": " + value);
        Set(CURLOPT_HTTPHEADER, headers);
        // At least 1 ms, since curl takes 0 as no limit: 0.0004 seconds would become 0.
        Set(CURLOPT_TIMEOUT_MS, std::max(static_cast<long>(request.timeOut * 1000), 1L));
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_USERAGENT, "LanternWardens/" LANTERN_VERSION);
        Set(CURLOPT_PRIVATE, this);
        Set(CURLOPT_WRITEDATA, this);
        Set(CURLOPT_WRITEFUNCTION, &Transfer::Take);
    }
    ~Transfer()
    {
        // The handle goes first, as it still points to the header list.
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    // Turns curl's result into the reply. The first fault found decides its text, and an empty
    // fault means Done, so each failure needs a text.
    void Finish(CURLcode result)
    {
        double seconds = 0;
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_TOTAL_TIME, &seconds);
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        reply.seconds = static_cast<float>(seconds);
        reply.status = static_cast<int>(status);
        // Asked first: when Take refuses bytes, curl reports just a write error.
        if (isTooLarge)
            reply.fault = "the reply is too large";
        else if (result != CURLE_OK)
            reply.fault = curl_easy_strerror(result);
        else if (status < 200 || status >= 300)
            reply.fault = "the server answered " + ToText(reply.status);
        reply.outcome = reply.fault.empty()                  ? Outcome::Done
                        : result == CURLE_OPERATION_TIMEDOUT ? Outcome::TimedOut
                                                             : Outcome::Failed;
        // Still on the web's thread, before the reply is moved away to done.
        if (job->request.digest && reply.outcome == Outcome::Done)
            job->request.digest(reply.body);
        job->done(std::move(reply));
    }

    const std::shared_ptr<WebJob> job;
    CURL* const easy;

private:
    template <class Value>
    void Set(CURLoption option, Value value)
    {
        curl_easy_setopt(easy, option, value);
    }

    void SetAddress(const WebRequest& request)
    {
        Set(CURLOPT_URL, request.address.c_str());
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_REDIR_PROTOCOLS_STR, StartsWith(ToLower(request.address), "https:") ? "https" : "http,https");
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, kMostRedirects);
        Set(CURLOPT_PREREQDATA, this);
        Set(CURLOPT_PREREQFUNCTION, &Transfer::CheckHost);
        Set(CURLOPT_SSL_VERIFYPEER, 1L);
        Set(CURLOPT_SSL_VERIFYHOST, 2L);
    }

    void SetMethod(const WebRequest& request)
    {
        if (request.method == "GET")
            return;
        Set(CURLOPT_POST, 1L);
        Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
        Set(CURLOPT_POSTFIELDS, body.data());
        // curl replaces just the word of the request; the body goes out as with POST.
        if (request.method != "POST")
            Set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
        if (!request.bodyType.empty())
            AddHeader("Content-Type: " + request.bodyType);
        AddHeader("Expect:"); // send it all at once
    }

    void AddHeader(const std::string& line) { headers = curl_slist_append(headers, line.c_str()); }

    static std::string HostOf(const char* address)
    {
        std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), curl_url_cleanup);
        char* host = nullptr;
        if (curl_url_set(parts.get(), CURLUPART_URL, address, 0) != CURLUE_OK ||
            curl_url_get(parts.get(), CURLUPART_HOST, &host, 0) != CURLUE_OK)
            return "";
        std::string name = ToLower(host);
        curl_free(host);
        return name;
    }

    // Before each request, also one that a redirect asks for: what somebody sends is for the host that he named.
    static int CheckHost(Transfer* transfer, char*, char*, int, int)
    {
        const char *address = nullptr, *method = nullptr;
        curl_easy_getinfo(transfer->easy, CURLINFO_EFFECTIVE_URL, &address);
        curl_easy_getinfo(transfer->easy, CURLINFO_EFFECTIVE_METHOD, &method);
        // On a 301, 302 or 303 curl turns a POST into a GET without the form, which may go to
        // another host; a 307 or 308 keeps the POST and is stopped there.
        const bool sends = method && std::string_view(method) != "GET";
        const bool isSame = address && HostOf(address) == HostOf(transfer->job->request.address.c_str());
        return sends && !isSame ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
    }

    static std::size_t Take(const char* bytes, std::size_t, std::size_t count, Transfer* transfer)
    {
        std::string& body = transfer->reply.body;
        // Checked before the bytes are added; returning 0 for them makes curl break off. With a
        // limit of 100, 90 held and 20 new, the 20 are refused.
        transfer->isTooLarge = body.size() + count > transfer->job->request.largestReply;
        if (transfer->isTooLarge)
            return 0;
        body.append(bytes, count);
        return count;
    }

    std::string body;
    curl_slist* headers = nullptr;
    WebReply reply;
    bool isTooLarge = false;
};

// What the thread works on. It lives as long as either side needs it.
struct Work
{
    CURLM* multi = curl_multi_init();
    std::mutex guard;
    std::condition_variable hasEnded;
    std::vector<std::shared_ptr<WebJob>> newJobs;
    bool stops = false, ended = false;

    std::vector<std::unique_ptr<Transfer>> transfers; // the thread's own

    void Run();
    void TakeNewJobs(std::vector<std::shared_ptr<WebJob>> jobs);
    void DropAbandoned();
    void FinishDone();
    void Remove(std::vector<std::unique_ptr<Transfer>>::iterator transfer)
    {
        // Out of the multi handle first, because erasing destroys the easy handle.
        curl_multi_remove_handle(multi, (*transfer)->easy);
        transfers.erase(transfer);
    }
};

// One round takes new jobs, drops abandoned ones, moves the bytes that are ready and answers what
// is done. After a stop, transfers still under way are removed without an answer.
void Work::Run()
{
    for (bool goesOn = true; goesOn;)
    {
        std::vector<std::shared_ptr<WebJob>> jobs;
        {
            std::lock_guard lock(guard);
            std::swap(jobs, newJobs);
            goesOn = !stops;
        }
        TakeNewJobs(std::move(jobs));
        DropAbandoned();
        int running = 0;
        curl_multi_perform(multi, &running);
        FinishDone();
        // Waits up to a second for traffic or a wake-up. curl remembers a wake-up that comes
        // before the wait, so a job added in between isn't held up.
        if (goesOn)
            curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
    }
    while (!transfers.empty())
        Remove(transfers.begin());
    curl_multi_cleanup(multi);
    // Said last, when the thread no longer uses curl: ~Worker may let the program end after it.
    std::lock_guard lock(guard);
    ended = true;
    hasEnded.notify_all();
}

void Work::TakeNewJobs(std::vector<std::shared_ptr<WebJob>> jobs)
{
    for (std::shared_ptr<WebJob>& job : jobs)
    {
        // On the heap by itself, as curl keeps its address while the vector grows.
        transfers.push_back(std::make_unique<Transfer>(std::move(job)));
        curl_multi_add_handle(multi, transfers.back()->easy);
    }
}

void Work::DropAbandoned()
{
    // Backwards, so that erasing doesn't shift the ones still to be looked at.
    for (std::size_t i = transfers.size(); i-- > 0;)
        if (transfers[i]->job->abandoned)
            Remove(transfers.begin() + static_cast<std::ptrdiff_t>(i));
}

void Work::FinishDone()
{
    int left = 0;
    while (CURLMsg* message = curl_multi_info_read(multi, &left))
    {
        if (message->msg != CURLMSG_DONE)
            continue;
        // Copied now, because the message is no longer valid once Remove has taken the handle out.
        CURLcode result = message->data.result;
        auto isIt = [easy = message->easy_handle](const auto& transfer) { return transfer->easy == easy; };
        auto transfer = std::find_if(transfers.begin(), transfers.end(), isIt);
        (*transfer)->Finish(result);
        Remove(transfer);
    }
}

// The thread starts with the first request and ends with the program.
class Worker
{
public:
    Worker()
    {
        // The thread has its own share of the Work, which therefore survives a farewell that took
        // too long.
        std::thread([work = work] { work->Run(); }).detach();
    }
    ~Worker()
    {
        std::unique_lock lock(work->guard);
        work->stops = true;
        curl_multi_wakeup(work->multi);
        // Waiting releases the lock, which Run needs to see stops and to set ended.
        work->hasEnded.wait_for(lock, kLongestFarewell, [this] { return work->ended; });
    }
    void Add(std::shared_ptr<WebJob> job)
    {
        std::lock_guard lock(work->guard);
        work->newJobs.push_back(std::move(job));
        Wake();
    }
    void Wake() { curl_multi_wakeup(work->multi); }

private:
    static std::shared_ptr<Work> Begin()
    {
        // Must come before the Work, whose first member already asks curl for a handle.
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return std::make_shared<Work>();
    }
    std::shared_ptr<Work> work = Begin();
};

Worker& TheWorker()
{
    static Worker worker;
    return worker;
}

} // namespace

void StartWebJob(std::shared_ptr<WebJob> job) { TheWorker().Add(std::move(job)); }

void AbandonWebJob(WebJob& job)
{
    job.abandoned = true;
    TheWorker().Wake();
}
