/*
 * Drives UI controls in a small scene, partly by calling them directly and partly by feeding input
 * that reaches them through the event system. The fixture builds a screen with a canvas and a
 * window, and Make puts a new control into whatever node window refers to at that moment. Handlers
 * append to one shared log, which Log returns and empties, so a check sees only what happened
 * since the last one. Fed input takes effect in a step, and {960, 540} is the middle of the
 * screen, where new controls lie.
 */
#include "platform/ui/Controls.h"

#include <gtest/gtest.h>

#include "platform/render/Camera.h"
#include "platform/ui/EventSystem.h"
#include "support/Test.h"

namespace {
struct ControlsTest : PlayerTest {
    template <class T>
    Ref<T> Make(const std::string& name) {
        Ref<Node> node = Node::Make(name, window);
        node->GetLayout()->size = {200, 40};
        return node->Add<T>();
    }

    Ref<Toggle> MakeTab(const std::string& name) {
        Ref<Toggle> tab = Make<Toggle>(name);
        tab->group = "tabs";
        tab->onChange.Subscribe(&*tab, [this](bool on, Toggle& t) { log += t.node().name + (on ? "+ " : "- "); });
        return tab;
    }

    std::string Log() { return std::exchange(log, ""); }

    static Ref<Node> MakeScreen() {
        Ref<Node> screen = Node::Make("screen");
        screen->Add<Canvas>();
        return screen;
    }

    // screen has to stay in front of window, which takes it as parent: members are initialised in
    // the order of their declaration.
    Ref<Node> screen = MakeScreen(), window = Node::Make("window", screen);
    std::string log;
};
}  // namespace

TEST_F(ControlsTest, ToggleGroupSwitchesTheOldTabOffFirst) {
    Ref<Toggle> a = MakeTab("a"), b = MakeTab("b");
    a->SetOn(true);
    a->SetOn(true);
    EXPECT_EQ(Log(), "a+ ");
    b->Press();
    EXPECT_EQ(Log(), "a- b+ ");
    // A group keeps one tab on, so pressing the active tab does nothing until canClear allows it
    // to be turned off.
    b->Press();
    EXPECT_EQ(Log(), "");
    b->canClear = true;
    b->Press();
    EXPECT_EQ(Log(), "b- ");
    a->interactable = false;
    a->Press();
    EXPECT_EQ(Log(), "");
}

TEST_F(ControlsTest, ToggleGroupsOfDifferentWindowsAreIndependent) {
    Ref<Toggle> a = MakeTab("a");
    window = Node::Make("other", screen);
    Ref<Toggle> b = MakeTab("b");
    a->SetOn(true);
    b->SetOn(true);
    EXPECT_EQ(Log(), "a+ b+ ");
}

TEST_F(ControlsTest, InputFieldReportsOnlyRealChanges) {
    Ref<InputField> field = Make<InputField>("field");
    field->onChange.Subscribe(&*field, [this](const std::string& text) { log += text + "|"; });
    field->SetValue("ab");
    field->SetValue("ab");
    field->limit = 3;
    // The whole string causes one report. The backspace leaves "a", two characters fill the limit
    // of 3 and the last one is dropped. The limit counts characters, not bytes, of which each of
    // these takes three.
    field->Type("\b英雄雄\n");
    EXPECT_EQ(Log(), "ab|a英雄|");
    field->kind = InputField::Password;
    t.Step();
    EXPECT_EQ(field->label->text, "***");
    field->kind = InputField::Number;
    field->SetValue("x1-2");
    EXPECT_EQ(Log(), "1-2|");
}

TEST_F(ControlsTest, SliderValueIsClampedToItsRange) {
    Ref<Slider> slider = Make<Slider>("slider");
    slider->max = 10;
    // NaN follows 5, so the case fails both if NaN is stored and if the old value is kept.
    const std::pair<float, float> cases[] = {{4, 4}, {11, 10}, {-1, 0}, {5, 5}, {std::nanf(""), 0}};
    for (auto [set, kept] : cases) {
        slider->SetValue(set);
        EXPECT_EQ(slider->Value(), kept) << set;
    }
}

TEST_F(ControlsTest, ImageShowsTheSpriteRequestedLast) {
    auto first = MakeOwned<Sprite>(), second = MakeOwned<Sprite>();
    Ref<Image> image = Make<Image>("image");
    // Only the result of the latest request counts. Here two finishes first, and the late result
    // of one must not replace it.
    int one = image->Request(), two = image->Request();
    Vertices drawn;
    image->Draw(drawn);
    EXPECT_TRUE(drawn.all.empty()) << "nothing should be drawn while the image is loading";
    image->OnLoaded(two, second);
    image->OnLoaded(one, first);
    EXPECT_EQ(image->sprite, Ref<Sprite>(second));
    int three = image->Request();
    // Setting a sprite directly, even an empty one, also voids the pending request.
    image->SetSprite({});
    image->OnLoaded(three, first);
    EXPECT_FALSE(image->sprite);
}

TEST_F(ControlsTest, DisabledParentGroupDisablesItsButtons) {
    Ref<Button> button = Make<Button>("button");
    button->onClick.Subscribe(&*button, [this] { log += "click "; });
    Ref<GroupAlpha> group = window->Add<GroupAlpha>();
    group->interactable = false;
    button->Press();
    EXPECT_EQ(Log(), "");
    group->interactable = true;
    button->Press();
    EXPECT_EQ(Log(), "click ");
}

TEST_F(ControlsTest, ElementsAreNotifiedOfSizeAndGroupChanges) {
    struct Listener : Component {
        std::string* log;

        void OnNotice(Notice notice, const Args&) override {
            if (notice == Notice::RectTransformDimensionsChange) *log += "size ";
            if (notice == Notice::CanvasGroupChanged) *log += "group ";
        }
    };

    Ref<Node> element = Node::Make("element", window);
    // The anchor ties the element's width to the window's, so widening the window resizes the
    // element too.
    element->GetLayout()->anchorMax = {1, .5F};
    element->Add<Listener>()->log = &log;
    Ref<GroupAlpha> group = window->Add<GroupAlpha>();
    t.Step(2);
    EXPECT_EQ(Log(), "");
    window->GetLayout()->SetWidth(500);
    t.Step(2);
    EXPECT_EQ(Log(), "size ");
    group->alpha = 0.5F;
    t.Step(2);
    EXPECT_EQ(Log(), "group ");
}

TEST_F(ControlsTest, AFlowPlacesItsActiveChildrenInLines) {
    Ref<Flow> flow = Make<Flow>("flow");
    flow->layout().size = {220, 100};
    // The width of 220 holds two cells of 100 and a gap of 20. Child 1 is inactive and takes no
    // cell, so 0 and 2 share the first line and 3 starts the second. Measured from the centre, the
    // left x is -110 + 50 = -60, the first y is 50 - 15 = 35 and the second is 35 - 35 = 0. The
    // height is 30 + 5 + 30 = 65.
    flow->cell = {100, 30};
    flow->gap = {20, 5};
    for (int i = 0; i < 4; ++i) Node::Make(std::to_string(i), Ref<Node>(flow->node()));
    flow->node().Child(1)->SetActive(false);
    t.Step();
    auto place = [&](int i) { return flow->node().Child(i)->GetLayout()->PivotPosition(); };
    EXPECT_EQ(place(0), Vec2(-60, 35));
    EXPECT_EQ(place(2), Vec2(60, 35));
    EXPECT_EQ(place(3), Vec2(-60, 0));
    EXPECT_EQ(flow->ContentHeight(), 65);
}

TEST_F(ControlsTest, ListPulledPastItsEndSpringsBack) {
    Ref<ScrollView> view = Make<ScrollView>("view");
    view->layout().size = {200, 400};
    view->content->size = {200, 1000};
    view->SetPosition({0, 1});
    PointerData finger;
    finger.at = {960, 500};
    view->OnBeginDrag(finger);
    finger.at.y -= 100;
    view->OnDrag(finger);
    t.Step();
    EXPECT_GT(view->Position().y, 1);
    EXPECT_TRUE(view->Dragging());
    view->OnEndDrag(finger);
    t.Run(2);
    EXPECT_EQ(view->Position().y, 1);
}

TEST_F(ControlsTest, ListScrollsWhenDraggedBetweenItsRows) {
    Ref<Button> back = Make<Button>("back");
    back->node().Add<Image>();
    back->onClick.Subscribe(&*back, [this] { log += "back "; });
    Ref<ScrollView> view = Make<ScrollView>("view");
    view->layout().size = back->layout().size = {200, 400};
    view->content->size = {200, 1000};
    view->SetPosition({0, 1});
    t.Step();
    // The content is 1000 high in a view of 400, so 600 units can scroll. The wheel moves 60 of
    // them, 0.1 of the range.
    Input::FeedScroll({960, 540}, {0, -1});
    t.Step();
    EXPECT_NEAR(view->Position().y, 0.9F, 0.001F);
    t.Press({960, 540});
    for (float y : {560.0F, 620.0F}) t.Move({960, y});  // the first move begins the drag
    // Only the 60 units from 560 to 620 scroll the list, which is another 60 / 600 = 0.1.
    EXPECT_NEAR(view->Position().y, 0.8F, 0.001F);
    t.Release();
    EXPECT_EQ(Log(), "");
    t.Press({960, 540});
    t.Release();
    EXPECT_EQ(Log(), "back ");  // a click between the list's rows goes to the button behind it
}

TEST_F(ControlsTest, MouseWheelScrollsTheListInItsDirection) {
    Ref<ScrollView> view = Make<ScrollView>("view");
    view->layout().size = {400, 400};
    view->content->size = {1000, 1000};
    struct Case {
        bool vertical;
        Vec2 wheel, moved;
    };

    // The content is larger than the view both ways and each case starts in the middle, so a
    // movement along the wrong axis would show. A vertical list ignores the sideways wheel, while
    // a horizontal one also takes the vertical wheel, where -1 moves it to the right.
    for (const Case& c : std::initializer_list<Case>{{true, {0, -1}, {0, -0.1F}},
                                                     {true, {1, 0}, {0, 0}},
                                                     {false, {1, 0}, {0.1F, 0}},
                                                     {false, {-1, 0}, {-0.1F, 0}},
                                                     {false, {0, -1}, {0.1F, 0}}}) {
        view->vertical = c.vertical;
        view->SetPosition({0.5F, 0.5F});
        Input::FeedScroll({960, 540}, c.wheel);
        t.Step();
        EXPECT_LT(glm::distance(view->Position(), Vec2(0.5F) + c.moved), 0.001F) << c.vertical << c.wheel.x << c.wheel.y;
    }
}

TEST_F(ControlsTest, SwipeOverButtonsScrollsTheListWithMomentum) {
    Ref<LoopList> list = Make<LoopList>("list");
    list->node().Add<Image>();
    list->layout().size = {400, 400};
    list->AddRowTemplate("row", [](const Ref<Node>& parent) {
        Ref<Node> row = Node::Make("row", parent);
        row->GetLayout()->size = {400, 100};
        return row;
    });
    list->Init(100, {&*list, [this](LoopList& from, int i) {
                         Ref<Button> row = from.NewRow<Button>("row");
                         row->node().GetOrAdd<Image>();
                         // A row may come with the handler of an earlier index. Without Clear, a
                         // click on it would log both numbers.
                         row->onClick.Clear();
                         row->onClick.Subscribe(&*row, [this, i] { log += std::to_string(i) + " "; });
                         return row;
                     }});
    t.Step();
    // The list is 400 high around 540, so its top is at 740 and 580 lies 160 below that, in row 1.
    t.Press({960, 580});
    t.Release();
    EXPECT_EQ(Log(), "1 ");
    t.Press({960, 580});
    for (float y : {600.0F, 640.0F, 680.0F}) t.Move({960, y});
    // Row 1 starts with its centre at 590, 50 above the middle of the list. The move to 600 begins
    // the drag, and the next two carry the content up by 80.
    EXPECT_NEAR(list->Row(1)->layout().PivotPosition().y + list->content->PivotPosition().y, 50 + 80, 1);
    t.Release();
    t.Run(3);
    EXPECT_EQ(Log(), "");
    // The finger moved the list by less than one row, so a first row beyond 2 shows that it kept
    // moving after the release.
    EXPECT_GT(list->Rows().front()->index, 2);
    EXPECT_LE(list->Position().y, 1);
}

TEST_F(ControlsTest, TypedTextGoesToTheFieldThatWasPressed) {
    Ref<InputField> field = Make<InputField>("field"), other = Make<InputField>("other");
    for (const Ref<InputField>& f : {field, other}) {
        f->node().Add<Image>();
        f->onEnd.Subscribe(&*f, [this](const std::string& text) { log += "end " + text + " "; });
    }
    other->layout().at = {0, 200};
    t.Type(field, "abc");
    // Pressing other ends the input of field, and the newline ends that of other, so onEnd fires
    // once for each.
    t.Type(other, "x\n");
    EXPECT_EQ(field->Value(), "abc");
    EXPECT_EQ(other->Value(), "x");
    EXPECT_EQ(Log(), "end abc end x ");
}

TEST_F(ControlsTest, OnlyDigitsReplaceTheValueOfANumberField) {
    Ref<InputField> field = Make<InputField>("field");
    field->node().Add<Image>();
    field->kind = InputField::Number;
    field->SetValue("9");
    // Each round starts with the value that the last one left. The click lets new digits replace
    // the whole value, so 9 becomes 12 and 12 becomes 3, while a letter or a tab changes nothing.
    for (auto [typed, left] : {std::pair("a", "9"), {"\t", "9"}, {"12", "12"}, {"3", "3"}, {"\b", ""}}) {  // after a click
        t.Type(field, typed);
        EXPECT_EQ(field->Value(), left) << typed;
    }
}

TEST_F(ControlsTest, InputFieldSupportsCaretSelectionAndClipboard) {
    Ref<InputField> field = Make<InputField>("field"), next = Make<InputField>("next");
    for (const Ref<InputField>& f : {field, next}) f->node().Add<Image>();
    next->layout().at = {0, 200};
    field->limit = 8;
    // This handler captures the fixture but is stored outside it, so the test resets it at the
    // end. Otherwise a later copy would call into a destroyed object.
    Input::copy = [this](const std::string& text) { log += text; };
    auto type = [this](const std::string& typed) {
        Input::FeedText(typed);
        t.Step();
    };
    t.Type(field, "wrold");
    // Three steps to the left put the caret after "wr". Backspace removes the r, Right passes the
    // o and the r goes in, which gives "world". Home and Delete then make room for the W.
    type({Edit::Left, Edit::Left, Edit::Left, '\b', Edit::Right, 'r', Edit::Home, Edit::Delete, 'W', Edit::End, '!'});
    EXPECT_EQ(field->Value(), "World!");
    // Cut takes the selected "Wo". The remaining "rld!" has room for four more characters under
    // the limit of 8, so the e is dropped.
    type({Edit::Home, Edit::ExtendSelection, Edit::Right, Edit::ExtendSelection, Edit::Right, Edit::Cut, Edit::End, 'a', 'b', 'c',
          'd', 'e'});
    EXPECT_EQ(field->Value(), "rld!abcd");
    EXPECT_EQ(Log(), "Wo");
    // The press falls behind the last character, so the drag selects all eight. Copy logs them,
    // and x then replaces them.
    t.Press({960, 540 + 5});
    t.Move({860, 540});  // to the start of the text
    t.Release();
    type({Edit::Copy, 'x'});
    EXPECT_EQ(Log() + field->Value(), "rld!abcdx");
    t.Key(Keys::Tab);
    type("y");
    EXPECT_EQ(next->Value(), "y");
    Input::copy = {};
}

TEST_F(ControlsTest, ClickPlacesTheCaretInWrappedTextWithoutSpaces) {
    Ref<InputField> field = Make<InputField>("field");
    field->node().Add<Image>();
    field->layout().size = {137, 200};  // five characters per line
    t.Type(field, "英雄召唤竞技场公会战宠");
    // The eleven characters wrap into lines of 5, 5 and 1. The click hits the middle line behind
    // its second character, so the new one goes in after 5 + 2 = 7 characters.
    t.Press({948, 540});
    t.Release();
    Input::FeedText("物");
    t.Step();
    EXPECT_EQ(field->Value(), "英雄召唤竞技场物公会战宠");
}

TEST_F(ControlsTest, InputFieldScrollsToTheCaretOnOneLine) {
    Ref<InputField> field = Make<InputField>("field");
    field->node().Add<Image>();
    Ref<Node> caret = field->label->node().Child(0);
    EXPECT_FALSE(caret->Active());
    t.Type(field, "ab");
    EXPECT_TRUE(caret->Active());
    float before = caret->Pos().x;
    t.Type(field, "c");
    EXPECT_GT(caret->Pos().x, before);
    t.Type(field, " and much more than the field has room for");
    // While the field has the input, the end with the caret stays visible. The newline below ends
    // the input and brings the beginning back.
    EXPECT_EQ(field->label->Lines()->lines.size(), 1U);
    EXPECT_TRUE(field->label->text.ends_with("room for"));
    t.Type(field, "\n");
    EXPECT_FALSE(caret->Active());
    EXPECT_TRUE(field->label->text.starts_with("abc and"));
    t.Press({868, 540});  // in front of the first visible character
    t.Release();
    Input::FeedText("=");
    t.Step();
    EXPECT_EQ(field->Value(), "=abc and much more than the field has room for");
}

TEST_F(ControlsTest, ADropdownListsItsOptionsUntilOneIsChosen) {
    Ref<Dropdown> dropdown = Make<Dropdown>("dropdown");
    dropdown->node().Add<Image>();
    dropdown->options = {"low", "middle", "high"};
    dropdown->onChange.Subscribe(&*dropdown, [this](int i) { log += std::to_string(i) + " "; });
    auto tap = [this](Vec2 at) {
        t.Run(0.3);  // longer than the time of a double tap
        t.Press(at);
        t.Release();
    };
    // The options open below the control, 40 apart: "low" at 500, "middle" at 460 and "high" at
    // 420.
    tap({960, 540});
    tap({960, 540 - 40});  // the first option is already selected
    EXPECT_EQ(Log(), "");
    tap({960, 540});
    tap({960, 540 - 120});
    EXPECT_EQ(Log(), "2 ");
    EXPECT_EQ(dropdown->label->text, "high");
    tap({960, 540 - 120});
    tap({960, 540});
    tap({100, 100});  // a tap outside closes the list
    // If the list were still open, this tap would choose "low" and log 0.
    tap({960, 540 - 40});
    EXPECT_EQ(Log(), "");
}

TEST_F(ControlsTest, TextPromptReturnsTheTypedText) {
    Ref<Button> owner = Make<Button>("owner");
    Ref<TextPrompt> prompt = TextPrompt::Open("old", {&*owner, [this](const std::string& text) { log += text; }});
    t.Step();
    Input::FeedText("er");
    t.Step();
    t.Press({960, 480});
    t.Release();
    EXPECT_EQ(Log(), "older");
    EXPECT_FALSE(prompt);
}

TEST_F(ControlsTest, ScreenPointIsConvertedToCanvasCoordinates) {
    Ref<Camera> camera = Node::Make("camera")->Add<Camera>();
    // The camera is moved and turned so that a conversion that ignores its position or angles
    // fails.
    camera->node().SetPos({5, 6, 7});
    camera->node().SetAngles({10, 20, 0});
    for (bool ortho : {false, true}) {
        camera->orthographic = ortho;
        screen->Get<Canvas>()->camera = camera;
        t.Step();
        EXPECT_NEAR(screen->GetLayout()->Width(), 1920, 0.01);
        Layout& place = *window->GetLayout();
        place.at = {100, -50};
        std::optional<Vec2> local = place.ToLocal({960, 540});
        ASSERT_TRUE(local);
        EXPECT_NEAR(glm::distance(*local, Vec2(-100, 50)), 0, 0.05);
        std::optional<Vec3> world = place.ToPlane({300, 200});
        ASSERT_TRUE(world);
        EXPECT_NEAR(glm::distance(Vec2(camera->ToScreen(*world)), Vec2(300, 200)), 0, 0.05);
    }
}

TEST_F(ControlsTest, CarouselCentresTheClickedItem) {
    struct Item : CarouselItem {
        std::string* log;

        void SetSelectState(bool isCenter) override {
            if (isCenter) *log += node().name + " ";
        }
    };

    Ref<Carousel> ring = Make<Carousel>("ring");
    for (const char* name : {"0", "1", "2", "3", "4"}) Node::Make(name, Ref<Node>(ring->node()))->Add<Item>()->log = &log;
    t.Run(1);
    // The ring wraps around, so -1 leads from 0 to 4. Centered names the new item before the
    // movement has run.
    ring->Turn(-1);
    EXPECT_EQ(ring->Centered()->node().name, "4");
    t.Run(1);
    ring->node().Child("2")->Get<Item>()->OnClick();
    t.Run(2);
    // Items that only pass the centre on the way from 4 to 2 are not reported.
    EXPECT_EQ(Log(), "0 4 2 ");
    EXPECT_NEAR(ring->node().Child("2")->LocalPos().x, 0, 0.01);
    EXPECT_EQ(ring->node().Child("2")->Order(), 4);
}
