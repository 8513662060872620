/*
 * Runs a LoopList against rows made by the fixture and checks which rows exist, what they show and
 * where they lie. Init hands the list a function that ends in Fill; the list calls it with an
 * index, and Fill logs the index, takes a row from NewRow and writes the index into its text. Seen
 * then reads the rows back as one string, so a single comparison covers order, content and
 * position. The other helpers count created rows and logged fills, which shows whether rows are
 * reused or refilled. A few tests pass their own fill function or use InitCells for grids instead.
 */
#include "platform/ui/LoopList.h"

#include <gtest/gtest.h>

#include "platform/ui/Layout.h"
#include "platform/ui/Text.h"
#include "support/Test.h"

namespace {
// Stands for one item of a grid. The fill functions overwrite value with the item's index, so a
// cell that still holds -1 was not filled.
struct Cell : Component {
    FIELDS(Cell, Component)
    int value = -1;
};

// A list with a height of 400 units. Its rows have 100 units, and if `mixed` is set, every tenth is a headline of 40.
struct LoopListTest : PlayerTest {
    LoopListTest() {
        Ref<Node> node = Node::Make("list", MakeScreen());
        list = node->Add<LoopList>();
        list->layout().size = {300, 400};
        // The templates capture this because MakeRow counts in the fixture's made. They run when
        // the list needs a new row, not when it reuses one.
        list->AddRowTemplate("row", [this](const Ref<Node>& parent) { return MakeRow(parent, "row", 100); });
        list->AddRowTemplate("head", [this](const Ref<Node>& parent) { return MakeRow(parent, "head", 40); });
        list->AddRowTemplate("cells", [this](const Ref<Node>& parent) {
            Ref<Node> row = MakeRow(parent, "cells", 100);
            // Three cells match the three columns that the grid test asks for.
            for (int i = 0; i < 3; ++i) Node::Make("cell", row)->Add<Cell>();
            return row;
        });
    }

    static Ref<Node> MakeScreen() {
        Ref<Node> screen = Node::Make("screen");
        screen->Add<Layout>()->size = {1920, 1080};
        return screen;
    }

    // Each row gets a Text, because Fill requests rows by that component and Seen reads the index
    // back from it.
    Ref<Node> MakeRow(const Ref<Node>& parent, const char* name, float height) {
        Ref<Node> row = Node::Make(name, parent);
        row->GetLayout()->size = {300, height};
        row->Add<Text>();
        ++made;
        return row;
    }

    // Logs the index before anything else, so an index that yields no row is still found in bound.
    Ref<Component> Fill(LoopList& from, int index) {
        bound += std::to_string(index) + " ";
        // An empty reference tells the list that this index has no row.
        if (index == gap) return {};
        // With mixed set, indexes 0, 10, 20 and so on use the template of 40 units, the others the
        // one of 100. SetUp is passed along for rows that are new; the first test checks that
        // reuse does not call it again.
        Ref<Text> row = from.NewRow<Text>(mixed && index % 10 == 0 ? "head" : "row", {owner, &Owner::SetUp});
        row->text = std::to_string(index);
        return row;
    }

    void Init(int count, int first = 0) {
        list->Init(count, {&*owner, [this](LoopList& from, int index) { return Fill(from, index); }}, first);
    }

    // Returns the visible rows from top to bottom with the distance of their upper edges from that of the list: "0@0 1@100".
    std::string Seen() const {
        std::string seen;
        for (const Ref<ListRow>& row : list->Rows()) {
            Layout& place = row->layout();
            // Adds up the offsets of the content and of the row to get the row's upper edge
            // relative to the list. As y grows upwards, edge - top is the distance downwards: an
            // edge at 200 and a top at 100 give 100, and a row partly scrolled out above gives a
            // negative number.
            float top = list->content->PivotPosition().y + place.PivotPosition().y + place.Area().Top();
            float edge = list->layout().Area().Top();
            // Rounding comes before the cast, which would otherwise turn 99.99 into 99.
            seen += row->node().Get<Text>()->text + "@" + std::to_string(static_cast<int>(std::lround(edge - top))) + " ";
            EXPECT_TRUE(row->node().Active());
        }
        return seen;
    }

    struct Owner : Component {
        int setUps = 0;

        void SetUp(Text&) { ++setUps; }
    };

    // Returns the log and empties it in one step, so that the next check sees only later fills.
    std::string Bound() { return std::exchange(bound, ""); }

    Ref<Owner> owner = Node::Make("owner")->Add<Owner>();
    Ref<LoopList> list;
    std::string bound;  // the indexes of the filled rows, since the last call of Bound()
    int made = 0;  // number of created rows
    int gap = -1;  // index for which no row is created
    bool mixed = false;  // whether there are headlines
};

// Binding the reference uses Registered<Cell>::info, which makes the compiler instantiate that
// static member, although the reference itself is not read.
[[maybe_unused]] const ClassInfo& g_cell = Registered<Cell>::info;
}  // namespace

TEST_F(LoopListTest, CreatesOnlyVisibleRowsAndReusesThem) {
    Init(10000);
    EXPECT_EQ(Seen(), "0@0 1@100 2@200 3@300 ");
    // The content is 1,000,000 units high, so the scrollable part is 999,600 and a step of 0.0005
    // moves about 500 units. That is more than the 400 in view, so each step needs entirely
    // different rows.
    for (int i = 0; i < 200; ++i) {
        list->SetPosition({0, list->Position().y - 0.0005F});
        t.Step();
    }
    list->MoveTo(9999);
    EXPECT_EQ(Seen(), "9996@0 9997@100 9998@200 9999@300 ");
    // A view of 400 units can touch at most five rows of 100, when the first and the last are cut.
    // The limit leaves room for one spare row.
    EXPECT_LE(made, 6);
    EXPECT_EQ(owner->setUps, made);
}

TEST_F(LoopListTest, StacksRowsOfDifferentHeights) {
    mixed = true;
    Init(100);
    // The headline takes 40 units, so row 1 starts at 40 and the rest follow in steps of 100. Row
    // 4 starts at 340 and is cut by the lower edge at 400.
    EXPECT_EQ(Seen(), "0@0 1@40 2@140 3@240 4@340 ");
    list->MoveTo(50);
    EXPECT_EQ(Seen(), "50@0 51@40 52@140 53@240 54@340 ");
    // Row 99 cannot be moved to the top, since the list stops where the last row touches the lower
    // edge.
    list->MoveTo(99);
    EXPECT_EQ(Seen(), "96@0 97@100 98@200 99@300 ");
}

TEST_F(LoopListTest, ScrollingBackToNewRowsDoesNotMakeTheListJump) {
    mixed = true;
    Init(100, 51);
    EXPECT_EQ(Seen(), "51@0 52@100 53@200 54@300 ");
    // The position is a share of the scrollable height, content minus view, with larger values
    // further up. Dividing 10 by that height therefore scrolls up by 10 units.
    list->SetPosition({0, list->Position().y + 10 / (list->content->Height() - 400)});
    // Row 50 is a headline that had not been built before. Row 51 has to land at 10 whatever
    // height the list had assumed for row 50, whose real 40 units then put it at 10 - 40 = -30.
    EXPECT_EQ(Seen(), "50@-30 51@10 52@110 53@210 54@310 ");
}

TEST_F(LoopListTest, SettingTheCountRefillsVisibleRowsInPlace) {
    Init(50, 20);
    // Drops the fills of Init, so that the next check sees only those of SetCount.
    Bound();
    list->SetCount(50);
    // An unchanged count still refills the rows in view, because the data behind them may have
    // changed.
    EXPECT_EQ(Bound(), "20 21 22 23 ");
    list->SetCount(60);
    EXPECT_EQ(Seen(), "20@0 21@100 22@200 23@300 ");
    // Row 20 no longer exists, so the list moves up to its new end. With two rows, which are
    // shorter than the view, it starts at the top again.
    list->SetCount(10);
    EXPECT_EQ(Seen(), "6@0 7@100 8@200 9@300 ");
    list->SetCount(2);
    EXPECT_EQ(Seen(), "0@0 1@100 ");
    list->SetCount(0);
    EXPECT_EQ(Seen(), "");
    // A first index beyond the end is limited to the last full view, rows 46 to 49.
    list->SetCount(50, 1000);
    EXPECT_EQ(Seen(), "46@0 47@100 48@200 49@300 ");
    Bound();
    list->Refresh();
    EXPECT_EQ(Bound(), "46 47 48 49 ");
}

TEST_F(LoopListTest, CallsBeforeInitHaveNoEffect) {
    list->SetCount(5);
    list->MoveTo(3);
    list->Refresh();
    EXPECT_EQ(Bound(), "");
    // An empty list has to accept indexes out of range, too.
    Init(0, -1);
    list->MoveTo(-1);
    EXPECT_EQ(Seen(), "");
    Init(3);
    EXPECT_EQ(Seen(), "0@0 1@100 2@200 ");
}

TEST_F(LoopListTest, ImpossibleCountIsRefusedAndTheListStaysUsable) {
    EXPECT_THROW(Init(std::numeric_limits<int>::max()), std::length_error);
    // The step lets a frame pass over the list after the refused Init.
    t.Step();
    Init(3);
    EXPECT_THROW(list->SetCount(std::numeric_limits<int>::max()), std::length_error);
    // The refused count must leave the former three rows in place.
    EXPECT_EQ(Seen(), "0@0 1@100 2@200 ");
    list->SetCount(2);
    EXPECT_EQ(Seen(), "0@0 1@100 ");
}

TEST_F(LoopListTest, MissingRowLeavesAGapInTheList) {
    gap = 1;
    Init(10);
    // Row 2 stays at 200, so the index without a row still takes up 100 units.
    EXPECT_EQ(Seen(), "0@0 2@200 3@300 ");
    EXPECT_FALSE(list->Row(1));
    gap = -1;
    list->Refresh();
    EXPECT_EQ(Seen(), "0@0 1@100 2@200 3@300 ");
}

TEST_F(LoopListTest, GrowingRowPushesTheFollowingOnesDown) {
    Init(10);
    list->Row(1)->layout().SetHeight(150);
    // The list takes over the new height in the next frame. Row 1 then ends at 100 + 150 = 250,
    // where row 2 begins.
    t.Step();
    EXPECT_EQ(Seen(), "0@0 1@100 2@250 3@350 ");
}

TEST_F(LoopListTest, HiddenListCreatesItsRowsAtOnce) {
    // Records whether Awake has run by the time the fill function gets the row.
    struct Sleeper : Component {
        bool awake = false;

        void Awake() override { awake = true; }
    };

    list->SetActive(false);
    Init(3);
    // There is no step before this check, so the rows must be created within Init even though the
    // list is inactive.
    EXPECT_EQ(Seen(), "0@0 1@100 2@200 ");
    Ref<Node> hidden = Node::Make("hidden", MakeScreen());
    hidden->SetActive(false);
    Ref<LoopList> other = Node::Make("list", hidden)->Add<LoopList>();
    other->layout().size = {300, 400};
    other->AddRowTemplate("row", [](const Ref<Node>& parent) {
        Ref<Node> row = Node::Make("row", parent);
        row->Add<Sleeper>();
        return row;
    });
    other->Init(2, {&*owner, [](LoopList& from, int) {
                        Ref<Sleeper> row = from.NewRow<Sleeper>("row");
                        // A fill function works with the row at once, so the component must be
                        // awake even below a hidden node.
                        EXPECT_TRUE(row->awake);
                        return Ref<Component>(row);
                    }});
    EXPECT_EQ(other->Rows().size(), 2U);
}

TEST_F(LoopListTest, GridHidesCellsPastTheLastItem) {
    std::string filled;
    list->InitCells<Cell>(8, 3, "cells", {&*owner, [&](Cell& cell, int i) {
                                              cell.value = i;
                                              filled += std::to_string(i) + " ";
                                          }});
    EXPECT_EQ(filled, "0 1 2 3 4 5 6 7 ");
    // Eight items in rows of three leave items 6 and 7 for row 2. The template's third cell has no
    // item and must not be found.
    std::vector<Ref<Cell>> last = list->Row(2)->node().Below<Cell>();
    ASSERT_EQ(last.size(), 2U);
    EXPECT_EQ(last[1]->value, 7);
    // Count and index are meant in items, not rows: 300 items make 100 rows, and item 150 is the
    // first cell of row 50.
    list->SetCount(300);
    list->MoveTo(150);
    EXPECT_EQ(list->Rows().front()->node().Below<Cell>().front()->value, 150);
}

TEST_F(LoopListTest, RowsWithoutATemplateAreGenerated) {
    // No template has this name, so the list has to build the rows and their two cells itself.
    // Five items give three rows, and row 1 holds items 2 and 3.
    list->InitCells<Cell>(5, 2, "unknown", {&*owner, [](Cell& cell, int i) { cell.value = i; }});
    ASSERT_EQ(list->Rows().size(), 3U);
    std::vector<Ref<Cell>> cells = list->Row(1)->node().Below<Cell>();
    ASSERT_EQ(cells.size(), 2U);
    EXPECT_EQ(cells[1]->value, 3);
    // The cells must lie side by side; two columns in a width of 300 have up to 150 units each.
    EXPECT_GT(cells[1]->layout().PivotPosition().x, cells[0]->layout().PivotPosition().x + 100);
}

TEST_F(LoopListTest, FillFunctionMayChangeTheCount) {
    list->Init(20, {&*owner, [&](LoopList& from, int i) {
                        // SetCount fills the visible rows again while the outer fill is still
                        // running. The check of Count() keeps index 2 from calling it a second
                        // time, which would recurse.
                        if (i == 2 && from.Count() == 20) from.SetCount(3);
                        Ref<Text> row = from.NewRow<Text>("row");
                        row->text = std::to_string(i);
                        return Ref<Component>(row);
                    }});
    t.Step();
    EXPECT_EQ(Seen(), "0@0 1@100 2@200 ");
}
