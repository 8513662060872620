#include "core/GameManager.h"
#include "core/Global.h"
#include "core/json/JsonLists.h"
#include "data/PlayerData.h"
#include "net/MessageHandler.h"
#include "ui/tips/TopTips.h"

// The fight for a stage, already decided, with what it brought.
struct InstanceFight : MessageHandler {
    void Execute(JsonData& msg) override;
};
HANDLER(InstanceFight)

void InstanceFight::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    if (const int code = msg["code"]) return TopTips::ShowTopTips(code);
    FightResult& result = GameManager::PlayerData()->m_FightResult;
    result.ItemIdList = ReadList<int>(msg["idList"]);
    result.ItemNumList = ReadList<int>(msg["numList"]);
    Global::GotoBattle(msg, FightType::INSTANCE, -1);  // on the stage's map, which was chosen with the request
}
