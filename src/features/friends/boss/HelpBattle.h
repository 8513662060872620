#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

struct S_FightList;
class UI_ClimbEnemyHead;
class UI_ItemCell;

double BossHealth();  // of the player's own boss, in percent
bool CanSearchForBoss();  // also shown by red points

// The page of the boss hunt. The player searches for a boss here, and then sees its health and who has fought it.
class UI_FriendHelpBattleWin : public UIBaseItem {
    FIELDS(UI_FriendHelpBattleWin, UIBaseItem, mSearchObj, mBossObj, mFriendFightObj, mHelpDescBtn, m_SearchBtn, m_FriendfightBtn,
           m_FriendfightCloseBtn, m_ChallengeBtn, m_BossHead, mItemCell, Slider, mSecondsValue, SearchIcon, m_TimeText,
           m_CombatTime, m_SearchBtnText, m_Text1, m_Text2, m_Text3, mLoopListView)
public:
    void OpenWin();  // requests the current state
    void ShowBossInfo();

    void Awake() override;

private:
    void RequestBoss();
    void ShowSearch();
    void ShowBoss();
    void ShowHealth();
    Ref<Component> GetFighter(LoopList& list, int index);
    void CreateSearchAnimation();
    void ClickSearch();
    void ClickChallenge();

    Ref<Node> mSearchObj, mBossObj, mFriendFightObj, SearchIcon;
    Ref<Button> mHelpDescBtn, m_SearchBtn, m_FriendfightBtn, m_FriendfightCloseBtn, m_ChallengeBtn;
    Ref<UI_ClimbEnemyHead> m_BossHead;
    Ref<UI_ItemCell> mItemCell;
    Ref<::Slider> Slider;
    Ref<Text> mSecondsValue, m_TimeText, m_CombatTime, m_SearchBtnText, m_Text1, m_Text2, m_Text3;
    Ref<LoopList> mLoopListView;
    TweenRef m_sq;  // moves the magnifier during a search
};

// A player who has fought the boss. The bar shows the damage relative to the greatest damage of all.
class UI_FriendFightBase : public UIBaseItem {
    FIELDS(UI_FriendFightBase, UIBaseItem, mRank, mRank1, mRank2, mRank3, mHead, m_PlayerFrame, m_PlayerGroup, mSlider, mValue,
           m_myName)
public:
    void SetItemUI(int rank, const S_FightList& fighter, std::int64_t maxDamage);

private:
    Ref<Text> mRank, mValue, m_myName;
    Ref<Image> mRank1, mRank2, mRank3, mHead, m_PlayerFrame, m_PlayerGroup;
    Ref<Slider> mSlider;
};
