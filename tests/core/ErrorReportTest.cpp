/*
 * Makes ChangeName fail on an empty message and checks that the report sent names that function.
 */
#include <gmock/gmock.h>

#include "support/CityTest.h"

TEST_F(CityTest, AnErrorIsReportedWithTheFunctionsThatWereRunning) {
    t.Expect("the document has no \"code\"");
    Run("push('CHANGE_NAME', {})");
    EXPECT_THAT(servers->Received(SampleServers::Launch, 2), testing::HasSubstr("ChangeName::Execute (PlayerInfoMessages.cpp:"));
}
