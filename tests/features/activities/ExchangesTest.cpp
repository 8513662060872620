// Activities that exchange heroes, items and equipment.
#include "data/records/HeroRecords.h"
#include "features/activities/ActivitiesTest.h"
#include "platform/ui/LoopList.h"

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {
// Opens the activity with the exchanges of heroes and items, which is 202 on the server. An
// exchange runs through Begin, ChooseHeroes for each cost paid in heroes, and Send. Choosing
// happens in a list inside the box, and Send works only while the box is open.
struct ExchangesTest : ActivitiesTest {
    ExchangesTest() {
        ChooseList(ActivityType::Wonderful);
        Choose("Swap meet");
    }

    void Begin(int row) { Press("UI_WonderfulActivityExchangeTaskItem", "mBeginBtn", row); }

    // The cost is the position of the hero cost in the box, and the cells are positions in the
    // list of heroes that fit it. The last click accepts the choice and returns to the box.
    void ChooseHeroes(int cost, std::vector<int> cells) {
        Press("UI_HeroHeadWithMat", "m_SelectedBtn", cost);
        for (int cell : cells) t.Click(t.Find<Node>("UI_RoleAwakeAsStarUpMat", "mHead", cell));
        Press(kPage, "mChooseMatBtn");
    }

    void Send() {
        Press(kPage, "mSendBtn");
        t.Run(0.5);
    }

    // The box is hidden rather than removed, so its node is always there to ask.
    bool IsOpen() { return t.Find<Node>(kPage, "mQuestWin")->Active(); }
    std::string Chosen(int cost) { return t.Find<Text>("UI_HeroHeadWithMat", "mNum", cost)->text; }
    std::string Asked() { return Sent(GAME_MSG_ID::ACTIVITYREC); }
    static constexpr const char* kPage = "UI_WonderfulActivityExchangeTaskWin";
};

// Opens the activity that exchanges equipment, which is 203 on the server. Some of its rewards
// depend on a career, which has to be chosen before the row can show them.
struct EquipExchangesTest : ActivitiesTest {
    EquipExchangesTest() {
        ChooseList(ActivityType::Wonderful);
        Choose("Old iron");
    }

    void Begin(int row) { Press("UI_WonderfulActivityEquipExchangeItem", "mBeginBtn", row); }

    void Confirm() {
        Press("MsgBox", "m_OkBtn");
        t.Run(0.5);
    }

    // Careers count from 1 and their buttons from 0, so career 3 is button 2. The list of careers
    // stays open afterwards, and the test closes it if it needs to.
    void ChooseCareer(int row, int career) {
        t.Click(t.Find<Node>("UI_WonderfulActivityEquipExchangeItem", "mItemsTarget[0]", row));
        t.Run(0.5);
        Press("UI_ActivityEquipExchangeFliterCarrerItem", "mSelectedBtn", career - 1);
    }

    bool ShowsReward(int row) {  // false while the row only shows a question mark
        // A real reward shows its amount, and a question mark has no such text.
        return std::ranges::count(t.Texts(t.Find<Node>("UI_WonderfulActivityEquipExchangeItem", "mItemsTarget[0]", row)), "1") >
               0;
    }

    std::string Left(int row) { return t.Find<Text>("UI_WonderfulActivityEquipExchangeItem", "mMaxBuyNumDesc", row)->text; }
    std::string Asked() { return Sent(GAME_MSG_ID::ACTIVITYREC); }
};
}  // namespace

// ---- Heroes and items
TEST_F(ExchangesTest, HeroesAreExchangedForItems) {
    Look("ActivityExchanges");
    EXPECT_TRUE(HasText("Done (0/2)"));
    Begin(0);
    Send();
    // The client itself notices the missing heroes, so the server never sees this attempt.
    EXPECT_EQ(Asked(), "") << "nothing should be sent before heroes are selected";
    EXPECT_TRUE(HasText(Global::GetString(54)));
    // Three heroes are clicked for a cost of two, and the third click has no effect.
    ChooseHeroes(0, {0, 1, 2});
    EXPECT_EQ(Chosen(0), "2/2") << "a third hero should not be accepted";
    LookAtBox("ActivityExchange");
    // Both numbers are taken before sending, because the exchange changes them.
    const auto heroes = Player().m_Roles.size();
    const auto before = Player().GetItemCount(42003);
    Send();
    // The ids of the heroes are not fixed, so only their number is checked. The second list is
    // empty because this exchange has a single hero cost.
    EXPECT_THAT(Asked(),
                testing::MatchesRegex(R"(\{"tabId":202,"taskId":1,"heroIdList1":\[[0-9]+,[0-9]+\],"heroIdList2":\[\]\})"));
    EXPECT_EQ(Player().m_Roles.size(), heroes - 2);
    EXPECT_EQ(Player().GetItemCount(42003), before + 30);
    EXPECT_TRUE(UIManager::isUIActive(UIFormConst::GetAwardItemTip));
    EXPECT_FALSE(IsOpen());
}

TEST_F(ExchangesTest, OnlyMatchingHeroesAreOffered) {
    // The length of the offered list is compared with a count of the player's heroes made here by
    // the test's own condition.
    const auto offered = [this] { return t.Find<LoopList>("HeroMaterialList", "mLoopListView")->Count(); };
    const auto have = [](auto fits) {
        return std::ranges::count_if(Player().m_Roles, [&](const auto& hero) { return fits(*hero); });
    };
    Begin(1);
    Press("UI_HeroHeadWithMat", "m_SelectedBtn", 0);
    // The second exchange wants one particular hero, so only copies of it may be offered.
    EXPECT_EQ(offered(), have([](const S_Role& hero) { return hero.m_tabId == 1002; }));
    LookAtBox("ActivityHeroes");
    // Leaving the list without accepting must leave the cost unpaid.
    Press(kPage, "mCloseMatBtn");
    EXPECT_EQ(Chosen(0), "0/2");
    Press(kPage, "mCloseQuestBtn");
    // The cost now also asks for a profession. Together with the stars it already required, heroes
    // of any camp fit if both match.
    Run(R"(
        find_offer(202, 1).costlist[1].profession = 3
        push('ACTIVITYLIST', game.ACTIVITYLIST())
    )");
    Begin(0);
    EXPECT_FALSE(t.Find<Image>("UI_HeroHeadWithMat", "mCamp", 0)->Enabled())
        << "there should be no camp icon if any camp is accepted";
    Press("UI_HeroHeadWithMat", "m_SelectedBtn", 0);
    EXPECT_EQ(offered(), have([](const S_Role& hero) { return hero.m_heroData->MaxStar == 4 && hero.m_heroData->Job == 3; }));
}

// Both costs are made equal and need one hero each, and the first cell is clicked for both. The
// hero chosen for the first cost must not be used for the second, or the server would refuse and
// the box would stay open.
TEST_F(ExchangesTest, SameHeroCannotPayTwoCosts) {
    Run(R"(
        local costs = find_offer(202, 1).costlist
        costs[1].costNum = 1
        costs[2] = costs[1]
        push('ACTIVITYLIST', game.ACTIVITYLIST())
    )");
    Begin(0);
    ChooseHeroes(0, {0});
    ChooseHeroes(1, {0});
    Send();
    EXPECT_FALSE(IsOpen()) << "the server should accept two different heroes";
    EXPECT_THAT(Asked(), HasSubstr(R"("heroIdList2":[)"));
}

TEST_F(ExchangesTest, CostsOfThePreviousExchangeAreNotRequired) {
    // Raises the item cost of the fourth exchange beyond what the player has, so its box holds a
    // cost that cannot be paid.
    Run(R"(
        find_offer(202, 4).costlist[1].costNum = 999
        push('ACTIVITYLIST', game.ACTIVITYLIST())
    )");
    Begin(3);
    Send();
    EXPECT_TRUE(HasText("Not enough: " + Global::GetString(TableWrapper<ItemData>::Instance->GetData(4)->Name)));
    Press(kPage, "mCloseQuestBtn");
    // If the unpaid cost were still remembered from the previous box, this exchange could not be
    // sent either.
    Begin(1);  // this exchange has a single cost
    ChooseHeroes(0, {0, 1});
    Send();
    EXPECT_THAT(Asked(), HasSubstr(R"("taskId":2)"));
}

TEST_F(ExchangesTest, ExchangeWithAnUnknownCostCannotBeSent) {
    // Both exchanges cost one item, but only the first item exists. The first box shows that a
    // known item gets its icon, so the missing icon in the second has a meaning.
    Run(R"(
        local function cost(item) return { type = 1, costId = item, costNum = 1, group = 0, profession = 0, star = 0 } end
        local offers = game.ACTIVITYLIST()
        local exchanges = find(offers.actList, 'tabId', 202).taskInfo
        exchanges[1].costlist = { cost(24) }
        exchanges[2].costlist = { cost(999999) }
        push('ACTIVITYLIST', offers)
    )");
    Begin(0);
    EXPECT_TRUE(t.Find<Node>("UI_ItemWithMat", "mChild", 0)->Active());
    Press(kPage, "mCloseQuestBtn");
    Begin(1);
    EXPECT_FALSE(t.Find<Node>("UI_ItemWithMat", "mChild", 0)->Active());
    Send();
    // A cost that the client does not know counts as unpaid, so it is never sent by mistake.
    EXPECT_EQ(Asked(), "");
    EXPECT_TRUE(HasText(Global::GetString(54)));
}

TEST_F(ExchangesTest, SelectedHeroesStaySelectedUntilTheyAreLost) {
    Begin(0);
    ChooseHeroes(0, {0, 1});
    // Changed items and a new list refresh the open box, but must not throw away the player's
    // choice.
    Run("add_item(1, 5); push('ACTIVITYLIST', game.ACTIVITYLIST())");
    EXPECT_TRUE(IsOpen());
    EXPECT_EQ(Chosen(0), "2/2");
    // Takes away all heroes of these kinds, among them the chosen ones. The loop runs backwards
    // because each loss shortens the list, and going forwards would skip entries.
    Run(R"(
        for _, id in ipairs { 1002, 2002, 3001, 3003, 4003 } do
            for i = #heroes, 1, -1 do
                if heroes[i].tabId == id then lose_heroes { { heroes[i].heroId } } end
            end
        end
    )");
    Send();
    // The choice is checked again when sending, so ids of lost heroes do not reach the server.
    EXPECT_EQ(Asked(), "");
    EXPECT_NE(Chosen(0), "2/2");
    Run(R"(
        find_offer(202, 1).taskStatus = 1
        push('ACTIVITYLIST', game.ACTIVITYLIST())
    )");
    EXPECT_FALSE(IsOpen()) << "the box should close when the exchange is done";
}

TEST_F(ExchangesTest, ExchangeBoxStaysOpenAfterARefusal) {
    // The real handler is kept so that the same open box can try again after the refusal.
    Run(R"(
        handler = game.ACTIVITYREC
        game.ACTIVITYREC = function() return refuse() end
    )");
    Begin(3);
    Send();
    EXPECT_TRUE(HasText(Global::GetString(1017)));
    EXPECT_TRUE(IsOpen());
    Run("game.ACTIVITYREC = handler");
    Send();
    // The second attempt needs no new Begin, because the refusal left the box as it was.
    EXPECT_FALSE(IsOpen());
    Close(UIFormConst::GetAwardItemTip);
    // The window is closed while the box is still open. Opening it again must not bring the old
    // box back.
    Begin(3);
    Close(UIFormConst::Activity);
    Open(UIFormConst::Activity);
    ChooseList(ActivityType::Wonderful);
    Choose("Swap meet");
    EXPECT_FALSE(IsOpen());
}

TEST_F(ExchangesTest, IncompleteResponseStillClosesTheExchangeBox) {
    Begin(3);
    // Must come before the message without amounts, which is reported as an error although the box
    // still closes.
    t.ExpectError("itemNum");
    // The box belongs to task 4, and this is a complete response for task 1.
    Run("push('ACTIVITYREC', { code = 0, type = 3, tabId = 202, taskId = 1, itemId = {}, itemNum = {} })");
    EXPECT_TRUE(IsOpen()) << "the response to another exchange should not close the box";
    Run("push('ACTIVITYREC', { code = 0, type = 3, tabId = 202, taskId = 4, itemId = { 9 } })");
    EXPECT_FALSE(IsOpen()) << "an incomplete response should still close the box";
}

TEST_F(ExchangesTest, ExchangeSurvivesALateOrLostResponse) {
    // The server answers after 3 seconds, while Send waits only half a second. The box therefore
    // has to stay open at first and close when the answer arrives.
    Run(R"(
        handler = game.ACTIVITYREC
        game.ACTIVITYREC = function(msg)
            wait(3)
            return handler(msg)
        end
    )");
    Begin(3);
    Send();
    EXPECT_TRUE(IsOpen());
    t.Run(4);
    EXPECT_FALSE(IsOpen());
    Close(UIFormConst::GetAwardItemTip);
    // This time the exchange is carried out but its answer is lost, so no response can close the
    // box.
    Run(R"(
        game.ACTIVITYREC = function(msg)
            handler(msg)
            cut()
        end
    )");
    Begin(3);
    Send();
    t.Run(15);
    // The late exchange and the lost one both count, which makes 2. Index 3 is the task with id 4.
    EXPECT_EQ(Player().mWonderfulActivities[1]->mTasks[3]->mTaskOverVal, 2)
        << "the new list should show that the exchange is done";
    Run("game.ACTIVITYREC = handler");
    // The box is still open after the reconnect, so a third exchange can be sent from it directly.
    Send();
    EXPECT_FALSE(IsOpen());
}

// ---- Equipment
TEST_F(EquipExchangesTest, EquipmentIsExchangedForTheSelectedCareer) {
    EXPECT_FALSE(ShowsReward(0)) << "nothing should be shown before a career is selected";
    EXPECT_TRUE(ShowsReward(1)) << "this exchange does not depend on the career";
    EXPECT_EQ(Left(0), "Left: 3");
    Look("ActivityEquipment");
    ChooseCareer(0, 3);
    LookAtBox("ActivityCareers");
    EXPECT_TRUE(ShowsReward(0));
    // Accepts the career and closes the list, which would otherwise stay in front of the row.
    Press("UI_WonderfulActivityEquipExchangeWin", "mSelectedCarrerBtn");
    const int before = Player().GetItemCount(20203);
    Begin(0);
    Confirm();
    // The request names the career and not the item: the server chooses the reward, here 20203 for
    // career 3.
    EXPECT_EQ(Asked(), R"({"tabId":203,"taskId":1,"job":3})");
    EXPECT_EQ(Player().GetItemCount(20203), before + 1);
    Close(UIFormConst::GetAwardItemTip);
    EXPECT_EQ(Left(0), "Left: 2");
    // The choice is used up by one exchange, so the next reward cannot follow an old choice
    // unnoticed.
    EXPECT_FALSE(ShowsReward(0)) << "the next exchange should need a new selection";
}

TEST_F(EquipExchangesTest, ConfirmedExchangeIsSentEvenIfTheListHasChanged) {
    ChooseCareer(0, 2);
    // Even the button that just closes the list keeps the career, because clicking it in the list
    // has already applied it.
    Press("UI_WonderfulActivityEquipExchangeWin", "mCloseFliterCarrerBtn");
    EXPECT_TRUE(ShowsReward(0)) << "a selection should have an immediate effect";
    Begin(0);
    // The exchange is marked as done while the question is still open. The request must go out as
    // it was confirmed, with career 2, and the decision is left to the server.
    Run(R"(
        add_item(1, 5)
        find_offer(203, 1).taskStatus = 1
        push('ACTIVITYLIST', game.ACTIVITYLIST())
    )");
    Confirm();
    EXPECT_EQ(Asked(), R"({"tabId":203,"taskId":1,"job":2})");
    EXPECT_TRUE(HasText("This exchange is done"));
}

TEST_F(EquipExchangesTest, SelectedCareerIsKeptUntilThePageIsLeft) {
    ChooseCareer(0, 2);
    // Both the items and the table change, and each refreshes the rows. The chosen career has to
    // survive that.
    Run("add_item(1, 5); push('EquipExchangeTable', game.EquipExchangeTable())");
    Press("UI_WonderfulActivityEquipExchangeWin", "mSelectedCarrerBtn");
    EXPECT_TRUE(ShowsReward(0));
    // Leaving for another activity and coming back is what clears the choice, unlike a refresh.
    Choose("Swap meet");
    Choose("Old iron");
    EXPECT_FALSE(ShowsReward(0));
    Begin(0);
    // The client lets an exchange without a career through, so here the answer comes from the
    // server.
    Confirm();
    EXPECT_TRUE(HasText("Choose equipment")) << "the server should ask for a selection";
}

TEST_F(EquipExchangesTest, InvalidExchangeTableKeepsThePreviousOne) {
    const auto known = Player().mActivityTableDatas.size();
    t.ExpectError("Limit");
    // The first table has an entry without Limit and the second is a refusal. Neither may replace
    // the exchanges already known.
    Run(R"(
        local all = game.EquipExchangeTable()
        all.EquipChange = { a = { ID = 1, Job = 0, CostId1 = 1, Num1 = 1, CostId2 = 0, Num2 = 0 } }
        push('EquipExchangeTable', all)
        push('EquipExchangeTable', refuse())
    )");
    EXPECT_EQ(Player().mActivityTableDatas.size(), known);
    // This table is valid and replaces the old one completely, with data for exchange 2 only. It
    // costs 100 of item 4, more than the player has, so the number is shown in red. Of the three
    // equipment ids two are usable, so they fill two cells and the third stays hidden.
    Run(R"(push('EquipExchangeTable', { code = 0, EquipChange = { a = {
            ID = 2, Job = 0, CostId1 = 4, Num1 = 100, CostId2 = 0, Num2 = 0, Limit = 1,
            EquipIdList = { 20101, 0, 20103 }, NewEquipIdList = { { 20501 } } } } }))");
    EXPECT_THAT(OnPage(), Contains("<color=#FF2D2DFF>100</color>"));
    EXPECT_TRUE(t.Find<Node>("UI_WonderfulActivityEquipExchangeItem", "mItemsMat[1]", 1)->Active());
    EXPECT_FALSE(t.Find<Node>("UI_WonderfulActivityEquipExchangeItem", "mItemsMat[2]", 1)->Active())
        << "an item id of 0 should be ignored";
    // Row 0 is exchange 1, which the new table no longer contains.
    EXPECT_FALSE(t.Find<Node>("UI_WonderfulActivityEquipExchangeItem", "mItemsMat[0]", 0)->Active())
        << "an exchange without data should show no items";
}
