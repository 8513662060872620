#include "server/SampleServers.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <set>
#include <thread>

#include "core/json/JsonExt.h"
#include "net/GameMessages.h"
#include "net/LaunchManager.h"
#include "net/LoginManager.h"
#include "net/NetJsonMsg.h"
#include "platform/app/RunApp.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/device/App.h"
#include "platform/files/Files.h"
#include "platform/net/Socket.h"
#include "support/Paths.h"
#include "support/Test.h"

using namespace std::string_literals;

namespace {
struct StoppedClock {
    StoppedClock() { Clock::Freeze(1'700'000'000'000); }
};

struct SampleServersTest : testing::Test {
    StoppedClock clock;  // before the servers, which read the time when they start
    SampleServers servers{std::string(kSourceFolder) + "/sample/server"};
};

// A minimal client.
struct Client {
    Client(SampleServers& itsServers, SampleServers::Kind kind) : servers(itsServers) {
        socket = Socket::Open("127.0.0.1", servers.Port(kind), 1 << 20, 1 << 20);
        socket.Connect();
    }

    template <class MessageId>
    void Send(MessageId id, std::initializer_list<JsonMember> members = {}) {
        JsonDoc msg(members);
        msg->Set("_id", static_cast<int>(id));
        const auto body = codec.EncodeBody(msg);
        const auto head = codec.EncodeHead(static_cast<int>(body.size()));
        std::string frame(head.begin(), head.end());
        frame.append(body.begin(), body.end());
        socket.Send(frame);
    }

    // Waits for the next message in real time, as data takes a moment even within one machine. Returns nothing after a timeout.
    JsonDoc Next(int milliseconds = 5000) {
        for (; milliseconds > 0 && !closed; --milliseconds) {
            int size = 0;
            JsonDoc msg = codec.Decode(received, size);
            received.erase(received.begin(), received.begin() + size);
            if (msg) return msg;
            servers.Step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Receive();
        }
        return {};
    }

    template <class MessageId>
    JsonDoc Request(MessageId id, std::initializer_list<JsonMember> members = {}) {  // skips other messages before the response
        Send(id, members);
        JsonDoc response;
        do response = Next();
        while (response && response["_id"] != static_cast<int>(id));
        return response;
    }

    static GAME_MSG_ID IdOf(const JsonDoc& msg) { return static_cast<GAME_MSG_ID>(msg["_id"].As<int>()); }

    std::set<GAME_MSG_ID> Enter() {  // returns the ids of all messages received meanwhile
        codec.change_earr(Keys("from_client"));
        codec.change_darr(Keys("to_client"));
        Send(GAME_MSG_ID::ENTER_GAME, {{"cookie", "sample-cookie"}});
        std::set<GAME_MSG_ID> ids;
        while (!ids.contains(GAME_MSG_ID::ENTER_GAME)) ids.insert(IdOf(Next()));
        return ids;
    }

    static std::vector<std::uint8_t> Keys(const std::string& direction) {  // the same as in sample/server/host.lua
        const int factor = direction == "from_client" ? 37 : 91;
        std::vector<std::uint8_t> keys;
        for (int i = 1; i <= 16; ++i) keys.push_back(static_cast<std::uint8_t>(i * factor % 255 + 1));
        return keys;
    }

    SampleServers& servers;
    Socket socket;
    NetJsonMsg codec{5120};
    std::vector<std::uint8_t> received;  // data that is not decoded yet
    bool closed = false;  // by the server

private:
    void Receive() {
        char buffer[4096];
        for (int count = 0; !closed && (count = socket.Receive(buffer)) >= 0;) {
            received.insert(received.end(), buffer, buffer + count);
            closed = count == 0;
        }
    }
};
}  // namespace

TEST_F(SampleServersTest, LaunchAndLoginServersLeadToTheGameServer) {
    Client launch(servers, SampleServers::Launch);
    JsonDoc version = launch.Request(LAUNCH_MSG_ID::VERSION, {{"ver", "1"}});
    EXPECT_EQ(version["port"], servers.Port(SampleServers::Login));
    EXPECT_EQ(version["sa1"].Count(), 16);

    Client login(servers, SampleServers::Login);
    JsonDoc account = login.Request(LOGIN_MSG_ID::LOGIN, {{"account", "iris"}, {"sid", 2}});
    EXPECT_EQ(account["sid"], 2) << "should be the server where the player was last";
    EXPECT_EQ(account["serverlist"][0][3], servers.Port(SampleServers::Game));

    Client game(servers, SampleServers::Game);
    std::vector<std::uint8_t> fromClient;
    std::vector<std::uint8_t> toClient;
    for (int i = 0; i < 16; ++i) {
        fromClient.push_back(version["sa1"][i]);
        toClient.push_back(version["sa2"][i]);
    }
    game.codec.change_earr(fromClient);
    game.codec.change_darr(toClient);
    game.Send(GAME_MSG_ID::ENTER_GAME, {{"cookie", account["cookie"].As<std::string>()}});
    std::vector<GAME_MSG_ID> ids;
    while (ids.empty() || ids.back() != GAME_MSG_ID::ENTER_GAME) ids.push_back(Client::IdOf(game.Next()));
    EXPECT_EQ(ids.front(), GAME_MSG_ID::GAMECONFIG) << "the constants should arrive first, as other messages depend on them";
    EXPECT_GT(ids.size(), 5U);
}

TEST_F(SampleServersTest, StateChangesAreSentBeforeTheAnswer) {
    Client game(servers, SampleServers::Game);
    game.Enter();
    servers.Run("items[20101] = 20 player.gold = 100");
    game.Send(GAME_MSG_ID::SELL_ITEM, {{"tabId", 20101}, {"num", 20}});
    EXPECT_EQ(JsonExt::Print(*game.Next()), R"({"tabId":20101,"_id":62})");
    EXPECT_EQ(game.Next()["gold"], 2100);
    EXPECT_EQ(game.Next()["itemId"], 20101);
    EXPECT_EQ(servers.Received(SampleServers::Game, 63), R"({"tabId":20101,"num":20})");
    game.Send(GAME_MSG_ID::SELL_ITEM, {{"tabId", 20101}, {"num", 1}});
    EXPECT_EQ(game.Next()["code"], 54);
}

TEST_F(SampleServersTest, RewardIsAddedAndListedInTheAnswer) {
    Client game(servers, SampleServers::Game);
    game.Enter();
    servers.Run(R"(items[ARENA_TICKET] = 20
        player.gold = 100
        function game.GM() return reward({ code = 0 }, { [ARENA_TICKET] = 2, [GOLD] = 500 }) end)");
    game.Send(GAME_MSG_ID::GM);
    EXPECT_EQ(game.Next()["gold"], 600);
    EXPECT_EQ(game.Next()["num"], 22);
    JsonDoc answer = game.Next();
    EXPECT_EQ(JsonExt::Print(answer["idList"]) + JsonExt::Print(answer["numList"]), "[1,3][500,2]");
}

TEST_F(SampleServersTest, MissingResourcesGiveSpecificErrorCodes) {
    Client game(servers, SampleServers::Game);
    game.Enter();
    servers.Run(R"(player.gold = 0
        player.diamond = 0
        items = { [GREAT_SCROLL] = 1 })");
    EXPECT_EQ(game.Request(GAME_MSG_ID::CALLHERO, {{"callType", 4}})["code"], 52) << "without diamonds";
    EXPECT_EQ(game.Request(GAME_MSG_ID::CALLHERO, {{"callType", 8}})["code"], 54) << "without tickets";
    EXPECT_EQ(game.Request(GAME_MSG_ID::HEROLOCK, {{"heroId", 0}, {"lock", 1}})["code"], 1017) << "of an unknown hero";
    EXPECT_EQ(game.Request(GAME_MSG_ID::INSTANCEFIGHT, {{"instanceId", 10101}, {"formation", std::vector{0}}})["code"], 98)
        << "without a team";
    servers.Run("items[HERO_EXP] = 1000000");
    EXPECT_EQ(game.Request(GAME_MSG_ID::HEROLEVELUP, {{"heroId", 9001}, {"type", 1}})["code"], 51) << "without gold";
}

TEST_F(SampleServersTest, ConnectionsCanBeDelayedSlowedOrCut) {
    Client game(servers, SampleServers::Game);
    game.Enter();
    servers.Run("function game.GM() wait(2) return { code = 7 } end");
    game.Send(GAME_MSG_ID::GM);
    EXPECT_FALSE(game.Next(30));
    Clock::Advance(2.1);
    EXPECT_EQ(game.Next()["code"], 7);

    servers.Run("change_keys(keys.to_client, keys.from_client)");
    EXPECT_EQ(game.Next()["a1"].Count(), 16);
    game.codec.change_earr(Client::Keys("to_client"));
    game.codec.change_darr(Client::Keys("from_client"));
    servers.Run("bytewise(true) push('GM', { text = 'slow' })");
    EXPECT_FALSE(game.Next(3));
    EXPECT_EQ(game.Next()["text"], "slow");

    servers.Run("bytewise(false) function game.GM() cut(5) return { code = 7 } end");
    game.Send(GAME_MSG_ID::GM);
    EXPECT_FALSE(game.Next());
    EXPECT_TRUE(game.closed);
    EXPECT_EQ(game.received.size(), 5u);
}

TEST_F(SampleServersTest, ScriptErrorIsLoggedAndInvalidDataDisconnects) {
    std::string log;
    Log::record = [&](const std::string& text, Log::Level) { log += text; };
    Client game(servers, SampleServers::Game);
    game.Enter();
    for (const auto& [message, problem] : {std::pair("{ a = print }", "cannot contain a function"),
                                           std::pair("{ a = { 1, name = 2 } }", "cannot have the key name")}) {
        servers.Run(std::string("function game.GM() return ") + message + " end");
        game.Send(GAME_MSG_ID::GM);
        EXPECT_FALSE(game.Next(30));
        EXPECT_NE(log.find(problem), std::string::npos) << log;
    }
    EXPECT_FALSE(game.closed);
    EXPECT_ANY_THROW(servers.Run("nonsense("));
    game.socket.Send("\x01x");
    EXPECT_FALSE(game.Next());
    EXPECT_TRUE(game.closed);
    Log::record = nullptr;
}

TEST_F(SampleServersTest, BackgroundFunctionsNeedAClient) {
    EXPECT_THROW(servers.Run("meanwhile(function() end)"), std::runtime_error);
    servers.Step();
}

TEST_F(SampleServersTest, ServerTextsAreInThePlayersLanguage) {  // except for texts by other players
    const std::string findEnglishTexts = R"(
        local english = {}
        local function read(value)
            if type(value) == "string" then
                local is_english = value:find("%l+ %l%l") and not value:find("[\128-\255]") -- two words in plain letters
                if is_english then english[#english + 1] = value end
            elseif type(value) == "table" and value.mailType ~= 1 then -- 1: a letter by another player
                for key, field in pairs(value) do
                    if key ~= "deed" then read(field) end
                end
            end
        end
        for _, name in ipairs(entering) do
            if not name:find("CHAT") then read(translate_message(name, game[name]({}))) end
        end )";
    Client client(servers, SampleServers::Game);
    client.Enter();
    servers.Run("set_language(2)" + findEnglishTexts + "assert(#english > 50, #english)");
    for (const char* language : {"0", "1", "7"})
        servers.Run(std::string("set_language(") + language + ")" + findEnglishTexts +
                    "assert(#english == 0, 'translations.lua lacks:\\n' .. table.concat(english, '\\n'))");
}

TEST_F(SampleServersTest, ActivitiesUseExistingItemsAndCountedDeeds) {
    std::string counted;  // all scripts that count deeds, with calls such as did("heart")
    for (const auto& file : std::filesystem::directory_iterator(std::string(kSourceFolder) + "/sample/server"))
        if (file.path().stem() != "activities") counted += Files::Read(file.path().string()).value();
    servers.Run("counted = [==[" + counted + R"(]==]
        for _, activity in ipairs(game.ACTIVITYLIST().actList) do
            for _, task in ipairs(activity.taskInfo) do
                for _, item in ipairs(task.itemIDList) do
                    if not tables.Item[item] then error(activity.name .. " gives item " .. item .. ", which is not in Item.json", 0) end
                end
                local deed = task.deed and task.deed:gsub("%d+$", "")
                if deed and not counted:find('"' .. deed, 1, true) then error(activity.name .. ": nobody counts the deed " .. deed, 0) end
            end
        end)");
}

TEST_F(SampleServersTest, LockedFeaturesSendNoMessagesToNewPlayers) {
    Client login(servers, SampleServers::Login);
    login.Request(LOGIN_MSG_ID::LOGIN, {{"account", "newcomer"}});
    Client game(servers, SampleServers::Game);
    const std::set<GAME_MSG_ID> received = game.Enter();
    const auto mails = GAME_MSG_ID::MAILLIST, dungeon = GAME_MSG_ID::DUNGEONINFO, island = GAME_MSG_ID::FIELDBASEINFO;
    EXPECT_TRUE(received.contains(mails));
    EXPECT_FALSE(received.contains(dungeon) || received.contains(island));
    servers.Run("while player.level < 20 do level_up() end");
    std::vector<GAME_MSG_ID> unlocked;
    for (JsonDoc msg = game.Next(); msg; msg = game.Next(50)) {
        const GAME_MSG_ID id = Client::IdOf(msg);
        if (id == dungeon || id == island) unlocked.push_back(id);
    }
    EXPECT_EQ(unlocked, (std::vector{island, dungeon}));
}

// ---- Saved worlds
namespace {
struct RememberedWorldTest : PlayerTest {
    static std::unique_ptr<SampleServers> Start(const std::string& saveFolder = App::dataFolder) {
        return std::make_unique<SampleServers>(std::string(kSourceFolder) + "/sample/server", std::array<int, 3>{}, saveFolder);
    }

    static std::string LogIn(SampleServers& servers, const char* account) {  // returns the notice for the player
        Client login(servers, SampleServers::Login);
        JsonDoc answer = login.Request(LOGIN_MSG_ID::LOGIN, {{"account", account}});
        EXPECT_EQ(answer["code"], 0);
        return answer["notice"];
    }

    static void Play(SampleServers& servers) {
        Client game(servers, SampleServers::Game);
        game.Enter();
        EXPECT_EQ(game.Request(GAME_MSG_ID::CALLHERO, {{"callType", 6}})["code"], 0) << "a hero should be summoned";
        EXPECT_EQ(game.Request(GAME_MSG_ID::GUILDJOIN, {{"guildgid", 301}})["code"], 0) << "the guild should accept the player";
        EXPECT_EQ(
            game.Request(GAME_MSG_ID::ARENAFIGHT, {{"gid", 500001}, {"formation", std::vector{9001}}, {"petTabId", 0}})["code"],
            0);
    }

    static std::string DescribeWorld(SampleServers& servers, const char* account) {
        LogIn(servers, account);
        Client game(servers, SampleServers::Game);
        game.Enter();
        JsonDoc heroes = game.Request(GAME_MSG_ID::HEROLIST), members = game.Request(GAME_MSG_ID::GUILDPLAYERLIST),
                fights = game.Request(GAME_MSG_ID::ARENAFIGHTRECORD);
        std::string text = std::to_string(heroes["heroList"].Count()) + " heroes, with";
        for (const JsonData& one : members["playerList"]) text += " " + one["name"].As<std::string>();
        const int fight = fights["recordList"][0]["battleId"];
        JsonDoc video = game.Request(GAME_MSG_ID::ARENAFIGHTVIDEO, {{"battleId", fight}});
        return text + (video["fightInfo"]["battleInfo"]["process"].Count() > 0 ? ", fights can be watched" : "");
    }
};
}  // namespace

TEST_F(RememberedWorldTest, ProgressOfBothPlayersSurvivesAKilledClient) {
    auto servers = Start();
    LogIn(*servers, "iris");
    Play(*servers);
    const std::string iris = DescribeWorld(*servers, "iris");
    EXPECT_TRUE(iris.ends_with(" heroes, with Orla Finn Tess Bram Wren Iris, fights can be watched")) << iris;
    LogIn(*servers, "newcomer");
    Play(*servers);
    Clock::Advance(5);
    servers->Step();
    servers->Run("read_world('newcomer')");  // waits until the world has been saved
    const std::string killed = App::dataFolder + "/killed";
    std::filesystem::create_directory(killed);
    for (const char* file : {"/world-iris.lua", "/world-newcomer.lua"})
        std::filesystem::copy(App::dataFolder + file, killed + file);
    servers->Run("add_hero(1001)");
    servers.reset();

    for (auto [folder, heroes] : {std::pair(App::dataFolder, "4"), std::pair(killed, "3")}) {
        servers = Start(folder);
        EXPECT_EQ(DescribeWorld(*servers, "newcomer"),
                  heroes + " heroes, with Orla Finn Tess Bram Wren Newcomer, fights can be watched"s);
        EXPECT_EQ(DescribeWorld(*servers, "iris"), iris);
    }
}

TEST_F(RememberedWorldTest, ProgressSurvivesChangesToScriptsAndTables) {
    const struct {
        const char* what;
        const char* play;  // Lua code that runs before the change
        const char* file;
        const char* oldText;  // in this file
        const char* newText;
        const char* isTrueAfterwards;  // a Lua expression
    } changes[] = {
        {"a hero less at the beginning", "add_hero(6003, 7) find_hero(9008).level = 201", "server/player.lua",
         "add_hero(1011, 100, 6)", "", "#heroes == 35 and find_hero(9008).tabId == 1051 and find_hero(9008).level == 201"},
        {"a kind of hero is gone", "add_hero(1005) add_hero(6003, 8)", "tables/Hero.json", R"("_id": 1005,)", R"("_id": 1999,)",
         "not find(heroes, 'tabId', 1005) and heroes[#heroes].level == 8"},
        {"a letter less at the beginning", "send_letter('Hello', '', 'Ada')", "server/mail.lua",
         "add_letter { title = \"Repairs\"", "table.pack { title = \"Repairs\"", "game.MAILLIST().mailList[5].mailFrom == 'Ada'"},
        {"a task less in the tavern", "", "server/tavern.lua", "for star = 1, 7", "for star = 1, 6",
         "#game.PUBALLINFO().pubTaskList == 7 and game.PUBADD({ addType = 1 }).pubId == 5008"},
        {"a member of the guild has left", "game.GUILDJOIN({ guildgid = 301 })", "server/guild.lua",
         "new_member(2105, \"Wren\", 35, 5003, member, 70 * day),", "", "select(2, guild_of_player()).name == 'Iris'"},
        {"a task more on the first of seven days",
         "game.SEVENTASKRECEIVE({ tabId = find(seven(), 'Name', 'Reach level 5 ').ID })", "server/seven_days.lua",
         "task(2, \"Win", "task(1, \"Smile \", 1, \"smile\")\ntask(2, \"Win",
         "find(seven(), 'Name', 'Reach level 5 ').s == 2 and find(seven(), 'Name', 'Reach level 10 ').s == 0 and find(seven(), 'Name', 'Smile ').an == 0"},
        {"another offer before one that was bought", "game.ACTIVITYREC({ tabId = 105, taskId = 1, buynum = 2 })",
         "server/activities.lua", "sell({ ARENA_TICKET, 5 }",
         "sell({ LUCKY_COIN, 1 }, { DIAMONDS, 9 }), sell({ ARENA_TICKET, 5 }",
         "find_offer(105, 1).taskReality == 0 and find_offer(105, 2).taskReality == 2"},
        {"a feat is gone", "game.ACHIEVELIST()", "tables/Achievement.json", R"("_id": 1,)", R"("_id": 999,)",
         "find(game.ACHIEVELIST().achieveList, 'groupId', 1).tabId == 2"},
        {"more stages after the last",
         "gm.addinstance(32805) player.level = 100 win(game.INSTANCEFIGHT, { instanceId = 32805, formation = { 9001 } })",
         "tables/MapStage.json", R"("_id": 32805, "ID": 32805,)",
         R"("_id": 32806, "ID": 32806}, {"_id": 32805, "ID": 32805, "NextId": 32806,)",
         "game.INSTANCEINFO().instance.instanceId == 32806"},
        {"something is kept in another way", "game.CHALLENGESKIP({ skip = 1 })", "server/challenge.lua", "local skip = 0",
         "local skip = { 0 }", "game.CHALLENGEINFO().skip[1] == 0"},
    };

    const std::string helpers = R"(
        function seven() return game.SEVENALLLIST().result.tasklist end
        function win(f, msg) fight = function() return {}, true end f(msg) end )";
    const std::string source = std::string(kSourceFolder) + "/sample/";
    const std::string changed = App::dataFolder + "/changed/";  // a copy of the sample world
    std::filesystem::create_directory(changed);
    for (const char* folder : {"server", "tables"})
        std::filesystem::copy(source + folder, changed + folder, std::filesystem::copy_options::recursive);
    auto servers = Start();
    {
        Client game(*servers, SampleServers::Game);
        game.Enter();
        for (const auto& change : changes) servers->Run(helpers + change.play);
    }
    servers.reset();
    for (const auto& change : changes) {
        std::string text = Files::Read(changed + change.file).value();
        ASSERT_NE(text.find(change.oldText), text.npos) << change.what;
        Files::Write(changed + change.file,
                     text.replace(text.find(change.oldText), std::string(change.oldText).size(), change.newText));
    }
    servers = std::make_unique<SampleServers>(changed + "server", std::array<int, 3>{}, App::dataFolder);
    Client game(*servers, SampleServers::Game);
    game.Enter();
    for (const auto& change : changes)
        EXPECT_NO_THROW(servers->Run(helpers + "assert(" + change.isTrueAfterwards + ")")) << change.what;
}

TEST_F(RememberedWorldTest, DayOfAWorldFromAnOlderVersionContinues) {
    auto servers = Start();
    {
        Client game(*servers, SampleServers::Game);
        game.Enter();
        Clock::Advance(86'400);
        servers->Step();  // begins a new day
    }
    servers.reset();
    const std::string file = App::dataFolder + "/world-iris.lua";
    const std::string name = "levels:today";
    std::string world = Files::Read(file).value();
    ASSERT_NE(world.find(name), world.npos);
    Files::Write(file, world.replace(world.find(name), name.size(), "main:today"));

    servers = Start();
    Client game(*servers, SampleServers::Game);
    game.Enter();
    servers->Run("new_days = 0 every_day(function() new_days = new_days + 1 end)");
    Clock::Advance(1);
    servers->Step();
    servers->Run("assert(new_days == 0)");
}

TEST_F(RememberedWorldTest, DamagedWorldIsSetAsideAndANewOneBegins) {
    Start()->Run("player.name, player.gold = 'Ada', 5");
    const std::string file = App::dataFolder + "/world-iris.lua";
    const std::string whole = Files::Read(file).value();
    for (const std::string& damaged : {whole.substr(0, whole.size() / 2), "return { began = 5, changes = 7 }"s, ""s}) {
        Files::Write(file, damaged);
        auto again = Start();
        again->Run("assert(player.name == 'Iris' and player.gold > 5)");
        EXPECT_TRUE(LogIn(*again, "iris").starts_with("Your progress could not be read"));
        EXPECT_TRUE(LogIn(*again, "newcomer").starts_with("Welcome"));
        EXPECT_EQ(Files::Read(App::dataFolder + "/world-iris-damaged.lua"), damaged);
    }
}

TEST_F(RememberedWorldTest, SavedWorldCannotExecuteCode) {
    const std::string file = App::dataFolder + "/world-iris.lua";
    const std::string odd = R"('"--[[\\\n\r\0"', { 0.1, -7, 1/0, -1e300, math.mininteger, [2.5] = true })";
    Start()->Run("player.name, player.odd = " + odd);
    Start()->Run("local name, odd = " + odd + R"(
        assert(player.name == name)
        for key, value in pairs(odd) do assert(player.odd[key] == value) end)");
    for (const char* program : {R"(N.player.name = "Mallory")", R"(put(N["player"],{["x"]='"'}) N.player.name = "Mallory" --")",
                                R"(put(N["player"],{["name"]=N["game"]["GM"]("")}))"}) {
        Files::Write(file, "return { began = 5, changes = function(put, N, T, gone)\n" + std::string(program) + "\nend }");
        Start()->Run("assert(player.name == 'Iris' and was_damaged())");
    }
}

TEST_F(RememberedWorldTest, SettingTheClockBackKeepsTheMinesOutput) {
    const std::string made = "game.FIELDUPDATEBUILD({ pos = 2 }).build.produce";
    auto servers = Start();
    for (bool closed : {false, true}) {
        servers->Run("had = " + made);
        if (closed) servers.reset();
        Clock::Freeze(Clock::Utc() - 3 * 86'400'000);
        if (closed) servers = Start();
        servers->Run("assert(" + made + " == had)");
        Clock::Advance(7200);
        servers->Run("assert(" + made + " > had)");
    }
}

TEST_F(RememberedWorldTest, ClockCorrectionsNeitherAddNorLoseDays) {
    auto passes = [](SampleServers& servers, int seconds) {
        servers.Run(
            "local passed = now() - (player.seen or now()) player.seen = now() assert(passed == " + std::to_string(seconds) +
            ", passed) assert(date(now()) == '" + Clock::DateText().substr(0, 10) + "', date(now()))");
    };
    auto servers = Start();
    for (int days : {0, -400, 400, -400}) {  // the device's clock is a year fast or slow, and then corrected
        Clock::Freeze(Clock::Utc() + days * std::int64_t{86'400'000});
        passes(*servers, 0);
    }
    servers.reset();
    Clock::Advance(86'400);
    passes(*Start(), 86'400);
}

TEST_F(RememberedWorldTest, LettersAreDatedInThePlayersTimeZone) {
    for (const auto& [zone, day] :
         {std::pair("<+14>-14", "2026-01-02"), std::pair("<-11>11", "2025-12-31"), std::pair("UTC", "2026-01-01")}) {
        setenv("TZ", zone, 1);
        tzset();
        Start()->Run("local letters = game.MAILLIST().mailList assert(letters[#letters].createTime == '" + std::string(day) +
                     "')");
    }
}

TEST_F(RememberedWorldTest, UnsavedWorldIsKeptUntilItCanBeWritten) {
    const std::string inTheWay = App::dataFolder + "/world-iris.lua";
    std::filesystem::create_directories(inTheWay + "/x");
    t.ExpectError("cannot write");
    auto servers = Start();
    servers->Run("player.name = 'Ada'");
    LogIn(*servers, "newcomer");
    LogIn(*servers, "iris");
    servers->Run("assert(player.name == 'Ada')");
    std::filesystem::remove_all(inTheWay);
    LogIn(*servers, "newcomer");
    servers.reset();
    Start()->Run("assert(player.name == 'Ada')");
}

TEST_F(RememberedWorldTest, EarlierWorldsAreKeptWhenANewPlayerBegins) {
    auto servers = Start();
    LogIn(*servers, "newcomer");
    for (const char* name : {"Ada", "Bea"}) {
        servers->Run("player.name = '" + std::string(name) + "'");
        LogIn(*servers, "");
        servers->Run("assert(player.name == 'Newcomer')");
        Clock::Advance(1);
    }
    servers.reset();
    std::string aside;
    for (const auto& file : std::filesystem::directory_iterator(App::dataFolder))
        if (file.path().filename().string().starts_with("world-newcomer-before")) aside += Files::Read(file.path()).value_or("");
    for (const char* name : {"Ada", "Bea"}) EXPECT_NE(aside.find(name), aside.npos) << name;
}

TEST_F(RememberedWorldTest, PendingRequestDoesNotAffectAnotherWorld) {
    auto servers = Start();
    Client game(*servers, SampleServers::Game);
    game.Enter();
    servers->Run("function game.GM() wait(1) player.gold = 7 end");
    game.Send(GAME_MSG_ID::GM);
    EXPECT_FALSE(game.Next(30));
    LogIn(*servers, "newcomer");
    Clock::Advance(2);
    servers->Step();
    servers->Run("assert(player.gold ~= 7)");
}

TEST_F(RememberedWorldTest, SecondClientWarnsThatItDoesNotSave) {
    auto first = Start();
    first->Run("player.name = 'Ada'");
    auto second = Start();
    second->Run("player.name = 'Bea'");
    EXPECT_TRUE(LogIn(*second, "iris").starts_with("What you play now will not be kept"));
    EXPECT_TRUE(LogIn(*first, "iris").starts_with("Welcome"));
    second.reset();
    first.reset();
    Start()->Run("assert(player.name == 'Ada')");
}

TEST_F(RememberedWorldTest, PlayerIsWarnedWhenNothingCanBeSaved) {
    const char* home = std::getenv("XDG_DATA_HOME");
    const std::string before = home ? home : "";
    setenv("XDG_DATA_HOME", "/dev/null", 1);
    App::dataFolder.clear();
    t.ExpectError("cannot write");
    EXPECT_EQ(RunApp({.window = false}, [] { App::Quit(); }), 0);
    if (home) setenv("XDG_DATA_HOME", before.c_str(), 1);
    else unsetenv("XDG_DATA_HOME");
    EXPECT_TRUE(LogIn(*Start(), "iris").starts_with("What you play now will not be kept"));
}
