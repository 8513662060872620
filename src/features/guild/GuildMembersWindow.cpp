#include "features/guild/GuildMembersWindow.h"

#include "data/PlayerData.h"
#include "features/friends/PlayerCard.h"
#include "features/guild/GuildMemberCells.h"
#include "net/SendWhenIdle.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIFormConst.h"

void UI_GuildManagerMemeberPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mCloseBtn->onClick.Subscribe(this, &UI_GuildManagerMemeberPanel::CloseUIForm);
    SetCaptions({{mTitleDesc, 5331}});
}

void UI_GuildManagerMemeberPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mItemsRoot->SetActive(false);
    StartRoutine(SendWhenIdle(GAME_MSG_ID::GUILDPLAYERLIST));
}

void UI_GuildManagerMemeberPanel::OnReconnect() {  // the response may have been lost
    HOTFIX(OnReconnect);
    OnInitedData(Params);
}

void UI_GuildManagerMemeberPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    mItemsRoot->SetActive(true);
    mMemberLoopListView->Init(static_cast<int>(Player().mGuildPlayerList.size()),
                              {this, &UI_GuildManagerMemeberPanel::GetMember});
}

Ref<Component> UI_GuildManagerMemeberPanel::GetMember(LoopList& list, int index) {
    HOTFIX(GetMember, list, index);
    auto row = list.NewRow<UI_GuildManagerMemberItem>("GuildMemberManageItem");
    row->SetItemData(*Player().mGuildPlayerList.at(static_cast<std::size_t>(index)));
    return row;
}

void UI_GuildManagerMemeberPanel::SetMember(std::int64_t playerGid, int type) {
    HOTFIX(SetMember, playerGid, type);
    Player().m_CurSlectedGuildMemberType = type;  // decides which actions the card offers
    RequestPlayerCard(playerGid, UIFormConst::GuildMemberManager);
}
