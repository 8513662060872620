/*
 * Checks small UI components and one message handler by what they leave in the scene or in static
 * containers. The UI tests build nodes, let time or frames pass through t, and then read texts,
 * positions and children, because the components do their work while frames run. The message test
 * needs no scene: it calls Execute directly and inspects the static members that the calls share.
 */
#include "features/devtools/TestComponents.h"

#include "core/json/JsonExt.h"
#include "features/devtools/TestMsg.h"
#include "platform/assets/Template.h"
#include "platform/render/Camera.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Controls.h"
#include "platform/ui/LoopList.h"
#include "support/CityTest.h"

namespace {
struct TestComponentsTest : CityTest {
    // Keeps the parsed template in files for the life of the fixture, as the caller receives only
    // the node made from it.
    Ref<Node> Make(const std::string& json) {
        files.push_back(Template::Read("Test", json));
        return files.back()->Make(UIManager::GetInstance()->m_transGuid);
    }

    std::vector<Owned<Template>> files;
};
}  // namespace

TEST_F(TestComponentsTest, WindowShowsTheSelectedCountdown) {
    Make(R"({ "TestTimerWith2UI": {}, "children": [
        { "field": "mChildWin", "at": [0, 300], "children": [{ "field": "page2Time" }, { "field": "clostBtn" }] },
        { "field": "timeBtn2" }
    ] })");
    auto textOf = [&](const char* field) { return t.Find<Text>("TestTimerWith2UI", field)->text; };
    t.Run(0.5);
    EXPECT_FALSE(t.Find<Node>("TestTimerWith2UI", "mChildWin")->Active());
    Press("TestTimerWith2UI", "timeBtn2");
    t.Run(3);
    EXPECT_TRUE(t.Find<Node>("TestTimerWith2UI", "mChildWin")->Active());
    EXPECT_EQ(textOf("page2Time"), textOf("timer2"));
    // Comparing only the tens of the seconds leaves room for frame timing: any value from 40 to 49
    // seconds passes here, and 1:30 to 1:39 below.
    EXPECT_TRUE(textOf("timer2").starts_with("00:00:4")) << textOf("timer2");
    EXPECT_TRUE(textOf("timer1").starts_with("00:01:3")) << textOf("timer1");
}

TEST_F(TestComponentsTest, RowsShowTheirIndex) {
    Ref<Node> node = Make(R"({ "size": [300, 400], "LoopList": {}, "rows": [
        { "name": "Row", "size": [300, 90], "TestChatItem": {}, "children": [
            { "name": "HeadBackground", "children": [
                { "name": "LevelBackground", "children": [{ "name": "Level", "Text": "?" }] }
            ] }
        ] }
    ] })");
    auto list = node->Get<LoopList>();
    // The callback ignores the index it is given, so the expected 0, 1 and 2 have to be filled in
    // by the row component in place of the template's "?".
    list->Init(3, {list, [](LoopList& rows, int) -> Ref<Component> { return rows.NewRow<TestChatItem>("Row"); }});
    t.Step(2);
    EXPECT_EQ(t.Texts(node), (std::vector<std::string>{"0", "1", "2"}));
}

TEST_F(PlayerTest, TestHealthBarFollowsItsTarget) {
    Ref<Node> eye = Node::Make("eye");
    Ref<Node> owner = Node::Make("owner");
    Ref<Node> canvas = Node::Make("canvas");
    eye->SetPos({0, 0, -10});
    eye->Add<Camera>()->main = true;
    canvas->Add<Canvas>();
    Ref<Node> bar = Node::Make("bar", canvas);
    Ref<Slider> slider = bar->Add<Slider>();
    Ref<TestHP> hp = bar->Add<TestHP>();
    hp->maxValue = 100;
    hp->offsetPos = {0, 50};
    hp->target = owner;
    owner->SetPos({2, 1, 0});
    t.Step(2);
    EXPECT_EQ(slider->Value(), 1);
    const Vec2 expected = Vec2(Camera::Main()->ToScreen(owner->Pos())) + Vec2(0, 50);
    EXPECT_NEAR(glm::distance(Vec2(bar->Pos()), expected), 0, 1);
}

TEST_F(PlayerTest, KeyTAddsAnObject) {
    Ref<Node> root = Node::Make("root");
    Ref<Node> original = Node::Make("original");
    original->SetPos({5, 5, 5});
    root->Add<TestAddObj>()->m_obj = original;
    t.Key(Keys::T);
    t.Step(2);
    ASSERT_EQ(root->Count(), 1);
    EXPECT_EQ(root->Child(0)->LocalPos(), Vec3(0));
}

TEST(TestMsg, LastEntryOfEachIdIsKept) {
    TestMsg message;
    JsonDoc body = JsonExt::Parse(R"({
        "t1": [{ "tid": 1, "name": "a" }, { "tid": 2, "name": "b" }],
        "t2": { "x": { "gid": 7, "count": 1 }, "y": { "gid": 7, "count": 2 }, "z": { "gid": 8, "count": 3 } }
    })");
    // The second run must replace the first result: appending would leave four entries in m_list
    // instead of two.
    for (int i = 0; i < 2; ++i) message.Execute(body);
    ASSERT_EQ(TestMsg::m_list.size(), 2U);
    EXPECT_EQ(TestMsg::m_list[1]->m_name, "b");
    ASSERT_EQ(TestMsg::m_dic.size(), 2U);
    // The gid 7 occurs twice, with the counts 1 and 2, and the later entry wins.
    EXPECT_EQ(TestMsg::m_dic[7]->m_count, 2);
    JsonDoc broken = JsonExt::Parse(R"({"t1":[],"t2":{"x":{"gid":9}}})");
    // The empty t1 would clear m_list if it were applied before the incomplete entry of t2 is
    // noticed.
    EXPECT_ANY_THROW(message.Execute(broken));
    EXPECT_EQ(TestMsg::m_list.size(), 2U) << "a broken message should change nothing";
}
