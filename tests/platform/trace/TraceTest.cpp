/*
 * Runs a child process that throws and catches exceptions before and during exit, and expects it
 * to end with code 0.
 */
#include "platform/trace/Trace.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <stdexcept>

static void ThrowSome() {
    for (int i = 0; i < 20; ++i) EXPECT_ANY_THROW(throw std::runtime_error("some"));
}

TEST(Trace, ExceptionsDuringExitDoNotCrash) {
    auto close = [] {
        ThrowSome();
        std::atexit(ThrowSome);
        std::exit(0);
    };
    EXPECT_EXIT(close(), testing::ExitedWithCode(0), "");
}
