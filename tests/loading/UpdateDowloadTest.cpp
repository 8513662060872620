#include "loading/UpdateDowload.h"

#include <gmock/gmock.h>

#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "loading/ABManager.h"
#include "loading/ABVersionHelper.h"
#include "loading/LoadManager.h"
#include "loading/LoadScene.h"
#include "platform/assets/Template.h"
#include "platform/device/App.h"
#include "platform/files/Files.h"
#include "support/FileServer.h"
#include "support/MethodStub.h"
#include "support/PackageTest.h"
#include "support/PatchSigner.h"

using namespace std::string_literals;

namespace {
// Runs a download server with newer versions of the package's bundles.
struct UpdateDowloadTest : PackageTest {
    UpdateDowloadTest() {
        setenv("no_proxy", "*", 1);
        Files files;
        for (const std::string& name : changed) files["assets/ArtRes/UI/" + name + "/text.json"] = "new";
        files["assets/ArtRes/UI/same/text.json"] = "same";
        Pack(files);
        for (const std::string& name : changed) Serve("ui/" + name);
        Serve("ui/same");
        Serve("ab");
        newest = ABManager::OpenManifest(answers["ab"], "newest")->Print();

        for (const std::string& name : changed) files["assets/ArtRes/UI/" + name + "/text.json"] = "old";
        files["templates/Prefabs/Loading.json"] = R"({"LoadScene":{}})";
        files["tables/Languages_en.json"] = R"({"tvq":[{"_id":1094,"txt":"Updating"},{"_id":1097,"txt":"Start"},
            {"_id":1099,"txt":"No answer"},{"_id":1100103,"txt":"Cannot read {0}"}]})";
        Pack(files);
        ABManager::Init();
        Utility::StartCoroutine(TableWrapper<LanguageData>::Load("Table/Languages_en"));
        auto screen = LoadManager::LoadAsset<Template>("Assets/Prefabs/Loading.prefab");
        t.Until([&] { return screen.Done() && TableWrapper<LanguageData>::Instance; });
        screen.Result()->Make();
        download = Node::Make("Update")->Add<UpdateDowload>();
        t.BeforeFrame([this] { server.Step(); });
    }

    static PatchSigner Owner() { return PatchSigner(::Files::Read(App::dataFolder + "/key").value()); }
    void Serve(const std::string& file) { answers[file] = ReadPackaged(file); }
    RoutineRef Start(int version = 0) { return download->StartRoutine(download->StartDowload(server.Url(), version)); }

    void Finish() {
        RoutineRef running = Start();
        ASSERT_TRUE(t.Until([&] { return running.Done(); }, 200));
    }

    static bool Downloaded(const std::string& file) { return ::Files::Exists(ABManager::DownloadPath() + "/" + file); }

    const std::vector<std::string> changed = {"a", "b", "c", "d", "e", "f", "g"};
    FileServer server;
    std::map<std::string, std::string>& answers = server.files;
    std::vector<std::string>& asked = server.requestedFiles;
    std::string newest;
    Ref<UpdateDowload> download;
};

TEST_F(UpdateDowloadTest, FetchesWhatHasChangedAndInstallsTheManifest) {
    Finish();
    EXPECT_EQ(download->m_UpdateCount, 7);
    EXPECT_TRUE(download->m_NeedCheckChangeServer);
    EXPECT_FALSE(download->m_UpdateLoginPanel);
    EXPECT_EQ(asked.size(), 8U);
    EXPECT_FALSE(Downloaded("ui/same"));
    EXPECT_EQ(ABManager::Active->Manifest()->Print(), newest);
    EXPECT_TRUE(Downloaded("ab"));
    EXPECT_TRUE(ABManager::Active->GetLoadedAB("prefabs/loading")) << "a bundle in use should be open again";
    EXPECT_THAT(t.Texts(), testing::Contains("100.0%"));

    Finish();  // everything is up to date now
    EXPECT_EQ(asked.size(), 9U);
    EXPECT_EQ(download->m_UpdateCount, 0);
}

TEST_F(UpdateDowloadTest, ManifestBeingWrittenByAnotherClientIsKept) {
    const std::string halfWritten = "ab.new/0123.4711.new";
    ::Files::MakeFolders(ABManager::DownloadPath() + "/ab.new");
    ::Files::Write(ABManager::DownloadPath() + "/" + halfWritten, "{");
    Finish();
    EXPECT_TRUE(Downloaded("ab"));
    EXPECT_TRUE(Downloaded(halfWritten));
}

TEST_F(UpdateDowloadTest, BundleDamagedInTransferIsDownloadedAgain) {
    std::string good = std::exchange(answers["ui/c"], "something else");
    RoutineRef running = Start();
    t.Until([&] { return std::count(asked.begin(), asked.end(), "ui/c") == 2; }, 10);
    EXPECT_FALSE(Downloaded("ui/c"));
    answers["ui/c"] = good;
    ASSERT_TRUE(t.Until([&] { return running.Done(); }, 10));
    EXPECT_TRUE(Downloaded("ui/c"));
    EXPECT_FALSE(ABVersionHelper::CheckUpdate("ui/c", Hash128(good).Text()));
}

TEST_F(UpdateDowloadTest, PlayerIsToldTheReasonAfterFiveFailedAttempts) {
    const std::string good = ReadPackaged("ab");
    std::string told;
    Slot<> again;
    MethodStub box("SysDialog", "ShowText", [&](std::span<Value> args) -> Value {
        told = args[0].As<std::string>();
        again = args[1].As<Slot<>>();
        return {};
    });
    answers["ab"] = "no manifest";
    t.ExpectError("the server's manifest is not a valid bundle");
    t.ExpectError("ab was damaged in every download");
    RoutineRef running = Start();
    t.Run(100);
    EXPECT_EQ(asked.size(), 5U);
    EXPECT_EQ(told, "Cannot read ab");
    answers.erase("ab");
    t.ExpectError("ab cannot be downloaded from " + server.Url());
    again.Call();
    t.Run(100);
    EXPECT_EQ(asked.size(), 10U);
    EXPECT_EQ(told, "No answer");
    answers["ab"] = good;
    again.Call();
    EXPECT_TRUE(t.Until([&] { return running.Done(); }, 10));
}

TEST_F(UpdateDowloadTest, AManifestThatCannotBeSavedIsNotInstalled) {
    ::Files::MakeFolders(ABManager::DownloadPath() + "/ab");  // a folder, which the file cannot replace
    t.ExpectError("cannot");
    Start();
    t.Run(10);
    EXPECT_TRUE(Downloaded("ui/a"));
    EXPECT_NE(ABManager::Active->Manifest()->Print(), newest);
}

TEST_F(UpdateDowloadTest, WithdrawnBundleOfAnInterruptedUpdateIsDropped) {
    auto text = [this] {
        auto load = LoadManager::LoadAsset<TextAsset>("Assets/ArtRes/UI/a/text.json");
        t.Until([&] { return load.Done(); });
        return load.Result()->text;
    };
    answers.erase("ui/g");
    RoutineRef running = Start();
    t.Until([&] { return Downloaded("ui/a"); }, 10);
    running.Stop();
    EXPECT_EQ(text(), "new");
    answers["ab"] = ReadPackaged("ab");
    Finish();
    EXPECT_EQ(text(), "old");
}

TEST_F(UpdateDowloadTest, DownloadsCannotOverwriteAListOrLeaveTheFolder) {
    std::string hash = Hash128("evil").Text(), listed;
    for (const char* name : {"../outside", "tvqVer", "AB", "ui/fine"}) {
        listed += (listed.empty() ? "" : ",") + ("{\"name\":\""s + name + "\",\"hash\":\"" + hash + "\",\"needs\":[]}");
        answers[name] = "evil";
    }
    const std::string list = "{\"bundles\":[" + listed + "]}";
    Pack({{"builtin/manifest.json", list}, {"builtin/manifest.sig.txt", Owner().Sign(list)}});
    t.ExpectError("not a valid file name in");
    t.ExpectError("invalid name of a bundle");
    answers["ab"] = ReadPackaged("builtin");
    Finish();
    EXPECT_EQ(download->m_UpdateCount, 1);
    EXPECT_FALSE(::Files::Exists(App::dataFolder + "/outside"));
    EXPECT_TRUE(Downloaded("ui/fine"));
}

TEST_F(UpdateDowloadTest, UnsignedManifestIsRejected) {
    const std::string list = newest + " ";
    t.ExpectError("is not signed by the game's owner");
    // No signature, one by another key, and the owner's signature of another list.
    for (const std::string& signature : {""s, PatchSigner().Sign(list), Owner().Sign(newest)}) {
        Pack({{"builtin/manifest.json", list}, {"builtin/manifest.sig.txt", signature}});
        EXPECT_FALSE(ABManager::OpenManifest(ReadPackaged("builtin"), "the list"));
    }
}

TEST_F(UpdateDowloadTest, ManifestThatUnpacksToAHugeSizeIsRejected) {
    const std::string list(40 << 20, ' ');
    Pack({{"builtin/manifest.json", list}, {"builtin/manifest.sig.txt", PatchSigner().Sign(list)}});
    const std::string packed = ReadPackaged("builtin");
    EXPECT_LT(packed.size(), 100'000U);
    t.ExpectError("its size is wrong");
    EXPECT_FALSE(ABManager::OpenManifest(packed, "the list"));
}

TEST_F(UpdateDowloadTest, DownloadAddressContainsTheVersion) {
    Start(12);
    EXPECT_EQ(download->geturl("ui/a"), server.Url() + "/ui/a?v=12");
}
}  // namespace
