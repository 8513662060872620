#pragma once
#include "data/records/MailRecords.h"
#include "platform/ui/Toggle.h"
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_ItemCell;

// What the mail window has to update: the first argument of UIManager::RefreshUIForms for MailPanel.
enum class RefreshMail {
    MailUI,  // the whole window
    OneMailUI  // second argument: the changed letter
};

// The mail window. One tab lists the letters from the system, the other those from players. The selected letter is shown beside
// the list.
class UI_MailPanel : public UIBaseForm {
    FIELDS(UI_MailPanel, UIBaseForm, mLoopListViewSys, mLoopListViewPlayer, m_AwardItemsArray, m_MailTitle, m_MailContentTitle,
           m_MailContentDesc, m_MailContentEndDesc, m_AwardDesc, m_NoItemTipObj, m_NoItemTipDesc, m_HasItemRootObj,
           m_ScrollRectContent, m_ReceivedIcon, m_ReceivedBtn, m_ReceiveBtnDesc, m_OneKeyReceivedBtn, m_OneKeyReceivedText,
           m_OneKeyDelBtn, m_OneKeyDelText, m_Close, m_SysMailTog, m_PlayerMailTog, m_SysObj, m_PlayerObj)
    OPTIONAL_FIELDS(UI_MailPanel, m_SelectedMailGuid, mIsCurrentMailType)
public:
    std::int64_t m_SelectedMailGuid = 0;  // 0: there is no letter to select
    int mIsCurrentMailType = MailInfo::FromSystem;  // the type of the letters on the current tab

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;
    void OnDisplay() override;

private:
    void Refresh();

    // ---- The tabs and their lists
    void ShowTab(int type);
    void CollectMails();
    Ref<LoopList> ShownList() const;
    void ShowList();
    Ref<Component> GetMail(LoopList& list, int index);
    void ReplaceMail(Shared<MailInfo> mail);

    // ---- The selected letter
    void SelectFirst();
    void SelectMail(Shared<MailInfo> mail);
    Routine MarkSelectedAsRead();
    void ShowContent(const MailInfo& mail);
    void ShowAwards(const MailInfo& mail);

    // ---- The buttons
    void ClickReceived();
    void ClickAllReceived();
    void ClickAllDeleted();

    Ref<LoopList> mLoopListViewSys, mLoopListViewPlayer;
    std::array<Ref<UI_ItemCell>, 5> m_AwardItemsArray;
    Ref<Text> m_MailTitle, m_MailContentTitle, m_MailContentDesc, m_MailContentEndDesc, m_AwardDesc, m_NoItemTipDesc,
        m_ReceiveBtnDesc, m_OneKeyReceivedText, m_OneKeyDelText;
    Ref<Node> m_NoItemTipObj, m_HasItemRootObj, m_SysObj, m_PlayerObj;
    Ref<Layout> m_ScrollRectContent;
    Ref<Image> m_ReceivedIcon;
    Ref<Button> m_ReceivedBtn, m_OneKeyReceivedBtn, m_OneKeyDelBtn, m_Close;
    Ref<Toggle> m_SysMailTog, m_PlayerMailTog;
    std::vector<Shared<MailInfo>> m_shownMails;  // the letters of the current tab, in the order of the list
    Shared<MailInfo> m_CurSelectedMail;
};

// A letter in the list.
class UI_MailItem : public UIBaseItem {
    FIELDS(UI_MailItem, UIBaseItem, m_MailTileInfo, m_MailTimeInfo, m_MailRead, m_MailUnRead, m_MailBk, m_LightEffect,
           m_SelectedBtn)
public:
    Slot<Shared<MailInfo>> OnSelectedItem;
    void SetItemUI(Shared<MailInfo> mail, bool selected);

    void Awake() override;

private:
    void ClickSelected();

    Ref<Text> m_MailTileInfo, m_MailTimeInfo;
    Ref<Image> m_MailRead, m_MailUnRead, m_MailBk, m_LightEffect;
    Ref<Button> m_SelectedBtn;
    Shared<MailInfo> m_itemInfo;
};
