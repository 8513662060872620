/*
 * Checks that a lookup by names joined with "|" follows the order of the list, not that of the
 * names.
 */
#include "battle/actor/BindPoints.h"

#include <gtest/gtest.h>

TEST(BindPoints, AreFoundByTheirOrderInTheModel) {
    Ref<Node> root = Node::Make("root");
    Ref<Node> a = Node::Make("a", root);
    Ref<Node> b = Node::Make("b", root);
    using Place = BindBoxAndPoint;
    BindBoxAndPointList list{{{"Head", Place::Box, a}, {"A", Place::Point, {}}, {"A", Place::Point, a}, {"B", Place::Point, b}},
                             root};
    EXPECT_EQ(list.FindFirstBindPointByName("Root"), root);
    // The first "A" has no node and is passed over; the next one comes before "B" in the list.
    EXPECT_EQ(list.FindFirstBindPointByName("B|A"), a);
    // "Head" is listed as a box, not as a point.
    EXPECT_EQ(list.FindFirstBindPointByName("Head"), Ref<Node>());
    EXPECT_EQ(list.FindBindPointsByName("B|A"), (std::vector<Ref<Node>>{a, b}));
    root->Destroy();
}
