#include "features/guild/GuildApplicationsWindow.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/TextOrDefault.h"
#include "data/PlayerData.h"
#include "features/guild/GuildIdentity.h"
#include "net/NetGameManager.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/cells/PlayerRow.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void UI_GuildQuestAddListPanel::OnAwake() {  // not in Start, which runs only after OnInitedData
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mCloseBtn->onClick.Subscribe(this, &UI_GuildQuestAddListPanel::CloseUIForm);
    SetCaptions({{mTitleDesc, 5328}});
}

void UI_GuildQuestAddListPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mItemsRoot->SetActive(false);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::GUILDAPPLYLIST));
}

void UI_GuildQuestAddListPanel::OnReconnect() {  // the response may have been lost
    HOTFIX(OnReconnect);
    OnInitedData(Params);
}

// ---- Refreshing
void UI_GuildQuestAddListPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const int count = static_cast<int>(Player().mGuildQuestList.size());
    mReceiveDesc->text = Global::TextOf(5327) + std::to_string(count);
    mItemsRoot->SetActive(count > 0);
    mMemberLoopListView->Init(count, {this, &UI_GuildQuestAddListPanel::OnGetItemByIndex});
}

Ref<Component> UI_GuildQuestAddListPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_GuildQuestListItem>("GuildQuestRecordItem");
    row->SetItemData(*Player().mGuildQuestList.at(static_cast<std::size_t>(index)));
    return row;
}

// ---- The player's actions
void UI_GuildQuestAddListPanel::QuestAgree(std::int64_t playerGid) {
    HOTFIX(QuestAgree, playerGid);
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDAGREE, {{"gid", playerGid}});
}

void UI_GuildQuestAddListPanel::QuestDefuse(std::int64_t playerGid) {
    HOTFIX(QuestDefuse, playerGid);
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDREFUSE, {{"gid", playerGid}});
}

// ---- A row
void UI_GuildQuestListItem::Awake() {
    HOTFIX(Awake);
    mNoBtn->onClick.Subscribe(this, &UI_GuildQuestListItem::ClickNo);
    mAgreeBtn->onClick.Subscribe(this, &UI_GuildQuestListItem::ClickAgree);
    SetCaptions({{mNoDesc, 5325}, {mAgreeDesc, 5326}});
    mType->text = TextOrDefault(2099070, Global::TextOf(5322));  // shown in place of a member's role
}

void UI_GuildQuestListItem::SetItemData(const GuildQuestPlayerData& player) {
    HOTFIX(SetItemData, player);
    mGid = player.mGuild;
    mName->text = player.mName;
    mLevel->text = std::to_string(player.mLevel);
    ShowPlayerHead(*this, player.mHeadId, {mHeadIcon, mFrameBk, mCamp});
}

bool UI_GuildQuestListItem::CanDecide() {
    HOTFIX(CanDecide);
    const bool allowed = Player().mPlayerGuildInfo.mPlayerIdentity != kGuildMember;
    if (!allowed) TopTips::ShowTopTips(5410);  // "Only the leader and officers can decide this"
    return allowed;
}

void UI_GuildQuestListItem::ClickAgree() {
    HOTFIX(ClickAgree);
    if (CanDecide()) mPanel->QuestAgree(mGid);
}

void UI_GuildQuestListItem::ClickNo() {
    HOTFIX(ClickNo);
    if (CanDecide()) mPanel->QuestDefuse(mGid);
}
