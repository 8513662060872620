#include "features/guild/GuildChangeWindow.h"

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/guild/GuildFlags.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/boxes/MsgBox.h"
#include "ui/input/TypedText.h"

// Values of the request's "type", which says what to change.
constexpr int kName = 1;
constexpr int kFlag = 2;
constexpr int kNotice = 3;

// ---- Opening
void UI_GuildModifyInfoPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mCloseBtn->onClick.Subscribe(this, &UI_GuildModifyInfoPanel::CloseUIForm);
    mModifyNameBtn->onClick.Subscribe(this, &UI_GuildModifyInfoPanel::OpenName);
    mQuestModNameBtn->onClick.Subscribe(this, &UI_GuildModifyInfoPanel::SendName);
    mOpenModNoticeBtn->onClick.Subscribe(this, &UI_GuildModifyInfoPanel::OpenNotice);
    mModifyNoticeBtn->onClick.Subscribe(this, &UI_GuildModifyInfoPanel::SendNotice);
    mChangeIconBtn->onClick.Subscribe(this, &UI_GuildModifyInfoPanel::OpenFlags);
    mDismissBtn->onClick.Subscribe(this, &UI_GuildModifyInfoPanel::ClickDismiss);
    for (const Ref<Button>& close : {mCloseNameBtn, mCloseIconBtn, mCloseNewNoticeBtn})
        close->onClick.Subscribe(this, &UI_GuildModifyInfoPanel::CloseDialogs);
    SetCaptions({{mTitleDesc, 5333},
                 {mChangeBtnDesc, 5336},
                 {mDelGuildDesc, 5334},
                 {mDesc1, 5337},
                 {mDesc2, 5338},
                 {mDesc3, 5063},
                 {mDesc4, 5339},
                 {mDesc5, 5394},
                 {mDesc6, 5063},
                 {mInputGuildName->placeholder, 5408}});
    mChangeNameNeedDiamond->text = std::to_string(GameConfigData::GuildChangeNameDiamond);
}

void UI_GuildModifyInfoPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    CloseDialogs();
    UpdateWin();
}

// ---- Refreshing
void UI_GuildModifyInfoPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    UpdateWin();
}

void UI_GuildModifyInfoPanel::UpdateWin() {
    HOTFIX(UpdateWin);
    const GuildBaseData& guild = Player().mBaseGuildData;
    mCurNameDesc->text = guild.mGuildName;
    mCurNoticeDesc->text = guild.mNoticeInfo;
    ShowFlag(guild.mGuildIconId);
}

void UI_GuildModifyInfoPanel::ShowFlag(int id) {
    HOTFIX(ShowFlag, id);
    mGuildFlagId = id;
    ShowGuildFlag(*this, mGuildFlagIcon, id);
}

void UI_GuildModifyInfoPanel::CloseDialogs() {
    HOTFIX(CloseDialogs);
    for (const Ref<Node>& dialog : {mModifyNameObj, mModifyIconObj, mModifyNoticeObj}) dialog->SetActive(false);
}

// ---- The player's actions
void UI_GuildModifyInfoPanel::OpenName() {
    HOTFIX(OpenName);
    mModifyNameObj->SetActive(true);
    TypedText::Of(mInputGuildName)->Write("");
}

void UI_GuildModifyInfoPanel::SendName() {
    HOTFIX(SendName);
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDREVISE, {{"type", kName}, {"name", TypedText::Of(mInputGuildName)->Read()}});
    CloseDialogs();
}

void UI_GuildModifyInfoPanel::OpenNotice() {
    HOTFIX(OpenNotice);
    mModifyNoticeObj->SetActive(true);
    TypedText::Of(mInputGuildNotice)->Write(Player().mBaseGuildData.mNoticeInfo);
}

void UI_GuildModifyInfoPanel::SendNotice() {
    HOTFIX(SendNotice);
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDREVISE, {{"type", kNotice}, {"notice", TypedText::Of(mInputGuildNotice)->Read()}});
    CloseDialogs();
}

void UI_GuildModifyInfoPanel::OpenFlags() {
    HOTFIX(OpenFlags);
    mModifyIconObj->SetActive(true);
    const auto ids = GuildFlagIds();
    mIconLoopListView->InitCells<UI_GuildFlagItem>(static_cast<int>(ids.size()), 4, "FlagItems",
                                                   {this, [this, ids](UI_GuildFlagItem& cell, int index) {
                                                        cell.OnSelectedFlag = {this, &UI_GuildModifyInfoPanel::SendFlag};
                                                        cell.SetItem(ids.at(static_cast<std::size_t>(index)), mGuildFlagId);
                                                    }});
}

void UI_GuildModifyInfoPanel::SendFlag(int id) {
    HOTFIX(SendFlag, id);
    ShowFlag(id);  // immediately; the old flag is restored if the server refuses the new one
    NetGameManager::sendmsg(GAME_MSG_ID::GUILDREVISE, {{"type", kFlag}, {"head", id}});
    CloseDialogs();
}

void UI_GuildModifyInfoPanel::ClickDismiss() {
    HOTFIX(ClickDismiss);
    Ask(5409, {this, [] { NetGameManager::sendmsg(GAME_MSG_ID::GUILDDISMISS); }});  // "Dissolve your guild for good?"
}
