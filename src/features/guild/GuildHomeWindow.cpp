#include "features/guild/GuildHomeWindow.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/GuildTables.h"
#include "features/friends/PlayerCard.h"
#include "features/guild/GuildFlags.h"
#include "features/guild/GuildIdentity.h"
#include "features/guild/GuildMemberCells.h"
#include "features/guild/RefreshGuild.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Slider.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/input/TypedText.h"
#include "ui/tips/TopTips.h"

static bool HasGuild() { return Player().mPlayerGuildInfo.mGuildGid > 0; }
static bool IsLeader() { return Player().mPlayerGuildInfo.mPlayerIdentity == kGuildLeader; }

// ---- Opening
void UI_GuildMainPagePanel::OnAwake() {
    HOTFIX(OnAwake);
    BindWindowButtons();
    mCloseBtn->onClick.Subscribe(this, &UI_GuildMainPagePanel::CloseUIForm);
    mGiftBtn->onClick.Subscribe(this, &UI_GuildMainPagePanel::ClickSignIn);
    mLogBtn->onClick.Subscribe(this, &UI_GuildMainPagePanel::ClickLog);
    mDismissBtn->onClick.Subscribe(this, &UI_GuildMainPagePanel::ClickLeave);
    mRecruitBtn->onClick.Subscribe(this, &UI_GuildMainPagePanel::ClickRecruit);
    mQuestRecruitBtn->onClick.Subscribe(this, &UI_GuildMainPagePanel::SendRecruit);
    mCloseRecruitBtn->onClick.Subscribe(this, [this] { mRecruitObj->SetActive(false); });
    SetCaptions({{mTitleDesc, 5319},
                 {mMapDesc, 5321},
                 {mDesc1, 5328},
                 {mDesc2, 5331},
                 {mDesc3, 5388},
                 {mDesc4, 5388},
                 {mDesc5, 5390},
                 {mDesc6, 5389}});
}

void UI_GuildMainPagePanel::BindWindowButtons() {
    HOTFIX(BindWindowButtons);
    for (auto [button, window] : {std::pair{mModifyBtn, UIFormConst::GuildModify},
                                  {mNextPageBtn, UIFormConst::GuildMap},
                                  {mMemberBtn, UIFormConst::GuildMemberList},
                                  {mMemberManagerBtn, UIFormConst::GuildMemberManager}})
        button->onClick.Subscribe(this, [window] { UIManager::ShowUIForms(window); });
    mHelpBtn->onClick.Subscribe(this, [] { UIManager::ShowUIForms(UIFormConst::HelpPanel, {9516}); });
    mMailBtn->onClick.Subscribe(this, [] { TopTips::ShowTopTips(5417); });  // "This is not available yet"
}

void UI_GuildMainPagePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    Player().mClickedGuildLog = false;
    ShowRedPoints();
    ShowSignIn(0);
    ShowGuild();  // the last known state, until the server has responded
    mRecruitObj->SetActive(false);
    mMemberRootObj->SetActive(false);
    mGuildNum->text.clear();
    RequestGuild();
}

void UI_GuildMainPagePanel::RequestGuild() {
    HOTFIX(RequestGuild);
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDINFO, {{"msgType", 0}});
}

void UI_GuildMainPagePanel::OnDisplay() {  // shows what has changed while another window was open
    HOTFIX(OnDisplay);
    if (!HasGuild()) return;  // the window is about to close
    ShowRedPoints();
    ShowGuild();
    Player().mClickedGuildLog = false;
    const bool fought = std::exchange(Player().mGuildBossBattleRefreshMainList, false);
    if (fought) NetGameManager::sendmsg(GAME_MSG_ID::GUILDPLAYERLIST);
    else if (mMemberRootObj->Active()) ShowMembers();
    else RequestGuild();
}

void UI_GuildMainPagePanel::OnReconnect() {  // a response may have been lost
    HOTFIX(OnReconnect);
    if (HasGuild()) RequestGuild();
}

// ---- Refreshing
void UI_GuildMainPagePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    using enum RefreshGuildHome;
    const auto part = data.Get<RefreshGuildHome>(0);
    ShowRedPoints();
    if (part == Guild || part == All || part == Changed) ShowGuild();
    if (part == Guild) NetGameManager::sendmsg(GAME_MSG_ID::GUILDPLAYERLIST);
    if (part == Members || part == All) ShowMembers();
    if (part == Membership) ShowMembership();
    if (part == Log && Player().mClickedGuildLog) OpenLog();
    if (part == RequestAgain) RequestGuild();
}

void UI_GuildMainPagePanel::ShowRedPoints() {
    HOTFIX(ShowRedPoints);
    mQuestListRed->SetEnabled(Player().mPlayerGuildInfo.mPlayerIdentity < kGuildMember &&
                              Player().mBaseGuildData.mGuildQuestListRed > 0);
    mPlaceRed->SetEnabled(Player().mGuildTaskRed || Player().mGuildBossRed || Player().mGuildWarRed);
    mGiftRed->SetEnabled(Player().mGuildSignInRed);
}

void UI_GuildMainPagePanel::ShowGuild() {
    HOTFIX(ShowGuild);
    const GuildBaseData& guild = Player().mBaseGuildData;
    mGuildName->text = guild.mGuildName;
    mNotice->text = guild.mNoticeInfo;
    mGuildLv->text = "Lv." + std::to_string(guild.mGuildLevel);
    mGuildId->text = "ID: " + std::to_string(guild.mGuildGid);
    for (const Ref<Component>& part : std::initializer_list<Ref<Component>>{mGuildLv, mGuildFlagIcon})
        part->SetActive(guild.mGuildLevel > 0);
    ShowExp();
    ShowGuildFlag(*this, mGuildFlagIcon, guild.mGuildIconId);
    ShowMembership();
}

void UI_GuildMainPagePanel::ShowMembership() {  // the player's role may arrive later than the guild's data
    HOTFIX(ShowMembership);
    for (const Ref<Node>& part : {mChairObj1, mChairObj2, mChairObj3}) part->SetActive(IsLeader());
    SetUITimer(GameConfigData::GuildSignInTime, {this, &UI_GuildMainPagePanel::ShowSignIn});
}

void UI_GuildMainPagePanel::ShowExp() {
    HOTFIX(ShowExp);
    auto level = TableWrapper<GuildExpData>::Instance->GetData(Player().mBaseGuildData.mGuildLevel);
    const float exp = static_cast<float>(Player().mBaseGuildData.mGuildExpAll);
    if (!level) mExpSlider->SetValue(0);
    else mExpSlider->SetValue(level->Exp > 0 ? exp / static_cast<float>(level->Exp) : 1);  // the last level needs no experience
}

void UI_GuildMainPagePanel::ShowMembers() {
    HOTFIX(ShowMembers);
    const int count = static_cast<int>(Player().mGuildPlayerList.size());
    auto level = TableWrapper<GuildExpData>::Instance->GetData(Player().mBaseGuildData.mGuildLevel);
    mGuildNum->text = Global::TextOf(5347) + "<color=#E74A12FF><size=40>" + std::to_string(count) +
                      (level ? "/" + std::to_string(level->Number) : "") + "</size></color>";
    mMemberRootObj->SetActive(true);
    mMemberLoopListView->Init(count, {this, &UI_GuildMainPagePanel::GetMember});
}

Ref<Component> UI_GuildMainPagePanel::GetMember(LoopList& list, int index) {
    HOTFIX(GetMember, list, index);
    auto row = list.NewRow<UI_GuildMemberItem>("GuildMemberListItem");
    row->SetItemData(*Player().mGuildPlayerList.at(static_cast<std::size_t>(index)));
    return row;
}

void UI_GuildMainPagePanel::ShowSignIn(std::int64_t seconds) {  // until the next sign-in; 0: possible now
    HOTFIX(ShowSignIn, seconds);
    const bool waiting = seconds > 0;
    mSignInTime->SetEnabled(waiting);
    if (waiting) Utility::ShowTimeBySecond(seconds, mSignInTime);
    SetGrey(mGiftIcon, waiting);
    mGiftBtn->interactable = !waiting;
}

// ---- The player's actions
void UI_GuildMainPagePanel::SetMember(std::int64_t playerGid) {
    HOTFIX(SetMember, playerGid);
    RequestPlayerCard(playerGid, UIFormConst::GuildMainPanel);
}

void UI_GuildMainPagePanel::ClickSignIn() {
    HOTFIX(ClickSignIn);
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDSIGNIN);
}

void UI_GuildMainPagePanel::ClickLog() {
    HOTFIX(ClickLog);
    Player().mClickedGuildLog = true;
    if (Player().mBaseGuildData.mGuildLog.empty()) NetGameManager::sendmsg(GAME_MSG_ID::GUILDLOG);
    else OpenLog();
}

void UI_GuildMainPagePanel::OpenLog() {
    HOTFIX(OpenLog);
    Player().mClickedGuildLog = false;  // a log that arrives later does not open the window again
    constexpr int kTextWithTitle = 2;
    constexpr int kTitle = 5381;
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {kTextWithTitle, kTitle, Player().mBaseGuildData.mGuildLog});
}

void UI_GuildMainPagePanel::ClickLeave() {
    HOTFIX(ClickLeave);
    if (IsLeader()) return TopTips::ShowTopTips(5387);  // "The leader cannot leave. Hand the guild over first."
    Ask(5391, {this, [] { NetGameManager::sendmsg(GAME_MSG_ID::GUILDOUT); }});  // "Leave your guild?"
}

void UI_GuildMainPagePanel::ClickRecruit() {
    HOTFIX(ClickRecruit);
    mRecruitObj->SetActive(true);
    TypedText::Of(mInputRecruit)->Write("");
}

void UI_GuildMainPagePanel::SendRecruit() {
    HOTFIX(SendRecruit);
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDSENDRecruit, {{"text", TypedText::Of(mInputRecruit)->Read()}});
    mRecruitObj->SetActive(false);
}
