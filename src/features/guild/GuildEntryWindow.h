#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

struct GuildOneData;
class UI_GuildInitTagController;

// Opened by players without a guild, who can choose a recommended guild, found a new one, or search for a guild by its id.
class UI_GuildInitPanel : public UIBaseForm {
    FIELDS(UI_GuildInitPanel, UIBaseForm, mCommendObj, mBuildObj, mFindObj, mCommendItemsRoot, mFindItemsRoot, mIconsObj,
           mCommendLoopListView, mFindLoopListView, mIconLoopListView, mTagController, mCloseBtn, mFindGuildBtn,
           mRefreshCommentBtn, mBuildBtn, mChangeIconBtn, mCloseIconBtn, mTitleDesc1, mTitleDesc2, mTitleDesc3, mBuildNeedDiamond,
           mGuildFlagIcon, m_FindGuildInput, mBuildGuildName, mBuildGuildNotice, mChangeBtnDesc, mBuildBtnDesc, mRefrshBtnDesc,
           mFindBtnDesc, mFlagTitle)
    OPTIONAL_FIELDS(UI_GuildInitPanel, mGuildFlagId)
public:
    Event<std::int64_t> OnSetSelectedGUID;  // raised with the guild's id once the server has confirmed an application

    enum Tab { RecommendedGuilds, NewGuild, Search };
    void ShowTab(int tab);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;
    void OnDisplay() override;
    void OnClose() override;

private:
    void ShowGuilds();
    void ShowSearchResult(Shared<GuildOneData> guild);
    Ref<Component> GetGuild(LoopList& list, int index);
    Ref<Component> GetSearchResult(LoopList& list, int index);
    void ClickRefresh();
    void ClickFind();
    void ClickCreate();
    void ClickClose();

    void ShowFlag(int id);
    void ShowFlags();
    void PickFlag(int id);
    void HideFlags();

    Ref<Node> mCommendObj, mBuildObj, mFindObj, mCommendItemsRoot, mFindItemsRoot, mIconsObj;
    Ref<LoopList> mCommendLoopListView, mFindLoopListView, mIconLoopListView;
    Ref<UI_GuildInitTagController> mTagController;
    Ref<Button> mCloseBtn, mFindGuildBtn, mRefreshCommentBtn, mBuildBtn, mChangeIconBtn, mCloseIconBtn;
    Ref<Text> mTitleDesc1, mTitleDesc2, mTitleDesc3, mBuildNeedDiamond, mChangeBtnDesc, mBuildBtnDesc, mRefrshBtnDesc,
        mFindBtnDesc, mFlagTitle;
    Ref<Image> mGuildFlagIcon;
    Ref<InputField> m_FindGuildInput, mBuildGuildName, mBuildGuildNotice;
    Shared<GuildOneData> mFindRes;  // the guild found by its id
    int mGuildFlagId = 1;  // the flag chosen for a new guild
};

class UI_GuildInitTag : public Component {
    FIELDS(UI_GuildInitTag, Component, mBtnIdx, mBtn, mSelectedIcon, mDefaultIcon, mControl)
public:
    void ShowSelected(int index);

    void Awake() override;

private:
    void Click();

    int mBtnIdx = 0;
    Ref<Button> mBtn;
    Ref<Image> mSelectedIcon, mDefaultIcon;
    Ref<UI_GuildInitTagController> mControl;
};

class UI_GuildInitTagController : public Component {
    FIELDS(UI_GuildInitTagController, Component, mBtns, mPanel)
public:
    void Select(int index);

private:
    std::array<Ref<UI_GuildInitTag>, 3> mBtns;
    Ref<UI_GuildInitPanel> mPanel;
};

// Row of a guild that the player can apply to join. An application disables the button until the row is filled again.
class UI_GuildInfoShowItem : public UIBaseItem {
    FIELDS(UI_GuildInfoShowItem, UIBaseItem, mQuestBtn, mGuildIcon, mPanel, mBtnDesc, mMemberNumDesc, mGuildName, mGuildLevel,
           mBtnIcon)
public:
    void SetItemData(const GuildOneData& guild);

    void Awake() override;

private:
    void UpdateBtnState(std::int64_t gid);
    void SetItemStateGray(bool gray);
    void QuestAddGuild();

    Ref<Button> mQuestBtn;
    Ref<Image> mGuildIcon, mBtnIcon;
    Ref<UI_GuildInitPanel> mPanel;
    Ref<Text> mBtnDesc, mMemberNumDesc, mGuildName, mGuildLevel;
    std::int64_t mGuidGid = 0;
};
