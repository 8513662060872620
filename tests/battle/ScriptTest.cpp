/*
 * Runs lists of script commands one frame at a time and checks their order, waiting and events; a
 * last test covers the counter that tracks loading. Each test command adds its letter to a shared
 * log, so the string that Frame returns shows which commands ran in that frame and in what order.
 */
#include <gmock/gmock.h>

#include "battle/script/EventCommands.h"
#include "battle/stage/LoadCounter.h"
#include "support/Test.h"

namespace {
struct LogCommand : ICommand {  // ends after a number of frames
    FIELDS(LogCommand, ICommand)
public:
    LogCommand(std::string& log, char name, int frames = 1) : m_log(log), m_name(name), m_frames(frames) {}
    // Counts down before IsFinished is asked, so a command of one frame ends in the frame in which
    // it starts and the next in its list follows at once.
    void Do() override {
        m_log += m_name;
        --m_frames;
    }
    bool IsFinished(std::vector<SkillEvent>&) override { return m_frames <= 0; }

private:
    std::string& m_log;
    char m_name;
    int m_frames;
};

struct ScriptTest : PlayerTest {
    // Takes ownership of the commands, so they are passed as new objects. Each call adds one list
    // of its own.
    template <class... C>
    void Play(C*... commands) {
        Commands list;
        (list.push_back(Owned<ICommand>(commands)), ...);
        player->AddNewCommandList(list);
    }

    std::string Frame() {
        t.Step();
        // Cleared just before Execute, so the log holds the letters of this frame alone.
        log.clear();
        player->Execute();
        return log;
    }

    Owned<CommandPlayer> player = MakeOwned<CommandPlayer>(Ref<BattleStage>());
    std::string log;
};
}  // namespace

TEST_F(ScriptTest, CommandListsRunInParallel) {
    Play(new LogCommand(log, 'a'), new LogCommand(log, 'b', 2), new LogCommand(log, 'c'));
    Play(new LogCommand(log, 'x', 3));
    // In the first frame a ends and b starts, but b needs a second frame and holds back c. The
    // list with x runs on beside it, which gives "abx", then "bcx", then "x".
    EXPECT_EQ(Frame(), "abx");
    EXPECT_EQ(Frame(), "bcx");
    EXPECT_FALSE(player->CheckFinished());
    EXPECT_EQ(Frame(), "x");
    EXPECT_TRUE(player->CheckFinished());
}

TEST_F(ScriptTest, SkillEventReachesCurrentAndLaterWaiters) {
    Play(new CheckEvent({}, "hit"), new LogCommand(log, 'a'));
    Play(new LogCommand(log, 'x', 4), new CheckEvent({}, "hit"), new LogCommand(log, 'b'));
    EXPECT_EQ(Frame(), "x");
    player->AddSkillEvent({}, "miss");
    EXPECT_EQ(Frame(), "x");
    player->AddSkillEvent({}, "hit");
    EXPECT_EQ(Frame(), "ax");
    // The second list reaches its CheckEvent one frame after "hit" was sent, and the event still
    // counts, so b follows in the same frame as the last x.
    EXPECT_EQ(Frame(), "xb");
    Play(new CheckEvent({}, "hit"), new LogCommand(log, 'c'));  // a new entry does not receive the events of the last one
    EXPECT_EQ(Frame(), "");
}

TEST_F(ScriptTest, AWaitFollowsTheSpeedOfTheGame) {
    Play(new WaitSecond(0), new WaitSecond(1), new LogCommand(log, 'a'));
    Clock::scale = 3;
    int frames = 1;
    while (Frame().empty()) ++frames;
    // One second of game time at three times the speed is a third of a real second, which is 10
    // frames. The wait of 0 must not add to this.
    EXPECT_NEAR(frames, 10, 1);  // at 30 frames per second
}

TEST(LoadCounter, GroupIsDoneOnceAllItsLoadsAreDone) {
    Shared<LoadCounter> all = std::make_shared<LoadCounter>();
    EXPECT_TRUE(all->IsEndOfLoading());
    {
        LoadCounter::Group group(all);
        // A load counts as running for as long as this object lives. Destroying one of two gives a
        // progress of 1 / 2.
        auto first = std::make_unique<LoadCounter::Load>(group.Counter());
        auto second = std::make_unique<LoadCounter::Load>(group.Counter());
        first.reset();
        EXPECT_FALSE(all->IsEndOfLoading());
        EXPECT_FLOAT_EQ(all->GetProgress(), 0.5F);
        second.reset();
        EXPECT_FALSE(all->IsEndOfLoading()) << "a group that is still open should not count as finished";
    }
    EXPECT_TRUE(all->IsEndOfLoading());
    EXPECT_FLOAT_EQ(all->GetProgress(), 1);
}
