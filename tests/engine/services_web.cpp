#include "Patience.h"
#include "engine/core/Engine.h"
#include "engine/core/Host.h"
#include "engine/services/Database.h"
#include "engine/services/SpreadsheetScript.h"
#include "engine/services/Web.h"

#include <gtest/gtest.h>
#include <httplib.h>
#include <openssl/x509.h>

#include <chrono>
#include <thread>

namespace {

// A web server of this machine. Requests run on the real clock, so the tests wait for them.
class Web : public testing::Test
{
protected:
    void SetUp() override
    {
        server.set_keep_alive_max_count(1); // or stopping waits for the client
        Listen(server);
    }
    // Stopping the server lets its thread return. The threads have to be joined before the fixture
    // goes, as a joinable std::thread ends the program when it is destroyed.
    void TearDown() override
    {
        server.stop();
        for (std::thread& thread : threads)
            thread.join();
    }
    // Binds before the thread starts, so that the port is known at once. The server is held by
    // reference and must outlive its thread. Only the fixture's own server sets port, which
    // Address uses; the port of a second one is just returned.
    int Listen(httplib::Server& with)
    {
        int opened = with.bind_to_any_port("127.0.0.1");
        threads.emplace_back([&with] { with.listen_after_bind(); });
        while (!with.is_running()) // before that it can't be stopped
            std::this_thread::yield();
        port = &with == &server ? opened : port;
        return opened;
    }

    std::string Address(std::string_view path) const { return "http://127.0.0.1:" + ToText(port) + std::string(path); }
    // Asks done once more after the time is up, so a result from the last step still counts. With
    // a done that is never true this is a wait during which the host keeps running.
    template <class Test>
    bool StepUntil(Test done, std::chrono::milliseconds longest = kPatience)
    {
        auto end = std::chrono::steady_clock::now() + longest;
        while (!done() && std::chrono::steady_clock::now() < end)
        {
            host.Step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return done();
    }
    WebReply Ask(WebRequest request)
    {
        int answers = 0;
        WebCall call = SendWebRequest(std::move(request), [&](const WebReply&) { ++answers; });
        EXPECT_EQ(call.Reply(), nullptr) << "never inside of the call";
        EXPECT_TRUE(StepUntil([&] { return call.Reply() != nullptr; }));
        // A few steps more, in which a second answer would show up.
        host.Step(3);
        EXPECT_EQ(answers, 1);
        return call.Reply() ? *call.Reply() : WebReply();
    }

    Host host;
    LogCapture log;
    httplib::Server server;
    int port = 0;
    std::vector<std::thread> threads;
};

TEST_F(Web, GetsBytesAndPostsForms)
{
    server.Get("/file", [](const httplib::Request&, httplib::Response& response) {
        response.set_content(std::string("\0\xFF data", 7), "application/octet-stream");
    });
    server.Post("/form", [](const httplib::Request& request, httplib::Response& response) {
        response.set_content(request.get_param_value("a&b") + "|" + request.get_param_value("text"), "text/plain");
    });
    WebReply file = Ask({.address = Address("/file")});
    EXPECT_EQ(file.outcome, Outcome::Done);
    EXPECT_EQ(file.body, std::string("\0\xFF data", 7));
    EXPECT_EQ(Ask(PostForm(Address("/form"), {{"a&b", "1+1=2 %"}, {"text", "등불\n"}})).body, "1+1=2 %|등불\n");
    EXPECT_EQ(EscapeForAddress("a b&c"), "a%20b%26c");
}

TEST_F(Web, TellsWhatWentWrong)
{
    server.Get("/slow", [](const httplib::Request&, httplib::Response&) {
        std::this_thread::sleep_for(std::chrono::milliseconds(400));
    });
    server.Get("/large", [](const httplib::Request&, httplib::Response& response) {
        response.set_content(std::string(100000, 'x'), "text/plain");
    });
    server.Get("/out", [](const httplib::Request&, httplib::Response& response) {
        response.set_redirect("file:///etc/hostname");
    });
    server.Get("/there", [&](const httplib::Request&, httplib::Response& response) {
        response.set_redirect(Address("/missing"));
    });
    for (int status : {302, 307})
        server.Post("/elsewhere" + ToText(status), [&, status](const httplib::Request&, httplib::Response& response) {
            response.set_redirect("http://localhost:" + ToText(port) + "/taken", status);
        });
    // Only POST is served here. A request that arrives as GET gets 404, and one that still is a
    // POST fails the test.
    server.Post("/taken", [](const httplib::Request&, httplib::Response&) { ADD_FAILURE() << "sent to a stranger"; });
    struct Case
    {
        WebRequest request;
        Outcome outcome;
        int status;
    };
    // Status 0 means that no reply came at all. A reply that is too large has come as far as its
    // 200, and a redirect that isn't followed keeps its own status. After 302 the client asks with
    // GET, while 307 would demand the POST again and is left alone.
    const Case cases[] = {
        {{.address = Address("/missing")}, Outcome::Failed, 404},
        {{.address = Address("/there")}, Outcome::Failed, 404}, // redirected
        {{.address = Address("/out")}, Outcome::Failed, 302},   // not followed
        {PostForm(Address("/elsewhere307"), {{"a", "b"}}), Outcome::Failed, 307},
        {PostForm(Address("/elsewhere302"), {{"a", "b"}}), Outcome::Failed, 404}, // asks there, but sends nothing
        {{.address = Address("/slow"), .timeOut = 0.1f}, Outcome::TimedOut, 0},
        {{.address = Address("/large"), .largestReply = 50000}, Outcome::Failed, 200},
        {{.address = "http://127.0.0.1:1/secret"}, Outcome::Failed, 0},
        {{.address = "file:///etc/hostname"}, Outcome::Failed, 0},
        {{.address = ""}, Outcome::Failed, 0},
    };
    for (const Case& test : cases)
    {
        LogCapture lines;
        WebReply reply = Ask(test.request);
        EXPECT_EQ(reply.outcome, test.outcome) << test.request.address;
        EXPECT_EQ(reply.status, test.status) << test.request.address;
        EXPECT_FALSE(reply.fault.empty());
        EXPECT_EQ(lines.Count("web request failed"), 1);
        // Host and path of the address must stay out of the log. The address at port 1 has secret
        // in its path for this.
        EXPECT_EQ(lines.Count("secret") + lines.Count("127.0.0.1"), 0) << lines.Text();
    }
}

TEST_F(Web, AnAbandonedRequestStaysSilent)
{
    server.Get("/", [](const httplib::Request&, httplib::Response&) {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    });
    bool answered = false;
    WebCall call = SendWebRequest({.address = Address("/")}, [&](const WebReply&) { answered = true; });
    // 20 ms let the request get on its way while the handler still sleeps its 100 ms. The 200 ms
    // after Abandon are long enough for the answer to arrive.
    StepUntil([] { return false; }, std::chrono::milliseconds(20));
    call.Abandon();
    StepUntil([] { return false; }, std::chrono::milliseconds(200));
    EXPECT_FALSE(answered);
}

TEST_F(Web, TrustsNoUnknownCertificate)
{
    // A certificate that is its own issuer, signed with its own key and valid for an hour, so no
    // known authority stands behind it.
    EVP_PKEY* key = EVP_RSA_gen(2048);
    X509* certificate = X509_new();
    X509_gmtime_adj(X509_getm_notBefore(certificate), 0);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
    X509_set_pubkey(certificate, key);
    X509_NAME* name = X509_get_subject_name(certificate);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1,
                               0);
    X509_set_issuer_name(certificate, name);
    // The signature covers the fields above, so it comes last.
    X509_sign(certificate, key, EVP_sha256());
    {
        httplib::SSLServer secure(certificate, key);
        secure.Get("/", [](const httplib::Request&, httplib::Response& response) { response.set_content("x", "x"); });
        int securePort = Listen(secure);
        WebReply reply = Ask({.address = "https://127.0.0.1:" + ToText(securePort) + "/"});
        EXPECT_EQ(reply.outcome, Outcome::Failed);
        EXPECT_NE(reply.fault.find("certificate"), std::string::npos) << reply.fault;
        // A redirect from http to https is followed: the fault names the certificate, so the
        // client got as far as the second server.
        server.Get("/moved", [&](const httplib::Request&, httplib::Response& response) {
            response.set_redirect("https://127.0.0.1:" + ToText(securePort) + "/");
        });
        reply = Ask({.address = Address("/moved")});
        EXPECT_NE(reply.fault.find("certificate"), std::string::npos) << "an address may become a safe one";
        // The thread runs inside secure, so it has to end first. It is the last one, as Listen
        // appended it, and is taken out so that TearDown doesn't join it twice.
        secure.stop();
        threads.back().join();
        threads.pop_back();
    }
    X509_free(certificate);
    EVP_PKEY_free(key);
}

TEST_F(Web, SpeaksWithARankingServer)
{
    std::string seen;
    // Keeps the request as one line of method, target, body and authorization. A GET has no body,
    // which gives the two blanks in the first expected text.
    auto note = [&](const httplib::Request& request, httplib::Response& response) {
        seen = request.method + " " + request.target + " " + request.body + " " +
               request.get_header_value("Authorization");
        response.set_content(R"({"ann":{"score":5},"cid":{"score":7},"bo":{"score":7}})", "application/json");
    };
    server.Get("/db/scores", note);
    // Both spellings are registered, so the route is found whether the path is compared escaped or
    // plain.
    server.Put("/db/scores/ann%20b", note).Put("/db/scores/ann b", note);
    server.Patch("/db/scores", note);
    GameSettings().SetText("RankingDatabaseAddress", Address("/db"));
    GameSettings().SetText("RankingDatabaseKey", "sesame");
    Database& database = RankingDatabase();

    std::optional<DatabaseReply> reply;
    database.Read({.path = "scores", .orderByChild = "score", .startAt = 4.5, .last = 2},
                  [&](const DatabaseReply& read) { reply = read; });
    ASSERT_TRUE(StepUntil([&] { return reply.has_value(); }));
    EXPECT_EQ(seen, "GET /db/scores?orderBy=score&startAt=4.5&last=2  Bearer sesame");
    // The handler ignores the query and sends all three, so the client has sorted and cut them
    // itself: ann 5, bo 7, cid 7, of which the last two are bo and cid.
    ASSERT_EQ(reply->children.size(), 2u);
    EXPECT_EQ(reply->children[0].first, "bo");
    EXPECT_EQ(reply->children[1].second["score"].Integer(), 7);

    server.Get("/db/flood", [](const httplib::Request&, httplib::Response& response) {
        response.set_content('"' + std::string(17 << 20, 'x') + '"', "application/json");
    });
    reply.reset();
    database.Read({.path = "flood"}, [&](const DatabaseReply& read) { reply = read; });
    ASSERT_TRUE(StepUntil([&] { return reply.has_value(); }));
    EXPECT_EQ(reply->outcome, Outcome::Failed) << "no ranking is that long";

    std::optional<Outcome> written;
    database.Set("scores/ann b", Data::Children{{"score", 9}}, [&](Outcome outcome) { written = outcome; });
    ASSERT_TRUE(StepUntil([&] { return written.has_value(); }));
    EXPECT_EQ(written, Outcome::Done);
    EXPECT_EQ(seen, R"(PUT /db/scores/ann%20b {"score":9} Bearer sesame)");

    written.reset();
    database.Update("scores", Data::Children{{"bo", Data()}, {"cid", "x"}},
                    [&](Outcome outcome) { written = outcome; });
    ASSERT_TRUE(StepUntil([&] { return written.has_value(); }));
    EXPECT_EQ(seen, R"(PATCH /db/scores {"cid":"x"} Bearer sesame)");
}

TEST_F(Web, OnlySafeAddressesAreForWhatMustBeTrue)
{
    for (const char* safe : {"https://a.test/", "HTTPS://a.test", "http://127.0.0.1/x", "http://127.0.0.1:80"})
        EXPECT_TRUE(IsSafeAddress(safe)) << safe;
    // The third only begins like the local address, and in the fourth that part is a user name
    // before the host a.test.
    for (const char* other : {"", "http://a.test/", "http://127.0.0.1.a.test/", "http://127.0.0.1@a.test/"})
        EXPECT_FALSE(IsSafeAddress(other)) << other;
}

TEST_F(Web, SpreadsheetScriptAnswersOnce)
{
    server.Post("/script", [](const httplib::Request& request, httplib::Response& response) {
        response.set_content(request.get_param_value("action") + request.get_param_value("ssid") +
                                 request.get_param_value("pass"),
                             "text/plain");
    });
    server.Get("/script", [](const httplib::Request& request, httplib::Response& response) {
        response.set_content("plain " + request.get_param_value("action"), "text/plain");
    });
    SpreadsheetScript script;
    script.address = Address("/script");
    script.spreadsheetId = "<id>";
    script.password = "<&pass>";
    std::string said;
    // The replies are added up, so two answers at once would show as a doubled text. A failure
    // comes through the same callback, as a text that begins with CONN_ERROR.
    auto ask = [&] {
        said.clear();
        script.Send({{"action", "get&this"}}, [&](const std::string& reply, float) { said += reply; });
        StepUntil([&] { return !said.empty(); });
        return said;
    };
    EXPECT_EQ(ask(), "get&this<id><&pass>");
    script.usesPost = false;
    EXPECT_EQ(ask(), "plain get&this");
    script.address = Address("/nowhere");
    EXPECT_TRUE(StartsWith(ask(), "CONN_ERROR"));
    EXPECT_EQ(log.Count("pass"), 0);
}

TEST_F(Web, StandsInWithTroubleOnTheGamesClock)
{
    struct Case
    {
        ServiceTrouble trouble;
        Outcome outcome;
        float after;
    };
    // The time-out is 5: a delay below it decides when the answer comes, while a delay of 9 or
    // silence ends at 5. A failure waits out its delay first.
    const Case cases[] = {{{}, Outcome::Done, 0},
                          {{.delay = 2}, Outcome::Done, 2},
                          {{.delay = 1, .fails = true}, Outcome::Failed, 1},
                          {{.silent = true}, Outcome::TimedOut, 5},
                          {{.delay = 9}, Outcome::TimedOut, 5}};
    for (const Case& test : cases)
    {
        SetWebStandIn(std::make_unique<WebStandIn>(WebStandIn{[](const WebRequest& request) {
                                                                  WebReply reply;
                                                                  reply.outcome = Outcome::Done;
                                                                  reply.body = request.address;
                                                                  return reply;
                                                              },
                                                              test.trouble}));
        double start = RealTime();
        WebCall call = SendWebRequest({.address = "http://somewhere", .timeOut = 5});
        ASSERT_TRUE(host.StepUntil([&] { return call.Reply() != nullptr; }, 20));
        EXPECT_EQ(call.Reply()->outcome, test.outcome);
        EXPECT_EQ(call.Reply()->body, test.outcome == Outcome::Done ? "http://somewhere" : "");
        EXPECT_NEAR(RealTime() - start, test.after, 0.05);
    }
    SetWebStandIn(nullptr);
}

} // namespace
