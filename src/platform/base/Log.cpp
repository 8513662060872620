/*
 * Sends log messages to stderr, a log file hook, a test recorder and a message handler. The Log
 * methods all go through Write, which passes the text with its stack to PrintUnlessRepeated. There
 * a new problem is printed at once, while its repeats are only counted in the map of
 * RecentProblems until ReportRepeats prints the numbers. Write then hands the message to record
 * and onMessage, whether it was printed or not.
 */
#include "platform/base/Log.h"

#include <cstdio>
#include <map>

#include "platform/base/Clock.h"
#include "platform/base/LogLines.h"
#include "platform/trace/Trace.h"

static void Print(const std::string& text, Log::Level level) {
    // Indexed by Log::Level, so the order must match that enum.
    static const char* const names[] = {"error", "assert", "warning", "info", "exception"};
    if (Log::output) std::fprintf(stderr, "%s: %s\n", names[level], text.c_str());
    if (LogLines::write) LogLines::write(text, level);
}

// ---- Repeated messages
namespace {
struct Repeats {
    Log::Level level;
    int count = 0;  // since the last report
};
}  // namespace

// The errors and warnings since the last report, and those that it contained, by their texts with the stack.
static std::map<std::string, Repeats>& RecentProblems() {
    // Never deleted, so that destructors of other static objects can still log at exit.
    static auto& problems = *new std::map<std::string, Repeats>;
    return problems;
}

void LogLines::ReportRepeats() {
    // Forgets problems that have not recurred since the last report; their next occurrence is
    // printed in full again.
    std::erase_if(RecentProblems(), [](const auto& problem) { return problem.second.count == 0; });
    for (auto& [text, repeats] : RecentProblems()) {
        const int count = std::exchange(repeats.count, 0);
        const std::string withoutStack = text.substr(0, text.find('\n'));
        Print("repeated " + std::to_string(count) + (count == 1 ? " time: " : " times: ") + withoutStack, repeats.level);
    }
}

static void PrintUnlessRepeated(const std::string& text, Log::Level level) {
    constexpr double kReportInterval = 60;
    static double nextReport = 0;
    // There is no timer here: a report that is due waits for the next message, of whatever level.
    if (Clock::Now() >= nextReport) {
        LogLines::ReportRepeats();
        nextReport = Clock::Now() + kReportInterval;
    }
    if (level == Log::LevelInfo) return Print(text, level);
    auto [known, isNew] = RecentProblems().try_emplace(text, Repeats{level});
    if (isNew) Print(text, level);
    else ++known->second.count;
}

// ---- Logging
static void Write(const std::string& text, Log::Level level, const std::string& stack = "") {
    PrintUnlessRepeated(text + stack, level);
    if (Log::record) Log::record(text + stack, level);
    static bool inside = false;
    // A handler that logs would otherwise call itself without end. Its own messages are still
    // printed and recorded above.
    if (inside || !Log::onMessage) return;
    inside = true;
    try {
        // substr(1) on an empty stack would throw std::out_of_range.
        Log::onMessage(text, stack.substr(stack.empty() ? 0 : 1), level);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "error: Log::onMessage has thrown: %s\n", error.what());
    }
    inside = false;
}

void Log::Info(const std::string& text, Ref<Node>) { Write(text, LevelInfo); }
void Log::Warning(const std::string& text, Ref<Node>) { Write(text, LevelWarning); }
void Log::Error(const std::string& text, Ref<Node>) { Write(text, LevelError, Trace::Here()); }
void Log::Assert(const std::string& text, Ref<Node>) { Write(text, LevelAssert, Trace::Here()); }
void Log::Exception(const std::string& text, Ref<Node>) { Write(text, LevelException, Trace::Here()); }
void Log::Exception(const std::exception& error, Ref<Node>) { Write(error.what(), LevelException, Trace::Of(error)); }
