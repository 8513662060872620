#include "platform/net/Socket.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "platform/net/NameLookup.h"
#include "support/TestListener.h"

namespace {
bool Soon(auto&& condition) {
    for (int i = 0; i < 3000 && !condition(); ++i) usleep(1000);
    return condition();
}

std::string Take(Socket& socket) {
    char room[100];
    int count = Soon([&] { return socket.Poll(Socket::Read); }) ? socket.Receive(room) : Socket::Error;
    return count >= 0 ? std::string(room, static_cast<std::size_t>(count)) : "error " + std::to_string(count);
}
}  // namespace

TEST(Socket, TalksOverIPv4AndIPv6) {
    for (bool six : {false, true}) {
        TestListener server(six);
        Socket socket = Socket::Open(six ? "::1" : "127.0.0.1", server.Port(), 4096, 4096);
        EXPECT_NE(socket.Connect(), Socket::Error);
        ASSERT_TRUE(Soon([&] { return socket.Poll(Socket::Write); }));
        EXPECT_FALSE(socket.Poll(Socket::Error));
        TestConnection peer = server.Accept();
        char room[10];
        EXPECT_FALSE(socket.Poll(Socket::Read));
        EXPECT_EQ(socket.Receive(room), Socket::WouldBlock);
        EXPECT_EQ(socket.Send("ping"), 4);
        EXPECT_EQ(peer.Read(4), "ping");
        peer.Send("pong");
        EXPECT_EQ(Take(socket), "pong");
        peer.Close();
        EXPECT_EQ(Take(socket), "");
    }
}

TEST(Socket, UnreachableAndVanishedPeersAreReportedAsErrors) {
    Socket nobody = Socket::Open("127.0.0.1", 1, 4096, 4096);
    nobody.Connect();
    EXPECT_TRUE(Soon([&] { return nobody.Poll(Socket::Error); }));
    EXPECT_FALSE(Socket::Open("no number", 1, 4096, 4096));

    TestListener server;
    Socket socket = Socket::Open("127.0.0.1", server.Port(), 4096, 4096);
    socket.Connect();
    server.Accept().Reset();
    EXPECT_TRUE(Soon([&] { return socket.Send("x") == Socket::Error; }));
    EXPECT_EQ(socket.Send("x"), Socket::Error);
    EXPECT_NE(socket.ErrorText(), "");
}

TEST(Socket, SendingToAFullConnectionWouldBlock) {
    TestListener server(false, 4096);
    Socket socket = Socket::Open("127.0.0.1", server.Port(), 4096, 4096);
    socket.Connect();
    TestConnection peer = server.Accept();
    const std::string bytes(1 << 20, 'x');
    EXPECT_LT(socket.Send(bytes), 1 << 20);
    EXPECT_TRUE(Soon([&] { return socket.Send(bytes) == Socket::WouldBlock; }));
}

TEST(NameLookup, ResolvesAddressesAtOnceAndHostNamesLater) {
    for (const char* number : {"127.0.0.1", "::1"}) {
        NameLookup lookup(number);
        EXPECT_TRUE(lookup.Done());
        EXPECT_EQ(lookup.Addresses(), std::vector<std::string>{number});
    }
    NameLookup local("localhost"), nowhere(kUnknownHost), empty("");
    EXPECT_TRUE(empty.Done());
    EXPECT_TRUE(nowhere.Wait(10));
    EXPECT_TRUE(nowhere.Addresses().empty());
    EXPECT_TRUE(local.Wait(5));
    if (!std::filesystem::exists("/etc/hosts")) GTEST_SKIP() << "this system does not know the name localhost";
    EXPECT_FALSE(local.Addresses().empty());
}
