// Sold goods have to be delivered, and have to be available again later.
#include "server/BalanceTest.h"

namespace {
struct TradeTest : BalanceTest {
    TradeTest() {
        RunLua(R"(function pass(seconds)
                  clock = clock + seconds
                  live()
              end
              function left(kind, place) return ask("SHOPINFO", { shopType = kind }).sellList[place].sellOut == 0 and 1 or 0 end
              function buy(kind, place)
                  local goods = ask("SHOPINFO", { shopType = kind }).sellList[place]
                  return ask("SHOPBUY", { shopType = kind, index = place - 1, tabId = goods.tabId }).code
              end
              function order(code) return ask("GET_PAYINFO", { goodsid = code }).payid end
              function pay_for(number) game.PAYINFOSTATE { state = "1", payid = tostring(number) } end
              live())");
    }
};
}  // namespace

TEST_F(TradeTest, CardsAndVipLevelsBringTheirGiftsEachDay) {
    RunLua("pay_for(order('card_13')) for day = 1, 31 do pass(rest_of_day()) end");
    EXPECT_EQ(Number("#letters('Your card')"), 30);
    EXPECT_EQ(Number("#letters('VIP 2')"), 31);
}

TEST_F(TradeTest, TheTavernNeverRunsOutOfTasks) {
    RunLua("for _, task in ipairs(ask('PUBALLINFO').pubTaskList) do game.PUBTASKDEL { pubId = task.pubId } end");
    EXPECT_EQ(Number("#ask('PUBALLINFO').pubTaskList"), 0);
    RunLua("pass(3600)");
    EXPECT_EQ(Number("#ask('PUBALLINFO').pubTaskList"), 8) << "seven tasks, and one more for the player's VIP level";
}

TEST_F(TradeTest, SoldOutGoodsAreRestocked) {
    RunLua(R"(items[CHAMPION_COIN] = 5000
              player.diamond = 50000
              clock = 1700000000 // 86400 * 86400 -- in the middle of a month
              live())");
    EXPECT_EQ(Number("buy(5, 4) + buy(7, 6)"), 0);
    EXPECT_EQ(Number("left(5, 4) + left(7, 6)"), 0);
    RunLua("pass(86400)");
    EXPECT_EQ(Number("10 * left(5, 4) + left(7, 6)"), 10) << "only the daily goods should be available again";
    RunLua("pass(20 * 86400)");
    EXPECT_EQ(Number("left(7, 6)"), 1);
}

TEST_F(TradeTest, NewGoodsAppearInASavedWorldAtOnce) {
    RunLua(R"(function offered() return #ask("SHOPINFO", { shopType = 7 }).sellList end
        pass(86400)
        before = offered()
        tables.RandomShop[700599] = copy(tables.RandomShop[700507]))");
    EXPECT_EQ(Number("offered() - before"), 1);
}

TEST_F(TradeTest, NewActivityAppearsInASavedWorld) {
    RunLua(R"(function present()
            local ids = {}
            for place, activity in ipairs(game.ACTIVITYLIST().actList) do ids[place] = activity.tabId end
            return table.concat(ids, " ")
        end
        run_file = dofile
        function dofile(file) -- with `more`, adds an activity to those of the server
            run_file(file)
            if more and file:find("activities") then
                add_activity { id = 199, list = 1, kind = 0, name = "Pearl weekend", lasts = 2 * 86400, offers = {} }
            end
        end
        saved = {} -- instead of files
        function write_world(name, text) saved[name] = text end
        function read_world(name) return saved[name] end)");
    for (const std::string player : {"newcomer", "iris"}) {
        RunLua("more = false begin('" + player + "') player.level = math.max(player.level, 8)");
        RunLua("pass(1) pass(86400) for _ = 1, 200 do pass(1) end last = present() save_world()");  // ends some activities
        RunLua("more = true begin('" + player + "') pass(1) list = present()");
        RunLua("assert(list:find('199') and list:gsub('199 ', '') == last, last .. ' / ' .. list)");
    }
}

TEST_F(TradeTest, LuckyWheelNeverRunsOutOfPrizes) {
    RunLua(R"(items[LUCKY_COIN] = 800
        prizes = 0
        for _ = 1, 100 do prizes = prizes + #ask("TURNTABLE", { type = 1, count = 10 }).itemId end)");
    EXPECT_EQ(Number("prizes"), 1000);
}

TEST_F(TradeTest, ExpeditionRewardsBuyGoodsInTheirShop) {
    RunLua("for pos = 1, 5 do ask('EXPEDITIONFIGHT', { pos = pos, heroIdList = guids(strongest(6)), petTabId = 0 }) end");
    EXPECT_EQ(Number("buy(4, 2)"), 0);
    RunLua("player.level = 41 pass(86400)");
    EXPECT_EQ(Number("ask('EXPEDITIONINFO').tabidlist[1]"), 16) << "a higher level should bring a better expedition";
}

TEST_F(TradeTest, RandomHeroFragmentsGiveDifferentHeroes) {
    RunLua(R"(items[FIVE_STAR_FRAGMENT] = 250
        seen = {}
        kinds = 0
        for _ = 1, 5 do
            local kind = ask("FRAGMENTTOHERO", { tabId = FIVE_STAR_FRAGMENT, num = 1 }).heroTabId[1]
            if not seen[kind] then kinds = kinds + 1 end
            seen[kind] = true
        end)");
    EXPECT_GT(Number("kinds"), 1);
}

TEST_F(TradeTest, OrderPlacedInTimeIsDeliveredOnce) {
    RunLua(R"(number = order("offer_1")
              before = item_count(GREAT_SCROLL)
              end_activity(103)
              pay_for(number)
              pay_for(number))");
    EXPECT_EQ(Number("item_count(GREAT_SCROLL) - before"), 3)
        << "the goods should be delivered once (the gifts for the first payment come by mail)";
    for (const char* code : {"offer_1", "plan_1"}) {
        RunLua(std::string("pay_for(order('") + code + "') or 0)");
        EXPECT_EQ(Number(std::string("ask('GET_PAYINFO', { goodsid = '") + code + "' }).code"), 1015) << code;
    }
}

TEST_F(TradeTest, VictoriesInEveryModeCountForTheDailyTask) {
    RunLua(R"(ask("DAILYTASKLIST") ask("FIELDBASEINFO")
        team = guids(strongest(6))
        for name, msg in pairs {
            EXPEDITIONFIGHT = { pos = 1, heroIdList = team },
            FIELDFIGHT = { pos = 1, heroIdList = team },
            ARENASENIORFIGHT = { gid = 600014, heroIdList = { { team[1] }, { team[2] }, { team[3] } }, petTabIdList = {} },
        } do answer("game", copy(msg, { _id = ids.game[name] })) end)");
    EXPECT_EQ(Number("find(ask('DAILYTASKLIST').dailyTaskList, 'tabId', 1).actualNum"), 3);
}

TEST_F(TradeTest, ActivityTasksRepeatForThreeRounds) {
    RunLua(R"(function all_done()
              for _, deed in ipairs { "triumph", "summon", "heart", "sign in", "floor" } do did(deed, 30) end
          end
          function rounds() return find(ask("ACTIVITYLIST").actList, "tabId", 101).loopCount end)");
    EXPECT_EQ(Number("rounds()"), 1);
    RunLua("all_done()");
    EXPECT_EQ(Number("rounds() * 10 + find_offer(101, 1).taskStatus"), 20);
    RunLua("all_done() all_done()");
    EXPECT_EQ(Number("rounds() * 10 + find_offer(101, 1).taskStatus"), 31) << "the tasks should end after three rounds";
    RunLua("pass(2 * 86400) pass(rest_of_day())");
    EXPECT_EQ(Number("rounds()"), 0) << "the activity should start again from the beginning";
}

TEST_F(TradeTest, TimedRefillsAreSentToOnlinePlayers) {
    RunLua(R"(ask("GOLDFINGER", { type = 0 })
        sent = {} -- the latest message of each type
        function send(id, msg) sent[id] = msg end
        pass(8 * 3600))");
    EXPECT_EQ(Number("sent[ids.game.GOLDFINGERINFO].goldFingerInfo[1]"), 0) << "there should be free gold again";
    EXPECT_EQ(Number("sent[ids.game.NEWTURNTABLEINFO].turntableinfo.addCount"), 10) << "there should be free spins";
    EXPECT_EQ(Number("sent[ids.game.CAMPTURNTABLEINFO].turntableinfo.infos[6].isopen"), 1) << "the last wheel should be open";
}

TEST_F(TradeTest, TeamCaptainFightsForTheWholeTeam) {
    RunLua(R"(game.ARENATEAMFORMATION { heroidlist = guids(strongest(6)), petTabId = 0 }
        local apply = coroutine.wrap(game.ARENATEAMAPPLY)
        apply { teamgid = 8101 } -- waits for the captain's decision
        apply() -- joins the team, which is complete now
        apply() -- the captain registers the team
        pass(600))");
    EXPECT_EQ(Number("#ask('ARENATEAMRECORD').recordList"), 1);
}
