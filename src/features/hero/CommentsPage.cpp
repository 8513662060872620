/*
 * Shows one hero's comments and sends the player's likes, new comments and page requests to the
 * server. The data is read through Board() and is not changed here, so the result of a request
 * appears only when the page is refreshed or told to show a like. OpenWin draws the list from its
 * start, while RefreshWin continues near the old end, using mLastItemCount to see whether comments
 * were added. Rows are reused and keep only a comment's id, by which its data is looked up again.
 */
#include "features/hero/CommentsPage.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"
#include "ui/input/ScrollRectRefreshExt.h"
#include "ui/tips/SkillTips.h"
#include "ui/tips/TopTips.h"

// The comments on the hero that is shown.
static HeroPlayerCommentData& Board() { return Player().mCurShowHeroPlayerCommentData; }

void UI_HeroCommentWin::Awake() {
    HOTFIX(Awake);
    HeroPage::Awake();
    mCloseBtn->onClick.Subscribe(this, &UI_HeroCommentWin::CloseWin);
    mHeroLikeBtn->onClick.Subscribe(this, &UI_HeroCommentWin::OnHeroLikeBtnClick);
    mSendBtn->onClick.Subscribe(this, &UI_HeroCommentWin::OnSendCommentBtnClick);
    mLoopListView->ShowRefreshTipCB = {this, &UI_HeroCommentWin::OnCommentRefreshTipShow};
    mLoopListView->DoRefreshCB = {this, &UI_HeroCommentWin::OnCommentDragDown};
}

// ---- Refreshing
void UI_HeroCommentWin::OpenWin() {
    HOTFIX(OpenWin);
    if (!IsOpen()) mInputFiled->SetValue("");  // if open, keeps what the player is writing
    HeroPage::OpenWin();
    UpdateTitleData();
    UpdateScrollData(0);
}

void UI_HeroCommentWin::RefreshWin(HeroView view) {  // adds more comments, continuing from the last one
    HOTFIX(RefreshWin, view);
    if (view != HeroView::Comments) return;
    UpdateTitleData();
    if (std::ssize(Board().m_HeroCommentIds) == mLastItemCount) return mLoopListView->Refresh();  // no new ones
    // Starts at the last row that was already there: if 20 rows grow to 40, this passes 19, so the
    // player goes on reading from there. With no earlier rows, the lower bound keeps the index at
    // 0 instead of -1.
    UpdateScrollData(std::max(mLastItemCount - 1, 0));
}

void UI_HeroCommentWin::UpdateTitleData() {
    HOTFIX(UpdateTitleData);
    // If the table lacks the hero, the header keeps its former content, but the likes are still
    // updated.
    if (auto hero = TableWrapper<HeroData>::Instance->GetData(Board().m_HeroTabId)) ShowHero(hero);
    ShowLikes();
    // The hints belong to a pull that is over once new data is drawn, and the like tip must not
    // stay behind from an earlier hero.
    mRefreshTip->SetActive(false);
    mToEndTip->SetActive(false);
    mLikeFlowTip->SetActive(false);
}

void UI_HeroCommentWin::ShowHero(Ptr<const HeroData> hero) {
    HOTFIX(ShowHero, hero);
    mHeroName->text = Global::GetString(hero->Name);
    SetImageSprite(mHeroHeadIcon, hero->HeroCard, false);
    SetHeroHeadFrameByStarLvl(m_HeroHeadFrameBK, hero->Star);
    SetGroupIcon(m_HeroCampIcon, hero->Group);
    ShowStarRow(hero->MaxStar, m_HeroHeadStars);
    // The comments concern the hero in general and not a copy that the player owns, so there is no
    // grade to pass.
    for (int i = 0; i < static_cast<int>(mSkillInfos.size()); ++i)
        mSkillInfos[static_cast<std::size_t>(i)]->ShowSkill(hero, i, UI_SkillDelayPress::kAnyGrade);
}

void UI_HeroCommentWin::ShowLikes() {
    HOTFIX(ShowLikes);
    m_HeroLikeImage->SetActive(Board().m_IsHeroOwnLiked);
    mLikeNum->text = std::to_string(Board().m_HeroLikeNum);
}

void UI_HeroCommentWin::UpdateScrollData(int first) {
    HOTFIX(UpdateScrollData, first);
    // Remembered for the next RefreshWin, which compares it with the board's new count.
    mLastItemCount = static_cast<int>(Board().m_HeroCommentIds.size());
    mNoItemsSprite->SetActive(mLastItemCount == 0);
    mLoopListView->Init(mLastItemCount, {this, &UI_HeroCommentWin::OnGetItemByIndex});
    mLoopListView->SetCount(mLastItemCount, first);
}

Ref<Component> UI_HeroCommentWin::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto row = list.NewRow<UI_HeroCommentItem>("HeroCommentItemPrefab");
    // An index without a comment still yields a row, only not filled in.
    if (auto comment = Board().GetPlayerCommentDataByIndex(index)) row->UpdateInfo(*comment);
    return row;
}

void UI_HeroCommentWin::ShowHeroLikeFlowTips() {
    HOTFIX(ShowHeroLikeFlowTips);
    // The heart and the number change first, so that they are already right while the tip floats
    // up.
    ShowLikes();
    Utility::DoGameObjFlowTips(mLikeFlowTip, 100, 160, {this, &UI_HeroCommentWin::OnFlowTipsFinish});
}

void UI_HeroCommentWin::ShowCommentLikeFlowTips(int commentId) {
    HOTFIX(ShowCommentLikeFlowTips, commentId);
    auto comment = Board().GetPlayerCommentDataById(commentId);
    // Only rows the list holds now are searched. A comment without a row gets no animation; its
    // new number appears when UpdateInfo next fills a row with it.
    for (const Ref<ListRow>& row : mLoopListView->Rows()) {
        auto item = row->node().Get<UI_HeroCommentItem>();
        if (comment && item && item->CommentId() == commentId) item->ShowFlowTips(*comment);
    }
}

void UI_HeroCommentWin::OnFlowTipsFinish() {
    HOTFIX(OnFlowTipsFinish);
    mLikeFlowTip->SetActive(false);
}

// ---- The player's actions
void UI_HeroCommentWin::OnHeroLikeBtnClick() {
    HOTFIX(OnHeroLikeBtnClick);
    // A like cannot be taken back here: a second press gives a tip and sends nothing.
    if (Board().m_IsHeroOwnLiked) return TopTips::ShowTopTips(1225204);
    NetGameManager::sendmsg(GAME_MSG_ID::HEROLIKE, {{"heroTabId", Board().m_HeroTabId}});
}

void UI_HeroCommentWin::OnSendCommentBtnClick() {
    HOTFIX(OnSendCommentBtnClick);
    using Data = GameConfigData;
    // The checks run in a fixed order: daily limit, length, then VIP and player level. The first
    // that fails decides the tip, and nothing is sent. HeroCommentUnlimited lifts only the daily
    // limit.
    const bool hasCommentedToday = !Data::HeroCommentUnlimited && Board().m_IsTodayCommented;
    if (hasCommentedToday) {
        mInputFiled->SetValue("");
        return TopTips::ShowTopTips(1225206);
    }
    // A text of the wrong length stays in the field, for the player to correct.
    const std::string text = mInputFiled->Value();
    // size() would count bytes, and a Chinese character takes three of them in UTF-8.
    const int length = Utility::GetStrLength(text);
    // Both limits are inclusive: with a minimum of 5, a text of length 5 passes and one of 4 does
    // not.
    if (length < Data::HeroCommentMinWordNum) return TopTips::ShowTopTipsWithParam(1225208, {Data::HeroCommentMinWordNum});
    if (length > Data::HeroCommentMaxWordNum) return TopTips::ShowTopTipsWithParam(1225209, {Data::HeroCommentMaxWordNum});
    // From here on the field is emptied whether or not the comment is sent; the request uses the
    // copy in text.
    mInputFiled->SetValue("");
    const PlayerData& player = Player();
    // Both minimums must be met. With minimums of 2 and 30, a VIP 3 player at level 20 is refused,
    // and the tip names both numbers.
    if (player.m_vip < Data::HeroCommentMinVipLevel || player.m_level < Data::HeroCommentMinRoleLevel)
        return TopTips::ShowTopTipsWithParam(1225210, {Data::HeroCommentMinVipLevel, Data::HeroCommentMinRoleLevel});
    NetGameManager::sendmsg(GAME_MSG_ID::HEROCOMMENTADD, {{"heroTabId", Board().m_HeroTabId}, {"commentContent", text}});
}

void UI_HeroCommentWin::OnCommentRefreshTipShow(bool pulled) {
    HOTFIX(OnCommentRefreshTipShow, pulled);
    // During a pull exactly one of the two hints is visible, depending on whether the board is
    // complete. When the pull ends, both disappear.
    mRefreshTip->SetActive(pulled && !Board().IsDataFull());
    mToEndTip->SetActive(pulled && Board().IsDataFull());
}

void UI_HeroCommentWin::OnCommentDragDown() {
    HOTFIX(OnCommentDragDown);
    if (Board().IsDataFull()) return;
    // The smallest id held tells the server where to continue, as the newest comments come first.
    NetGameManager::sendmsg(GAME_MSG_ID::HEROCOMMENTPAGE,
                            {{"heroTabId", Board().m_HeroTabId}, {"commentId", Board().GetMinCommentId()}});
}

// ---- A comment
void UI_HeroCommentItem::Awake() {
    HOTFIX(Awake);
    mLikeButton->onClick.Subscribe(this, &UI_HeroCommentItem::OnLikeBtnClick);
}

void UI_HeroCommentItem::UpdateInfo(const PlayerCommentData& comment) {
    HOTFIX(UpdateInfo, comment);
    // Later lookups go by this id: a press of the like button, and the page's search for the row
    // to animate.
    m_id = comment.m_CommentId;
    SetHeroHeadIcon(mHeadIcon, comment.m_PlayerHeadIconId);
    mLevelText->text = comment.m_PlayerLevel;
    mPlayerNameText->text = comment.m_PlayerName;
    mContentText->text = comment.m_Content;
    mTimeText->text = Format(Global::TextOf(1225201), comment.m_Floor, comment.m_Time);
    mLikeFlowTip->SetActive(false);  // may still be animated for the row's previous comment
    ShowLikes(comment);
}

void UI_HeroCommentItem::ShowLikes(const PlayerCommentData& comment) {
    HOTFIX(ShowLikes, comment);
    mLikeNumText->text = std::to_string(comment.m_LikeNum);
    mLikeImage->SetActive(comment.m_IsOwnLiked);
}

void UI_HeroCommentItem::ShowFlowTips(const PlayerCommentData& comment) {
    HOTFIX(ShowFlowTips, comment);
    // Takes the new number from the comment passed in, so the board must already contain the like.
    ShowLikes(comment);
    Utility::DoGameObjFlowTips(mLikeFlowTip, 80, 130, {this, &UI_HeroCommentItem::OnFlowTipsFinish});
}

void UI_HeroCommentItem::OnFlowTipsFinish() {
    HOTFIX(OnFlowTipsFinish);
    mLikeFlowTip->SetActive(false);
}

void UI_HeroCommentItem::OnLikeBtnClick() {
    HOTFIX(OnLikeBtnClick);
    auto comment = Board().GetPlayerCommentDataById(m_id);
    // A comment that is no longer on the board gets the same tip as one already liked, and nothing
    // is sent.
    if (!comment || comment->m_IsOwnLiked) return TopTips::ShowTopTips(1225211);
    NetGameManager::sendmsg(GAME_MSG_ID::HEROCOMMENTLIKE, {{"heroTabId", comment->m_HeroTabId}, {"commentId", m_id}});
}
