#include "net/NetClients.h"

#include <unistd.h>

#include "support/Test.h"
#include "support/TestListener.h"

namespace {
// A server that exchanges real frames with the client over a TCP connection.
struct FrameServer {
    TestListener listener;
    std::optional<TestConnection> peer;
    std::optional<NetJsonMsg> codec;

    void Accept() {
        peer.emplace(listener.Accept());
        codec.emplace(1 << 20, NetSpecial::Server);
    }

    std::string Frame(JsonDoc msg) {
        auto body = codec->EncodeBody(msg);
        auto head = codec->EncodeHead(static_cast<int>(body.size()));
        return std::string(head.begin(), head.end()) + std::string(body.begin(), body.end());
    }

    std::string Frames(auto... msgs) {  // encodes them in order, which a sum would not guarantee
        std::string all;
        ((all += Frame(std::move(msgs))), ...);
        return all;
    }

    JsonDoc Receive() {  // returns an empty document if no complete frame has arrived
        std::string frame;
        int size = 0;
        for (std::string next; !(next = peer->Read(1)).empty();) {
            frame += next;
            if (JsonDoc msg = codec->Decode({reinterpret_cast<std::uint8_t*>(frame.data()), frame.size()}, size)) return msg;
        }
        return {};
    }
};

struct EventLog : Object {
    std::string log;
    int messages = 0;
    void OnConnect() { log += "connected "; }
    void OnDisconnect(NetTCPClient&, const std::string& reason) { log += "[" + reason + "] "; }
    void OnMessage() { ++messages; }
    void Write(JsonData& msg) { log += msg["text"].As<std::string>() + " "; }
};

struct NetTCPClientTest : PlayerTest {
    FrameServer server;
    EventLog events;

    template <class T>
    Owned<T> Make(int port = 0) {
        Owned<T> client = MakeOwned<T>();
        client->connectEvent.Subscribe(&events, &EventLog::OnConnect);
        client->disconnectEvent.Subscribe(&events, &EventLog::OnDisconnect);
        client->msgEvent.Subscribe(&events, &EventLog::OnMessage);
        client->registerDelegate(1, {&events, &EventLog::Write});
        client->init("127.0.0.1", port ? port : server.listener.Port());
        return client;
    }

    template <class T>
    Owned<T> Connect() {
        Owned<T> client = Make<T>();
        EXPECT_TRUE(client->connect());
        EXPECT_TRUE(WaitUntil(*client, [&] { return client->connected(); }));
        server.Accept();
        events.log.clear();
        return client;
    }

    static bool WaitUntil(NetTCPClient& client, auto&& condition) {
        for (int i = 0; i < 5000 && !condition(); ++i) {
            client.tick();
            usleep(200);
        }
        return condition();
    }

    bool WaitForEvent(NetTCPClient& client, std::string_view text) {
        return WaitUntil(client, [&] { return events.log.find(text) != std::string::npos; });
    }
};

JsonDoc TextMessage(const std::string& text, int id = 1) { return {{"_id", id}, {"text", text}}; }
}  // namespace

TEST_F(NetTCPClientTest, OneTickHandlesAllCompleteFrames) {
    auto client = Connect<NetGameClient>();
    std::string burst = server.Frames(TextMessage("a"), TextMessage("b"), TextMessage("c"));
    std::string last = server.Frame(TextMessage(std::string(300, 'd')));
    server.peer->Send(burst + last.substr(0, 1));
    ASSERT_TRUE(WaitUntil(*client, [&] { return !events.log.empty(); }));
    EXPECT_EQ(events.log, "a b c ");
    for (char byte : last.substr(1)) {
        EXPECT_EQ(events.log, "a b c ");
        server.peer->Send({&byte, 1});
        usleep(100);
        client->tick();
    }
    EXPECT_TRUE(WaitForEvent(*client, "ddd"));
    for (int i = 0; i < 3; ++i) {
        JsonDoc msg = TextMessage("up" + std::to_string(i), 7);
        EXPECT_TRUE(client->sendmsg(msg));
        EXPECT_EQ(server.Receive()["text"].As<std::string>(), "up" + std::to_string(i));
    }
}

TEST_F(NetTCPClientTest, FailedOrUnknownMessageDoesNotAffectTheNext) {
    auto client = Connect<NetGameClient>();
    EXPECT_THROW(client->registerDelegate(1, {&events, &EventLog::Write}), std::invalid_argument);
    t.ExpectError("text");
    server.peer->Send(server.Frames(JsonDoc{{"_id", 1}}, TextMessage("nobody", 99), TextMessage("wide", 65537)));
    EXPECT_TRUE(WaitForEvent(*client, "wide"));
    EXPECT_EQ(events.log, "wide ");
    EXPECT_EQ(events.messages, 2);
    EXPECT_TRUE(client->connected());
}

TEST_F(NetTCPClientTest, ReconnectingInAHandlerDiscardsOldData) {
    auto client = Connect<NetGameClient>();

    struct Reopener : Object {
        NetTCPClient* client = nullptr;

        void Reopen() {
            client->disconnect();
            client->connect();
            // The new connection may be established before the handler returns.
            for (int i = 0; i < 5000 && !client->connected(); ++i) client->tick();
        }
    } reopener;

    reopener.client = client.get();
    client->registerDelegate(2, {&reopener, &Reopener::Reopen});
    server.peer->Send(server.Frames(TextMessage("a"), JsonDoc{{"_id", 2}}, TextMessage("lost")) + "half");
    EXPECT_TRUE(WaitForEvent(*client, "connected"));
    EXPECT_EQ(events.log, "a connected ");
    server.Accept();
    server.peer->Send(server.Frame(TextMessage("fresh")));
    EXPECT_TRUE(WaitForEvent(*client, "fresh"));
    EXPECT_EQ(events.log, "a connected fresh ");
}

TEST_F(NetTCPClientTest, LostConnectionIsReportedOnce) {
    for (bool vanishes : {false, true}) {
        auto client = Connect<NetLoginClient>();
        if (vanishes) server.peer->Reset();
        else server.peer->Close();
        JsonDoc msg = TextMessage("x");
        for (int i = 0; i < 100 && client->sendmsg(msg); ++i) usleep(100);
        EXPECT_TRUE(WaitUntil(*client, [&] { return !client->connected(); }));
        client->tick();
        EXPECT_FALSE(client->sendmsg(msg));
        EXPECT_EQ(std::count(events.log.begin(), events.log.end(), '['), 1) << events.log;
    }
    auto client = Connect<NetLoginClient>();
    client->disconnect();
    client->tick();
    EXPECT_EQ(events.log, "");
}

TEST_F(NetTCPClientTest, DamagedFrameClosesTheConnection) {
    auto client = Connect<NetGameClient>();
    server.peer->Send("\x05wrong");
    EXPECT_TRUE(WaitForEvent(*client, "[handle msg meet exception : "));
    EXPECT_FALSE(client->connected());
}

TEST_F(NetTCPClientTest, OversizedMessageClosesTheConnection) {
    auto client = Connect<NetGameClient>();
    JsonDoc msg = TextMessage(std::string(NetGameClient::maxsendsize, 'x'));
    EXPECT_FALSE(client->sendmsg(msg));
    EXPECT_TRUE(events.log.starts_with("[send msg meet exception : ")) << events.log;
}

TEST_F(NetTCPClientTest, FrameLargerThanTheBufferClosesTheConnection) {
    const int bufferSize = 2 * NetLoginClient::maxrecvsize;
    const int overhead = 3 + 15;  // the header, and the body's markers, keys, id and length
    for (int more : {0, 1}) {
        auto client = Connect<NetLoginClient>();
        std::string frame = server.Frame(TextMessage(std::string(static_cast<std::size_t>(bufferSize - overhead + more), 'x')));
        ASSERT_EQ(static_cast<int>(frame.size()), bufferSize + more);
        server.peer->Send(frame);
        EXPECT_TRUE(WaitForEvent(*client, more ? "[recvBuffer is full]" : "xxx"));
        EXPECT_EQ(client->connected(), !more);
    }
}

TEST_F(NetTCPClientTest, FailedConnectIsReportedWithoutBlocking) {
    auto closedPort = Make<NetGameClient>(1);
    closedPort->connect();
    EXPECT_TRUE(WaitForEvent(*closedPort, "["));
    events.log.clear();
    auto unknownHost = Make<NetGameClient>();
    unknownHost->init(kUnknownHost, 1);
    const bool failedAtOnce = !unknownHost->connect();  // if the lookup was quick
    EXPECT_TRUE(failedAtOnce || WaitForEvent(*unknownHost, "[host not found]"));
    events.log.clear();
    unknownHost->init("", 1);
    EXPECT_FALSE(unknownHost->connect());
    EXPECT_EQ(events.log, "");
    EXPECT_TRUE(NetTCPClient::CheckDomainHostEnable("127.0.0.1", 1));
    EXPECT_FALSE(NetTCPClient::CheckDomainHostEnable("", 1));
}

TEST_F(NetTCPClientTest, ConnectTimesOutAfterTenSeconds) {
    std::vector<Socket> connections;  // fills the server's queue, so that the next connection gets no response
    bool waits = false;
    while (!waits && connections.size() < 100) {
        connections.push_back(Socket::Open("127.0.0.1", server.listener.Port(), 4096, 4096));
        connections.back().Connect();
        usleep(2000);
        waits = !connections.back().Poll(Socket::Write);
    }
    ASSERT_TRUE(waits);
    auto client = Make<NetGameClient>();
    EXPECT_TRUE(client->connect());
    EXPECT_TRUE(client->connect());
    Clock::Advance(9.9);
    client->tick();
    EXPECT_EQ(events.log, "");
    Clock::Advance(0.2);
    client->tick();
    EXPECT_EQ(events.log, "[connect timeout] ");
}

TEST_F(NetTCPClientTest, OnlyTheGameConnectionSendsHeartbeats) {
    auto game = Connect<NetGameClient>();
    Clock::Advance(239);
    game->tick();
    Clock::Advance(2);
    game->tick();
    game->tick();
    EXPECT_EQ(server.Receive()["_id"].As<std::string>(), "_hb");
    JsonDoc msg = TextMessage("next");
    game->sendmsg(msg);
    EXPECT_EQ(server.Receive()["text"].As<std::string>(), "next");

    auto login = Connect<NetLoginClient>();
    Clock::Advance(1000);
    login->tick();
    login->sendmsg(msg);
    EXPECT_EQ(server.Receive()["text"].As<std::string>(), "next");
}

TEST_F(NetTCPClientTest, LaunchConnectionQueuesMessagesUntilConnected) {
    auto client = Make<NetLaunchClient>();
    EXPECT_FALSE(client->connect());
    JsonDoc first = TextMessage(std::string(130000, '1'));
    JsonDoc second = TextMessage(std::string(130000, '2'));
    JsonDoc tooMuch = TextMessage(std::string(5000, '3'));
    JsonDoc small = TextMessage("small");
    EXPECT_TRUE(client->sendmsg(first));
    EXPECT_TRUE(client->sendmsg(second));
    EXPECT_FALSE(client->sendmsg(tooMuch));
    EXPECT_TRUE(client->sendmsg(small));
    EXPECT_TRUE(WaitForEvent(*client, "connected"));
    server.Accept();
    EXPECT_EQ(server.Receive()["text"].As<std::string>()[0], '1');
    EXPECT_EQ(server.Receive()["text"].As<std::string>()[0], '2');
    EXPECT_EQ(server.Receive()["text"].As<std::string>(), "small");
    EXPECT_EQ(events.log, "connected ");
}
