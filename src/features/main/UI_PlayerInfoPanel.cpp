/*
 * Shows the player's profile and lets the player change the name and the avatar. The panel has
 * three pages, the profile, the form for the name and the list of avatars, and ShowPage switches
 * between them. Both changes are only requests to the server: nothing is altered locally when they
 * are sent, and OnRefreshData later shows the new values and returns to the profile. Opening and
 * reconnecting both go through OpenWin, which reads everything from Player() again.
 */
#include "features/main/UI_PlayerInfoPanel.h"

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/RewardTables.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/UI_HeroTeamHeadItem.h"
#include "ui/input/TypedText.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void UI_PlayerInfoPanel::OnAwake() {
    HOTFIX(OnAwake);
    mInstance = this;
    UIType.UIFormType = UIFormType::PopUp;
    BindButtons();
}

void UI_PlayerInfoPanel::BindButtons() {
    HOTFIX(BindButtons);
    m_ChangeBtn->onClick.Subscribe(this, &UI_PlayerInfoPanel::ChangeBtnOnclick);
    m_ChangeCloseBtn->onClick.Subscribe(this, &UI_PlayerInfoPanel::ChangeBtnClose);
    m_ChangeNameBtn->onClick.Subscribe(this, &UI_PlayerInfoPanel::ChangeNameOnClick);
    // ChangeHeadOnClick is overloaded, so a plain member pointer would be ambiguous. The lambda
    // selects the version without parameters, which opens the list.
    m_ChangeHeadBtn->onClick.Subscribe(this, [this] { ChangeHeadOnClick(); });
    m_ChangeHeadCloseBtn->onClick.Subscribe(this, &UI_PlayerInfoPanel::ChangeHeadClose);
    m_CloseBtn->onClick.Subscribe(this, &UI_PlayerInfoPanel::CloseUIForm);
}

void UI_PlayerInfoPanel::Start() {
    HOTFIX(Start);
    SetCaptions({{m_PlayerTitle, 5006},
                 {m_NewPlayerTitle, 5005},
                 {m_HeadListTitle, 1019},
                 {m_tipsDesc, 5004},
                 {m_Placeholder, 1018},
                 {m_Ok, 5063}});
    m_NeedDiamondNum->text = std::to_string(GameConfigData::namecost);
    TypedText::Of(m_PlayerNameInput);
}

void UI_PlayerInfoPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    ShowPage(m_PlayerInfo);
    OpenWin();
}

void UI_PlayerInfoPanel::OpenWin() {
    HOTFIX(OpenWin);
    ShowPlayerInfo();
    RefreshHeadRedPoint();
}

void UI_PlayerInfoPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (data.empty()) return;
    // New values are shown without leaving the current page, so a name that is being typed is not
    // interrupted. Any other kind of refresh shows the name and avatar again and closes the page
    // on which they were changed.
    if (data.Get<RefreshPlayerInfo>(0) == RefreshPlayerInfo::Values) return ShowPlayerInfo();
    ShowPlayerName();
    ShowPage(m_PlayerInfo);
}

void UI_PlayerInfoPanel::OnReconnect() {  // the name may have changed even if the server's response was lost
    HOTFIX(OnReconnect);
    OpenWin();
}

void UI_PlayerInfoPanel::ShowPage(const Ref<Node>& page) {
    HOTFIX(ShowPage, page);
    // Exactly one page stays active, provided that the argument is one of these three nodes. Any
    // other node would hide them all.
    for (const Ref<Node>& other : {m_PlayerInfo, m_ModificationName, m_ChangeHeadObj}) other->SetActive(other == page);
}

// ---- The player
void UI_PlayerInfoPanel::ShowPlayerInfo() {
    HOTFIX(ShowPlayerInfo);
    const PlayerData& player = Player();
    ShowPlayerName();
    m_PlayerID->text = "ID:" + std::to_string(player.m_gid);
    m_PlayerLv->text = std::to_string(player.m_level);
    ShowExperience();
}

void UI_PlayerInfoPanel::ShowExperience() {
    HOTFIX(ShowExperience);
    const PlayerData& player = Player();
    // The row of the next level holds the experience needed to reach it. With 300 of 1200 points
    // the text is 300/1200 and the slider stands at 0.25; the casts keep the division from being
    // cut down to 0. At the highest level there is no next row, so the points stand alone and the
    // slider is full.
    if (auto next = TableWrapper<TeamExpData>::Instance->GetData(player.m_level + 1)) {
        m_PlayerExp->text = std::to_string(player.m_exp) + "/" + std::to_string(next->Exp);
        Slider->SetValue(static_cast<float>(player.m_exp) / static_cast<float>(next->Exp));
    } else if (player.m_level == GameConfigData::playerMaxLevel) {
        m_PlayerExp->text = std::to_string(player.m_exp);
        Slider->SetValue(1);
    }
}

void UI_PlayerInfoPanel::ShowPlayerName() {
    HOTFIX(ShowPlayerName);
    const PlayerData& player = Player();
    m_PlayerName->text = player.m_name;
    // The avatar and the VIP icon are refreshed along with the name, so OnRefreshData needs just
    // this one call after either change.
    ShowPlayerHead(*this, player.m_headTabId, {m_PlayerIcon, m_PlayerHeadFrame, m_CampType});
    SetVIPIcon(m_VIPIcon, player.m_vip, false);
    m_VIPIcon->SetActive(player.m_vip > 0);
}

void UI_PlayerInfoPanel::RefreshHeadRedPoint() {
    HOTFIX(RefreshHeadRedPoint);
    m_HeadRedPoint->SetActive(!Player().mNewHeroTempData.empty());
}

// ---- Changing the name
void UI_PlayerInfoPanel::ChangeBtnOnclick() {
    HOTFIX(ChangeBtnOnclick);
    ShowPage(m_ModificationName);
}

void UI_PlayerInfoPanel::ChangeBtnClose() {
    HOTFIX(ChangeBtnClose);
    ShowPage(m_PlayerInfo);
}

void UI_PlayerInfoPanel::ChangeNameOnClick() {  // all other rules for names are checked by the server
    HOTFIX(ChangeNameOnClick);
    const std::string name = TypedText::Of(m_PlayerNameInput)->Read();
    // An empty name is refused here with a tip and never sent.
    if (name.empty()) return TopTips::ShowTopTips(1077);
    NetGameManager::sendmsg(GAME_MSG_ID::CHANGENAMEAGAIN, {{"name", name}});
}

// ---- Changing the avatar
void UI_PlayerInfoPanel::ChangeHeadOnClick() {
    HOTFIX(ChangeHeadOnClick);
    ShowPage(m_ChangeHeadObj);
    UpdateScrollData();
    // The list has to be emptied before the two refreshes, since RefreshHeadRedPoint lights the
    // point for as long as it has entries.
    Player().mNewHeroTempData.clear();  // all new avatars now count as seen
    RefreshMainWindow(RefreshMain::HeadRedPoint);
    RefreshHeadRedPoint();
}

void UI_PlayerInfoPanel::ChangeHeadClose() {
    HOTFIX(ChangeHeadClose);
    ShowPage(m_PlayerInfo);
}

void UI_PlayerInfoPanel::UpdateScrollData() {
    HOTFIX(UpdateScrollData);
    // There is one cell for each entry of m_HistroyRoleTabIds, and ShowHead uses the cell's index
    // to look up the entry. The list has to be initialised again whenever the number of entries
    // changes.
    const int count = static_cast<int>(Player().m_HistroyRoleTabIds.size());
    m_HeroHeadListView->InitCells<UI_HeroTeamHeadItem>(count, mItemCountPerRow, "ItemLine",
                                                       {this, &UI_PlayerInfoPanel::ShowHead});
}

void UI_PlayerInfoPanel::ShowHead(UI_HeroTeamHeadItem& cell, int index) {
    HOTFIX(ShowHead, cell, index);
    const PlayerData& player = Player();
    const int id = player.m_HistroyRoleTabIds.at(static_cast<std::size_t>(index));
    cell.Init(id);
    // The mark follows the avatar stored in Player(), so a tap does not move it before the server
    // has answered and the cell is shown again.
    cell.m_Select->SetActive(id == player.m_headTabId);
    // This lambda selects the other overload, which sends the chosen avatar to the server.
    cell.OnSelectedHeroObj = {this, [this](int headid, Ref<Node> trs) { ChangeHeadOnClick(headid, trs); }};
}

void UI_PlayerInfoPanel::ChangeHeadOnClick(int headid, Ref<Node> trs) {
    HOTFIX(ChangeHeadOnClick, headid, trs);
    NetGameManager::sendmsg(GAME_MSG_ID::CHAGNEHEAD, {{"headid", headid}});
}
