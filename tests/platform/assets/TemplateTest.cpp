/*
 * Checks how Template turns the JSON of a prefab into a tree of nodes with components. Read parses
 * the text, Make builds the tree under the fixture's canvas, and the tests compare the components
 * they find there with the JSON. Fields for which the JSON declares no element are generated, and
 * Generated lists them. The lifecycle methods of the test components append to the shared hooks
 * list, which is cleared for each fixture, so a test sees only its own calls. Other tests cover
 * copies, list rows and error messages.
 */
#include "platform/assets/Template.h"

#include <gmock/gmock.h>

#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "support/Test.h"

namespace {
std::vector<std::string> hooks;

struct LetterPrice {
    FIELDS(LetterPrice, void, icon, count)
    Ref<Image> icon;
    int count = 0;
};

struct LetterWindow;

struct LetterCell : Component {
    FIELDS(LetterCell, Component, headline, window)
    METHODS(LetterCell, Choose)
public:
    Ref<Text> headline;
    Ref<LetterWindow> window;
    int chosen = 0;
    void Choose() { ++chosen; }
};

struct LetterWindow : Component {
    FIELDS(LetterWindow, Component, title, closeBtn, tabs, prices, list, cell, first, signal, stars, limit, names)
    METHODS(LetterWindow, OnClose, Move)
public:
    Ref<Text> title;
    Ref<Button> closeBtn;
    std::vector<Ref<Toggle>> tabs;
    std::array<LetterPrice, 2> prices;
    Ref<LoopList> list;
    Ref<LetterCell> cell;
    Ref<Node> first, signal;
    std::vector<Ref<Image>> stars;
    int limit = 3;
    std::vector<std::string> names;
    int closed = 0;
    std::string moved;

    void OnClose() { ++closed; }
    void Move(std::string where, int steps) { moved = where + std::to_string(steps); }

    void Awake() override {
        hooks.push_back("awake " + node().name);
        // Appending shows that Awake runs once and after the fields are filled: "Mail" becomes
        // "Mail!", and a second call would leave "Mail!!".
        title->text += "!";
    }

    void OnEnable() override { hooks.push_back("enable " + node().name); }
    void Start() override { hooks.push_back("start " + node().name); }
};

struct LetterPart : Component {
    FIELDS(LetterPart, Component)
    void Awake() override { hooks.push_back("awake " + node().name); }
    void OnEnable() override { hooks.push_back("enable " + node().name); }
};

// Combines many forms of a template in one window. Of prices only entry 1 is declared, so the icon
// of entry 0 has to be generated. Move gets its arguments, "left" and 2, from the JSON. The key
// Image#2 adds a second Image to the same node without repeating a key of the JSON object.
const char* const kWindow = R"({
  "size": [900, 700], "layer": "Actor", "tag": "form",
  "LetterWindow": { "limit": 50, "signal": null, "names": ["a", "b"], "stars": 3, "first": "Tabs/Two" },
  "children": [
    { "field": "title", "at": [0, 310], "size": [400, 50], "Text": { "text": "Mail", "size": 36 } },
    { "field": "closeBtn", "at": [410, 310], "size": [64, 64], "Button": { "onClick": "OnClose" } },
    { "name": "Tabs", "turn": 90, "scale": 2, "anchor": [0, 0, 1, 0.5], "children": [
      { "field": "tabs", "name": "One", "Toggle": { "group": "tabs", "on": true } },
      { "field": "tabs", "name": "Two", "Toggle": { "group": "tabs" }, "PointerEvents": { "Down": ["LetterWindow.Move", "left", 2] } } ] },
    { "field": "prices[1].icon", "Image": { "color": "#FF000080" }, "Image#2": {} },
    { "field": ["cell"], "name": "Page", "off": true, "LetterCell": { "window": "^" },
      "children": [ { "field": "LetterCell.headline", "Text": "Page 1" } ] },
    { "field": "list", "size": [460, 560], "rows": [
      { "name": "Row", "size": [440, 110], "LetterCell": { "window": "^" }, "children": [ { "field": "headline", "size": [400, 40] } ] } ] },
    { "name": "Stage", "at": [1, 2, 3], "children": [ { "name": "Model", "LetterPart": {} } ] }
  ] })";
}  // namespace
// An explicit instantiation emits the members of Registered for each type, static ones included,
// although no code here uses them. The JSON mentions classes such as LetterCell only as text.
template struct Registered<LetterPrice>;
template struct Registered<LetterCell>;
template struct Registered<LetterWindow>;
template struct Registered<LetterPart>;

struct TemplateTest : PlayerTest {
    // The text is not loaded from this path. The file name becomes the root's name when the JSON
    // gives none, as in LetterWindow(Clone), and it appears in error messages.
    Owned<Template> Read(std::string_view json) { return Template::Read("Assets/Prefabs/UI/LetterWindow.prefab", json); }
    // GoogleTest constructs a new fixture for each test, so this initializer also empties hooks
    // before the test body runs.
    Ref<Node> canvas = MakeCanvas();

    static Ref<Node> MakeCanvas() {
        hooks.clear();
        Ref<Node> made = Node::Make("Canvas");
        made->Add<Layout>()->size = {1920, 1080};
        made->Add<Canvas>();
        return made;
    }
};

TEST_F(TemplateTest, EveryKeyOfATemplateIsApplied) {
    auto window = Read(kWindow);
    Ref<LetterWindow> made = window->Make(canvas)->Get<LetterWindow>();
    EXPECT_EQ(made->node().name, "LetterWindow(Clone)");
    EXPECT_EQ(made->node().tag, "form");
    EXPECT_EQ(made->node().layer, Layer("Actor"));
    EXPECT_EQ(made->layout().Size(), Vec2(900, 700));
    EXPECT_EQ(made->title->text, "Mail!");
    EXPECT_EQ(made->title->size, 36);
    EXPECT_EQ(made->title->layout().at, Vec2(0, 310));
    EXPECT_EQ(made->limit, 50);
    EXPECT_EQ(made->names, (std::vector<std::string>{"a", "b"}));
    ASSERT_EQ(made->tabs.size(), 2u);
    EXPECT_TRUE(made->tabs[0]->On());
    EXPECT_FALSE(made->tabs[1]->On());
    EXPECT_EQ(made->first, Ref<Node>(made->tabs[1]->node()));
    Node& tabs = *made->node().Child("Tabs");
    EXPECT_NEAR(tabs.Angles().z, 90, 1e-3);
    EXPECT_EQ(tabs.LocalScale(), Vec3(2));
    // The anchor [0, 0, 1, 0.5] spans the full width and half the height of the 900 by 700 window,
    // hence 900 by 350. The scale of 2 and the turn do not enter Size().
    EXPECT_EQ(tabs.GetLayout()->Size(), Vec2(900, 350));
    EXPECT_EQ(made->tabs[0]->layout().Size(), Vec2(160, 40));
    EXPECT_EQ(made->prices[1].icon->color.Text(), "#FF000080");
    EXPECT_EQ(made->prices[1].icon->node().All<Image>().size(), 2u);
    EXPECT_FALSE(made->cell->node().Active());
    EXPECT_EQ(made->cell->headline->text, "Page 1");
    EXPECT_EQ(made->cell->window, made);
    EXPECT_FALSE(made->signal);
    Ref<Node> model = made->node().Child("Stage/Model");
    // Stage gives `at` three numbers, which become its LocalPos, and its child Model gets no
    // Layout.
    EXPECT_FALSE(model->GetLayout());
    EXPECT_EQ(model->Parent()->LocalPos(), Vec3(1, 2, 3));
}

TEST_F(TemplateTest, MissingElementsAreGenerated) {
    auto window = Read(R"({ "LetterWindow": { "signal": null } })");
    Ref<LetterWindow> made = window->Make(canvas)->Get<LetterWindow>();
    EXPECT_EQ(made->title->text, "title!");
    EXPECT_EQ(made->closeBtn->node().Parent(), Ref<Node>(made->node()));
    EXPECT_TRUE(made->closeBtn->node().Get<Image>());
    // The JSON gives no count for tabs, so four are made, whereas `"stars": 3` in kWindow sets the
    // number.
    EXPECT_EQ(made->tabs.size(), 4u);
    EXPECT_TRUE(made->prices[0].icon && made->prices[1].icon && made->prices[0].icon != made->prices[1].icon);
    EXPECT_TRUE(made->cell->headline);
    EXPECT_EQ(made->cell->window, made) << "`window` should refer to the existing window, not to a new one";
    EXPECT_FALSE(made->signal) << "null in the template should keep the field empty";
    EXPECT_TRUE(made->names.empty());
    EXPECT_EQ(made->limit, 3);
    EXPECT_THAT(window->Generated(), testing::Contains("LetterWindow.prices[1].icon"));
    // Generated elements lie within the window and do not overlap.
    std::vector<Rect> places;
    for (Node* child : made->node().Children()) {
        Layout& layout = *child->GetLayout();
        // The corner lies pivot times size before the pivot's position: with a pivot of (0.5, 0.5)
        // and a size of 160 by 40 that is 80 and 20 units.
        Vec2 corner = layout.PivotPosition() - layout.pivot * layout.Size();
        Rect place{corner.x, corner.y, layout.Size().x, layout.Size().y};
        EXPECT_TRUE(made->layout().Area().Has(place.Center())) << child->name;
        for (const Rect& other : places)
            EXPECT_TRUE(place.Intersect(other).width <= 0 || place.Intersect(other).height <= 0) << child->name;
        // Added after the comparison, so that no place is compared with itself and each pair is
        // checked once.
        places.push_back(place);
    }
}

TEST_F(TemplateTest, DeclaredElementsAreNotGenerated) {
    auto window = Read(kWindow);
    Ref<LetterWindow> made = window->Make(canvas)->Get<LetterWindow>();
    EXPECT_EQ(made->stars.size(), 3u);
    EXPECT_TRUE(made->stars[2]);
    // Declared elements must not be listed, so prices[1].icon is absent. The number given for
    // stars only sets their count and declares no elements, so all three are reported.
    EXPECT_THAT(window->Generated(), testing::UnorderedElementsAre("LetterWindow.prices[0].icon", "LetterWindow.stars[0]",
                                                                   "LetterWindow.stars[1]", "LetterWindow.stars[2]"));
}

TEST_F(TemplateTest, AllAwakesComeBeforeTheFirstOnEnable) {
    auto window = Read(
        R"({ "name": "Root", "LetterWindow": {}, "children": [ { "name": "A", "LetterPart": {} }, { "name": "B", "off": true, "LetterPart": {} } ] })");
    Ref<Node> made = window->Make(canvas);
    // B is off and therefore gets neither Awake nor OnEnable yet, and no Start runs before the
    // first Step.
    EXPECT_THAT(hooks, testing::ElementsAre("awake Root(Clone)", "awake A", "enable Root(Clone)", "enable A"));
    t.Step();
    EXPECT_EQ(hooks.back(), "start Root(Clone)");
    made->Child("B")->SetActive(true);
    EXPECT_EQ(hooks.back(), "enable B");
}

TEST_F(TemplateTest, EventsOfACopiedWindowReachTheCopy) {
    auto window = Read(kWindow);
    Ref<LetterWindow> first = window->Make(canvas)->Get<LetterWindow>();
    Ref<LetterWindow> second = first->node().Copy(canvas)->Get<LetterWindow>();
    // The copy needs handlers that point to itself: if its button still referred to the original
    // window, first->closed would become 1.
    second->closeBtn->Press();
    EXPECT_EQ(first->closed, 0);
    EXPECT_EQ(second->closed, 1);
    PointerData data;
    second->tabs[1]->node().Get<PointerEvents>()->OnPointer(Pointer::Down, data);
    EXPECT_EQ(second->moved, "left2");
    EXPECT_EQ(second->cell->window, second);
}

TEST_F(TemplateTest, ListRowsReferToTheWindowAroundTheList) {
    auto window = Read(kWindow);
    Ref<LetterWindow> made = window->Make(canvas)->Get<LetterWindow>();
    std::vector<Ref<LetterCell>> rows;
    // "Row" has to match the name of an entry in `rows`. emplace_back returns the stored Ref, so
    // the list gets the same cell that the test keeps.
    auto fill = [&](LoopList& list, int) -> Ref<Component> { return rows.emplace_back(list.NewRow<LetterCell>("Row")); };
    made->list->Init(2, Slot<Ref<Component>(LoopList&, int)>(made, fill));
    // Init has to create rows at once; without this stop, rows[0] would read past the end of an
    // empty vector.
    ASSERT_FALSE(rows.empty());
    EXPECT_EQ(rows[0]->window, made);
    EXPECT_EQ(rows[0]->headline->layout().Size(), Vec2(400, 40));
}

TEST_F(TemplateTest, GeneratedRowContainsItsCells) {
    Ref<Node> row = GeneratedRow("Line", *FindClass("LetterCell"), 3)(canvas);
    auto cells = row->Below<LetterCell>();
    ASSERT_EQ(cells.size(), 3u);
    // Three cells of 632 take up 1896 of the canvas's 1920 units, which leaves 24 uncovered.
    EXPECT_NEAR(cells[2]->layout().Width(), 632, .01);
    EXPECT_TRUE(cells[2]->headline);
}

TEST_F(TemplateTest, TemplateErrorsNameTheFileAndThePlace) {
    struct {
        const char *json, *expected;
    } cases[] = {
        {R"({ "LetterWindow": { "titel": null } })", "LetterWindow.prefab: LetterWindow: LetterWindow.titel: no such field"},
        {R"({ "children": [ { "name": "A", "Windo": {} } ] })", "LetterWindow.prefab: A: unknown class Windo"},
        {R"({ "Image": "Assets/ArtRes/none.png" })", "no asset Assets/ArtRes/none.png"},
        {R"({ "LetterWindow": { "limit": "many" } })", "LetterWindow.limit: a number expected"},
        {R"({ "LetterWindow": { "first": "A/B" } })", "first: no node A/B"},
        {R"({ "children": [ { "field": "nobody" } ] })", "nothing above has a field nobody"},
        {R"({ "sise": [1, 2] })", "sise: unknown key"},
        {R"({ "size": )", "LetterWindow.prefab: invalid JSON"},
        {R"({ "use": "Assets/Prefabs/None" })", "no template Assets/Prefabs/None.prefab to use"},
    };

    for (const auto& [json, expected] : cases) {
        // The error has to be expected before Read and Make run, since it is reported while they
        // do. A faulty template, even invalid JSON, must still yield a node.
        t.ExpectError(expected);
        EXPECT_TRUE(Read(json)->Make(canvas)) << json;
    }
}
