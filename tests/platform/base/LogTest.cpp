/*
 * Checks that an error thrown in every frame is written in full once and from then on only appears
 * as a count in periodic reports. Two components throw different errors while a replaced write
 * function collects the lines, and the counts are added up again to show that no frame is lost.
 */
#include "platform/base/LogLines.h"

#include <gmock/gmock.h>

#include "support/Test.h"

namespace {
struct Faulty : Component {
    FIELDS(Faulty, Component)
    std::string problem;
    void Update() override { throw std::runtime_error(problem); }
};
}  // namespace

TEST_F(PlayerTest, ErrorsOfEveryFrameAreWrittenOnceAndThenCounted) {
    std::vector<std::string> lines;
    LogLines::write = [&](const std::string& text, ::Log::Level) { lines.push_back(text.substr(0, text.find('\n'))); };
    for (const char* problem : {"no hero", "no guild"}) {
        t.ExpectError(problem);
        Node::Make("patched")->Add<Faulty>()->problem = problem;
    }
    t.Step(2);
    EXPECT_THAT(lines, testing::ElementsAre("no hero", "no guild"));
    EXPECT_EQ(t.Log().size(), 4U) << "tests and error reports should get each of them";

    t.Run(150);
    // Writes the counts gathered since the last periodic report; without it the sum below would
    // fall short.
    LogLines::ReportRepeats();
    LogLines::write = {};
    EXPECT_GE(lines.size(), 6U) << "there should be a report in each minute";
    EXPECT_LE(lines.size(), 8U);
    std::map<std::string, int> counts;
    for (const std::string& line : lines) {
        int count = 1;
        // A line of another form leaves count at 1, so the first full message stands for one frame
        // and the reports add the rest, up to 2 + 150 * 30 = 4502.
        std::sscanf(line.c_str(), "repeated %d times", &count);
        counts[line.substr(line.rfind("no "))] += count;
    }
    const int frames = 2 + 150 * 30;
    EXPECT_THAT(counts, testing::ElementsAre(std::pair("no guild", frames), std::pair("no hero", frames)));
}
