#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_Team3V3CamptainHead;
class UI_Team3v3AdjustTeamSortItem;
class UI_Team3v3MemberHead;
class UI_Team3v3PetHead;

// The window where the captain arranges the order in which the team's members fight. One click selects a member, the next one
// swaps it with another. The order is sent only when it is saved.
class UI_Team3v3AdjustTeamSortPanel : public UIBaseForm {
    FIELDS(UI_Team3v3AdjustTeamSortPanel, UIBaseForm, CloseBtn, mSaveBtn, mPower, mTitle, mSaveBtnDesc, mItems, mItemRoot)
public:
    void SetSourceIndex(std::int64_t _sourceGid, int _posIndex);  // selects a member; id 0 cancels the selection
    void SetTargetIndex(std::int64_t _targetGid, int _targetPos);  // swaps the selected member with this one

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    void SetItemsUI();
    void QuestTeam();
    void ClickSaveAll();
    std::vector<std::int64_t> Order() const;
    bool HasSameMembers() const;

    Ref<Button> CloseBtn, mSaveBtn;
    Ref<Text> mPower, mTitle, mSaveBtnDesc;
    std::array<Ref<UI_Team3v3AdjustTeamSortItem>, 3> mItems;
    Ref<Node> mItemRoot;
    int mInitPos = 0;  // place of the selected member
    std::int64_t mInitGid = 0;  // id of the selected member
};

enum class FormationBtnState { None, Default, Selected, Target };

// A place in the order, with the member who fights there.
class UI_Team3v3AdjustTeamSortItem : public UIBaseItem {
    FIELDS(UI_Team3v3AdjustTeamSortItem, UIBaseItem, mPanel, mPlayerName, mPower, mSortNum, mSelectedBtn, mBtnIconDefault,
           mBtnIconSelected, mBtnIconTarget, mCaptainHead, mMemberHeads, mPetHead)
    OPTIONAL_FIELDS(UI_Team3v3AdjustTeamSortItem, mSortIndex, mTempGid, mState)
public:
    int mSortIndex = 0;  // the place, from 0
    std::int64_t mTempGid = 0;  // the member at this place; 0: none
    FormationBtnState mState = FormationBtnState::None;

    void SetBtnState(FormationBtnState state);
    void SetItemUI(std::int64_t _gid);

    void Awake() override;

private:
    void OnClickBtn();

    Ref<UI_Team3v3AdjustTeamSortPanel> mPanel;
    Ref<Text> mPlayerName, mPower, mSortNum;
    Ref<Button> mSelectedBtn;
    Ref<Image> mBtnIconDefault, mBtnIconSelected, mBtnIconTarget;
    Ref<UI_Team3V3CamptainHead> mCaptainHead;
    std::array<Ref<UI_Team3v3MemberHead>, 6> mMemberHeads;
    Ref<UI_Team3v3PetHead> mPetHead;
};
