#pragma once
#include "ui/UIBaseForm.h"

// Lists all members of the guild. A click on a member opens a card with buttons to promote, demote or remove them.
class UI_GuildManagerMemeberPanel : public UIBaseForm {
    FIELDS(UI_GuildManagerMemeberPanel, UIBaseForm, mMemberLoopListView, mCloseBtn, mTitleDesc, mItemsRoot)
public:
    void SetMember(std::int64_t playerGid, int type);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    Ref<Component> GetMember(LoopList& list, int index);

    Ref<LoopList> mMemberLoopListView;
    Ref<Button> mCloseBtn;
    Ref<Text> mTitleDesc;
    Ref<Node> mItemsRoot;
};
