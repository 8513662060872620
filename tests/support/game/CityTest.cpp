#include "support/CityTest.h"

#include "core/PlayerPrefsKeys.h"
#include "platform/base/Format.h"
#include "platform/ui/FindElement.h"

CityTest::CityTest(const std::string& account) : SampleServerLogin(t) {
    servers->Run("guides = 1");
    SecretPrefs::SetText(PlayerPrefsKeys::account, account);
    Enter();
}

void CityTest::Enter() {
    Preload();
    RunToEnd(TableWrapper<ABData>::Load("Table/ABLoad"));
    BuiltIn::Load<Template>("LoadScene")->Make(GlobalUI::Active->m_loadingroot);
    TableManager::s_bFinish = true;
    UseSampleServers();
    LogInAndEnter();
    t.Until([] { return UIManager::isUIActive(UIFormConst::MainUIPanel); }, 30);
    t.Run(1);
    if (std::getenv("DELAY_UPDATES")) DelayUpdates();
}

PlayerData& CityTest::Player() { return *GameManager::PlayerData(); }

void CityTest::Run(const std::string& lua) {
    servers->Run(lua);
    t.Run(2);
}

void CityTest::DelayUpdates() {
    Run(R"(if delays_updates then return end
        delays_updates = true
        local answer_at_once = answer
        local push_at_once = push
        function answer(server, msg)
            if msg._id == ids.game.ENTER_GAME then return answer_at_once(server, msg) end
            local updates = {} -- the arguments of all calls of push() before the response
            local handler = coroutine.running()
            local has_responded = false
            local function send_updates_later()
                has_responded = true
                meanwhile(function()
                    wait(0.1)
                    for _, update in ipairs(updates) do push_at_once(table.unpack(update, 1, update.n)) end
                end)
            end
            function push(name, ...) -- while the request is handled
                local belongs_to_request = coroutine.running() == handler and not has_responded
                if not belongs_to_request then return push_at_once(name, ...) end
                if ids[server][name] == msg._id then -- the response itself
                    push_at_once(name, ...)
                    send_updates_later()
                else
                    updates[#updates + 1] = table.pack(name, ...)
                end
            end
            answer_at_once(server, msg)
            push = push_at_once
            if not has_responded then send_updates_later() end
        end)");
}

void CityTest::DelayRequests(const std::string& request, double seconds) {
    servers->Run(Format(R"(local handler = game.{0}
        function game.{0}(msg)
            wait({1})
            return handler(msg)
        end)",
                        request, seconds));
}

void CityTest::DelayResponses(const std::string& request, double seconds) {
    servers->Run(Format(R"(local handler = game.{0}
        function game.{0}(msg)
            local response = handler(msg)
            wait({1})
            return response
        end)",
                        request, seconds));
}

void CityTest::RemoveWaitingOverlay() { servers->Run("push('UPDATE_PLAYER_INFO', { gold = player.gold })"); }

void CityTest::OpenWith(UIFormConst window, Args arguments) {
    UIManager::ShowUIForms(window, std::move(arguments));
    t.Until([window] { return UIManager::isUIActive(window); });
    t.Run(0.6);  // for the opening animation and the images
}

std::string CityTest::TextOf(std::string_view className, std::string_view field, int index) {
    return t.Find<Text>(className, field, index)->text;
}

bool CityTest::IsVisible(std::string_view className, std::string_view field, int index) {
    const Ref<Node> node = t.Find<Node>(className, field, index);
    EXPECT_TRUE(node || !FindComponent(className, index)) << className << " has no " << field;
    return node && node->ActiveInScene();
}

void CityTest::Look(const std::string& name) { EXPECT_THAT(CheckScreenSizes(t, name), testing::IsEmpty()); }

void CityTest::Press(std::string_view className, std::string_view field, int index) {
    t.Click(t.Find<Component>(className, field, index));
    t.Run(0.5);
}

void CityTest::Close(UIFormConst window) {
    UIManager::CloseUIForms(window);
    t.Step(2);
}
