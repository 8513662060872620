/*
 * Builds the dungeon team in its formation window by tapping and dragging, then saves it, closes
 * the window, or has the server refuse it. The fixture enters through the city's button, and
 * Enter() is used again to check what the window remembers. CurFormationList holds one entry per
 * position with 0 for an empty one, and the tests compare it with the marks in the hero list and
 * the request that is sent.
 */
#include "core/Global.h"
#include "features/pve/dungeon/DungeonFormationWindow.h"
#include "platform/base/Format.h"
#include "platform/render/Camera.h"
#include "platform/ui/Canvas.h"
#include "support/CityTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct DungeonFormationTest : CityTest {
    DungeonFormationTest() { Enter(); }

    void Enter() {
        t.Click(Main<Button>("m_DungeonBtn"));
        t.Run(1);
    }

    Ref<Node> Listed(int index) { return t.Find<Node>("UI_TeamHeroItem", "mHeroHead", index); }
    Ref<Node> Cell(int index) { return t.Find<Node>("UI_DungeonFormationPanel", "mCells[" + std::to_string(index) + "]"); }
    bool IsMarked(int index) { return t.Find<Node>("UI_TeamHeroItem", "mArrow", index)->Active(); }
    std::vector<std::int64_t> Team() { return t.Find<UI_DungeonFormationPanel>("UI_DungeonFormationPanel")->CurFormationList; }

    void Tap(const Ref<Node>& node) {
        t.Click(node);
        t.Run(0.4);
    }

    void Drag(const Ref<Node>& from, const Ref<Node>& to) {
        // Positions are converted with the camera of the node's own canvas, because the pointer
        // works in screen coordinates.
        auto on = [](const Ref<Node>& node) { return Vec2(Canvas::Of(*node)->camera->ToScreen(node->Pos())); };
        t.Press(on(from));
        // A small move near the start lets the drag begin on the dragged node before the pointer
        // jumps to the target.
        t.Move(on(from) + Vec2(30, 0));
        t.Move(on(to));
        t.Release();
        t.Step(2);
    }

    void Save() {
        Press("UI_DungeonFormationPanel", "m_SavaFormationBtn");
        t.Run(1);
    }
};
}  // namespace

TEST_F(DungeonFormationTest, TeamOfFiveIsBuiltByTapAndDrag) {
    EXPECT_THAT(CheckScreenSizes(t, "DungeonFormation"), IsEmpty());
    // The first five taps fill the five positions and the last one finds no room.
    for (int hero : {0, 1, 2, 3, 4, 5}) Tap(Listed(hero));
    EXPECT_TRUE(HasText(Global::TextOf(5091))) << "a sixth hero should be refused";
    EXPECT_FALSE(IsMarked(5));
    Tap(Listed(0));
    EXPECT_TRUE(HasText(Global::TextOf(5092)));
    SaveScreenshot("DungeonFormationFull");
    const std::vector<std::int64_t> full = Team();

    Tap(Cell(1));
    EXPECT_FALSE(IsMarked(1));
    Drag(Cell(0), Cell(1));
    Drag(Cell(4), Cell(2));
    // From a, b, c, d, e, the tap on cell 1 removes b. The first drag moves a into the gap, giving
    // 0, a, c, d, e, and the second swaps c and e, giving 0, a, e, d, c.
    EXPECT_THAT(Team(), ElementsAre(0, full[0], full[4], full[3], full[2]));
    Save();
    // The empty position is sent as 0 to keep the places of the others, while the stored list
    // below counts just the four heroes.
    EXPECT_EQ(Sent(GAME_MSG_ID::DUNGEONHEROLIST),
              Format(R"({"heroIdList":[0,{0},{1},{2},{3}]})", full[0], full[4], full[3], full[2]));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::DunFormation));
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::DungeonPanel));
    EXPECT_EQ(Player().mDungeoninfo.heroList.size(), 4U);
}

TEST_F(DungeonFormationTest, ClosingLeavesTheDungeonAndKeepsTheSelection) {
    // The selection is not saved before closing, so the window itself has to remember it.
    Tap(Listed(2));
    Press("UI_DungeonFormationPanel", "m_CloseBtn");
    t.Run(0.5);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::DunFormation));
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::DungeonPanel));
    Enter();
    EXPECT_TRUE(IsMarked(2));
}

TEST_F(DungeonFormationTest, PositionOfALostHeroBecomesFree) {
    for (int hero : {0, 1, 2, 3, 4}) Tap(Listed(hero));
    // Read before closing, as the panel may not be found afterwards.
    const std::int64_t lostHero = Team()[1];
    Press("UI_DungeonFormationPanel", "m_CloseBtn");
    Run(Format("lose_heroes({ { {0} } }, true)", lostHero));
    Enter();
    // The position is emptied and the other heroes do not move up.
    EXPECT_EQ(Team()[1], 0);
    // The new hero has to take the gap; a team that still counted five heroes would refuse the
    // tap.
    Tap(Listed(5));
    EXPECT_THAT(Team(), testing::Each(testing::AllOf(testing::Ne(0), testing::Ne(lostHero))));
}

TEST_F(DungeonFormationTest, WindowStaysOpenIfTheTeamIsRefused) {
    // A code other than 0 is a refusal, and its number is also that of the text to show.
    Run("game.DUNGEONHEROLIST = function() return { code = 5091 } end");
    Tap(Listed(0));
    Save();
    EXPECT_TRUE(HasText(Global::TextOf(5091)));
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::DunFormation));
    EXPECT_TRUE(IsMarked(0));
}

TEST_F(DungeonFormationTest, ReconnectClosesTheWindowIfTheTeamWasAccepted) {
    // Calls the server's function directly, so the team is stored there but the client gets no
    // response to a request of its own.
    Run("game.DUNGEONHEROLIST { heroIdList = { 9001, 9002 } }");
    ASSERT_TRUE(UIManager::isUIActive(UIFormConst::DunFormation)) << "the window should stay open after a lost response";
    // After reconnecting, the window has to notice that the team exists and make way for the
    // dungeon, as after a normal save.
    GameManager::m_reconnectEvent.Raise();
    t.Run(0.5);
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::DunFormation));
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::DungeonPanel));
}
