#include "core/GameManager.h"
#include "core/json/JsonData.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"

// Whether the server lets the player in.
struct EnterGame : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(EnterGame)

void EnterGame::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    int code = msg["code"];
    if (code == 0) return GameManager::GameNet()->enterGameSuccess();
    GameManager::GameNet()->enterGameFailed(code == 2 ? 1006 : 1003);
}

// The tables that scramble the rest of this connection.
struct FirstChange : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(FirstChange)

static std::array<std::uint8_t, 16> ReadTable(const JsonData& numbers) {
    std::array<std::uint8_t, 16> table;
    for (int i = 0; i < 16; ++i) table[static_cast<std::size_t>(i)] = static_cast<std::uint8_t>(numbers[i].As<int>());
    return table;
}
void FirstChange::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    auto earr = ReadTable(msg["a1"]), darr = ReadTable(msg["a2"]);
    GameManager::GameNet()->changeMsgArray(earr, darr);
}
