#include "features/hero/HeroWindow.h"
#include "platform/ui/InputField.h"
#include "support/CityTest.h"

using testing::ElementsAre;
using testing::Not;

namespace {
struct HeroCommentsTest : CityTest {
    HeroCommentsTest() { OpenComments(1001); }

    void OpenComments(int tabId) {
        auto hero = Player().CreateRole(tabId, 1, 0, true);
        Open(UIFormConst::Role, CampTypeEnum::None, hero, std::vector{hero});
        Press("UI_RolePanel", "mCommentBtn");
    }

    HeroPlayerCommentData& Comments() { return Player().mCurShowHeroPlayerCommentData; }
    std::string TextOfFirst(std::string_view field) { return TextOf("UI_HeroCommentItem", field); }

    void DragBeyondEnd() {  // loads more comments
        for (int i = 0; i < 12; ++i) Drag(600);
        t.Run(0.5);
    }

    void Drag(float distance) {
        constexpr int kFrames = 6;
        const Vec2 from{1190, 400};
        t.Press(from);
        for (int i = 1; i <= kFrames; ++i) {
            t.Move(from + Vec2(0, distance * static_cast<float>(i) / kFrames));
            t.Step();
        }
        t.Release();
        t.Run(0.5);
    }

    void Write(const std::string& text) {
        t.Find<InputField>("UI_HeroCommentWin", "mInputFiled")->SetValue(text);
        Press("UI_HeroCommentWin", "mSendBtn");
    }
};
}  // namespace

TEST_F(HeroCommentsTest, TwoPagesAreLoadedNewestFirst) {
    SaveScreenshot("HeroComments");
    EXPECT_EQ(Comments().m_HeroCommentIds.size(), 20U);
    EXPECT_EQ(Comments().GetMinCommentId(), 7);
    EXPECT_EQ(TextOfFirst("mTimeText"), "#26 · 2025-12-31");
    DragBeyondEnd();
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROCOMMENTPAGE), R"({"heroTabId":1001,"commentId":7})");
    EXPECT_EQ(Comments().m_HeroCommentIds.size(), 26U);
    EXPECT_TRUE(Comments().IsDataFull());
    SaveScreenshot("HeroCommentsSecondPage");
    Drag(-600);  // scrolls back a little
    t.Run(2);  // until the list has stopped
    const auto seen = t.Texts();
    Run("push('HEROCOMMENTPAGE', game.HEROCOMMENTPAGE { heroTabId = 1001, commentId = 7 })");  // the same response again
    EXPECT_THAT(t.Texts(), testing::UnorderedElementsAreArray(seen)) << "the list should not scroll";
}

TEST_F(HeroCommentsTest, LikeCountsOnce) {
    CallRecorder tips("TopTips", "ShowTopTips");
    const int likes = Comments().m_HeroLikeNum;
    for (int i = 0; i < 2; ++i) Press("UI_HeroCommentWin", "mHeroLikeBtn");
    EXPECT_EQ(t.Find<Text>("UI_HeroCommentWin", "mLikeNum")->text, std::to_string(likes + 1));
    const int commentLikes = Comments().GetPlayerCommentDataByIndex(0)->m_LikeNum;
    for (int i = 0; i < 2; ++i) Press("UI_HeroCommentItem", "mLikeButton");
    EXPECT_EQ(TextOfFirst("mLikeNumText"), std::to_string(commentLikes + 1));
    EXPECT_THAT(tips.First<int>(), ElementsAre(1225204, 1225211));
}

TEST_F(HeroCommentsTest, DraftSurvivesReconnect) {
    auto draft = t.Find<InputField>("UI_HeroCommentWin", "mInputFiled");
    draft->SetValue("Never without her");
    GameManager::Manager()->TriggerReconnect();
    t.Run(1);
    EXPECT_TRUE(draft->node().ActiveInScene());
    EXPECT_EQ(draft->Value(), "Never without her");
}

TEST_F(HeroCommentsTest, RepeatedCommentsKeepDraft) {
    auto draft = t.Find<InputField>("UI_HeroCommentWin", "mInputFiled");
    draft->SetValue("Never without her");
    Run("push('HEROCOMMENTTITLE', game.HEROCOMMENTTITLE { heroTabId = 1001 })");
    EXPECT_EQ(draft->Value(), "Never without her");
    Press("UI_HeroCommentWin", "mCloseBtn");
    Press("UI_RolePanel", "mCommentBtn");
    EXPECT_EQ(draft->Value(), "");
}

TEST_F(HeroCommentsTest, DoubleTapSendsOneCommentWhoseResponseOpensNothing) {
    DelayRequests("HEROCOMMENTADD", 0.3);
    CallRecorder tips("TopTips", "ShowTopTipsWithParam");
    t.Find<InputField>("UI_HeroCommentWin", "mInputFiled")->SetValue("Never without her");
    for (const char* button : {"mSendBtn", "mSendBtn", "mCloseBtn"}) t.Click(t.Find("UI_HeroCommentWin", button));
    t.Run(1);
    EXPECT_THAT(tips.calls, testing::IsEmpty());
    EXPECT_EQ(Comments().m_HeroCommentIds.size(), 21U);
    EXPECT_FALSE(t.Find<Node>("UI_HeroCommentWin", "mWinObj")->ActiveInScene());
}

TEST_F(HeroCommentsTest, CommentRulesAreEnforced) {
    CallRecorder tips("TopTips", "ShowTopTipsWithParam");
    Write("abc");
    Write(std::string(51, 'x'));
    Player().m_vip = 0;
    Write("Well done!");
    EXPECT_THAT(tips.First<int>(), ElementsAre(1225208, 1225209, 1225210));
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROCOMMENTADD), "");
    Player().m_vip = 2;
    Write("好的");  // counts as four characters
    EXPECT_EQ(Sent(GAME_MSG_ID::HEROCOMMENTADD), R"({"heroTabId":1001,"commentContent":"好的"})");
    EXPECT_EQ(TextOfFirst("mContentText"), "好的");
}

TEST_F(HeroCommentsTest, OnlyOneCommentPerDay) {
    CallRecorder tips("TopTips", "ShowTopTips");
    Write("Never without her");
    Close(UIFormConst::Role);
    OpenComments(2001);
    Write("Never without him");
    EXPECT_THAT(tips.First<int>(), ElementsAre(1225206));
    Run("local today = now function now() return today() + 86400 end");  // the next day
    Write("Never without him");
    EXPECT_EQ(TextOfFirst("mContentText"), "Never without him");
}

TEST_F(HeroCommentsTest, ResponseForOtherHeroIsIgnored) {
    CallRecorder likes("UI_HeroCommentWin", "ShowHeroLikeFlowTips");
    Run("push('HEROLIKE', { code = 0, heroTabId = 2001, heroLikeNum = 5, isOwnLiked = true })");
    Run(R"(push('HEROCOMMENTPAGE', { code = 0, heroTabId = 2001, heroLikeNum = 5, isOwnLiked = true, isTodayCommented = false,
        isDataFull = true, commentDataList = {} }))");
    EXPECT_EQ(TextOfFirst("mTimeText"), "#26 · 2025-12-31");  // the list has not scrolled
    EXPECT_THAT(likes.calls, testing::IsEmpty());
}

TEST_F(HeroCommentsTest, LateCommentsStayClosedIfPlayerHasMovedOn) {
    DelayRequests("HEROCOMMENTTITLE", 2);
    auto ada = Player().CreateRole(1001, 1, 0, true);
    auto morrow = Player().CreateRole(2001, 1, 0, true);
    auto open = [&] { Open(UIFormConst::Role, CampTypeEnum::None, ada, std::vector{ada, morrow}); };
    // What the player does after requesting the comments.
    const std::function<void()> actions[] = {
        [&] { Press("UI_RolePanel", "mBehindRoleBtn"); },
        [&] {
            Press("UI_RolePanel", "mBehindRoleBtn");
            Press("UI_RolePanel", "mFrontRoleBtn");
        },
        [&] {
            Press("UI_RolePanel", "mCloseBtn");
            open();
        },
        [&] { t.Find<UI_RolePanel>("UI_RolePanel")->OpenAllAbleEquips(enumWearEquipPosType::Weapon); },
    };
    Press("UI_HeroCommentWin", "mCloseBtn");
    Press("UI_RolePanel", "mCloseBtn");
    for (std::size_t i = 0; i < std::size(actions); ++i) {
        open();
        Press("UI_RolePanel", "mCommentBtn");
        actions[i]();
        t.Run(3);
        EXPECT_EQ(Comments().m_HeroTabId, 1001);
        EXPECT_FALSE(t.Find<Node>("UI_HeroCommentWin", "mWinObj")->ActiveInScene()) << "after action " << i;
        Press("UI_RolePanel", "mCloseBtn");
    }
}

TEST_F(HeroCommentsTest, OnlyOneHerosCommentsAreStored) {
    Run(R"(push('HEROCOMMENTPAGE', { code = 0, heroTabId = 2001, heroLikeNum = 1, isOwnLiked = true, isTodayCommented = true,
        isDataFull = true, commentDataList = { { commentId = 1 } } }))");
    EXPECT_EQ(Comments().m_HeroCommentIds.size(), 20U);
    EXPECT_FALSE(Comments().IsDataFull());
    Run(R"(push('HEROCOMMENTTITLE', { code = 0, heroTabId = 2001, heroLikeNum = 1, isOwnLiked = true, isTodayCommented = true,
        isDataFull = false, commentDataList = { {}, { commentId = 200000, playerLevel = "1", playerName = "<size=99>Big</size>",
        playerHeadIconId = 1001, content = "a", time = "b", likeNum = 0, isOwnLiked = false } } }))");
    EXPECT_THAT(Comments().m_HeroCommentIds, ElementsAre(200000));
    EXPECT_EQ(Comments().GetMinCommentId(), 200000);
    EXPECT_EQ(TextOfFirst("mPlayerNameText"), "Big");
    Run("push('HEROCOMMENTSTATERESET', {})");
    EXPECT_FALSE(Comments().m_IsTodayCommented);
    Comments().CleanUp();
    EXPECT_EQ(Comments().GetMinCommentId(), 99999);
}
