// Comments on a hero. The first message opens them in the hero window; more are loaded while the player scrolls.
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "net/MessageHandler.h"
#include "ui/UIManager.h"
#include "ui/refresh/RefreshRole.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

// The comments on the hero that is shown.
static HeroPlayerCommentData& Board() { return Player().mCurShowHeroPlayerCommentData; }

// Whether the response belongs to a hero whose comments are no longer shown.
static bool IsForOtherHero(const JsonData& msg) { return msg["heroTabId"] != Board().m_HeroTabId; }

static void ReadHeroLikes(HeroPlayerCommentData& board, const JsonData& msg) {
    const int likes = msg["heroLikeNum"];
    board.m_IsHeroOwnLiked = msg["isOwnLiked"];
    board.m_HeroLikeNum = likes;
}

// Adds the message's comments to `board`, and stores it. An invalid message changes nothing. `full` is the member that receives
// "isDataFull".
static void AddComments(HeroPlayerCommentData board, const JsonData& msg, bool HeroPlayerCommentData::* full) {
    ReadHeroLikes(board, msg);
    board.m_IsTodayCommented = msg["isTodayCommented"];
    board.*full = msg["isDataFull"];
    for (const JsonData& comment : msg["commentDataList"])
        board.AddPlayerCommentData(Utility::JsonPlayerCommentInfo(board.m_HeroTabId, comment));
    board.SortCommentDataByFloor();
    Board() = std::move(board);
}

ON_MESSAGE(HeroCommentTitleHandler) {
    if (ShowError(msg)) return;
    HeroPlayerCommentData board = Board();
    if (IsForOtherHero(msg)) board.CleanUp();
    board.m_HeroTabId = msg["heroTabId"];
    AddComments(std::move(board), msg, &HeroPlayerCommentData::m_IsTitleDataFull);
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::OpenComments});
}

ON_MESSAGE(HeroCommentPageHandler) {
    if (ShowError(msg) || IsForOtherHero(msg)) return;
    AddComments(Board(), msg, &HeroPlayerCommentData::m_IsPageDataFull);
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::Comments});
}

ON_MESSAGE(HeroCommentAddHandler) {
    if (!ShowErrorWithParam(msg) && msg.Contains("giveAward")) ShowReceivedItems(msg);
}

ON_MESSAGE(HeroCommentStateResetHandler) { Board().UpdatePlayerCommentState(); }  // at the start of a new day

ON_MESSAGE(HeroLikeHandler) {
    if (ShowError(msg) || IsForOtherHero(msg)) return;
    ReadHeroLikes(Board(), msg);
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::HeroLiked});
}

ON_MESSAGE(HeroCommentLikeHandler) {
    if (ShowError(msg) || IsForOtherHero(msg)) return;
    const int comment = msg["commentId"];
    Board().UpdatePlayerCommentData(comment, msg["likeNum"], msg["isOwnLiked"]);
    UIManager::RefreshUIForms(UIFormConst::Role, {RefreshRole::CommentLiked, comment});
}
