#pragma once
#include "ui/UIBaseForm.h"

// Changes the guild's name, flag and notice, or dissolves the guild.
class UI_GuildModifyInfoPanel : public UIBaseForm {
    FIELDS(UI_GuildModifyInfoPanel, UIBaseForm, mInputGuildName, mInputGuildNotice, mGuildFlagIcon, mCloseBtn, mChangeIconBtn,
           mDismissBtn, mModifyNameBtn, mQuestModNameBtn, mCloseNameBtn, mCloseIconBtn, mCloseNewNoticeBtn, mModifyNoticeBtn,
           mOpenModNoticeBtn, mCurNameDesc, mCurNoticeDesc, mChangeNameNeedDiamond, mModifyNameObj, mModifyIconObj,
           mModifyNoticeObj, mIconLoopListView, mTitleDesc, mChangeBtnDesc, mDelGuildDesc, mDesc1, mDesc2, mDesc3, mDesc4, mDesc5,
           mDesc6)
    OPTIONAL_FIELDS(UI_GuildModifyInfoPanel, mGuildFlagId)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;

private:
    void UpdateWin();
    void ShowFlag(int id);
    void OpenName();
    void SendName();
    void OpenNotice();
    void SendNotice();
    void OpenFlags();
    void SendFlag(int id);
    void ClickDismiss();
    void CloseDialogs();

    Ref<InputField> mInputGuildName, mInputGuildNotice;
    Ref<Image> mGuildFlagIcon;
    Ref<Button> mCloseBtn, mChangeIconBtn, mDismissBtn, mModifyNameBtn, mQuestModNameBtn, mCloseNameBtn, mCloseIconBtn,
        mCloseNewNoticeBtn, mModifyNoticeBtn, mOpenModNoticeBtn;
    Ref<Text> mCurNameDesc, mCurNoticeDesc, mChangeNameNeedDiamond, mTitleDesc, mChangeBtnDesc, mDelGuildDesc, mDesc1, mDesc2,
        mDesc3, mDesc4, mDesc5, mDesc6;
    Ref<Node> mModifyNameObj, mModifyIconObj, mModifyNoticeObj;
    Ref<LoopList> mIconLoopListView;
    int mGuildFlagId = 1;
};
