// Requests that the real client never sends. The servers have to refuse them without giving the player anything.
#include "server/BalanceTest.h"

namespace {
struct MadeUp {
    const char* what;
    // Pasted between the parentheses of ask(...), so it has to be valid Lua arguments. It can use
    // the global team, which the test sets first.
    const char* request;  // the name and the message
    // Sets up the state that makes the request invalid, such as a dungeon team that is already
    // chosen. What it gives or costs the player is not counted as gain, because wealth is measured
    // afterwards.
    const char* before = "";  // Lua code that runs before the request
};

// BalanceTest is already a testing::Test, so only WithParamInterface is added; TestWithParam would
// bring in a second testing::Test base.
struct MadeUpRequestsTest : BalanceTest, testing::WithParamInterface<MadeUp> {};
}  // namespace

TEST_P(MadeUpRequestsTest, InvalidRequestIsRefusedWithoutAnyGain) {
    // Adds up gold, diamonds, item counts and heroes in one number. The extra 1000 for each hero
    // makes a change in the number of heroes visible even if the hero has little power. The team
    // is chosen here, before the preparation of the case, so heroes added there are not in it.
    RunLua(R"(function wealth()
              local sum = player.gold + player.diamond
              for _, count in pairs(items) do sum = sum + count end
              for _, hero in ipairs(heroes) do sum = sum + 1000 + hero.power end
              return sum
          end
          team = guids(strongest(6)))");
    RunLua(GetParam().before);
    // Has to come after the preparation and before the request, so that the difference covers the
    // request alone.
    RunLua("before = wealth()");
    // For NegativeAmountSold this runs code = ask('SELL_ITEM', { tabId = 20101, num = -1000
    // }).code.
    RunLua("code = ask(" + std::string(GetParam().request) + ").code");
    // A response without a code is read as 0 and fails here too, so a refusal has to be explicit.
    EXPECT_NE(Number("code"), 0);
    // The difference has to be exactly 0: a refused request may not cost the player anything
    // either.
    EXPECT_EQ(Number("wealth() - before"), 0);
}
// The last argument makes each case's first text the end of its test name, as in
// InvalidRequestIsRefusedWithoutAnyGain/StageAlreadyWon. GoogleTest therefore needs these texts to
// be unique and free of spaces and punctuation.
INSTANTIATE_TEST_SUITE_P(
    All, MadeUpRequestsTest,
    testing::Values(
        MadeUp{"StageAlreadyWon", "'INSTANCEFIGHT', { instanceId = 10101, formation = team }"},
        MadeUp{"StageFarAhead", "'INSTANCEFIGHT', { instanceId = 32805, formation = { 9008 } }"},
        MadeUp{"NegativeAmountSold", "'SELL_ITEM', { tabId = 20101, num = -1000 }"},
        MadeUp{"NegativeAmountBought", "'SHOPBUY', { shopType = 4, index = 0, tabId = 301, num = -5 }"},
        MadeUp{"FractionalAmountSold", "'SELL_ITEM', { tabId = 20101, num = 1.5 }"},
        MadeUp{"NegativeAmountFedToAnArtifact",
               "'ARTIFACT_LEVELUP', { heroId = 9001, tabId = 30101, itemIdList = { 30201, 30301 }, itemNumList = { 10, -5 } }",
               "items[30201] = 900 find_hero(9001).equipList[5] = 30101"},
        MadeUp{"AThousandTurnsForThePriceOfTen", "'TURNTABLE', { type = 1, count = 1000 }"},
        MadeUp{"TavernTaskOfAnUnknownKind", "'PUBADD', { addType = -15 }"},
        MadeUp{"TavernTaskEndedWithoutPayment", "'PUBTASKEND', { pubId = 5001, costType = 3 }",
               "ask('PUBTASKSTART', { pubId = 5001, heroIdList = team })"},
        MadeUp{"SecondTeamForTheDungeon", "'DUNGEONHEROLIST', { heroIdList = team }",
               "ask('DUNGEONHEROLIST', { heroIdList = { 9001 } })"},
        MadeUp{"SecondMainTower", "'FIELDCREATEBUILD', { pos = 3, type = 1 }"},
        MadeUp{"FightOnAnIsleWithAChest", "'FIELDFIGHT', { pos = 2, heroIdList = team }", "ask('FIELDBASEINFO')"},
        MadeUp{"OneHeroReleasedTwice", "'DECOMPOSEHERO', { heroIdList = { 9001, 9001 } }"},
        MadeUp{"AllHeroesReleased", "'DECOMPOSEHERO', { heroIdList = guids(heroes) }",
               "for _, hero in ipairs(heroes) do hero.lock = 0 end"},
        MadeUp{"TenStarUpgradeOfAFiveStarHero", "'TENSTARREPLACE', { heroId = 9003, delIdList = { 9034, 9035 } }",
               "add_hero(1001) add_hero(1001)"},
        MadeUp{"HeroReplacedWithoutAnOffer", "'REPLACESAVE', { heroId = 9001 }"},
        MadeUp{"GuildRenamedWithoutPayment", "'GUILDREVISE', { type = 3, name = 'Ravens' }",
               "ask('GUILDCREATE', { name = 'Owls', head = 1, notice = '' })"},
        MadeUp{"MillOrderUpgradedWithoutAGuild", "'GUILDUPMILLTASK', { taskGid = 70001 }"},
        MadeUp{"HeroLockThatIsNeitherOnNorOff", "'HEROLOCK', { heroId = 9001, lock = 'never' }"},
        MadeUp{"TavernLockThatIsNeitherOnNorOff", "'PUBTASKLOCK', { pubId = 5001, lock = 2 }"},
        MadeUp{"DungeonSettingThatIsNeitherOnNorOff", "'DUNGEONSKIP', {}"},
        MadeUp{"ChallengeSettingThatIsNeitherOnNorOff", "'CHALLENGESKIP', { skip = true }"},
        MadeUp{"ChatSettingThatIsNeitherOnNorOff", "'CHATVIPSHOW', { chatVipShow = -1 }"},
        MadeUp{"ChatMessageWithoutAText", "'ADDCHAT', { type = 0 }"},
        MadeUp{"PrivateMessageWithoutAText", "'ADDFRIENDCHAT', { fgid = 4001, chatText = 5 }"},
        MadeUp{"OneHeroInThreeTeams",
               "'ARENASENIORFORMATION', { heroIdList = { { 9008 }, { 9008 }, { 9008 } }, petTabId = { 0, 0, 0 } }"}),
    [](const auto& one) { return one.param.what; });

TEST_F(BalanceTest, HeroThatIsListedTwiceFightsOnce) {
    // The same hero is given for three places, and the length of the resulting list of armies
    // shows that only one of them was filled.
    EXPECT_EQ(Number("#fight({ ours = formation { 9008, 9008, 9008 }, enemies = enemy_group(1), pet = 4 }).formations.ourArmies"),
              1);
}

TEST_F(BalanceTest, PetThatThePlayerLacksDoesNotFight) {
    RunLua("apet = fight({ ours = formation { 9008 }, enemies = enemy_group(1), pet = 4 }).formations.apet");
    // Accepts both a missing pet and a pet of 0 as no pet.
    EXPECT_EQ(Number("apet or 0"), 0);
}

TEST_F(BalanceTest, CrystalOfTheHighestLevelIsNotChanged) {
    // The hero stays in a global variable so that the check below can read its crystal after the
    // request. The response code is not checked, only that the crystal is still the same.
    RunLua(R"(hero = find_hero(9001)
              hero.crystalId = 9005
              ask("HEROCRYSTUPEVEL", { heroId = 9001, isLock = 0 }))");
    EXPECT_EQ(Number("hero.crystalId"), 9005);
}
