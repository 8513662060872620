/*
 * Checks the error reports that the client sends to the launch server as message 2. Each test
 * announces its error with ExpectError before causing it, and then looks into the received report.
 */
#include <gmock/gmock.h>

#include "platform/base/Utf8.h"
#include "platform/device/App.h"
#include "support/CityTest.h"

TEST_F(CityTest, ErrorReportContainsTheCallStack) {
    t.ExpectError("the document has no \"code\"");
    Run("push('CHANGE_NAME', {})");
    EXPECT_THAT(servers->Received(SampleServers::Launch, 2), testing::HasSubstr("ChangeName::Execute (PlayerInfoMessages.cpp:"));
}

TEST_F(CityTest, ErrorReportOmitsThePlayersFolders) {
    const std::string error = App::dataFolder + "/bundles/ui is damaged, and " + App::packageFolder + "/ui, too";
    t.ExpectError(error);
    Log::Error(error);
    std::string report;
    t.Until([&] { return !(report = servers->Received(SampleServers::Launch, 2)).empty(); });
    EXPECT_THAT(report, testing::HasSubstr("\"/bundles/ui is damaged, and /ui, too\""));
}

TEST_F(CityTest, LongErrorReportIsCutBetweenCharacters) {
    std::string name = "x";
    // The character takes three bytes in UTF-8, so the name has 1 + 3 * 1000 = 3001 bytes, and the
    // leading x shifts the characters away from multiples of three.
    for (int i = 0; i < 1000; ++i) name += "剑";
    t.ExpectError(name);
    Log::Error(name);
    std::string report;
    t.Until([&] { return !(report = servers->Received(SampleServers::Launch, 2)).empty(); });
    EXPECT_THAT(report, testing::HasSubstr("x剑剑"));
    // Converts the report to characters and back, to notice half a character left at the cut.
    EXPECT_TRUE(ToUtf8(ToCharacters(report)) == report);
}
