#pragma once
#include "data/PlayerData.h"
#include "features/guild/RefreshGuild.h"
#include "features/guild/war/WarCells.h"
#include "ui/UIBaseForm.h"

// Lets the guild's leader and officers set up its army. One view selects the teams that fight, the other sets their order and
// hides teams from enemies. Both edit copies of the teams, which are sent when the player changes the view or saves.
class UI_GuildBattleSetFormationPanel : public UIBaseForm {
    FIELDS(UI_GuildBattleSetFormationPanel, UIBaseForm, mLoopListView, mFormationLoopListView, mSaveFormationBtn, mCloseBtn,
           mChangeForCloseBtn, mPower, mTitle, mSaveBtnDes, m_ChangeTitle, mChangeFormation, tog1Name, tog2Name, m_Tog1, m_Tog2,
           m_Tips1)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;  // argument: a RefreshSetFormation, once the server has accepted the army

private:
    void CopyTeams();
    void GetJoinTeamList();
    void ShowView(bool order);
    void ShowTitleTips();
    const Records<TeamList>& ShownTeams() const;
    Ref<Component> GetTeam(LoopList& list, int index);
    void ClickTogEvent(int tab);  // 0: order, 1: selection
    bool CanSend();
    bool HasRemovedTeams();
    void SendSaveFormationMsg();
    void ClickSave();
    void SelectTeam(Shared<TeamList> team);
    void HideTeam(Shared<TeamList> team);
    void SetFormation(Shared<TeamList> team);
    void ClickItem(int index);

    Ref<LoopList> mLoopListView, mFormationLoopListView;
    Ref<Button> mSaveFormationBtn, mCloseBtn, mChangeForCloseBtn;
    Ref<Text> mPower, mTitle, mSaveBtnDes, m_ChangeTitle, m_Tips1;
    Ref<Node> mChangeFormation, tog1Name, tog2Name;
    Ref<Toggle> m_Tog1, m_Tog2;
    bool m_showsOrder = false;  // otherwise the selection
    Records<TeamList> mTmpTeamList;  // copies of all teams
    Records<TeamList> mJoinTeamList;  // copies of the teams that fight, in order
    int mCurrentSelectindex = 0;  // the place of the team that is being moved
};

// A member's team. In one view a button selects it for the army, in the other its buttons hide it and change its place.
class UI_GuildBattleSetFormationItem : public UIBaseItem {
    FIELDS(UI_GuildBattleSetFormationItem, UIBaseItem, mRank, mName, mPower, mHideBtn, mChangeBtn, mSelectBtn, mHeroHeads,
           mPetHead, mSelectImage, mHideImage, mShowImage)
public:
    Slot<Shared<TeamList>> OnSelect, OnHide, OnChange;

    void ShowInfo(Shared<TeamList> team, bool order);

    void Awake() override;

private:
    Ref<Text> mRank, mName, mPower;
    Ref<Button> mHideBtn, mChangeBtn, mSelectBtn;
    std::array<Ref<UI_GuildBattleHeroHead>, 6> mHeroHeads;
    Ref<UI_GuildBattlePetHead> mPetHead;
    Ref<Image> mSelectImage, mHideImage, mShowImage;
    Shared<TeamList> m_CurTeamlist;
};

// A place in the order that can be chosen for the team being moved.
class UI_GuildBattleSetForItem : public UIBaseItem {
    FIELDS(UI_GuildBattleSetForItem, UIBaseItem, m_Text, m_ChangeBtn)
public:
    Slot<int> Onselect;

    void Init(int index, bool isCurrent);

    void Awake() override;

private:
    Ref<Text> m_Text;
    Ref<Button> m_ChangeBtn;
    int m_index = 0;
};
