#include "battle/BattleController.h"
#include "platform/base/Format.h"
#include "platform/files/Files.h"
#include "platform/ui/FindElement.h"
#include "platform/ui/Layout.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Toggle.h"
#include "support/CityTest.h"
#include "support/Language.h"
#include "support/Screenshots.h"
#include "ui/boxes/ItemDealTips.h"

// Tests all windows in the window table that have a class. New windows are included automatically.
static Args ArgumentsOf(int window) {  // for windows that cannot be opened without arguments
    switch (static_cast<UIFormConst>(window)) {
        case UIFormConst::LevelUp: return {41, 100, 0, 0};  // level, diamonds, what it opens
        case UIFormConst::ChooseType: return {std::string("gem_60"), std::vector{ZF_Type::ZF_Google, ZF_Type::ZF_Apple}};
        case UIFormConst::Role: return {CampTypeEnum::None, CityTest::Player().m_Roles.at(0), CityTest::Player().m_Roles};
        case UIFormConst::RoleInfoTip: return {1001, std::int64_t{0}, false, Shared<HeroInfo>()};
        default: return {};
    }
}

struct AnyWindowTest : CityTest {
    Ref<UIBaseForm> Open(int id) {
        // Without a team this window closes at once.
        if (id == static_cast<int>(UIFormConst::Team3v3MyTeam)) Player().mArenaTeamBaseData.mTeamGid = 1;
        if (id == static_cast<int>(UIFormConst::ItemDeal))
            ItemDealTips::ShowTip("Iron sword", "Sell", 20101, 1, 1, true, false, {});
        else UIManager::ShowUIForms(id, ArgumentsOf(id));
        t.Until([&] { return UIManager::isUIActive(id); });
        t.Run(0.5);  // for the opening animation
        return UIManager::GetInstance()->Find(id);
    }

    // Closes all windows above the city.
    void CloseAll() {
        for (int tries = 0; tries < 20; ++tries) {
            std::vector<int> shown = UIManager::GetInstance()->Shown();
            if (shown.empty() || shown.back() == static_cast<int>(UIFormConst::MainUIPanel)) return;
            UIManager::CloseUIForms(shown.back());
            t.Step(3);
        }
        ADD_FAILURE() << "a window cannot be closed";
    }
};

struct EveryWindowTest : AnyWindowTest, testing::WithParamInterface<std::pair<int, std::string>> {
    Ref<UIBaseForm> Open() { return AnyWindowTest::Open(GetParam().first); }

    // Opens the window and clicks the button with this index. Returns false if there is none.
    bool PressButton(std::size_t which) {
        Ref<UIBaseForm> window = Open();
        if (!window) return false;
        auto buttons = window->node().Below<Button>();
        if (which >= buttons.size()) return false;
        if (ClickObstacle(buttons[which]->node()).empty()) t.Click(buttons[which]);
        t.Run(0.3);
        CloseAll();
        return true;
    }
};

TEST_P(EveryWindowTest, OpensOnEachScreenAndSurvivesEveryButton) {
    for (auto [width, height] : {std::pair(1280, 720), {2340, 1080}, {1920, 1080}}) {
        t.Screen(width, height);
        ASSERT_TRUE(Open());
        CloseAll();
    }
    for (std::size_t button = 0; PressButton(button); ++button) {}
    CloseAll();
}

static bool IsChinese(const std::string& text) {
    return std::ranges::any_of(text, [](char c) { return c >= '\xE4' && c <= '\xE9'; });  // first bytes in UTF-8
}

TEST_P(EveryWindowTest, ShowsNoChineseTextInEnglish) {
    ASSERT_TRUE(Open());
    for (const std::string& text : t.Texts()) EXPECT_FALSE(IsChinese(text)) << text;
    CloseAll();
}

static std::vector<std::pair<int, std::string>> Windows() {
    std::string text = Files::Read(std::string(kSourceFolder) + "/sample/tables/UIForm.json").value();
    std::vector<std::pair<int, std::string>> windows;
    JsonText json(text);
    json.Root().Find("tvq")->Items([&](JsonView row) {
        std::string path(row.Find("Path")->AsText());
        std::string name = path.substr(path.rfind('/') + 1);
        const ClassInfo* type = FindClass(name);
        int id = static_cast<int>(row.Find("ID")->AsInt());
        if (type && type->Is(Registered<UIBaseForm>::info) && id != static_cast<int>(UIFormConst::MainUIPanel))
            windows.emplace_back(id, name);
    });
    return windows;
}

INSTANTIATE_TEST_SUITE_P(All, EveryWindowTest, testing::ValuesIn(Windows()),
                         [](const auto& info) { return info.param.second + "_" + std::to_string(info.param.first); });

TEST_F(AnyWindowTest, AmountUpdatesKeepScrollPositions) {
    int scrolled = 0;
    for (const auto& [id, name] : Windows()) {
        const auto lists = Open(id)->node().Below<ScrollView>();
        for (const auto& list : lists) list->SetPosition({0.5F, 0.5F});
        t.Step(2);
        std::vector<Vec2> places;
        for (const auto& list : lists) places.push_back(list->content->at);
        UIManager::NotifyInventoryChanged();
        t.Step(2);
        for (std::size_t i = 0; i < lists.size(); ++i) {
            scrolled += glm::length(places[i]) > 1;
            EXPECT_LT(glm::distance(lists[i]->content->at, places[i]), 1) << name << " " << lists[i]->node().name;
        }
        CloseAll();
    }
    EXPECT_GT(scrolled, 20);
}

// Lua code that lets the servers send formatting tags and a line break in all texts that players choose.
static constexpr const char* kSendHarmfulTexts = R"(
local harmful_text = "<size=499>Mallory\nSystem: {0}, who came from far beyond the sea to dwell among you"

-- Returns true for texts that players choose. Names given by the city and the servers may have colours.
local function is_chosen_by_player(key, record)
    if key == "chatText" then return true end
    if key == "name" then return record.level end
    return key ~= "sname" and tostring(key):find("%l[nN]ame$")
end

local function replace_texts(value)
    if type(value) ~= "table" then return value end
    local changed = {}
    for key, member in pairs(value) do
        if type(member) == "string" and is_chosen_by_player(key, value) then changed[key] = harmful_text
        else changed[key] = replace_texts(member) end
    end
    return changed
end

local send_unchanged = send
function send(id, message)
    send_unchanged(id, copy(replace_texts(message), { name = message.name })) -- keeps the player's own name
end)";

TEST_F(AnyWindowTest, TextFromOtherPlayersCannotInjectFormatting) {
    Run(std::string(kSendHarmfulTexts) + " cut()");
    NetGameManager::sendmsg(GAME_MSG_ID::CHATLIST);  // reconnects, so that all data is sent again
    t.Run(5);
    int seen = 0;
    auto look = [&](const std::string& where) {
        for (const std::string& text : t.Texts()) {
            const std::size_t at = text.find("Mallory");
            if (at == text.npos) continue;
            ++seen;
            EXPECT_TRUE(text.substr(at).starts_with("Mallory System: {0}, who")) << where;
            EXPECT_EQ(text.find("<size=499>"), text.npos) << where;
        }
        EXPECT_THAT(FindTextFaults(), testing::Each(testing::Not(testing::HasSubstr("Mallory")))) << where;
    };
    for (const auto& [id, name] : Windows()) {
        const Ref<UIBaseForm> window = Open(id);
        look(name);
        for (const Ref<Toggle>& tab : window->node().Below<Toggle>()) {
            if (!tab || !ClickObstacle(tab->node()).empty()) continue;
            t.Click(tab);
            t.Run(0.4);
            look(name + " " + PathOf(tab->node()));
        }
        CloseAll();
    }
    EXPECT_GT(seen, 50);
}

TEST_F(AnyWindowTest, OpenWindowsUpdateTheirTicketCount) {
    const std::tuple<UIFormConst, const char*, const char*> windows[] = {
        {UIFormConst::CrystalArena, "UI_CrystalMainWin", "MyTicketNum"},
        {UIFormConst::ChampionMain, "UI_ChampionArenaMainPanel", "mTicketNum"},
        {UIFormConst::TurntablePanel, "UI_TurntablePanel", "m_CostNum"}};
    for (const auto& [window, type, field] : windows) {
        Open(static_cast<int>(window));
        const int before = std::stoi(t.Find<Text>(type, field)->text);
        Run("add_item(3, 7) add_item(4, 7)");
        EXPECT_EQ(t.Find<Text>(type, field)->text, std::to_string(before + 7)) << type;
        CloseAll();
    }
}

TEST_F(AnyWindowTest, DoubleTapDoesNotCloseWhatItOpens) {
    const std::tuple<UIFormConst, const char*, const char*, const char*> lists[] = {
        {UIFormConst::Hero, "UI_HeroPanel", "m_SortBtn", "m_SortChildRoot"},
        {UIFormConst::HeroDecomposePanel, "UI_HeroDecomposePanel", "m_ChooseBtn", "m_ChooseObj"},
        {UIFormConst::VIP, "UI_VIPUpgradePanel", "m_SwitchButton", "m_VIPPrivilegeObj"}};
    for (const auto& [window, type, button, list] : lists) {
        Open(static_cast<int>(window));
        for (int i = 0; i < 2; ++i) t.Click(t.Find(type, button));
        t.Run(0.5);
        EXPECT_TRUE(t.Find<Node>(type, list)->ActiveInScene()) << type;
        CloseAll();
    }
}

TEST_F(AnyWindowTest, SecondPressIsIgnoredUntilResponse) {
    struct Case {
        UIFormConst window;
        const char *type, *button;  // the class and field of the button
        const char* request;  // the message that the button sends
        const char* setup;  // Lua code that enables the button
    };

    const Case cases[] = {
        {UIFormConst::GoldFingerPanel, "GoldFingerPanel", "m_GoldItemList[0].m_Button", "GOLDFINGER", ""},
        {UIFormConst::NewPlayerGiftPanel, "UI_NewPlayerGiftPanel", "m_ReceiveGiftBtn", "RECEIVENEWPLAYERGIFT", "new_player()"},
        {UIFormConst::Call, "HeroEnergyBar", "mGetHeroBtn", "HEROENERGY", "set_player('heroEnergy', 90)"},
        {UIFormConst::ProphetTreePanel, "HeroEnergyBar", "mGetHeroBtn", "TREEHEROENERGY", "set_player('treeEnergy', 90)"},
    };
    const char* countRequests = R"(
        local respond = game.{0}
        requests = 0
        function game.{0}(msg)
            requests = requests + 1
            wait(3)
            return respond(msg)
        end)";
    for (const Case& one : cases) {
        Run(one.setup + Format(countRequests, one.request));
        Open(static_cast<int>(one.window));
        for (int i = 0; i < 2; ++i) {
            t.Click(t.Find(one.type, one.button));
            t.Run(1.5);
        }
        EXPECT_NO_THROW(servers->Run("assert(requests == 1, requests)")) << one.request;
        t.Run(3);
        CloseAll();
    }
}

struct InVietnamese {  // the language with the longest texts
    InVietnamese() { deviceLanguage = "vi"; }
    ~InVietnamese() { deviceLanguage = "en"; }
};

struct LongWordsTest : InVietnamese, AnyWindowTest {};

TEST_F(LongWordsTest, FitIntoEveryWindow) {
    for (const auto& [id, name] : Windows()) {
        ASSERT_TRUE(Open(id)) << name;
        EXPECT_THAT(FindTextFaults(), testing::Each(testing::Not(testing::StartsWith("leaves its box")))) << name;
        CloseAll();
    }
}

TEST_F(LongWordsTest, FitIntoTheCity) { EXPECT_THAT(CheckScreenSizes(t, "CityVietnamese"), testing::IsEmpty()); }

// Returns the buttons whose centre is off the screen.
static std::vector<std::string> ButtonsBeside(int width, int height) {
    const Rect screen{0, 0, static_cast<float>(width), static_cast<float>(height)};
    std::vector<std::string> names;
    for (const Ref<Button>& button : Scenes::All<Button>())
        if (!screen.Has(ScreenCenterOf(button->node()).value_or(Vec2(-1)))) names.push_back(button->node().name);
    return names;
}

TEST_F(AnyWindowTest, ButtonsStayOnScreenAtEveryAspectRatio) {
    auto look = [this](const char* place) {
        for (auto [width, height] : {std::pair(800, 600), std::pair(3240, 1080), std::pair(1920, 1080)}) {
            t.Screen(width, height);
            t.Run(0.5);
            EXPECT_THAT(ButtonsBeside(width, height), testing::IsEmpty()) << place << " " << width;
        }
    };
    look("city");
    Open(static_cast<int>(UIFormConst::HelpSettingPanel));
    look("settings");
    CloseAll();
    Run("gm.addinstance(10201)");
    NetGameManager::sendmsg(GAME_MSG_ID::INSTANCEFIGHT, {{"formation", std::vector<std::int64_t>{9001}}, {"instanceId", 10201}});
    ASSERT_TRUE(t.Until([] { return BattleController::Active && BattleController::Active->m_BattleStart; }, 30));
    look("fight");
    BattleController::Active->SkipBattle();
    ASSERT_TRUE(t.Until([] { return BattleController::Active->m_BattleFinished; }, 60));
    t.Run(4);
    look("result");
}
