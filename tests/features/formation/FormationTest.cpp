/*
 * Tests the formation window by tapping, dragging and pressing as a player would, then comparing
 * the team in the window, the request that was sent and what was saved. A team is a list of hero
 * guids by place, where 0 marks an empty place. The fixture fills the player's heroes before a
 * test opens the window, and the helpers find heroes by their place in the list or in the team.
 * Some tests replace handlers of the server with Lua code, which has to happen before the press
 * that sends the request.
 */
#include "core/Global.h"
#include "core/PlayerPrefsKeys.h"
#include "data/Formations.h"
#include "data/tables/StageTables.h"
#include "features/formation/FormationHeroList.h"
#include "features/formation/FormationWindow.h"
#include "platform/prefs/Prefs.h"
#include "platform/render/Camera.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Slider.h"
#include "support/CityTest.h"

using testing::Contains;
using testing::ElementsAre;
using testing::Not;
using Team = std::vector<std::int64_t>;

namespace {
// Gives the player one hero of each camp and a seventh one, in descending order of level.
struct FormationTest : CityTest {
    // The guids follow the order of the list: hero i has level 100 - i, so Listed(0) is hero 1 and
    // Listed(6) is hero 7. The powers run from 10 to 70, which makes sums easy to check. Clearing
    // the roles first keeps other heroes out of these places.
    FormationTest() {
        Player().m_Roles.clear();
        for (int i = 1; i <= 7; ++i) {
            const int kind = i < 7 ? 1000 * i + 1 : 1002;  // 1001, 2001 … 6001, then 1002
            Shared<S_Role> hero = Player().CreateRole(kind, 100 - i, 0, false);
            hero->m_guid = i;
            hero->m_power = 10 * i;
            Player().AddRole(hero);
        }
    }

    // Puts 0, the type and the team in front of the extra arguments, so {gid} arrives as {0, type,
    // team, gid}. This overload hides the one of CityTest, which has to be called by its qualified
    // name.
    void Open(FormationType type, Team team = {}, Args more = {}) {
        more.insert(more.begin(), {0, type, team});
        UIManager::ShowUIForms(UIFormConst::Formation, more);
        t.Run(0.5);
    }

    Ref<Node> Listed(int place) { return t.Find<Node>("UI_FormationHeroListItem", "mHeroHead", place); }
    Ref<Node> Cell(int place) { return t.Find<Node>("UI_BattleFormationWin", "mCells[" + std::to_string(place) + "]"); }
    // The index is a place in the list and not a guid: IsMarked(1) asks about hero 2.
    bool IsMarked(int index) { return t.Find<Node>("UI_FormationHeroListItem", "mArrow", index)->Active(); }
    // Touches are given in screen coordinates, so the position goes through the camera of the
    // canvas that the node belongs to.
    static Vec2 CenterOf(const Ref<Node>& node) { return Vec2(Canvas::Of(*node)->camera->ToScreen(node->Pos())); }
    // Returns the window's own list and not a copy. It needs an open window, and the contents
    // change with each later tap or drag.
    static Team& CurrentTeam() { return UI_FormationPanel::mInstance->CurFormationList; }

    // The default wait outlasts the animation of a hero, during which further taps are ignored. A
    // shorter wait is for tests that look at the state in between.
    void Tap(const Ref<Node>& node, double wait = 0.5) {
        t.Click(node);
        t.Run(wait);
    }
};
}  // namespace

TEST_F(FormationTest, TapAddsOrRemovesAHero) {
    Open(FormationType::Instance, {2, 0, 3});
    Tap(Listed(0), 0.1);
    // Hero 1 takes the first empty place, between 2 and 3, and the team of three is filled up with
    // zeros to six places.
    EXPECT_THAT(CurrentTeam(), ElementsAre(2, 1, 3, 0, 0, 0));
    EXPECT_FALSE(IsMarked(0));  // the hero is still moving
    // Hero 1 is already in the team, so a tap on it would normally show the text 5092, and a tap
    // on place 3 of the list would add hero 4. Neither may happen here.
    for (int hero : {0, 3}) t.Click(Listed(hero));  // ignored during the animation
    t.Run(0.4);
    EXPECT_THAT(CurrentTeam(), ElementsAre(2, 1, 3, 0, 0, 0));
    EXPECT_FALSE(HasText(Global::TextOf(5092)));
    EXPECT_TRUE(IsMarked(0));
    SaveScreenshot("Formation");
    Tap(Cell(0));
    // Removing hero 2 leaves a gap; the others do not move up. Its mark in the list, at index 1,
    // has to go as well.
    EXPECT_THAT(CurrentTeam(), ElementsAre(0, 1, 3, 0, 0, 0));
    EXPECT_FALSE(IsMarked(1));
}

TEST_F(FormationTest, DragSwapsTwoPlacesAndIgnoresOtherFingers) {
    Open(FormationType::Instance, {1, 2, 3});
    // Moves a little to the side before going to the target, so that the touch is seen as a drag
    // and not as a tap. The position of the cell is read before the release, while the team is
    // still unchanged.
    auto drag = [&](int from, Vec2 to) {
        t.Press(CenterOf(Cell(from)));
        t.Move(CenterOf(Cell(from)) + Vec2(30, 0));
        t.Move(to);
        t.Release();
        t.Step(2);
    };
    drag(0, CenterOf(Cell(2)));
    EXPECT_THAT(CurrentTeam(), ElementsAre(3, 2, 1, 0, 0, 0));
    drag(0, CenterOf(Cell(4)));
    // Dropping on an empty place is a swap too: hero 3 goes to place 4 and the 0 comes back to
    // place 0.
    EXPECT_THAT(CurrentTeam(), ElementsAre(0, 2, 1, 0, 3, 0));
    drag(5, CenterOf(Cell(1)));  // from an empty position
    // Dragging the empty place 5 onto place 1 swaps in the same way, so hero 2 ends up at place 5.
    EXPECT_THAT(CurrentTeam(), ElementsAre(0, 0, 1, 0, 3, 2));
    drag(2, {20, 20});  // outside of all positions
    EXPECT_THAT(CurrentTeam(), ElementsAre(0, 0, 1, 0, 3, 2));
    // A drop outside changes nothing, and the hero has to be visible at its old place afterwards.
    EXPECT_TRUE(t.Find<Node>("UI_FormationCell", "mHeroHead", 2)->Child("ItemBackground")->Active());

    using Phase = Touch::Phase;
    // Finger 1 holds the hero of place 2 throughout. Meanwhile finger 2 tries to drag place 4 to
    // place 0 and finger 3 taps hero 4 in the list. Both must be without effect, while finger 1
    // can still finish its own drag to place 3.
    t.Touch(1, Phase::Began, CenterOf(Cell(2)));
    t.Touch(1, Phase::Moved, CenterOf(Cell(2)) + Vec2(30, 0));
    t.Touch(2, Phase::Began, CenterOf(Cell(4)));
    t.Touch(2, Phase::Moved, CenterOf(Cell(4)) + Vec2(30, 0));
    t.Touch(2, Phase::Moved, CenterOf(Cell(0)));
    t.Touch(2, Phase::Ended, CenterOf(Cell(0)));
    t.Touch(3, Phase::Began, CenterOf(Listed(3)));
    t.Touch(3, Phase::Ended, CenterOf(Listed(3)));
    EXPECT_THAT(CurrentTeam(), ElementsAre(0, 0, 1, 0, 3, 2));
    t.Touch(1, Phase::Moved, CenterOf(Cell(3)));
    SaveScreenshot("FormationDrag");
    t.Touch(1, Phase::Ended, CenterOf(Cell(3)));
    t.Step(2);
    EXPECT_THAT(CurrentTeam(), ElementsAre(0, 0, 0, 1, 3, 2));
}

TEST_F(FormationTest, FullTeamOfMatchingCampsGetsABonus) {
    Open(FormationType::Instance, {1, 2, 3, 4, 5});
    Ref<Image> bonus = t.Find<Image>("UI_FormationAttrAdditiveItem", "mIcon", 6);
    // Five heroes of different camps leave the sixth place empty, so the icon of the bonus is
    // still translucent.
    EXPECT_LT(bonus->color.a, 1);
    t.Click(t.Find<Button>("UI_CampFilter", "m_FilterBtn"));
    t.Run(0.5);
    SaveScreenshot("FormationCamps");
    Press("UI_HeroTogBtn", "m_TogBtn", 5);
    // Only one hero passes this filter. It is hero 6, as the power of 210 below shows: 10 + 20 +
    // 30 + 40 + 50 + 60.
    EXPECT_EQ(Scenes::All<UI_FormationHeroListItem>().size(), 1U);
    Tap(Listed(0));
    // Pressing the same toggle a second time lifts the filter, so all seven heroes are listed
    // again.
    Press("UI_HeroTogBtn", "m_TogBtn", 5);
    EXPECT_EQ(Scenes::All<UI_FormationHeroListItem>().size(), 7U);
    EXPECT_EQ(bonus->color.a, 1);
    EXPECT_EQ(t.Find<Text>("UI_BattleFormationWin", "mPowerContent")->text, "210");
    // Hero 7 is not in the team, but there is no place left for it. Hero 1, tapped next, is
    // refused with a different text because it is already a member.
    Tap(Listed(6));
    EXPECT_TRUE(HasText(Global::TextOf(5091)));
    Tap(Listed(0));
    EXPECT_TRUE(HasText(Global::TextOf(5092)));
    Press("UI_FormationAttrAdditiveItem", "mBtn", 6);
    EXPECT_THAT(t.Find<Text>("FormationAttrTip", "mContent")->text, testing::HasSubstr("Health: </color>15%"));
    SaveScreenshot("FormationAttrTip");
}

// The request of each kind of fight, including the arguments with which the window was opened.
TEST_F(FormationTest, EachKindOfFightSendsItsOwnRequest) {
    MethodStub waiting("NetBaseManager", "setwaiting", [](std::span<Value>) { return Value(); });  // sends without waiting
    // Some requests take values from the player's state and not from the arguments: the floor 3,
    // the position 2 and the stage 10101 are set here to be found in the bodies below. The team
    // arena needs the state 1, as its defence window closes without sending when the state is 0.
    PlayerData& player = Player();
    player.mTowerFloor = 3;
    player.mExpeditionInfo.mCurPos = 2;
    player.mArenaTeamBaseData.mCurState = 1;
    player.m_LevelNodeData.LastStageData = TableWrapper<MapStageData>::Instance->GetData(10101);
    using Type = FormationType;
    // Larger than 32 bits can hold, so a gid that is cut short on its way into the request would
    // be noticed.
    const std::int64_t gid = 5000000000;

    // The body is compared as exact text, so the order and spelling of the keys count. They differ
    // between requests: heroIdList and heroidlist, petTabId and petTableId.
    struct Case {
        Type type;
        Args more;
        GAME_MSG_ID request;
        const char* body;
    };

    for (const Case& c : std::initializer_list<Case>{
             {Type::Instance, {}, GAME_MSG_ID::INSTANCEFIGHT, R"({"formation":[1,0,2,0,0,0],"instanceId":10101,"petTabId":1})"},
             {Type::Tower, {}, GAME_MSG_ID::TOWERFIGHT, R"({"formation":[1,0,2,0,0,0],"floor":3,"petTabId":1})"},
             {Type::ArenaAttack, {gid}, GAME_MSG_ID::ARENAFIGHT, R"({"gid":5000000000,"formation":[1,0,2,0,0,0],"petTabId":1})"},
             {Type::ArenaDefence, {}, GAME_MSG_ID::DEFFORMATION, R"({"heroIdList":[1,0,2,0,0,0],"petTabId":1})"},
             {Type::Friend, {gid}, GAME_MSG_ID::FRIENDFIGHT, R"({"gid":5000000000,"heroIdList":[1,0,2,0,0,0],"petTabId":1})"},
             {Type::Challenge, {7}, GAME_MSG_ID::CHALLENGEFIGHT, R"({"mapId":7,"formation":[1,0,2,0,0,0],"petTabId":1})"},
             {Type::FriendBoss,
              {gid, 1, 4, 1},
              GAME_MSG_ID::FRIENDBOSSFIGHT,
              R"({"gid":5000000000,"heroIdList":[1,0,2,0,0,0],"clear":1,"count":4,"petTabId":1})"},
             {Type::GuildBoss, {}, GAME_MSG_ID::GUILDBOSSFIGHT, R"({"formation":[1,0,2,0,0,0],"petTabId":1})"},
             {Type::Expedition, {}, GAME_MSG_ID::EXPEDITIONFIGHT, R"({"heroIdList":[1,0,2,0,0,0],"pos":2,"petTabId":1})"},
             {Type::Team3v3Defence, {false}, GAME_MSG_ID::ARENATEAMFORMATION, R"({"heroidlist":[1,0,2,0,0,0],"petTabId":1})"},
             {Type::GuildWar, {}, GAME_MSG_ID::GUILDWARSIGNUP, R"({"heroIdList":[1,0,2,0,0,0],"petTabId":1})"},
             {Type::Field, {3, 1}, GAME_MSG_ID::FIELDFIGHT, R"({"pos":3,"heroIdList":[1,0,2,0,0,0],"petTableId":1})"},
             {Type::FieldBoss,
              {0, 1},
              GAME_MSG_ID::FIELDFIGHTBOSS,
              R"({"friendgid":0,"heroIdList":[1,0,2,0,0,0],"petTableId":1})"},
             {Type::FieldClear,
              {0, 2, 3},
              GAME_MSG_ID::FIELDCLEAR,
              R"({"type":0,"count":2,"pos":3,"heroIdList":[1,0,2,0,0,0],"petTableId":1})"},
             {Type::FieldBossClear, {2}, GAME_MSG_ID::FIELDCLEARBOSS, R"({"count":2,"heroIdList":[1,0,2,0,0,0],"petTableId":1})"},
             {Type::WorldBoss, {2, 1}, GAME_MSG_ID::SENIORMAPFIGHT, R"({"type":2,"heroIdList":[1,0,2,0,0,0],"petTableId":1})"},
             {Type::WorldBossClear,
              {2, 5},
              GAME_MSG_ID::SENIORMAPCLEAR,
              R"({"type":2,"count":5,"heroIdList":[1,0,2,0,0,0],"petTableId":1})"}}) {
        Open(c.type, {1, 0, 2}, c.more);
        // Set after the window has opened, so that the choice made on opening cannot replace it
        // before the request is sent.
        player.m_CurrentPetTabId = 1;
        Press("UI_BattleFormationWin", "m_BattleBtn");
        EXPECT_EQ(Sent(c.request), c.body);
        Close(UIFormConst::Formation);
        // Opened a second time without setting the pet, to see that the window arrives at the pet
        // of the last fight by itself.
        Open(c.type, {1, 0, 2}, c.more);
        EXPECT_EQ(player.m_CurrentPetTabId, 1)
            << "the pet should be selected again in fights of type " << static_cast<int>(c.type);
        Close(UIFormConst::Formation);
    }
}

TEST_F(FormationTest, CampaignTeamIsSavedEvenIfTheFightIsRefused) {
    Open(FormationType::Instance, {1, 0, 2});
    Press("UI_BattleFormationWin", "m_BattleBtn");  // refused, as the server does not know these heroes
    EXPECT_THAT(Player().mFormationHeroGuids, ElementsAre(1, 0, 2, 0, 0, 0));
}

TEST_F(FormationTest, FightCanBeRetriedAfterALostConnection) {
    // Puts the real handler back before cutting the connection. Otherwise the second press would
    // lose the connection again instead of getting an answer.
    Run(R"(local handler = game.INSTANCEFIGHT
        function game.INSTANCEFIGHT() -- loses the connection once
            game.INSTANCEFIGHT = handler
            cut()
        end)");
    Open(FormationType::Instance, {1, 0, 2});
    Press("UI_BattleFormationWin", "m_BattleBtn");
    EXPECT_TRUE(t.Until([this] { return HasText(Global::GetString(1100105)); }));
    // This press reaches the restored handler. Its refusal is enough to prove that the window
    // could send again after the loss.
    Press("UI_BattleFormationWin", "m_BattleBtn");
    EXPECT_TRUE(t.Until([this] { return HasText(Global::GetString(98)); })) << "the server should refuse unknown heroes";
}

TEST_F(FormationTest, SavedTeamOmitsHeroesNoLongerOwned) {
    // With nothing saved the result is six empty places: Team(6) is a vector of six zeros, not one
    // holding a 6.
    EXPECT_EQ(LoadTeam(PlayerPrefsKeys::climbTowerTeam), Team(6));
    Open(FormationType::Tower, {1, 0, 2});
    Press("UI_BattleFormationWin", "m_BattleBtn");
    // Empty places are written as 0, so that each hero returns to its own place when the team is
    // loaded.
    EXPECT_EQ(Prefs::Text("1001_climbTowerTeam"), "1!0!2!0!0!0");
    Close(UIFormConst::Formation);
    Player().DelRole(1);
    Open(FormationType::Tower, LoadTeam(PlayerPrefsKeys::climbTowerTeam));
    // The place of the deleted hero 1 becomes empty, while hero 2 stays at place 2.
    EXPECT_THAT(CurrentTeam(), ElementsAre(0, 0, 2, 0, 0, 0));
    Prefs::SetText("1001_climbTowerTeam", "2!x!3");
    // An unreadable part counts as an empty place and does not shift the parts after it. The
    // loaded list is as long as the saved one and is not filled up to six.
    EXPECT_THAT(LoadTeam(PlayerPrefsKeys::climbTowerTeam), ElementsAre(2, 0, 3));
}

TEST_F(FormationTest, ExpeditionHeroesKeepTheirHealth) {
    // Pairs of a hero's guid and the health left in percent: hero 1 has 35, shown as 0.35 on the
    // slider, and hero 2 has 0, which keeps it out of the team.
    Player().mExpeditionInfo.mExpeditonHpPresentInfos = {{1, 35}, {2, 0}};
    Open(FormationType::Expedition, {1, 2});  // the second hero has died since
    EXPECT_THAT(CurrentTeam(), ElementsAre(1, 0, 0, 0, 0, 0));
    EXPECT_FLOAT_EQ(t.Find<Slider>("UI_FormationCell", "mHpSlider")->Value(), 0.35F);
    Tap(Listed(1));  // a dead hero
    EXPECT_THAT(CurrentTeam(), ElementsAre(1, 0, 0, 0, 0, 0));
    SaveScreenshot("FormationExpedition");
}

TEST_F(FormationTest, DefenceWindowClosesWhenTheTeamArenaIsClosed) {
    Player().mArenaTeamBaseData.mCurState = 1;
    Open(FormationType::Team3v3Defence, {});
    // An empty team is refused with a text and the window stays open. Closing it is reserved for
    // the second press, when the arena itself is closed.
    Press("UI_BattleFormationWin", "m_BattleBtn");
    EXPECT_TRUE(HasText(Global::TextOf(98)));
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::Formation));
    Player().mArenaTeamBaseData.mCurState = 0;
    Press("UI_BattleFormationWin", "m_BattleBtn");
    // Checked after both presses, so neither of them may have led to a request.
    EXPECT_EQ(Sent(GAME_MSG_ID::ARENATEAMFORMATION), "");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Formation));
}

TEST_F(FormationTest, AcceptedDefenceIsStoredAsItWasSent) {
    Player().mArenaTeamBaseData.mCurState = 1;
    // The answer takes 2 seconds, which leaves time to change the team and close the window before
    // it arrives.
    Run("function game.ARENATEAMFORMATION() wait(2) return { code = 0 } end");
    Open(FormationType::Team3v3Defence, {1, 2}, {false});
    Press("UI_BattleFormationWin", "m_BattleBtn");
    RemoveWaitingOverlay();
    t.Run(0.3);
    // Takes hero 1 out of the team after the request has left. The stored defence must still
    // contain it, because the server accepted the list that was sent and not the one shown later.
    Tap(Cell(0));
    Close(UIFormConst::Formation);  // before the response
    t.Run(3);
    EXPECT_THAT(Player().mArenaTeamBaseData.mDefFormationGids, ElementsAre(1, 2, 0, 0, 0, 0));
}

TEST_F(FormationTest, APetIsChosenForTheFight) {
    // Starts without a pet, so that the presses below alone decide which one takes part.
    Player().m_BattlePetTabId = 0;
    Open(FormationType::Instance, {1, 2});
    Press("UI_BattleFormationWin", "m_ChosePetBtn");
    // The pet at index 1 cannot be chosen and is answered with a text. The one at index 0 can, and
    // each press on it switches between chosen and not chosen.
    Press("UI_PetItem", "m_BattleBtn", 1);
    EXPECT_TRUE(HasText(Global::TextOf(5098)));
    Press("UI_PetItem", "m_BattleBtn");
    EXPECT_EQ(t.Find<Text>("UI_PetItem", "BattleDes")->text, "In the team");
    SaveScreenshot("FormationPets");
    Press("UI_PetItem", "m_BattleBtn");  // removes the pet again
    EXPECT_EQ(Player().m_CurrentPetTabId, 0);
    Press("UI_PetItem", "m_BattleBtn");
    Press("UI_BattleFormationWin", "m_ClosePetBtn");
    EXPECT_TRUE(t.Find<Node>("UI_FormationPetCell", "mSelfObj")->Active());
    t.Run(2);
    SaveScreenshot("FormationWithPet");
    Press("UI_BattleFormationWin", "m_BattleBtn");
    EXPECT_THAT(Sent(GAME_MSG_ID::INSTANCEFIGHT), testing::HasSubstr("\"petTabId\":1"));
}

TEST_F(FormationTest, SavedPetThatIsNotOwnedIsIgnored) {
    Prefs::SetText(Utility::PlayerKey(PlayerPrefsKeys::climbTowerPetId), "3");
    Open(FormationType::Tower, {1});
    EXPECT_FALSE(t.Find<Node>("UI_FormationPetCell", "mSelfObj")->Active());
}

TEST_F(FormationTest, LateDefenceResponseDoesNotCloseAnotherFormation) {
    Open(FormationType::Tower, {1});
    // Pushes a successful answer that the tower window never asked for. The second half of the
    // test shows that the same answer does close the window it belongs to.
    Run("push('DEFFORMATION', { code = 0 })");
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::Formation));
    Close(UIFormConst::Formation);
    Open(FormationType::ArenaDefence, {Player().m_Roles.front()->m_guid});
    Run("function game.DEFFORMATION() return { code = 0 } end");
    Press("UI_BattleFormationWin", "m_BattleBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Formation));
}

TEST_F(FormationTest, SkipButtonTogglesSkippingFights) {
    const std::int64_t opponent = 500001;
    Open(FormationType::ArenaAttack, {1}, {opponent});
    // Begins with switching on and goes through both directions. The mark is compared in each
    // round, so it has to follow the value that was sent.
    for (int skip : {1, 0, 1}) {
        Press("UI_BattleFormationWin", "m_SkipBtn");
        EXPECT_EQ(Sent(GAME_MSG_ID::ARENASKIP), "{\"skip\":" + std::to_string(skip) + "}");
        EXPECT_EQ(t.Find<Node>("UI_BattleFormationWin", "m_Select")->Active(), skip == 1);
    }
}

TEST_F(FormationTest, RefusedSkipSettingIsNotShown) {
    // One refusing handler serves both kinds of fight, as each has its own request for the
    // setting.
    Run("function game.ARENASKIP() return refuse() end game.CHALLENGESKIP = game.ARENASKIP");
    for (FormationType type : {FormationType::ArenaAttack, FormationType::Challenge}) {
        Open(type, {1}, {1});
        Press("UI_BattleFormationWin", "m_SkipBtn");
        t.Run(0.5);
        EXPECT_FALSE(t.Find<Node>("UI_BattleFormationWin", "m_Select")->Active());
        Close(UIFormConst::Formation);
    }
}

TEST_F(FormationTest, TeamIsKeptAfterAReconnect) {
    Open(FormationType::Instance, {1, 2});
    // The hero disappears while the window is open. After the reconnect its place is empty, but
    // hero 2 keeps place 1.
    Player().DelRole(1);
    GameManager::Manager()->TriggerReconnect();
    EXPECT_THAT(CurrentTeam(), ElementsAre(0, 2, 0, 0, 0, 0));
    // Without hero 1 the list starts with hero 2, so index 1 is now hero 3. It fills the free
    // place 0.
    Tap(Listed(1));
    EXPECT_THAT(CurrentTeam(), ElementsAre(3, 2, 0, 0, 0, 0));
}

TEST_F(FormationTest, IdleRewardTeamCannotBeChanged) {
    // Calls the version of the base class, because this window is opened with 1 as its first
    // argument, where the helper of the fixture would pass 0.
    CityTest::Open(UIFormConst::Formation, 1, FormationType::Hook, Team{2});
    SaveScreenshot("FormationHook");
    EXPECT_TRUE(IsMarked(1));
    // There are five free places, so only the type of the formation can be the reason that hero 1
    // is not added.
    Tap(Listed(0));
    EXPECT_THAT(CurrentTeam(), ElementsAre(2, 0, 0, 0, 0, 0));
    Press("UI_BattleFormationWin", "m_CloseBtn");
    EXPECT_FALSE(UIManager::isUIActive(UIFormConst::Formation));
}
