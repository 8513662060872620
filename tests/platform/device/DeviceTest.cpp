/*
 * Covers the stored device id, screen captures and the opening of web addresses. The tests replace
 * stored data or callbacks and then look at what is kept, written or passed on.
 */
#include "platform/device/Device.h"

#include "platform/device/App.h"
#include "platform/device/Screen.h"
#include "platform/files/Files.h"
#include "support/Test.h"

TEST_F(PlayerTest, DeviceIdIsKeptAndReplacedWhenDamaged) {
    Device::Load();
    std::string first = Device::id;
    EXPECT_EQ(first.size(), 32U);
    Device::Load();
    EXPECT_EQ(Device::id, first);
    // Four characters instead of 32 count as damaged, so the next Load must make a new id.
    Files::Write(App::dataFolder + "/device-id", "half");
    Device::Load();
    EXPECT_EQ(Device::id.size(), 32U);
    EXPECT_NE(Device::id, first);
}

TEST_F(PlayerTest, ScreenCaptureFailsWithoutAPicture) {
    // The callback is static and outlives the test, so the old one is kept here and put back at
    // the end.
    auto drawing = std::exchange(Screen::capturePng, nullptr);
    EXPECT_FALSE(Screen::Capture(App::dataFolder + "/shot.png"));
    Screen::capturePng = [](int factor) { return std::string(static_cast<std::size_t>(factor), 'x'); };
    EXPECT_TRUE(Screen::Capture(App::dataFolder + "/shot.png", 3));
    EXPECT_EQ(Files::Read(App::dataFolder + "/shot.png"), "xxx");
    Screen::capturePng = drawing;
}

TEST_F(PlayerTest, OnlyWebPagesAreOpened) {
    // Only http and https pass, and the scheme is compared without regard to case.
    for (const char* url : {"https://example.org/a", "file:///etc/passwd", "javascript:alert(1)", "/bin/sh", "HTTP://example.org",
                            "HTTPS://example.org"})
        App::OpenUrl(url);
    EXPECT_EQ(t.Urls(), (std::vector<std::string>{"https://example.org/a", "HTTP://example.org", "HTTPS://example.org"}));
}
