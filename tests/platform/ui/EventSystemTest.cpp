/*
 * Sends touches and keys through the EventSystem and compares the events that arrive, in order,
 * with a text such as "button.Down button.Up". Each Listener accepts the events named in its takes
 * string, appends what it gets to the global g_calls and then runs an optional handler, which lets
 * a test hide, destroy or disable things in the middle of an event. Play clears the log, performs
 * the steps and returns what they added.
 */
#include "platform/ui/EventSystem.h"

#include <sstream>

#include "platform/scene/Scenes.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/Layout.h"
#include "support/Test.h"

namespace {
// Indexed by Pointer::Kind, so the order has to be that of the enum.
constexpr const char* kNames[] = {"Enter",        "Exit",     "Down",    "Up",     "Click",  "BeforeDrag",
                                  "BeginDrag",    "Drag",     "EndDrag", "Drop",   "Scroll", "Select",
                                  "UpdateSelect", "Deselect", "Move",    "Submit", "Cancel"};
std::string g_calls;

// Records the events that are listed in `takes`.
struct Listener : Graphic {
    std::string takes;
    std::function<void(Pointer::Kind)> then;

    bool Takes(Pointer::Kind kind) const override {
        // The spaces on both sides make only whole names match. Without them a listener for
        // BeginDrag would also take Drag, and one for UpdateSelect would take Up.
        return (" " + takes + " ").find(std::string(" ") + kNames[kind] + " ") != takes.npos;
    }

    void OnPointer(Pointer::Kind kind, PointerData&) override {
        g_calls += (g_calls.empty() ? "" : " ") + node().name + "." + kNames[kind];
        if (then) then(kind);
    }
};

// Creates a list that contains a button and a drag handle, and beside it a slot that accepts drops.
struct PointerTest : PlayerTest {
    PointerTest() {
        canvas = Node::Make("canvas")->Add<Canvas>();
        canvas->node().GetOrAdd<Layout>()->size = {1000, 1000};
        // The list spans x -400 to 0 and the slot 150 to 250, so they do not touch. Inside the
        // list the handle lies above the button with a gap of 50 between them. The button takes no
        // drag events, which therefore go to the list.
        list = Make("list", canvas->node(), {-200, 0}, {400, 400}, "BeforeDrag BeginDrag Drag EndDrag Scroll");
        button = Make("button", list->node(), {0, -50}, {100, 50}, "Down Up Click");
        handle = Make("handle", list->node(), {0, 50}, {100, 50}, "Down Up Click BeginDrag Drag EndDrag");
        slot = Make("slot", canvas->node(), {200, 0}, {100, 100}, "Drop Click");
    }

    static Ref<Listener> Make(const char* name, Ref<Node> parent, Vec2 at, Vec2 size, const char* takes) {
        Ref<Node> node = Node::Make(name, parent);
        Ref<Layout> layout = node->GetOrAdd<Layout>();
        layout->at = at;
        layout->size = size;
        Ref<Listener> listener = node->Add<Listener>();
        listener->takes = takes;
        return listener;
    }

    static Vec2 Place(std::string_view name) { return Vec2(Scenes::Find(name)->Pos()); }

    // Runs steps such as "press button, move slot, release" and returns the calls that they cause.
    std::string Play(const std::string& steps) {
        g_calls.clear();
        std::istringstream all(steps);
        // Splits at commas and skips the space after each. g_calls keeps its content after the
        // return, so later input adds to it.
        for (std::string step; std::getline(all >> std::ws, step, ',');) {
            std::istringstream words(step);
            std::string what, where;
            words >> what >> where;
            if (what == "press") t.Press(Place(where));
            else if (what == "move") t.Move(Place(where));
            else if (what == "cancel") t.Touch(0, Touch::Cancelled, Place(where));
            else if (what == "release") t.Release();
            else ADD_FAILURE() << "unknown step: " << step;
        }
        return g_calls;
    }

    Ref<Canvas> canvas;
    Ref<Listener> list, button, handle, slot;
};
}  // namespace

TEST_F(PointerTest, EventsReachTheNearestHandlerInAFixedOrder) {
    // An event goes to the pressed node or else to the nearest ancestor that takes it: BeforeDrag
    // on the handle reaches the list, but BeginDrag stays with the handle. After a drag the
    // release sends Up, Drop and EndDrag but no Click. Drop goes to what lies under the finger,
    // and a cancelled touch sends none.
    const struct {
        const char *steps, *calls;
    } cases[] = {
        {"press button, release", "button.Down list.BeforeDrag button.Up button.Click"},
        {"press button, move slot, release",
         "button.Down list.BeforeDrag list.BeginDrag list.Drag button.Up slot.Drop list.EndDrag"},
        {"press button, move slot, move button, release",
         "button.Down list.BeforeDrag list.BeginDrag list.Drag list.Drag button.Up list.EndDrag"},
        {"press handle, move slot, release",
         "handle.Down list.BeforeDrag handle.BeginDrag handle.Drag handle.Up slot.Drop handle.EndDrag"},
        {"press handle, move slot, cancel slot",
         "handle.Down list.BeforeDrag handle.BeginDrag handle.Drag handle.Up handle.EndDrag"},
        {"press button, cancel button", "button.Down list.BeforeDrag button.Up"},
        {"press slot, move button, move slot, release", "slot.Click"},  // no component takes the drag, so it counts as a click
        {"press slot, move button, release", ""},
    };

    for (const auto& [steps, calls] : cases) EXPECT_EQ(Play(steps), calls) << steps;
}

TEST_F(PointerTest, SmallMovementsDoNotStartADrag) {
    Vec2 at = Place("handle");
    g_calls.clear();
    t.Press(at);
    t.Move(at + Vec2(6, 6));
    t.Release();
    EXPECT_EQ(g_calls, "handle.Down list.BeforeDrag handle.Up handle.Click");
}

// The second tap of a double tap is meant for what was there before the first one.
TEST_F(PointerTest, DoubleTapDoesNotHitAWindowThatItHasOpened) {
    // The window lies exactly over the slot and, being created later, in front of it, so a second
    // tap at that place would hit the window.
    Ref<Listener> window = Make("window", canvas->node(), {200, 0}, {100, 100}, "Down Click BeginDrag Select Deselect");
    window->SetActive(false);
    slot->then = [&](Pointer::Kind) {
        window->SetActive(true);
        EventSystem::Current()->selected = window->node();
        Clock::Advance(2);  // a slow handler, after which the next tap is already waiting
    };
    EXPECT_EQ(Play("press slot, release, press slot, release"), "slot.Click window.Select");
    // The swipe starts within the time of a double tap, so Down is withheld, but the movement
    // still begins a drag.
    EXPECT_EQ(Play("press slot, move button, release"), "window.BeginDrag") << "a swipe is not a double tap";
    t.Run(0.3);
    EXPECT_EQ(Play("press slot, release"), "window.Down window.Click");
}

TEST_F(PointerTest, SecondTapReachesAButtonThatHasMoved) {
    button->takes = "Click";
    button->then = [&](Pointer::Kind) { button->layout().at.x -= 20; };
    g_calls.clear();
    // The button moves 20 to the left and the offset shrinks by 20, so the second tap is 40 away
    // from the first, yet both hit the button, which is 100 wide.
    for (int x : {45, 25}) {
        t.Press(Place("button") + Vec2(x, 0));
        t.Release();
    }
    EXPECT_EQ(g_calls, "list.BeforeDrag button.Click list.BeforeDrag button.Click");
}

TEST_F(PointerTest, EveryTapCountsEvenIfTheButtonIsRebuilt) {
    std::function<void(Pointer::Kind)> anew = [&](Pointer::Kind) {  // rebuilds the button, as lists do
        button->node().Destroy();
        button = Make("button", list->node(), {0, -50}, {100, 50}, "Click");
        button->then = anew;
    };
    button->takes = "Click";
    button->then = anew;
    EXPECT_EQ(Play("press button, release, press button, release, press button, release"),
              "list.BeforeDrag button.Click list.BeforeDrag button.Click list.BeforeDrag button.Click");
}

TEST_F(PointerTest, ButtonCanIgnoreASecondTapButNotOneOnItsNeighbour) {
    button->takes = "Click";
    button->then = [](Pointer::Kind) { EventSystem::IgnoreSecondTap(); };
    EXPECT_EQ(Play("press button, release, press button, release"), "list.BeforeDrag button.Click list.BeforeDrag");

    t.Run(0.3);
    g_calls.clear();
    // Both fingers go down before either is lifted. The second release comes right after the first
    // click and counts as a second tap, so only one Click is sent.
    for (Touch::Phase phase : {Touch::Began, Touch::Ended})
        for (int finger : {1, 2}) {
            t.Touch(finger, phase, Place("button"));
            t.Step();
        }
    EXPECT_EQ(g_calls, "list.BeforeDrag list.BeforeDrag button.Click");

    // Covers the right end of the button, x 30 to 50, so the two taps are only 40 apart but on
    // different nodes.
    Make("next", list->node(), {40, -50}, {20, 50}, "Click");
    t.Run(0.3);
    EXPECT_EQ(Play("press button, release, press next, release"), "list.BeforeDrag button.Click list.BeforeDrag next.Click");
}

TEST_F(PointerTest, ElementHiddenDuringAPressGetsItsUpEventAtOnce) {
    // Down hides the button, which brings Up without a release. The later release then sends
    // nothing, not even a Click.
    button->then = [this](Pointer::Kind kind) { button->SetActive(kind != Pointer::Down); };
    EXPECT_EQ(Play("press button"), "button.Down list.BeforeDrag button.Up");  // the handler of Up activates it again
    EXPECT_EQ(Play("release"), "");

    Play("press handle, move slot");
    g_calls.clear();
    // Hiding the list also hides the handle that is being dragged. Its press and drag end in the
    // next step, without a Drop.
    list->SetActive(false);
    t.Step();
    EXPECT_EQ(g_calls, "handle.Up handle.EndDrag");
    EXPECT_EQ(Play("move slot, release"), "");

    list->SetActive(true);
    button->then = [this](Pointer::Kind) { button->node().Destroy(); };
    EXPECT_EQ(Play("press button, move slot, release"),
              "button.Down list.BeforeDrag list.BeginDrag list.Drag slot.Drop list.EndDrag");
}

TEST_F(PointerTest, DisabledEventsReachOnlyCanvasesWithAlwaysInput) {
    Play("press handle, move slot");
    g_calls.clear();
    EventSystem::Current()->SetEnabled(false);
    EXPECT_EQ(g_calls, "handle.Up handle.EndDrag");
    EXPECT_EQ(Play("release, press button, release"), "");
    canvas->alwaysInput = true;
    EXPECT_EQ(Play("press button, release"), "button.Down list.BeforeDrag button.Up button.Click");
}

// A click that opens a window disables all input until the window is open.
TEST_F(PointerTest, DisablingEventsInAHandlerRepeatsNoEvent) {
    // Disabling input inside a handler ends the press, which sends the Up and EndDrag that are
    // still due. The event whose handler is just running must not be sent a second time.
    const struct {
        Pointer::Kind when;
        const char *steps, *calls;
    } cases[] = {
        {Pointer::Down, "press handle, move slot, release", "handle.Down handle.Up"},
        {Pointer::Up, "press handle, release", "handle.Down list.BeforeDrag handle.Up"},
        {Pointer::Click, "press handle, release", "handle.Down list.BeforeDrag handle.Up handle.Click"},
        {Pointer::BeginDrag, "press handle, move slot, release",
         "handle.Down list.BeforeDrag handle.BeginDrag handle.Up handle.EndDrag"},
        {Pointer::EndDrag, "press handle, move slot, release",
         "handle.Down list.BeforeDrag handle.BeginDrag handle.Drag handle.Up slot.Drop handle.EndDrag"},
    };

    for (const auto& c : cases) {
        handle->then = [&](Pointer::Kind kind) {
            // The second condition keeps input disabled. Without it, the Up that follows a
            // disabling Down would enable it again.
            EventSystem::Current()->SetEnabled(kind != c.when && EventSystem::Current()->Enabled());
        };
        EventSystem::Current()->SetEnabled(true);
        EXPECT_EQ(Play(c.steps), c.calls);
    }
}

TEST_F(PointerTest, HitsAreListedFrontToBackAcrossCanvases) {
    auto names = [&](const char* at) {
        std::string all;
        for (const Ref<Node>& node : EventSystem::Current()->HitsAt(Place(at))) all += node->name + " ";
        return all;
    };
    EXPECT_EQ(names("button"), "button list ");
    Ref<Canvas> front = Node::Make("front", canvas->node())->Add<Canvas>();
    front->ownOrder = true;
    front->order = 5;
    Ref<Listener> cover = Make("cover", front->node(), {-200, 0}, {400, 400}, "");
    // As the first sibling the canvas would lie behind the list, but its own order of 5 keeps it
    // in front.
    front->node().ToFirst();
    EXPECT_EQ(names("button"), "cover button list ");
    cover->hits = false;
    EXPECT_EQ(names("button"), "button list ");
    cover->hits = true;
    front->node().Add<GroupAlpha>()->blocksHits = false;
    EXPECT_EQ(names("button"), "button list ");
    list->node().Add<Mask>();
    // The button now spans y -255 to -205, wholly below the list's lower edge at -200, so the mask
    // hides it from hits.
    button->layout().at = {0, -230};
    EXPECT_EQ(names("button"), "");
}

TEST_F(PointerTest, PressElsewhereClearsTheSelection) {
    slot->takes = "Select Deselect Submit";
    EXPECT_EQ(Play("press slot, release"), "slot.Select");
    t.Key(Keys::Return);
    EXPECT_EQ(g_calls, "slot.Select slot.Submit");
    EXPECT_EQ(Play("press list, release"), "slot.Deselect list.BeforeDrag");
}

TEST_F(PointerTest, DeliveredEventReachesOnlyTheGivenNode) {
    PointerData data;
    data.node = handle->node();
    // Deliver calls the node it is given, not the one in data, and returns whether that node takes
    // the event. The list takes no Click, hence false.
    EXPECT_TRUE(EventSystem::Current()->Deliver(button->node(), Pointer::Click, data));
    EXPECT_FALSE(EventSystem::Current()->Deliver(list->node(), Pointer::Click, data));
    EXPECT_EQ(data.node.get(), &handle->node());
}
