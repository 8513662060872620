#pragma once
#include "ui/UIBaseForm.h"

// The home of the player's guild: shows its description, members and log, and opens its other windows. Requests the guild's
// information when opened, and the members once that has arrived.
class UI_GuildMainPagePanel : public UIBaseForm {
    FIELDS(UI_GuildMainPagePanel, UIBaseForm, mRecruitObj, mMemberRootObj, mChairObj1, mChairObj2, mChairObj3,
           mMemberLoopListView, mCloseBtn, mModifyBtn, mMailBtn, mLogBtn, mGiftBtn, mNextPageBtn, mMemberBtn, mMemberManagerBtn,
           mDismissBtn, mHelpBtn, mRecruitBtn, mQuestRecruitBtn, mCloseRecruitBtn, mTitleDesc, mMapDesc, mDesc1, mDesc2, mDesc3,
           mDesc4, mDesc5, mDesc6, mGuildNum, mGuildId, mGuildLv, mNotice, mGuildName, mSignInTime, mExpSlider, mInputRecruit,
           mGiftIcon, mGuildFlagIcon, mGiftRed, mPlaceRed, mQuestListRed)
public:
    void SetMember(std::int64_t playerGid);  // requests and opens the member's card

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    void RequestGuild();
    void ShowRedPoints();
    void ShowGuild();
    void ShowMembership();
    void ShowExp();
    void ShowMembers();
    void ShowSignIn(std::int64_t seconds);
    Ref<Component> GetMember(LoopList& list, int index);
    void BindWindowButtons();

    void ClickSignIn();
    void ClickLog();
    void OpenLog();
    void ClickLeave();
    void ClickRecruit();
    void SendRecruit();

    Ref<Node> mRecruitObj, mMemberRootObj;
    Ref<Node> mChairObj1, mChairObj2, mChairObj3;  // visible only to the leader
    Ref<LoopList> mMemberLoopListView;
    Ref<Button> mCloseBtn, mModifyBtn, mMailBtn, mLogBtn, mGiftBtn, mNextPageBtn, mMemberBtn, mMemberManagerBtn, mDismissBtn,
        mHelpBtn, mRecruitBtn, mQuestRecruitBtn, mCloseRecruitBtn;
    Ref<Text> mTitleDesc, mMapDesc, mDesc1, mDesc2, mDesc3, mDesc4, mDesc5, mDesc6, mGuildNum, mGuildId, mGuildLv, mNotice,
        mGuildName, mSignInTime;
    Ref<Slider> mExpSlider;
    Ref<InputField> mInputRecruit;
    Ref<Image> mGiftIcon, mGuildFlagIcon, mGiftRed, mPlaceRed, mQuestListRed;
};
