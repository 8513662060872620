/*
 * Declares the page with a hero's comments and the row that shows one of them. The page fills rows
 * on demand from the player's data, and each row remembers just the id of its comment. When a like
 * is to be shown, the page finds the row by that id and lets it play its own tip.
 */
#pragma once
#include "features/hero/HeroPage.h"

class ScrollRectRefreshExt;
class UI_SkillDelayPress;
struct HeroData;
struct PlayerCommentData;

// Players' comments on a hero, the newest first. Pulling the list beyond its end loads more.
class UI_HeroCommentWin : public HeroPage {
    FIELDS(UI_HeroCommentWin, HeroPage, m_HeroHeadFrameBK, mHeroHeadIcon, m_HeroCampIcon, m_HeroLikeImage, m_HeroHeadStars,
           mSkillInfos, mCloseBtn, mHeroLikeBtn, mSendBtn, mNoItemsSprite, mInputFiled, mHeroName, mLikeNum, mRefreshTip,
           mToEndTip, mLikeFlowTip, mLoopListView)
public:
    UI_HeroCommentWin() : HeroPage(HeroView::Comments, {}) {}

    // Starts at the first comment. The input field is emptied only if the page was closed.
    void OpenWin() override;
    void RefreshWin(HeroView view) override;
    // Call this and ShowCommentLikeFlowTips after the player's data has been updated, since both
    // read the new numbers from there.
    void ShowHeroLikeFlowTips();
    void ShowCommentLikeFlowTips(int commentId);

    void Awake() override;

private:
    void UpdateTitleData();
    void ShowHero(Ptr<const HeroData> hero);
    void ShowLikes();
    // first is the index of the row to start from, 0 on opening.
    void UpdateScrollData(int first);
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void OnFlowTipsFinish();

    void OnHeroLikeBtnClick();
    void OnSendCommentBtnClick();
    void OnCommentRefreshTipShow(bool pulled);
    void OnCommentDragDown();

    Ref<Image> m_HeroHeadFrameBK, mHeroHeadIcon, m_HeroCampIcon;
    Ref<Image> m_HeroLikeImage;  // the player likes the hero
    std::array<Ref<Image>, 5> m_HeroHeadStars;
    std::array<Ref<UI_SkillDelayPress>, 4> mSkillInfos;
    Ref<Button> mCloseBtn, mHeroLikeBtn, mSendBtn;
    Ref<Image> mNoItemsSprite;
    Ref<InputField> mInputFiled;
    Ref<Text> mHeroName, mLikeNum;
    Ref<Node> mRefreshTip;  // hint: release to load more
    Ref<Node> mToEndTip;  // hint: there are no more comments
    Ref<Node> mLikeFlowTip;
    Ref<ScrollRectRefreshExt> mLoopListView;
    // Number of comments at the last layout. RefreshWin compares it with the board to tell added
    // comments from mere changes to existing ones.
    int mLastItemCount = 0;
};

// A comment, with a button to like it.
class UI_HeroCommentItem : public UIBaseItem {
    FIELDS(UI_HeroCommentItem, UIBaseItem, mHeadIcon, mLikeImage, mLevelText, mPlayerNameText, mContentText, mTimeText,
           mLikeNumText, mLikeButton, mLikeFlowTip)
public:
    void UpdateInfo(const PlayerCommentData& comment);
    // The comment must be the one the row already shows: neither the id nor the text is changed
    // here.
    void ShowFlowTips(const PlayerCommentData& comment);
    int CommentId() const { return m_id; }

    void Awake() override;

private:
    void ShowLikes(const PlayerCommentData& comment);
    void OnFlowTipsFinish();
    void OnLikeBtnClick();

    Ref<Image> mHeadIcon;
    Ref<Image> mLikeImage;  // the player likes the comment
    Ref<Text> mLevelText, mPlayerNameText, mContentText, mTimeText, mLikeNumText;
    Ref<Button> mLikeButton;
    Ref<Node> mLikeFlowTip;
    // Comment shown now, 0 before the first UpdateInfo. It changes whenever the row is reused.
    int m_id = 0;
};
