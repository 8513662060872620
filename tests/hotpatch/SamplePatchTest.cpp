#include <gmock/gmock.h>

#include "hotpatch/ILHotPatchManager.h"
#include "platform/files/Files.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "support/CityTest.h"
#include "support/LaunchTest.h"
#include "support/PatchScript.h"
#include "support/Paths.h"
#include "ui/UIManager.h"

using testing::Contains;
using testing::HasSubstr;

// Loads the sample world's own patch, packed and signed, as a player's client does.
struct SamplePatchTest : LaunchTest {
    SamplePatchTest() {
        before = Replaced();
        t.Until([] { return TableManager::s_bFinish && GameManager::ILHotPatchManager()->IsInited(); }, 30);
    }

    static std::vector<std::string> Replaced() {  // returns the names of all replaced methods
        std::vector<std::string> names;
        for (const NamedSlot& method : ListSlots())
            if (method.slot->bridge) names.push_back(method.owner + "." + method.name);
        return names;
    }

    std::string Version() {
        t.Find<Component>("UI_LoginPanel")->node().Send("RefreshResVer");
        t.Run(1);
        return t.Find<Text>("UI_LoginPanel", "m_ResVer")->text;
    }

    std::vector<std::string> before;
};

TEST_F(SamplePatchTest, ChangesTheLoginWindowUntilItIsReleased) {
    Ref<ILHotPatchManager> patch = GameManager::ILHotPatchManager();
    std::vector<std::string> during = Replaced();
    EXPECT_THAT(during, Contains("UI_LoginPanel.__Hotfix_ShowResVersion"));
    std::string patched = Version();
    EXPECT_THAT(patched, testing::MatchesRegex("Ver:.+ \\(patched\\)"));

    patch->Release();
    EXPECT_EQ(Replaced(), before);
    EXPECT_EQ(Version() + " (patched)", patched);
    EXPECT_THAT(t.Log(), Contains(HasSubstr("the sample patch ran for")));

    RoutineRef loading = Routines::Start(patch->Init());
    t.Until([&] { return loading.Done(); });
    EXPECT_EQ(Replaced(), during);
    EXPECT_EQ(Version(), patched);
}

TEST_F(SamplePatchTest, AddsAWindowThatUpdatesAndCloses) {
    constexpr int kNews = 3000;
    t.Until([] { return !GameManager::GameData()->m_serverinfo.empty(); });
    GameManager::Manager()->StartGame();
    t.Until([] { return UIManager::GetInstance() && UIManager::isUIActive(UIFormConst::MainUIPanel); }, 30);
    UIManager::ShowUIForms(kNews, {"New heroes"});
    t.Until([] { return UIManager::isUIActive(kNews); });
    t.Run(1);
    Ref<Node> window = UIManager::GetInstance()->Find(kNews)->node();
    std::vector<std::string> texts = t.Texts(window);
    EXPECT_THAT(texts, Contains("New heroes"));
    EXPECT_THAT(texts, Contains(HasSubstr("The patch has run for")));
    t.Step();
    EXPECT_NE(t.Texts(window), texts);
    t.Click(t.Find<Button>("UIILBaseForm", "List_Button[0]"));
    t.Run(1);
    EXPECT_FALSE(UIManager::isUIActive(kNews));
}

// The example in docs/patching.md delays a request by two seconds, and then shows a tip that begins with "News: ".
TEST_F(CityTest, DocumentedExampleReplacesAnOverloadARoutineAndAHandler) {
    const std::string guide = Files::Read(std::string(kSourceFolder) + "/docs/patching.md").value();
    const std::string begin = "```lua\n";
    const std::size_t first = guide.find(begin) + begin.size();
    PatchScript patch(guide.substr(first, guide.find("```", first) - first));
    PatchHotFixer::Init(patch.domain);
    Open(UIFormConst::MailPanel);
    EXPECT_EQ(Sent(GAME_MSG_ID::MAILREAD), "");
    t.Run(2);
    EXPECT_EQ(Sent(GAME_MSG_ID::MAILREAD), R"({"mailId":1})");
    EXPECT_TRUE(HasText("News: The letter has been read."));
    PatchHotFixer::Release();
}
