/*
 * Plays animation clips and state machines in steps of 0.05 seconds and checks node transforms,
 * fired events and current states. Clips are read from JSON, and their events call OnMark on the
 * listener of the node, which appends to a global log. The fixture owns the clips, while players
 * and animators refer to them.
 */
#include "platform/motion/Animator.h"

#include <gtest/gtest.h>

#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"

namespace {
std::string g_log;

struct Listener : Component {
    FIELDS(Listener, Component)
    METHODS(Listener, OnMark)
public:
    void OnMark(std::string text) { g_log += text; }
};

// Uses the static template member so that it is instantiated, and with it the class information of
// Listener.
[[maybe_unused]] const ClassInfo& g_listener = Registered<Listener>::info;

struct ClipTest : testing::Test {
    ClipTest() {
        Clock::Freeze(0);
        Frame::Run();  // the first frame includes the time since the start
        node->Add<Listener>();
        g_log.clear();
    }

    ~ClipTest() override { Scenes::Clear(); }

    static void Run(double seconds) {
        // Adding 0.5 rounds to the nearest frame, so a product that falls just below 12 still
        // gives 12 frames.
        for (int i = 0; i < static_cast<int>(seconds * 20 + 0.5); ++i) {
            Clock::Advance(0.05);
            Frame::Run();
        }
    }

    // Makes a clip of one second whose event logs the name at half time. The text in more is raw
    // JSON for further fields and has to begin with a comma. The clip lives as long as the
    // fixture, so the returned Ref stays valid during the test.
    Ref<Clip> MakeClip(const std::string& name, const std::string& more) {
        Ref<Clip> clip = clips.emplace_back(
            Clip::Read(R"({"length":1,"events":[{"time":0.5,"function":"OnMark","text":")" + name + R"("}])" + more + "}"));
        clip->name = name;
        return clip;
    }

    std::vector<Owned<Clip>> clips;
    Ref<Node> node = Node::Make("hero"), arm = Node::Make("arm", node);
};
}  // namespace

TEST_F(ClipTest, MovesChildNodesAndFiresEventsOncePerLoop) {
    Ref<ClipPlayer> player = node->Add<ClipPlayer>();
    player->clips = {MakeClip(
        "walk",
        R"(,"loop":true,"tracks":[{"path":"arm","property":"place","keys":[{"time":0,"value":[0,0,0]},{"time":1,"value":[10,0,0]}]}])")};
    player->Play();
    Run(0.25);
    // A quarter of the way to 10 is 2.5; the tolerance allows for one frame, which moves the arm
    // by 0.5.
    EXPECT_NEAR(arm->LocalPos().x, 2.5, 0.6);
    Run(2.5);
    // After 2.75 seconds the event times 0.5, 1.5 and 2.5 have passed, which gives three entries.
    EXPECT_EQ(g_log, "walkwalkwalk");
    EXPECT_TRUE(player->Playing("walk"));
}

TEST_F(ClipTest, StartEventFiresOnceEvenWhileTimeIsStopped) {
    Ref<Clip> clip = clips.emplace_back(Clip::Read(R"({"length":1,"events":[{"time":0,"function":"OnMark","text":"go "}]})"));
    Ref<ClipPlayer> player = node->Add<ClipPlayer>();
    player->clips = {clip};
    // Frames still run but the clip does not advance, so its time remains at the event; it must
    // fire neither late nor once per frame.
    Clock::scale = 0;
    player->Play();
    Run(0.5);
    Clock::scale = 1;
    Run(0.5);
    EXPECT_EQ(g_log, "go ");
}

TEST_F(ClipTest, StartEventFiresOncePerLoopThatEndsWithAFrame) {
    Ref<Clip> clip =
        clips.emplace_back(Clip::Read(R"({"length":0.0625,"loop":true,"events":[{"time":0,"function":"OnMark","text":"go "}]})"));
    Ref<ClipPlayer> player = node->Add<ClipPlayer>();
    player->clips = {clip};
    player->Play();
    // Frame and loop have the same length, so every frame ends on the border of two loops. The
    // event at time 0 must not count for both sides of it.
    for (int frame = 0; frame < 3; ++frame) {  // 0.0625 is exact in floating point
        Clock::Advance(0.0625);
        Frame::Run();
    }
    EXPECT_EQ(g_log, "go go go ");
}

TEST_F(ClipTest, AnimatorReturnsToIdleAfterATriggeredState) {
    // The four states cover the ways to end: "hit" names no successor and returns to idle, "die"
    // has null and stays, and "stun" lasts as long as its flag is set.
    Owned<AnimatorStates> file =
        AnimatorStates::Read(R"({"idle":{"next":"idle"},"hit":{},"die":{"next":null},"stun":{"flag":"stunned"}})");
    for (const char* name : {"idle", "hit", "die", "stun"}) file->clips[name] = MakeClip(name, "");
    Ref<Animator> animator = node->Add<Animator>();
    animator->file = file;
    Run(0.05);
    EXPECT_EQ(animator->State().hash, Animator::Hash("idle"));
    animator->Trigger("hit");
    Run(0.05);
    EXPECT_EQ(animator->State().hash, Animator::Hash("hit"));
    // The frame that enters a state shows its beginning, so progress does not include the time of
    // that frame.
    EXPECT_EQ(animator->State().progress, 0);
    Run(0.5);
    EXPECT_NEAR(animator->State().progress, 0.5, 0.06);
    // Together with the 0.5 seconds before, this passes the end of the one-second clip.
    Run(0.6);
    EXPECT_EQ(animator->State().hash, Animator::Hash("idle"));
    animator->SetFlag("stunned", true);
    // Three times the length of the clip, to show that the flag holds the state beyond its end.
    Run(3);
    EXPECT_EQ(animator->State().hash, Animator::Hash("stun"));
    animator->SetFlag("stunned", false);
    Run(1.2);
    EXPECT_EQ(animator->State().hash, Animator::Hash("idle"));
    g_log.clear();
    animator->Trigger("die");
    Run(5);
    EXPECT_EQ(animator->State().hash, Animator::Hash("die"));
    EXPECT_EQ(g_log, "die");  // once, as the animation does not loop
}

TEST_F(ClipTest, AnimatorHasNoStateOnceItsFileIsUnloaded) {
    Owned<AnimatorStates> file = AnimatorStates::Read(R"({"idle":{}})");
    Ref<Animator> animator = node->Add<Animator>();
    animator->file = file;
    Run(0.05);
    ASSERT_EQ(animator->State().hash, Animator::Hash("idle"));
    // Releases the only owner, so the reference in the animator becomes empty and the state has no
    // hash.
    file = nullptr;
    EXPECT_EQ(animator->State().hash, 0);
}

TEST_F(ClipTest, AnimatorStartsAgainWithAnotherFile) {
    Owned<AnimatorStates> swimming = AnimatorStates::Read(R"({"swim":{}})");
    Owned<AnimatorStates> flying = AnimatorStates::Read(R"({"fly":{}})");
    Ref<Animator> animator = node->Add<Animator>();
    animator->file = swimming;
    Run(0.05);
    ASSERT_EQ(animator->State().hash, Animator::Hash("swim"));
    animator->file = flying;
    // The old file goes away before the next frame, so the animator must start afresh without
    // using its former state.
    swimming = nullptr;
    Run(0.05);
    EXPECT_EQ(animator->State().hash, Animator::Hash("fly"));
}

TEST_F(ClipTest, AnimatorBlendsIntoTheNextState) {
    // A single key keeps the angle constant throughout the clip, so the measured angle depends
    // only on the blending.
    auto turned = [](const char* degrees) {
        return std::string(R"(,"tracks":[{"path":"arm","property":"angles","keys":[{"time":0,"value":[)") + degrees + ",0,0]}]}]";
    };
    Owned<AnimatorStates> file = AnimatorStates::Read(R"({"idle":{"blend":0.2},"run":{"blend":0.2}})");
    file->clips["idle"] = MakeClip("idle", turned("0"));
    Ref<Clip> run = file->clips["run"] = MakeClip("run", turned("80"));
    Ref<Animator> animator = node->Add<Animator>();
    animator->file = file;
    auto expectAngles = [&](std::initializer_list<float> angles) {
        for (float angle : angles) {
            Run(0.05);
            EXPECT_NEAR(arm->Angles().x, angle, 0.5);
        }
    };
    Run(0.1);
    animator->Trigger("run");
    // A blend of 0.2 seconds takes four frames, so the arm turns by 80 / 4 = 20 degrees in each
    // and then stays.
    expectAngles({20, 40, 60, 80, 80});
    animator->Play("idle");
    Run(0.5);
    // The event calls Play("idle") before the arm reaches 80. The new blend starts from the 60
    // degrees reached so far and not from the full pose of "run", so it falls by 60 / 4 = 15 per
    // frame.
    run->events = {{.time = 0.12F, .function = "Play", .text = "idle", .object = {}}};  // during the transition
    animator->Trigger("run");
    expectAngles({20, 40, 60, 60, 45, 30, 15, 0});
}
