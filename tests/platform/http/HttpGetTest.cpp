/*
 * Runs downloads against a small server inside the same process and checks results, failures,
 * limits and disposal. A test fills in the answers, creates the downloads and calls Finish, which
 * alternates between a frame for the client and a round for the server. Both sides share one
 * thread, so neither may block for the other.
 */
#include "platform/http/HttpGet.h"

#include <unistd.h>

#include <map>

#include "platform/scene/Frame.h"
#include "support/Test.h"
#include "support/TestListener.h"

namespace {
struct HttpGetTest : PlayerTest {
    TestListener server;
    std::map<std::string, std::string> answers;  // by the beginning of the request: "GET /path"
    std::vector<TestConnection> open;

    // Tells clients that honour this variable to use no proxy for any host, so that requests go
    // straight to the local listener.
    HttpGetTest() { setenv("no_proxy", "*", 1); }

    std::string Url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(server.Port()) + path; }

    void Answer() {
        while (server.HasConnection()) open.push_back(server.Accept());
        // A peer that has sent nothing yet stays in the list for a later round. An answered one is
        // removed, except for /slow, whose connection is kept open so that its download stays
        // incomplete.
        std::erase_if(open, [this](TestConnection& peer) {
            if (!peer.CanRead()) return false;
            const std::string request = peer.ReadUntil("\r\n\r\n");
            const std::string requestLine = request.substr(0, request.find(" HTTP"));
            peer.Send(answers[requestLine]);
            return requestLine != "GET /slow";
        });
    }

    // Gives up after 5000 rounds of at least a millisecond each. The ASSERT leaves only this
    // helper, so the calling test continues with its own checks.
    void Finish(const HttpGet& get) {
        for (int i = 0; i < 5000 && !get.Done(); ++i) {
            Frame::Run();
            Answer();
            usleep(1000);
        }
        ASSERT_TRUE(get.Done());
    }
};

// The length is separate from the body so that a test can announce more bytes than it sends.
std::string Page(const std::string& status, const std::string& body, std::size_t length) {
    return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(length) + "\r\nConnection: close\r\n\r\n" + body;
}
}  // namespace

TEST_F(HttpGetTest, ManyDownloadsRunAtOnce) {
    std::vector<HttpGet> gets;
    for (int i = 0; i < 8; ++i) {
        // The sizes run from 0 to 700000 bytes, so an empty body is covered as well, and each
        // download has its own letter to reveal mixed-up data.
        std::string body(static_cast<std::size_t>(i) * 100000, static_cast<char>('a' + i));
        answers["GET /" + std::to_string(i)] = Page("200 OK", body, body.size());
        gets.emplace_back(Url("/" + std::to_string(i)));
    }
    // The server answers only within Finish, so at this point no download can be complete.
    EXPECT_FALSE(gets[0].Done());
    for (std::size_t i = 0; i < gets.size(); ++i) {
        Finish(gets[i]);
        EXPECT_FALSE(gets[i].Failed());
        EXPECT_EQ(gets[i].Code(), 200);
        EXPECT_EQ(gets[i].Progress(), 1);
        EXPECT_EQ(gets[i].Body(), std::string(i * 100000, static_cast<char>('a' + i)));
    }
}

TEST_F(HttpGetTest, HttpErrorStatusDoesNotCountAsFailure) {
    answers["GET /none"] = Page("404 Not Found", "sorry", 5);
    // Announces 18 bytes but sends 9, so the connection ends too early and the download fails
    // despite its status 200.
    answers["GET /cut"] = Page("200 OK", "only half", 18);
    HttpGet none(Url("/none")), cut(Url("/cut")), nobody("http://127.0.0.1:1/"), nowhere("http://" + kUnknownHost + "/");
    for (const HttpGet* get : {&none, &cut, &nobody, &nowhere}) Finish(*get);
    EXPECT_FALSE(none.Failed());
    EXPECT_EQ(none.Code(), 404);
    EXPECT_TRUE(cut.Failed());
    EXPECT_TRUE(nobody.Failed());
    EXPECT_EQ(nobody.Code(), 0);
    EXPECT_TRUE(nowhere.Failed());
}

TEST_F(HttpGetTest, RefusesNonWebAddressesEvenByRedirect) {
    // The first address is an allowed one and only the redirect leads to a file, so the check has
    // to hold for the target of a redirect too.
    answers["GET /turn"] =
        "HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\nContent-Length: 0\r\nConnection: close\r\n\r\n";
    for (const std::string& url :
         {std::string("file:///etc/hostname"), std::string("ftp://127.0.0.1/"), std::string(), Url("/turn")}) {
        HttpGet get(url);
        Finish(get);
        EXPECT_TRUE(get.Failed()) << url;
        EXPECT_EQ(get.Body(), "") << url;
    }
}

TEST_F(HttpGetTest, BodyAboveTheSizeLimitFails) {
    const std::size_t before = std::exchange(HttpGet::maxSize, 100000);
    // Without a Content-Length the client cannot know the size in advance and must apply the limit
    // while it receives. Exactly 100000 bytes are allowed, one more is not.
    const std::string untilClosed = "HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n";
    answers["GET /whole"] = untilClosed + std::string(100000, 'x');
    answers["GET /endless"] = untilClosed + std::string(100001, 'x');
    HttpGet whole(Url("/whole")), endless(Url("/endless"));
    for (const HttpGet* get : {&whole, &endless}) Finish(*get);
    EXPECT_FALSE(whole.Failed()) << whole.Error();
    EXPECT_TRUE(endless.Failed());
    EXPECT_LE(endless.Body().size(), HttpGet::maxSize);
    // The limit is static and would otherwise affect later tests.
    HttpGet::maxSize = before;
}

TEST_F(HttpGetTest, DisposedDownloadEndsAtOnce) {
    // Sends 500 of 1000 announced bytes, so progress halts at 0.5 while the connection stays open.
    answers["GET /slow"] = Page("200 OK", std::string(500, 'x'), 1000);
    HttpGet get(Url("/slow"));
    for (int i = 0; i < 5000 && get.Progress() == 0; ++i) {
        Frame::Run();
        Answer();
        usleep(1000);
    }
    EXPECT_FLOAT_EQ(get.Progress(), 0.5F);
    EXPECT_FALSE(get.Done());
    get.Dispose();
    EXPECT_TRUE(get.Done());
    EXPECT_EQ(get.Body(), "");
    // Runs more frames to show that the disposed download leaves nothing behind that disturbs
    // them.
    t.Step(3);
}
