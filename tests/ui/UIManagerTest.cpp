#include "ui/UIManager.h"

#include <gmock/gmock.h>
#include <malloc.h>

#include <random>

#include "core/GameManager.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "loading/ABManager.h"
#include "platform/assets/Template.h"
#include "platform/base/Format.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Controls.h"
#include "platform/ui/EventSystem.h"
#include "support/PackageTest.h"
#include "ui/UIMaskManager.h"

using testing::ElementsAre;

static std::string g_log;

class StackWindow : public UIBaseForm {
    FIELDS(StackWindow, UIBaseForm, m_closeBtn)
    OPTIONAL_FIELDS(StackWindow, popUp)
public:
    void OnAwake() override {
        if (popUp) UIType.UIFormType = UIFormType::PopUp;
        m_closeBtn->onClick.Subscribe(this, [this] {
            CloseUIForm();
            m_closeBtn->SetActive(false);
            g_log += " closed by its button;";  // the window still exists at this point
        });
    }

    void OnInitedData(const Args& data) override {
        if (data.Get<std::string>(0) == "fail") throw std::runtime_error("this window cannot");
        if (data.Get<std::string>(0) == "refuse") return CloseUIForm();
        Record("init" + data.Get<std::string>(0).value_or(""));
    }

    void OnDisplay() override {
        Record(UIManager::isJumpMainUI ? "behind a jump" : "display");
        if (Params.Get<std::string>(0) == " and ask") UIManager::ShowUIForms(105);
        if (Params.Get<std::string>(0) == " and go on") UIManager::ShowUIForms(9);
        if (Params.Get<std::string>(0) == " and leave") CloseUIForm();
    }

    void OnHiding() override {
        if (Params.Get<std::string>(0) == " and fail to hide") throw std::runtime_error("this window cannot hide");
        Record("hide");
    }

    void OnClose() override { Record("close"); }
    void OnReconnect() override { Record("reconnect"); }
    void Record(const std::string& what) { g_log += std::to_string(Id) + " " + what + "; "; }
    Ref<Button> m_closeBtn;
    bool popUp = false;
};

[[maybe_unused]] static const ClassInfo& g_registered = Registered<StackWindow>::info;

namespace {
// Window 44 is the main window, 2 to 9 are full-screen windows, and those from 102 on are pop-ups.
struct UIManagerTest : PackageTest {
    UIManagerTest() {
        std::string rows = Row(44, "Full");
        for (int id = 2; id <= 9; ++id) rows += "," + Row(id, "Full");
        for (int id = 102; id <= 105; ++id) rows += "," + Row(id, "Pop");
        rows += "," + Row(200, "Nowhere");
        Pack({{"templates/Prefabs/UI/Full.json", R"({"StackWindow":{}})"},
              {"templates/Prefabs/UI/Pop.json", R"({"size":[400,300],"StackWindow":{"popUp":true}})"},
              {"tables/UIForm.json", R"({"tvq":[)" + rows + "]}"}});
        GameManager::Create();
        ABManager::Init();
        RoutineRef table = Utility::StartCoroutine(TableWrapper<UIFormData>::Load("Table/UIForm"));
        t.Until([&] { return table.Done(); });
        MakeRoot();
        UIManager::ShowMainUI(UIFormConst::MainUIPanel);
        t.Until([] { return UIManager::isUIActive(44); });
        t.Step(2);
        g_log.clear();
    }

    ~UIManagerTest() override { Scenes::Clear(); }

    static std::string Row(int id, const char* name) {  // returns a row of the window table
        return Format(R"({ "_id": {0}, "Path": "Prefabs/UI/{1}" })", id, name);
    }

    static void MakeRoot() {
        const char* text = R"({ "Canvas": {}, "UIManager": { "m_transCanvas": "." }, "UIMaskManager": { "_scene3D": "City" },
            "children": [
                { "name": "City", "Camera": {} },
                { "field": "m_transNormal" },
                { "field": "m_transGuid" },
                { "field": "m_transFixed" },
                { "field": "m_transPopUp", "children": [
                    { "field": "_goMaskPanel", "Image": {}, "children": [{ "field": "_maskBG" }] } ] } ] })";
        static Owned<Template> root = Template::Read("root", text);
        root->Make();
    }

    std::string Show(int id, Args data = {}) {
        UIManager::ShowUIForms(id, std::move(data));
        return TakeLog();
    }

    std::string Close(int id) {
        UIManager::CloseUIForms(id);
        return TakeLog();
    }

    std::string TakeLog() {
        t.Run(0.5);
        std::string log = std::exchange(g_log, "");
        return log.empty() ? log : log.substr(0, log.size() - 1);
    }

    static std::vector<int> Visible() {
        std::vector<int> ids;
        for (int id : UIManager::GetInstance()->Shown())
            if (UIManager::isUIActive(id)) ids.push_back(id);
        return ids;
    }
};
}  // namespace

TEST_F(UIManagerTest, OnlyFullScreenWindowsHideWhatIsBelow) {
    EXPECT_EQ(Show(2), "44 hide; 2 init;");
    EXPECT_EQ(Show(102), "102 init;");
    EXPECT_THAT(Visible(), ElementsAre(2, 102));
    EXPECT_EQ(Show(3), "102 hide; 2 hide; 3 init;");
    EXPECT_EQ(Close(2), "");  // has no effect on a window that is not on top
    EXPECT_EQ(Close(3), "3 close; 102 display; 2 display;");
    EXPECT_THAT(Visible(), ElementsAre(2, 102));
}

TEST_F(UIManagerTest, ClosingAJumpRestoresThePreviousWindows) {
    Show(2);
    Show(102);
    UIManager::JumpUIForms({UIJumpParams::create(3, {}), UIJumpParams::create(103, {})});
    EXPECT_EQ(TakeLog(), "102 hide; 2 hide; 44 behind a jump; 44 hide; 3 init; 103 init;");
    UIManager::JumpUIForms(4);  // a second jump during the first one
    TakeLog();
    EXPECT_THAT(Visible(), ElementsAre(4));
    Close(4);
    EXPECT_THAT(Visible(), ElementsAre(3, 103));
    Close(103);
    EXPECT_THAT(Visible(), ElementsAre(2, 102));
    EXPECT_THAT(UIManager::GetInstance()->Shown(), ElementsAre(44, 2, 102));
}

TEST_F(UIManagerTest, WindowsHiddenByAJumpStayHiddenUntilItEnds) {
    auto comeAndGo = [this] {
        Show(2);
        Close(2);
        return Visible();
    };
    Show(102);
    UIManager::JumpUIForms(103);
    TakeLog();
    EXPECT_THAT(comeAndGo(), ElementsAre(44, 103));
    UIManager::JumpUIFormsNotHide({UIJumpParams::create(104, {})});
    TakeLog();
    EXPECT_THAT(comeAndGo(), ElementsAre(44, 103, 104));
    Close(104);
    Close(103);
    EXPECT_THAT(Visible(), ElementsAre(44, 102));
}

TEST_F(UIManagerTest, JumpToAWindowThatIsAlreadyOpenRestoresThePreviousOnes) {
    Show(2);
    Show(102);
    UIManager::JumpUIForms(2);
    TakeLog();
    EXPECT_THAT(Visible(), ElementsAre(2, 102));
    EXPECT_EQ(Close(102), "102 close;");
}

TEST_F(UIManagerTest, MoneyStaysHiddenAfterAJumpToAWindowThatIsAlreadyOpen) {
    UIManager::GetInstance()->Find(44)->m_needFixed = UIFixedType::Show;
    Show(2);
    UIManager::JumpUIForms(2);
    TakeLog();
    EXPECT_FALSE(UIManager::GetInstance()->m_transFixed->Active());
}

TEST_F(UIManagerTest, JumpToAWindowThatRefusesToOpenRestoresThePreviousOnes) {
    Show(102);
    Close(102);
    bool opened = false;
    UIManager::GetInstance()->Find(102)->openEvent.Subscribe(UIManager::GetInstance(), [&] { opened = true; });
    Show(2);
    Show(103);
    UIManager::JumpUIForms(102, {std::string("refuse")});
    TakeLog();
    EXPECT_THAT(Visible(), ElementsAre(2, 103));
    EXPECT_FALSE(opened);  // its sound and its models would stay
    Close(103);
    EXPECT_THAT(Visible(), ElementsAre(2));
}

TEST_F(UIManagerTest, WindowThatOpensAboveAReturningOneIsMasked) {
    Show(105);
    Close(105);
    Show(2, {std::string(" and ask")});
    Show(3);
    Close(3);
    EXPECT_THAT(Visible(), ElementsAre(2, 105));
    EXPECT_TRUE(t.Find<Node>("UIMaskManager", "_goMaskPanel")->ActiveInScene());
}

TEST_F(UIManagerTest, FullScreenWindowOpenedByAReturningOneHidesTheOthers) {
    Show(9);
    Close(9);
    Show(2);
    Show(102, {std::string(" and go on")});
    Show(3);
    Close(3);
    EXPECT_THAT(Visible(), ElementsAre(9));
}

TEST_F(UIManagerTest, WindowThatClosesItselfWhenShownAgainLeavesTheOthersVisible) {
    Show(2, {std::string(" and leave")});
    bool returned = false;
    UIManager::GetInstance()->Find(2)->showEvent.Subscribe(UIManager::GetInstance(), [&] { returned = true; });
    Show(3);
    Close(3);
    EXPECT_THAT(Visible(), ElementsAre(44));
    EXPECT_FALSE(returned);  // its models would stay
    Show(102);
    UIManager::JumpUIForms({UIJumpParams::create(4, {}), UIJumpParams::create(103, {std::string(" and leave")})});
    TakeLog();
    Show(3);
    Close(3);
    EXPECT_THAT(Visible(), ElementsAre(44, 102));
}

// Opens, closes and jumps to windows at random, also before a fight and after it. The server can open and close windows while
// others are loading. The player, who starts the jumps, cannot press anything then.
TEST_F(UIManagerTest, TopWindowIsAlwaysVisible) {
    UIManager& ui = *UIManager::GetInstance();
    auto closeTop = [&] { UIManager::CloseUIForms(ui.Shown().back()); };
    auto fight = [&] {
        UIManager::ChangeSceneBefore();
        ui.SetActive(false);
        t.Step(2);
        ui.SetActive(true);
        UIManager::ChangeSceneAfter();
    };
    std::mt19937 random(3);
    auto anyWindow = [&random] { return std::array{2, 3, 4, 5, 102, 103, 104, 105}[random() % 8]; };
    for (int step = 0; step < 50000; ++step) {
        const int id = anyWindow();
        const unsigned action = random() % 12;
        const bool isJump = action >= 2 && action <= 5;
        if (isJump && !EventSystem::Current()->Enabled()) continue;
        switch (action) {
            case 0: UIManager::ShowUIForms(id); break;
            case 1: UIManager::ShowUIForms(id, {std::string(" and leave")}); break;
            case 2: UIManager::JumpUIForms(id); break;
            case 3: UIManager::JumpUIForms(id, {std::string("refuse")}); break;
            case 4: UIManager::JumpUIForms({UIJumpParams::create(id, {}), UIJumpParams::create(anyWindow(), {})}); break;
            case 5: UIManager::JumpUIFormsNotHide({UIJumpParams::create(id, {})}); break;
            case 6: UIManager::ReleaseCache(); break;
            case 7: fight(); break;
            default:
                if (ui.Shown().size() > 1) closeTop();
        }
        if (random() % 2 == 0) continue;  // the next action may come while windows are loading
        t.Run(0.2);
        const int top = ui.Shown().back();
        ASSERT_TRUE(UIManager::isUIActive(top)) << step;
        ASSERT_EQ(t.Find<Node>("UIMaskManager", "_goMaskPanel")->ActiveInScene(), top > 100) << step;
        ASSERT_TRUE(EventSystem::Current()->Enabled()) << step;
    }
    while (ui.Shown().size() > 1) closeTop();
    EXPECT_THAT(Visible(), ElementsAre(44));
}

TEST_F(UIManagerTest, FailedJumpRestoresThePreviousWindows) {
    t.ExpectError("no window class");
    t.ExpectError("unknown class Nowhere");
    Show(2);
    UIManager::JumpUIForms(200);
    TakeLog();
    EXPECT_THAT(Visible(), ElementsAre(2));
    Show(3);
    Close(3);
    EXPECT_THAT(Visible(), ElementsAre(2));  // the failed jump does not affect later windows
}

TEST_F(UIManagerTest, JumpToAnUnknownWindowRestoresThePreviousOnes) {
    t.ExpectError("UIFormData");
    Show(2);
    UIManager::JumpUIForms(999);
    TakeLog();
    EXPECT_THAT(Visible(), ElementsAre(2));
    EXPECT_TRUE(EventSystem::Current()->Enabled());
}

TEST_F(UIManagerTest, JumpStillClosesIfItsBackgroundWasClosed) {
    Show(2);
    Show(3);
    UIManager::JumpUIForms(102);
    UIManager::CloseUIForms(3);
    UIManager::CloseUIForms(2);
    TakeLog();
    EXPECT_THAT(Visible(), ElementsAre(44, 102));
    Close(102);
    EXPECT_THAT(Visible(), ElementsAre(44));
}

TEST_F(UIManagerTest, CityIsDrawnAndDraggableUnlessCovered) {
    Ref<Camera> city = t.Find<Camera>("UIMaskManager", "_scene3D");
    if (GameManager::PlayerData()) GameManager::PlayerData()->m_guideId = -1;  // the guide is over
    auto seen = [&] { return std::pair(city->Enabled(), UIManager::GetInstance()->isCanMove); };
    Show(102);
    EXPECT_EQ(seen(), std::pair(true, false));
    Close(102);
    EXPECT_EQ(seen(), std::pair(true, true));
    Show(2);
    Show(3);
    Close(3);
    EXPECT_EQ(seen(), std::pair(false, false));  // the second window still covers it
    UIManager::JumpUIForms(102);
    TakeLog();
    EXPECT_EQ(seen(), std::pair(true, false));  // the city is the jump's background
    Close(102);
    EXPECT_EQ(seen(), std::pair(false, false));
    Close(2);
    EXPECT_EQ(seen(), std::pair(true, true));
}

TEST_F(UIManagerTest, PopUpReopenedDuringItsAnimationKeepsItsSize) {
    Show(102);
    Close(102);
    for (int i = 0; i < 3; ++i) {
        UIManager::ShowUIForms(102);
        t.Step(3);
        UIManager::CloseUIForms(102);
        t.Step();
    }
    Show(102);
    EXPECT_NEAR(UIManager::GetInstance()->Find(102)->node().LocalScale().x, 1, 0.01);
}

TEST_F(UIManagerTest, WindowsLoadInParallelAndOnlyOnce) {
    UIManager::ShowUIForms(2, {std::string("first")});
    UIManager::ShowUIForms(102, {});
    UIManager::ShowUIForms(2, {std::string("second")});
    EXPECT_FALSE(EventSystem::Current()->Enabled());
    std::string log = TakeLog();
    EXPECT_THAT(log, testing::HasSubstr("2 initfirst;"));
    EXPECT_THAT(log, testing::Not(testing::HasSubstr("second")));
    EXPECT_TRUE(EventSystem::Current()->Enabled());
    EXPECT_THAT(Visible(), ElementsAre(2, 102));
}

TEST_F(UIManagerTest, WindowThatThrowsStaysOpenAndUnlocksInput) {
    t.ExpectError("this window cannot");
    Show(102, {std::string("fail")});
    EXPECT_THAT(Visible(), ElementsAre(44, 102));
    EXPECT_TRUE(EventSystem::Current()->Enabled());
}

TEST_F(UIManagerTest, WindowThatFailsToHideDoesNotBlockTheNext) {
    t.ExpectError("this window cannot hide");
    Show(2, {std::string(" and fail to hide")});
    EXPECT_EQ(Show(3), "3 init;");
    EXPECT_THAT(Visible(), ElementsAre(3));
}

TEST_F(UIManagerTest, CacheCanBeTrimmedDuringACloseCallback) {
    for (int id : {2, 3, 4, 5, 6, 7}) Show(id);
    for (int id : {7, 6, 5, 4}) Close(id);
    EXPECT_TRUE(UIManager::GetInstance()->Find(7));
    g_log.clear();
    t.Click(UIManager::GetInstance()->Find(3).As<StackWindow>()->m_closeBtn);
    EXPECT_THAT(TakeLog(), testing::HasSubstr("closed by its button"));
    EXPECT_FALSE(UIManager::GetInstance()->Find(7));
    EXPECT_THAT(Visible(), ElementsAre(2));
    Close(2);
    UIManager::ReleaseCache();
    t.Step(2);
    // Only the main window and the city keep their bundles.
    EXPECT_THAT(ABManager::Active->RefCounts(), ElementsAre(std::pair("prefabs/ui/full", 1), testing::_));
}

TEST_F(UIManagerTest, ReopeningAWindowDoesNotLeakMemory) {
    auto open = [this](int times) {
        for (int i = 0; i < times; ++i) {
            Show(102);
            Close(102);
        }
        return mallinfo2().uordblks;
    };
    std::size_t before = open(30);
    EXPECT_LT(open(100), before + 2000);
}

TEST_F(UIManagerTest, WindowRequestedDuringASceneChangeOpensAfterIt) {
    Show(2);
    UIManager::ChangeSceneBefore();
    EXPECT_EQ(Show(3), "");
    EXPECT_EQ(Show(4), "");
    UIManager::ChangeSceneAfter();
    EXPECT_EQ(TakeLog(), "44 init; 2 init; 2 hide; 44 behind a jump; 44 hide; 4 init;");
    Close(4);
    EXPECT_THAT(Visible(), ElementsAre(2));
}

TEST_F(UIManagerTest, JumpLoadingWhenAFightBeginsOpensAfterIt) {
    Ref<UIManager> ui = UIManager::GetInstance();
    Show(2);
    Show(102);
    UIManager::JumpUIForms(103);
    UIManager::ChangeSceneBefore();
    ui->SetActive(false);  // as the city is during a fight
    TakeLog();
    ui->SetActive(true);
    UIManager::ChangeSceneAfter();
    TakeLog();
    EXPECT_THAT(Visible(), ElementsAre(44, 103));
    Close(103);
    EXPECT_THAT(Visible(), ElementsAre(2, 102));
}

TEST_F(UIManagerTest, HiddenWindowIsInitialisedWhenShownAfterAFight) {
    Show(2);
    Show(3);
    UIManager::ChangeSceneBefore();
    UIManager::ChangeSceneAfter();
    EXPECT_EQ(TakeLog(), "44 init; 3 init;");
    EXPECT_EQ(Close(3), "3 close; 2 display; 2 init;");
    EXPECT_EQ(TakeLog(), "");
}

TEST_F(UIManagerTest, ReconnectNotifiesVisibleAndMainWindows) {
    Show(2);
    Show(3);
    GameManager::m_reconnectEvent.Raise();
    EXPECT_EQ(TakeLog(), "44 reconnect; 3 reconnect;");
}

TEST_F(UIManagerTest, WindowLoadingWhenAFightBeginsOpensAfterIt) {
    Ref<UIManager> ui = UIManager::GetInstance();
    UIManager::ShowUIForms(102, {std::string(" late")});
    UIManager::ChangeSceneBefore();
    ui->SetActive(false);  // as the city is during a fight
    EXPECT_EQ(TakeLog(), "");
    ui->SetActive(true);
    UIManager::ChangeSceneAfter();
    EXPECT_EQ(TakeLog(), "44 init; 102 init late;");
    EXPECT_THAT(Visible(), ElementsAre(44, 102));
}

TEST_F(UIManagerTest, WindowRequestedWhileTheMainOneLoadsOpensAboveIt) {
    UIManager::GetInstance()->node().Destroy();
    t.Step();
    MakeRoot();
    UIManager::ShowMainUI(UIFormConst::MainUIPanel);
    EXPECT_EQ(Show(102, {std::string(" early")}), "44 init; 102 init early;");
    EXPECT_THAT(Visible(), ElementsAre(44, 102));
    EXPECT_TRUE(EventSystem::Current()->Enabled());
    EXPECT_EQ(Close(102), "102 close;");
}

TEST_F(UIManagerTest, LoadingWindowIsReleasedWithItsScene) {
    UIManager::ShowUIForms(102);
    EXPECT_TRUE(ABManager::Active->RefCounts().contains("prefabs/ui/pop"));
    UIManager::GetInstance()->node().Destroy();
    t.Run(0.5);
    EXPECT_FALSE(ABManager::Active->RefCounts().contains("prefabs/ui/pop"));
}
