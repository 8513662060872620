// Messages about the isles around the island: fights, sweeps and chests.
#include "battle/BattleController.h"
#include "core/Global.h"
#include "core/json/JsonLists.h"
#include "data/PlayerData.h"
#include "features/pve/island/Island.h"
#include "features/pve/island/IslesWindow.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/team/TeamWindow.h"
#include "ui/tips/TopTips.h"

// Handles the server's answers about isles and their boss, who has position 0. A fight or sweep
// first stores its rewards in the player's last fight result, then starts the battle or shows the
// rewards from there, and has the windows redrawn. The handlers that begin with ShowError change
// nothing if it reports an error.
static FightResult& Last() { return Player().m_FightResult; }

static void RefreshIsle(int pos) {
    UIManager::RefreshUIForms(UIFormConst::HomelandChallengePanel, {RefreshHomelandChallenge::Isle, pos});
}

static void RefreshIsles() {
    UIManager::RefreshUIForms(UIFormConst::HomelandChallengePanel, {RefreshHomelandChallenge::RefreshHomeland});
}

static void StoreRewards(const JsonData& from) {
    // Both lists are read before either is stored, so an exception in the second read can't pair
    // new item ids with old amounts.
    auto items = ReadList<int>(from["itemIdList"]);
    auto amounts = ReadList<int>(from["itemNumList"]);
    Last().FieldItemIdList = std::move(items);
    Last().FieldItemNumList = std::move(amounts);
}

static void ShowSweepRewards() {
    UIManager::ShowUIForms(UIFormConst::MopupAwardPanel, {Last().FieldItemIdList, Last().FieldItemNumList});
}

ON_MESSAGE(FieldUpdateIsle) {
    const JsonData* from = msg.TryGetValue("isle");
    if (!from) return;  // the server has refused the request
    auto isle = Utility::JsonIslandInfo(*from);
    auto& all = Player().mIslandBaseInfo.mIslandList;
    // The position comes from the message and is used as an index. In a list of 11 isles, 10 is
    // accepted, while -1 and 11 are dropped.
    if (isle->mPos < 0 || isle->mPos >= static_cast<int>(all.size())) return;
    // The isle is stored even if no redraw follows here, so a later refresh finds the new state.
    all[static_cast<std::size_t>(isle->mPos)] = isle;
    // mIsDeath is 0 for opened chests, which stay visible until the dialog with the reward has been closed.
    const bool afterResponse = isle->mIsDeath == 1 && !NetGameManager::HasPendingRequest();
    // A defeated isle that arrives while the fight's request is still pending stops here, and
    // FieldFight then redraws it itself. With "refresh" set to 1 the windows are redrawn whatever
    // the state.
    if (msg["refresh"] != 1 && !afterResponse) return;  // the response will refresh the windows
    RefreshIsle(isle->mPos);
    UIManager::RefreshUIForms(UIFormConst::IslandChallengePanel);  // the isle can be fought for again
}

ON_MESSAGE(FieldFight) {
    if (ShowError(msg)) return;
    JsonData& fight = msg["fightInfo"];
    const int pos = msg["pos"];
    StoreRewards(fight);
    Global::GotoBattle(fight, FightType::FieldFight, BattleController::MapId);
    UIManager::CloseUIForms(UIFormConst::IslandChallengePanel);
    RefreshIsle(pos);
}

ON_MESSAGE(FieldFightBoss) {
    if (ShowError(msg)) return;
    JsonData& fight = msg["fightInfo"];
    const int item = fight["itemId"];
    const int amount = fight["itemNum"];
    // The boss gives a single item, which is wrapped in lists of one element to have the same form
    // as the rewards of other fights.
    Last().FieldItemIdList = {item};
    Last().FieldItemNumList = {amount};
    Global::GotoBattle(fight, FightType::FieldFight, BattleController::MapId);
    UIManager::CloseUIForms(UIFormConst::IslandChallengePanel);
    RefreshIsle(0);
}

ON_MESSAGE(FieldClear) {
    if (ShowError(msg)) return;
    StoreRewards(msg["fightInfo"]);
    UI_TeamWindow::CloseAll();
    // With no items there is nothing to show, so the isle's window is closed instead of opening
    // the rewards.
    if (Last().FieldItemIdList.empty()) UIManager::CloseUIForms(UIFormConst::IslandChallengePanel);
    else ShowSweepRewards();
    // Type 1 redraws all isles, as a sweep of them can change more than one. Other types name
    // their isle in "pos".
    if (msg["type"] == 1) RefreshIsles();
    else RefreshIsle(msg["pos"]);
}

ON_MESSAGE(FieldClearBoss) {
    if (ShowError(msg)) return;
    StoreRewards(msg);
    UI_TeamWindow::CloseAll();
    RefreshIsle(0);
    ShowSweepRewards();
}

ON_MESSAGE(FieldBox) {
    if (msg["code"].As<int>() != 0) return;  // the chest is already empty
    const int item = msg["itemId"];
    const int amount = msg["itemNum"];
    const Ref<UI_HomelandChallengePanel> isles = UI_HomelandChallengePanel::mInstance;
    // The window may not exist when the answer arrives. The reward is shown in either case.
    if (isles) isles->ShowOpenedChest();
    // RefreshIsles is passed as a callback and not called here, because a redraw goes through
    // ShowInfo, which hides the picture of the open chest again.
    UIManager::ShowUIForms(UIFormConst::MsgBox, {MsgBox::Message, 0, Slot<>(&RefreshIsles), 0, item, amount, true});
}
