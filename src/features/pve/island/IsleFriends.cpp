// The list of friends who can fight the isles' boss for the player.
#include "core/GameManager.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "features/friends/PlayerCard.h"
#include "features/pve/island/IsleFightWindow.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIFormConst.h"
#include "ui/cells/PlayerRow.h"

// Lists the player's friends and lets one of them fight the boss. The row count and the rows are
// read straight from the player's friend list, and a row keeps just the friend's guid. A click on
// a row's battle button goes through its OnBattle slot to the panel, which checks the stamina,
// hides itself and sends the request.
static const auto& Friends() { return Player().m_FriendListInfo.m_FriendListData; }

void UI_HelpBattleFriendPanel::Awake() {
    HOTFIX(Awake);
    SetCaptions({{m_Title, 1236}, {m_NoFriendDes, 5021}});
}

void UI_HelpBattleFriendPanel::ShowFriends() {
    HOTFIX(ShowFriends);
    m_HasFriend->SetActive(!Friends().empty());
    m_NoFriend->SetActive(Friends().empty());
    mLoopListView->Init(static_cast<int>(Friends().size()), {this, &UI_HelpBattleFriendPanel::GetFriend});
}

Ref<Component> UI_HelpBattleFriendPanel::GetFriend(LoopList& list, int index) {
    HOTFIX(GetFriend, list, index);
    const auto position = static_cast<std::size_t>(index);
    // The friend list can shrink after Init was given its size, so an index past the end or an
    // empty entry gives no row. A negative index becomes a huge number in the cast and is caught
    // by the same test.
    if (position >= Friends().size() || !Friends()[position]) return {};  // no longer a friend
    auto initRow = [this](UI_HelpBattleFriendItem& row) { row.OnBattle = {this, &UI_HelpBattleFriendPanel::BattleClick}; };
    auto row = list.NewRow<UI_HelpBattleFriendItem>("MyFriendItem", {this, initRow});
    row->SetItemData(*Friends()[position]);
    return row;
}

void UI_HelpBattleFriendPanel::BattleClick(std::int64_t guid) {
    HOTFIX(BattleClick, guid);
    // Without stamina the panel stays open and nothing is sent.
    if (!Island::HasStamina()) return;
    SetActive(false);
    NetGameManager::sendmsg(GAME_MSG_ID::FIELDFIGHTBOSS, {{"friendgid", guid}});
}

void UI_HelpBattleFriendItem::Awake() {
    HOTFIX(Awake);
    m_BattleBtn->onClick.Subscribe(this, &UI_HelpBattleFriendItem::ClickBattle);
    mHeadUI->node().GetOrAdd<Button>()->onClick.Subscribe(this, &UI_HelpBattleFriendItem::ClickHead);
    SetCaptions({{m_BtnDes, 5102}});
}

void UI_HelpBattleFriendItem::SetItemData(const S_FriendListData& player) {
    HOTFIX(SetItemData, player);
    // This is the friend's guid. It is kept because both click handlers run later and get no
    // argument.
    mCurrentGuild = player.m_guid;
    ShowPlayerHead(*this, player.m_headId, {mHeadUI, m_Frame, m_Group});
    m_PlayerName->text = player.m_name;
    m_PlayerLv->text = std::to_string(player.m_level);
    m_TimeDesc->text = Utility::CaculateTimeDelay(player.m_loginTime);
}

void UI_HelpBattleFriendItem::ClickBattle() {
    HOTFIX(ClickBattle);
    OnBattle.Call(mCurrentGuild);
}

void UI_HelpBattleFriendItem::ClickHead() {
    HOTFIX(ClickHead);
    RequestPlayerCard(mCurrentGuild, UIFormConst::FriendPanel);
}
