#include "features/guild/GuildEntryWindow.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/ParseInt.h"
#include "core/TextOrDefault.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/guild/GuildFlags.h"
#include "features/guild/RefreshGuild.h"
#include "features/main/UI_Main.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/input/TypedText.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void UI_GuildInitPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needFixed = UIFixedType::Show;
    m_needAnimation = false;
    mCloseBtn->onClick.Subscribe(this, &UI_GuildInitPanel::ClickClose);
    mFindGuildBtn->onClick.Subscribe(this, &UI_GuildInitPanel::ClickFind);
    mRefreshCommentBtn->onClick.Subscribe(this, &UI_GuildInitPanel::ClickRefresh);
    mBuildBtn->onClick.Subscribe(this, &UI_GuildInitPanel::ClickCreate);
    mChangeIconBtn->onClick.Subscribe(this, &UI_GuildInitPanel::ShowFlags);
    mCloseIconBtn->onClick.Subscribe(this, &UI_GuildInitPanel::HideFlags);
    SetCaptions({{mTitleDesc1, 5344},
                 {mTitleDesc2, 5345},
                 {mTitleDesc3, 5346},
                 {mChangeBtnDesc, 5336},
                 {mBuildBtnDesc, 5350},
                 {mRefrshBtnDesc, 5348},
                 {mFindBtnDesc, 5351},
                 {mFlagTitle, 5339},
                 {m_FindGuildInput->placeholder, 5376},
                 {mBuildGuildName->placeholder, 5415}});
}

void UI_GuildInitPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mTagController->Select(RecommendedGuilds);
}

static bool HasGuild() { return Player().mPlayerGuildInfo.mGuildGid > 0; }

void UI_GuildInitPanel::OnReconnect() {  // a response may have been lost, for example to founding a guild
    HOTFIX(OnReconnect);
    if (HasGuild()) CloseWhenOnTop();
    else if (mCommendObj->Active()) ClickRefresh();
}

void UI_GuildInitPanel::OnDisplay() {  // the player may have joined a guild while this window was hidden
    HOTFIX(OnDisplay);
    if (HasGuild()) Call(&UI_GuildInitPanel::CloseWhenOnTop, 0);  // later, as the window above is still closing
}

// If the player has joined a guild meanwhile, opens its home. This has to wait until all windows that close now are closed.
void UI_GuildInitPanel::OnClose() {
    HOTFIX(OnClose);
    if (HasGuild()) UIManager::GetInstance()->Call([] { UIManager::ShowUIForms(UIFormConst::GuildMainPanel); }, 0);
}

void UI_GuildInitPanel::ShowTab(int tab) {
    HOTFIX(ShowTab, tab);
    HideFlags();
    mCommendObj->SetActive(tab == RecommendedGuilds);
    mBuildObj->SetActive(tab == NewGuild);
    mFindObj->SetActive(tab == Search);
    if (tab == RecommendedGuilds) {
        mCommendItemsRoot->SetActive(false);
        ClickRefresh();
    } else if (tab == NewGuild) {
        TypedText::Of(mBuildGuildName)->Write("");
        TypedText::Of(mBuildGuildNotice)->Write("");
        ShowFlag(1);
        mBuildNeedDiamond->text = std::to_string(GameConfigData::GuildBuildNeedDiamond);
    } else {
        TypedText::Of(m_FindGuildInput)->Write("");
        mFindItemsRoot->SetActive(false);
    }
}

// ---- Refreshing
void UI_GuildInitPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    const auto part = data.Get<RefreshGuildEntry>(0);
    if (part == RefreshGuildEntry::Guilds) ShowGuilds();
    if (part == RefreshGuildEntry::SearchResult) ShowSearchResult(data.Get<Shared<GuildOneData>>(1).value_or(nullptr));
    if (part == RefreshGuildEntry::Joined) CloseWhenOnTop();
    if (part == RefreshGuildEntry::Applied) OnSetSelectedGUID.Raise(data.GetInteger(1).value_or(0));
}

void UI_GuildInitPanel::ShowGuilds() {
    HOTFIX(ShowGuilds);
    const int count = static_cast<int>(Player().mGuildItems.size());
    mCommendItemsRoot->SetActive(count > 0);
    mCommendLoopListView->Init(count, {this, &UI_GuildInitPanel::GetGuild});
}

void UI_GuildInitPanel::ShowSearchResult(Shared<GuildOneData> guild) {
    HOTFIX(ShowSearchResult, guild);
    TypedText::Of(m_FindGuildInput)->Write("");
    if (!guild) return;
    mFindRes = guild;
    mFindItemsRoot->SetActive(true);
    mFindLoopListView->Init(1, {this, &UI_GuildInitPanel::GetSearchResult});
}

Ref<Component> UI_GuildInitPanel::GetGuild(LoopList& list, int index) {
    HOTFIX(GetGuild, list, index);
    auto row = list.NewRow<UI_GuildInfoShowItem>("RecommendGuildItem");
    row->SetItemData(*Player().mGuildItems.at(static_cast<std::size_t>(index)));
    return row;
}

Ref<Component> UI_GuildInitPanel::GetSearchResult(LoopList& list, int index) {
    HOTFIX(GetSearchResult, list, index);
    auto row = list.NewRow<UI_GuildInfoShowItem>("FindGuildItem");
    row->SetItemData(*mFindRes);
    return row;
}

// ---- The player's actions
void UI_GuildInitPanel::ClickRefresh() {
    HOTFIX(ClickRefresh);
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDLIST);
}

void UI_GuildInitPanel::ClickFind() {
    HOTFIX(ClickFind);
    auto typed = TypedText::Of(m_FindGuildInput);
    const std::string text = typed->Read();
    if (text.empty()) return TopTips::ShowTopTips(1077);  // "Please enter something first"
    const std::int64_t gid = ParseInt<std::int64_t>(text).value_or(0);
    if (gid < 1) {
        typed->Write("");
        return TopTips::ShowTopTips(5377);  // "A guild's ID is a number"
    }
    // An id from a system dialog is sent as a number, one from the window's input field as it was typed.
    if (Global::NeedSpecInput()) NetGameManager::sendmsg(GAME_MSG_ID::GUILDFIND, {{"guildgid", gid}});
    else NetGameManager::sendmsg(GAME_MSG_ID::GUILDFIND, {{"guildgid", text}});
}

void UI_GuildInitPanel::ClickCreate() {
    HOTFIX(ClickCreate);
    constexpr int kMinRecharge = 30;
    const PlayerData& player = Player();
    if (player.rechargeRmb < kMinRecharge)  // "Spend at least ¥30 in the shop before you create a guild"
        return TopTips::ShowTopTips(TextOrDefault(2099008, "累计充值30元，方可建立帮会"));
    if (player.m_diamond < GameConfigData::GuildBuildNeedDiamond) return TopTips::ShowTopTips(52);  // "Not enough diamonds"
    const std::string name = TypedText::Of(mBuildGuildName)->Read();
    const std::string notice = TypedText::Of(mBuildGuildNotice)->Read();
    if (name.empty()) return TopTips::ShowTopTips(5378);  // "Give your guild a name"
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDCREATE, {{"name", name}, {"head", mGuildFlagId}, {"notice", notice}});
}

void UI_GuildInitPanel::ClickClose() {
    HOTFIX(ClickClose);
    if (UI_Main::mInstance) UI_Main::mInstance->CheckLevel();  // starts a guide if one is due
    CloseUIForm();
}

// ---- The flag of a new guild
void UI_GuildInitPanel::ShowFlag(int id) {
    HOTFIX(ShowFlag, id);
    mGuildFlagId = id;
    ShowGuildFlag(*this, mGuildFlagIcon, id);
}

void UI_GuildInitPanel::ShowFlags() {
    HOTFIX(ShowFlags);
    mIconsObj->SetActive(true);
    const auto ids = GuildFlagIds();
    mIconLoopListView->InitCells<UI_GuildFlagItem>(static_cast<int>(ids.size()), 5, "GuildInitFlagItems",
                                                   {this, [this, ids](UI_GuildFlagItem& cell, int index) {
                                                        cell.OnSelectedFlag = {this, &UI_GuildInitPanel::PickFlag};
                                                        cell.SetItem(ids.at(static_cast<std::size_t>(index)), mGuildFlagId);
                                                    }});
}

void UI_GuildInitPanel::PickFlag(int id) {
    HOTFIX(PickFlag, id);
    ShowFlag(id);
    HideFlags();
}

void UI_GuildInitPanel::HideFlags() {
    HOTFIX(HideFlags);
    mIconsObj->SetActive(false);
}

// ---- The tabs
void UI_GuildInitTagController::Select(int index) {
    HOTFIX(Select, index);
    mPanel->ShowTab(index);
    for (const Ref<UI_GuildInitTag>& tab : mBtns) tab->ShowSelected(index);
}

void UI_GuildInitTag::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_GuildInitTag::Click);
}

void UI_GuildInitTag::ShowSelected(int index) {
    HOTFIX(ShowSelected, index);
    mSelectedIcon->SetActive(mBtnIdx == index);
    mDefaultIcon->SetActive(mBtnIdx != index);
}

void UI_GuildInitTag::Click() {
    HOTFIX(Click);
    mControl->Select(mBtnIdx);
}

// ---- A guild's row
void UI_GuildInfoShowItem::Awake() {
    HOTFIX(Awake);
    mQuestBtn->onClick.Subscribe(this, &UI_GuildInfoShowItem::QuestAddGuild);
    mPanel->OnSetSelectedGUID.Subscribe(this, &UI_GuildInfoShowItem::UpdateBtnState);
    SetCaptions({{mBtnDesc, 5352}});
}

void UI_GuildInfoShowItem::SetItemData(const GuildOneData& guild) {
    HOTFIX(SetItemData, guild);
    mGuidGid = guild.mGuid;
    mGuildName->text = guild.mName;
    mGuildLevel->text = "Lv." + std::to_string(guild.mGuildLevel);
    mMemberNumDesc->text =
        Global::TextOf(5347) + std::to_string(guild.mGuildMemberNum) + "/" + std::to_string(guild.mGuildMaxMemberNum);
    SetItemStateGray(false);
    ShowGuildFlag(*this, mGuildIcon, guild.mGuildIcon);
}

void UI_GuildInfoShowItem::SetItemStateGray(bool gray) {
    HOTFIX(SetItemStateGray, gray);
    SetGrey(mBtnIcon, gray);
    mQuestBtn->interactable = !gray;
}

void UI_GuildInfoShowItem::UpdateBtnState(std::int64_t gid) {
    HOTFIX(UpdateBtnState, gid);
    if (gid == mGuidGid) SetItemStateGray(true);
}

void UI_GuildInfoShowItem::QuestAddGuild() {
    HOTFIX(QuestAddGuild);
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDJOIN, {{"guildgid", mGuidGid}});
}
