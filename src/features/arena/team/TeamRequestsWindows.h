#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_Team3v3TeamHead;
struct ArenaTeamReceiveData;
struct ArenaTeamReceiveQuestData;

// What waits for the player's yes or no: a list, how long it is, and a button that refuses all.
class UI_TeamRequestsPanel : public UIBaseForm {
    FIELDS(UI_TeamRequestsPanel, UIBaseForm, mLoopListView, CloseBtn, mDelBtn, mReceiveDesc, mDelAllDesc, mReceiveNum, mTitle, mItemsRoot)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnReconnect() override;

protected:
    virtual void QuestList() = 0;
    virtual void ClickDelAll() = 0;
    virtual Ref<Component> OnGetItemByIndex(LoopList& list, int index) = 0;
    void ShowList(std::size_t count);

    Ref<Text> mTitle;

private:
    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn, mDelBtn;
    Ref<Text> mReceiveDesc, mDelAllDesc, mReceiveNum;
    Ref<Node> mItemsRoot;
};

// Teams that would like the player to join.
class UI_Team3v3InvitePanel : public UI_TeamRequestsPanel {
    FIELDS(UI_Team3v3InvitePanel, UI_TeamRequestsPanel)
public:
    void OnAwake() override;
    void OnRefreshData(const Args& data) override;

private:
    void QuestList() override;
    void ClickDelAll() override;
    Ref<Component> OnGetItemByIndex(LoopList& list, int index) override;
};
class UI_Team3v3InviteItem : public UIBaseItem {
    FIELDS(UI_Team3v3InviteItem, UIBaseItem, mTeamHeads, mPowerLimit, mTeamName, mPower, mAgreeDesc, mDefuseDesc, mPowerLimitDesc, mHeadBtn, mAgreeBtn,
           mDefuseBtn)
    OPTIONAL_FIELDS(UI_Team3v3InviteItem, mTeamGid)
public:
    std::int64_t mTeamGid = 0;

    void SetItem(const ArenaTeamReceiveData& team);

    void Awake() override;

private:
    void OnClickHead();
    void OnAgree();
    void OnDefuse();

    std::array<Ref<UI_Team3v3TeamHead>, 3> mTeamHeads;
    Ref<Text> mPowerLimit, mTeamName, mPower, mAgreeDesc, mDefuseDesc, mPowerLimitDesc;
    Ref<Button> mHeadBtn, mAgreeBtn, mDefuseBtn;
};

// Players who would like to join the player's team.
class UI_Team3v3ReceiveQuestListPanel : public UI_TeamRequestsPanel {
    FIELDS(UI_Team3v3ReceiveQuestListPanel, UI_TeamRequestsPanel)
public:
    void OnAwake() override;
    void OnRefreshData(const Args& data) override;

private:
    void QuestList() override;
    void ClickDelAll() override;
    Ref<Component> OnGetItemByIndex(LoopList& list, int index) override;
};
class UI_Team3v3ReceiveQuestListItem : public UIBaseItem {
    FIELDS(UI_Team3v3ReceiveQuestListItem, UIBaseItem, mTeamHead, mTeamName, mPower, mAgreeBtnDesc, mDefuseBtnDesc, mHeadBtn, mAgreeBtn, mDefuseBtn)
    OPTIONAL_FIELDS(UI_Team3v3ReceiveQuestListItem, mPlayerGid)
public:
    std::int64_t mPlayerGid = 0;

    void SetItem(const ArenaTeamReceiveQuestData& player);

    void Awake() override;

private:
    void OnClickHead();
    void OnAgree();
    void OnDefuse();

    Ref<UI_Team3v3TeamHead> mTeamHead;
    Ref<Text> mTeamName, mPower, mAgreeBtnDesc, mDefuseBtnDesc;
    Ref<Button> mHeadBtn, mAgreeBtn, mDefuseBtn;
};
