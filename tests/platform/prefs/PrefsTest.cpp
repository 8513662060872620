#include "platform/prefs/Prefs.h"

#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "platform/device/App.h"
#include "platform/files/Files.h"
#include "support/Test.h"

namespace {
struct PrefsTest : PlayerTest {
    std::string home = App::dataFolder;

    static void Restart() {  // makes the next access read the files again, as after a restart
        std::string folder = std::exchange(App::dataFolder, "/nowhere");
        Prefs::Has("");
        SecretPrefs::Has("");
        App::dataFolder = folder;
    }
};
}  // namespace

TEST_F(PrefsTest, SavedValuesSurviveARestart) {
    Prefs::SetInt("sound", 0);
    Prefs::SetText("name", "\"\xE4\xB8\xAD\"\n\xFF");
    Prefs::SetInt("gone", 1);
    Prefs::Remove("gone");
    EXPECT_TRUE(Prefs::Save());
    Prefs::SetInt("sound", 5);
    Restart();
    EXPECT_TRUE(Prefs::Has("sound"));
    EXPECT_EQ(Prefs::Int("sound", 1), 0);
    EXPECT_EQ(Prefs::Text("name"), "\"\xE4\xB8\xAD\"\n\xEF\xBF\xBD");
    EXPECT_EQ(Prefs::Int("name", 7), 7);
    EXPECT_FALSE(Prefs::Has("gone"));
    EXPECT_EQ(Prefs::Text("gone", "none"), "none");
}

TEST_F(PrefsTest, SecretsAreEncryptedOnDiskAndReadBack) {
    SecretPrefs::SetText("pwd", "open sesame");
    EXPECT_TRUE(SecretPrefs::Save());
    std::string onDisk = Files::Read(home + "/secrets").value_or("");
    EXPECT_GT(onDisk.size(), 20U);
    EXPECT_EQ(onDisk.find("sesame"), std::string::npos);
    EXPECT_EQ(onDisk.find("pwd"), std::string::npos);
    struct stat key{};
    ASSERT_EQ(stat((home + "/secrets.key").c_str(), &key), 0);
    EXPECT_EQ(key.st_mode & 0777, 0600U);
    Restart();
    EXPECT_EQ(SecretPrefs::Text("pwd"), "open sesame");
    EXPECT_FALSE(Prefs::Has("pwd"));

    onDisk.back() ^= 1;
    Files::Write(home + "/secrets", onDisk);
    Restart();
    EXPECT_EQ(SecretPrefs::Text("pwd"), "");
}

TEST_F(PrefsTest, PausingTheProgramSavesAllValues) {
    Prefs::SetInt("music", 3);
    SecretPrefs::SetText("pwd", "open sesame");
    t.Pause(true);
    Restart();
    EXPECT_EQ(Prefs::Int("music"), 3);
    EXPECT_EQ(SecretPrefs::Text("pwd"), "open sesame");
}

TEST_F(PrefsTest, SecretsAreSavedWhenTheProgramExits) {  // the crypto library must not be unloaded before
    if (const pid_t other = fork()) {
        int status = -1;
        waitpid(other, &status, 0);
        EXPECT_EQ(status, 0);
        EXPECT_EQ(SecretPrefs::Text("pwd"), "open sesame");
        return;
    }
    SecretPrefs::SetText("pwd", "the first one");
    SecretPrefs::Save();
    SecretPrefs::SetText("pwd", "open sesame");
    std::exit(0);
}

TEST_F(PrefsTest, ValuesAreSavedEveryFewSeconds) {
    Prefs::SetInt("music", 3);
    t.Run(6);
    Prefs::SetInt("music", 4);
    Restart();
    EXPECT_EQ(Prefs::Int("music"), 3);
}

TEST_F(PrefsTest, DamagedFileFallsBackToDefaultValues) {
    Files::Write(home + "/prefs.json", "{\"a\": 1, \"b");
    t.ExpectError("invalid JSON");
    EXPECT_EQ(Prefs::Int("a", 3), 3);
    Prefs::SetInt("a", 4);
    EXPECT_TRUE(Prefs::Save());
    Restart();
    EXPECT_EQ(Prefs::Int("a"), 4);
}

TEST_F(PrefsTest, KillingTheProgramWhileSavingKeepsSavedValues) {
    Prefs::SetText("account", "somebody");
    Prefs::SetInt("round", 0);
    Prefs::Save();
    const std::string filling(200000, 'x');
    for (int i = 0; i < 15; ++i) {
        pid_t writer = fork();
        if (writer == 0)
            for (int round = 1;; ++round) {
                Prefs::SetText("filling", filling + std::to_string(round));
                Prefs::SetInt("round", round);
                Prefs::Save();
            }
        usleep(static_cast<useconds_t>(2000 + i * 700));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        Restart();
        ASSERT_EQ(Prefs::Text("account"), "somebody");
        int round = Prefs::Int("round", -1);
        ASSERT_GE(round, 0);
        ASSERT_EQ(Prefs::Text("filling"), round > 0 ? filling + std::to_string(round) : "");
    }
}
