/*
 * Tests the tool that sends commands to the server to grant items and heroes. The fixture opens it
 * with the button on the main screen, the tests fill its fields and press its buttons, and the
 * results are read from the request and from the player's items and heroes. Some tests replace the
 * server's GM function to record commands or to make them fail.
 */
#include "core/json/JsonExt.h"
#include "platform/ui/InputField.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::IsEmpty;

namespace {
struct GMToolTest : CityTest {
    GMToolTest() {
        Press("UI_Main", "m_GM");
        t.Run(1);
    }

    void Type(const std::string& field, const std::string& text) { t.Find<InputField>("GMTool", field)->SetValue(text); }
    std::int64_t Count(int item) { return Player().GetItemCount(item); }
};
}  // namespace

TEST_F(GMToolTest, TypedItemsAreGrantedAndCanBeRepeated) {
    EXPECT_THAT(CheckScreenSizes(t, "GMTool"), IsEmpty());
    // With nothing typed yet, the command goes out with an empty item and the number 0.
    Press("GMTool", "additemButton");
    EXPECT_EQ(Sent(GAME_MSG_ID::GM), R"({"name":"additem","num1":"","num2":0})");
    const auto before = Count(24);
    Type("m_ItemTabId", "5");
    t.Type(t.Find("GMTool", "m_ItemTabId"), "24");  // replaces the old text
    Type("m_ItemNum", "7");
    Press("GMTool", "additemButton");
    EXPECT_EQ(Sent(GAME_MSG_ID::GM), R"({"name":"additem","num1":"24","num2":7})");
    t.Run(0.5);
    EXPECT_EQ(Count(24), before + 7);
    // With both fields empty the tool repeats the last values, 24 and 7. Together with the first
    // grant this makes 14 more than before.
    Type("m_ItemTabId", "");
    Type("m_ItemNum", "");
    Press("GMTool", "additemButton");
    t.Run(0.5);
    EXPECT_EQ(Count(24), before + 14);
    // A lone minus sign is no number, so nothing may be sent and the last request stays the one
    // before.
    Type("m_ItemNum", "-");
    Press("GMTool", "m_tower");
    EXPECT_EQ(Sent(GAME_MSG_ID::GM), R"({"name":"additem","num1":"24","num2":7})") << "an invalid number should not be sent";
}

TEST_F(GMToolTest, OneButtonGrantsItemsAndHeroes) {
    const std::size_t heroes = Player().m_Roles.size();
    // Notes the name and first argument of each command and then passes it on, so the items are
    // still granted.
    Run(R"(
        given = {}
        local handler = game.GM
        game.GM = function(msg)
            given[#given + 1] = msg.name .. msg.num1
            return handler(msg)
        end
    )");
    Press("GMTool", "m_testBtn");
    t.Run(3);
    // Forty item commands, numbered 0 to 39, come first and the heroes follow. Lua counts from 1,
    // so entry 40 holds additem39.
    Run("assert(given[1] == 'additem0' and given[40] == 'additem39' and given[41]:find('^addhero'))");
    EXPECT_GE(Count(24), 1'000'000);
    EXPECT_GT(Player().m_Roles.size(), heroes + 10);
}

TEST_F(GMToolTest, FailedCommandsDoNotBlockTheTool) {
    // The answers are a refusal, no answer, a late one without content and an immediate one
    // without content.
    for (const char* answer : {"return refuse()", "return nil", "wait(2) return {}", "return {}"}) {
        Run("game.GM = function() " + std::string(answer) + " end");
        // Two commands follow each other, so the second would get stuck if the first left the tool
        // waiting.
        for (const char* command : {"addheroButton", "m_dungeonBtn"}) Press("GMTool", command);
    }
    Press("GMTool", "m_CloseBtn");
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::GM));
}

TEST_F(GMToolTest, ToolsCanBeHiddenForScreenshots) {
    Press("GMTool", "m_closeFPSGM");
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::GM));
    EXPECT_FALSE(Main<Button>("m_GM")->node().ActiveInScene());
}

TEST_F(GMToolTest, ServerConfigEnablesTheTool) {
    // A missing entry counts like 0, and the tool is available only with the third configuration.
    for (const auto& [conf, open] : {std::pair(R"({"gm":0})", false), {R"({})", false}, {R"({"gm":2})", true}}) {
        GameManager::GameData()->m_conf = JsonExt::Parse(conf);
        EXPECT_EQ(GameManager::OpenGM(), open) << conf;
    }
}
