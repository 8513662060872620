#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

struct GuildQuestPlayerData;

// Lists the applications to join the guild, which the player accepts or rejects. Every refresh updates the whole list.
class UI_GuildQuestAddListPanel : public UIBaseForm {
    FIELDS(UI_GuildQuestAddListPanel, UIBaseForm, mCloseBtn, mTitleDesc, mReceiveDesc, mItemsRoot, mMemberLoopListView)
public:
    void QuestAgree(std::int64_t playerGid);
    void QuestDefuse(std::int64_t playerGid);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<Button> mCloseBtn;
    Ref<Text> mTitleDesc, mReceiveDesc;
    Ref<Node> mItemsRoot;
    Ref<LoopList> mMemberLoopListView;
};

class UI_GuildQuestListItem : public UIBaseItem {
    FIELDS(UI_GuildQuestListItem, UIBaseItem, mHeadIcon, mFrameBk, mCamp, mLevel, mName, mType, mNoDesc, mAgreeDesc, mNoBtn,
           mAgreeBtn, mPanel)
public:
    void SetItemData(const GuildQuestPlayerData& player);

    void Awake() override;

private:
    void ClickAgree();
    void ClickNo();
    bool CanDecide();

    Ref<Image> mHeadIcon, mFrameBk, mCamp;
    Ref<Text> mLevel, mName, mType, mNoDesc, mAgreeDesc;
    Ref<Button> mNoBtn, mAgreeBtn;
    Ref<UI_GuildQuestAddListPanel> mPanel;  // the window that contains the row
    std::int64_t mGid = 0;
};
