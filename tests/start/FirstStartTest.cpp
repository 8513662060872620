/*
 * Checks how the client downloads an update, keeps it for later starts and copes with one that is
 * broken, interrupted or withdrawn. Publish decides which files the download server offers, and
 * the constructor makes the launch server point to them. OneStart plays a start in a child
 * process, so the next start begins with fresh memory but finds the files that the earlier one
 * left in the data folder. The list of requested files then shows what was really fetched.
 */
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "platform/device/App.h"
#include "platform/device/Phone.h"
#include "platform/files/Files.h"
#include "start/PlayedWorld.h"

using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {
// Publishes an update of the installed package, in which the settings have another name and one of their buttons another text.
struct FirstStartTest : PlayedWorld {
    FirstStartTest() {
        Publish({{"tables/Languages_en.json", R"("txt": "Settings")", R"("txt": "Your wishes")"},
                 {"templates/UI_OptionHelpPanel.json", R"("text": "HD")", R"("text": "Best")"}});
        // Keeps the sample server's own function in version. The new one only adds to its answer,
        // and a test can put the old one back to stop offering updates.
        servers.Run("download_url = '" + downloads.Url() + "'" + R"(
            version = launch.VERSION
            function launch.VERSION(msg) return copy(version(msg), { checkres = 1, url = download_url }) end)");
    }

    // Replaces the whole offer, so files of an earlier update can no longer be fetched. The keys
    // are paths relative to the package, just as the client requests them. An empty list offers
    // the sample without changes.
    void Publish(const std::vector<Change>& changes) {
        const std::string newest = App::dataFolder + "/newest";
        PackSample(changes, newest);
        downloads.files.clear();
        for (const auto& file : std::filesystem::recursive_directory_iterator(newest))
            if (file.is_regular_file())
                downloads.files[std::filesystem::relative(file, newest)] = ::Files::Read(file.path()).value();
    }

    // Runs one start of the client in a process of its own.
    template <class F>
    void OneStart(F play) {
        // The child inherits the servers and the published files, but whatever it changes in
        // memory ends with it. So requestedFiles does not carry over from one start to the next.
        const pid_t child = fork();
        if (child == 0) {
            play();
            // _exit does not flush the output buffers, so this has to happen before. It also skips
            // the exit handlers and static destructors that belong to the parent's test run.
            std::fflush(nullptr);
            _exit(HasFailure() ? 1 : 0);
        }
        int status = 0;
        waitpid(child, &status, 0);
        // Expectations that fail in the child are unknown to the parent; the exit status carries
        // them over.
        ASSERT_EQ(status, 0);
    }

    void OpenSettings() {
        Click("UI_Main", "m_Setting");
        Wait("UI_OptionHelpPanel", "mHelpTag");
        t.Run(0.5);
    }
};
}  // namespace

TEST_F(FirstStartTest, ChangedFilesAreDownloadedOnlyOnce) {
    OneStart([this] {
        Start();
        EnterCity();
        EXPECT_THAT(downloads.requestedFiles, UnorderedElementsAre("ab", "table", "prefabs/ui/ui_optionhelppanel"));
        OpenSettings();
        EXPECT_TRUE(HasText("Your wishes"));
        EXPECT_TRUE(HasText("Best"));
    });
    OneStart([this] {
        Start();
        EnterCity();
        // The two changed files are already in the data folder, so only the first request remains.
        EXPECT_THAT(downloads.requestedFiles, ElementsAre("ab"));
        OpenSettings();
        EXPECT_TRUE(HasText("Your wishes"));
    });
}

TEST_F(FirstStartTest, BrokenTableUpdateIsIgnoredUntilItIsFixed) {
    const Change broken[] = {{"tables/UIForm.json", "\"tvq\"", "\"tvx\""},
                             {"tables/GameConfig.json", "\"serverChannel\": 1", "\"serverChannel\": 7"}};
    // After either broken table the client must still reach the city, although it did download the
    // update.
    for (const Change& change : broken) {
        Publish({change});
        OneStart([this] {
            t.ExpectError("the downloaded tables cannot be used");
            Start();
            EnterCity();
            EXPECT_THAT(downloads.requestedFiles, testing::Contains("table"));
        });
    }
    Publish({{"tables/Languages_en.json", R"("txt": "Settings")", R"("txt": "Your wishes")"}});
    OneStart([this] {
        Start();
        EnterCity();
        OpenSettings();
        EXPECT_TRUE(HasText("Your wishes"));
    });
}

TEST_F(FirstStartTest, BrokenLaunchWindowIsRepairedByTheNextUpdate) {
    using std::string;
    for (auto [window, missing] :
         {std::pair<string, string>("SysDialog", "the window for questions"), {"NetWait", "the waiting overlay"}}) {
        // Renames the class in the window's template to one that the client does not know.
        Publish({{"templates/" + window + ".json", '"' + window + '"', "\"Nothing\""}});
        // This start downloads the broken window and still reaches the city. The error appears at
        // the following start, which finds the window on the disk.
        OneStart([this] {
            Start();
            EnterCity();
        });
        OneStart([&] {
            t.ExpectError("unknown class Nothing");
            t.ExpectError("the game cannot start: " + missing + " is missing");
            Start();
            Wait("LaunchPanel", "m_RetryBtn");
            // Published while the client waits at its retry button, so the repair must arrive
            // without another start.
            Publish({});
            Click("LaunchPanel", "m_RetryBtn");
            EnterCity();
        });
    }
}

TEST_F(FirstStartTest, UpdatedLoginWindowIsShownAtOnce) {
    Publish({{"templates/UI_LoginPanel.json", "\"!\"", "\"Onwards\""}});
    Start();
    Wait("UI_LoginPanel", "m_PlacardCloseBtn");
    EXPECT_TRUE(HasText("Onwards"));
    EXPECT_THAT(downloads.requestedFiles, ElementsAre("ab", "prefabs/ui/ui_loginpanel", "ab"));
    EnterCity();
}

TEST_F(FirstStartTest, LoginWindowFromAnInterruptedUpdateIsReloaded) {
    const std::string window = "prefabs/ui/ui_loginpanel";
    Publish({{"templates/UI_LoginPanel.json", "UI/common/play.png", "UI/Mail/read.png"},
             {"tables/Languages_en.json", R"("txt": "Settings")", R"("txt": "Your wishes")"}});
    // Takes the table off the server, so the update stays incomplete: the window arrives and the
    // table does not.
    auto table = downloads.files.extract("table");
    OneStart([&] {
        Start();
        t.Until([&] { return ::Files::Exists(ABManager::DownloadPath() + "/" + window); }, 30);
    });
    downloads.files.insert(std::move(table));
    t.ExpectError("m_EnterGameBtn/Sign: no asset Assets/ArtRes/UI/Mail/read.png");
    Start();
    EnterCity();
    // The window is not requested again, because the interrupted start has already stored it.
    EXPECT_THAT(downloads.requestedFiles, ElementsAre("ab", "table", "ab"));
}

TEST_F(FirstStartTest, WithdrawnUpdateIsRevertedAtTheNextLogin) {
    Publish({{"templates/UI_LoginPanel.json", "\"!\"", "\"Onwards\""},
             {"tables/Languages_en.json", R"("txt": "Settings")", R"("txt": "Your wishes")"}});
    Start();
    EnterCity();
    // Offers the same content as the installed package, which withdraws both changes while the
    // client is running.
    Publish({});
    Phone::Send("BNSDK Connector", "SdkSwitchAccount");
    t.Run(2);
    Wait("UI_LoginPanel", "m_PlacardCloseBtn");
    EXPECT_FALSE(HasText("Onwards"));
    EnterCity();
    OpenSettings();
    EXPECT_TRUE(HasText("Settings"));
}

TEST_F(FirstStartTest, TablesFetchedByAnInterruptedLaunchAreLoaded) {
    auto changeAccount = [] { Phone::Send("BNSDK Connector", "SdkSwitchAccount"); };
    // The first launch must not bring the changed text yet, so the constructor's update is
    // replaced.
    Publish({});
    Start();
    EnterCity();
    Publish({{"tables/Languages_en.json", R"("txt": "Settings")", R"("txt": "Your wishes")"}});
    changeAccount();
    const Ref<Manifest> old = ABManager::Active->Manifest();
    // A new manifest shows that the second launch is under way. Switching the account at this
    // moment interrupts it.
    ASSERT_TRUE(t.Until([&] { return ABManager::Active->Manifest() != old; }, 30));
    changeAccount();
    EnterCity();
    OpenSettings();
    EXPECT_TRUE(HasText("Your wishes"));
}

TEST_F(FirstStartTest, FilesOfInterruptedUpdatesAreUsedAtTheNextStart) {
    // Without this file the first update cannot be completed, although its table arrives.
    downloads.files.erase("prefabs/ui/ui_optionhelppanel");
    OneStart([this] {
        Start();
        t.Until([] { return ::Files::Exists(ABManager::DownloadPath() + "/table"); }, 30);
    });
    Publish({{"tables/Languages_en.json", R"("txt": "Settings")", R"("txt": "Whims")"}});
    // The second update is interrupted before its table arrives, so "Whims" never reaches the
    // client, and the last start has to show the text from the first update.
    downloads.files.erase("table");
    OneStart([this] {
        Start();
        t.Until([this] { return std::ranges::count(downloads.requestedFiles, "table") > 0; }, 30);
    });
    servers.Run("launch.VERSION = version");  // offers no update
    OneStart([this] {
        Start();
        EnterCity();
        OpenSettings();
        EXPECT_TRUE(HasText("Your wishes"));
    });
}
