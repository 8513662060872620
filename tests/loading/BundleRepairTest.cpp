// If a downloaded bundle is broken, truncated, missing or not signed by the owner, the client uses the packaged one, and the next
// update downloads it again.
#include "loading/ABManager.h"
#include "loading/ABVersionHelper.h"
#include "loading/LoadManager.h"
#include "platform/device/App.h"
#include "platform/files/Files.h"
#include "platform/prefs/Prefs.h"
#include "support/PackageTest.h"

namespace {
const std::string kSword = "Assets/ArtRes/UI/Icons/sword.json";

// Holds one asset in two generations. A test puts the newer files into the download folder,
// damages or removes them as needed, and learns from Read which generation the client used.
struct BundleRepairTest : PackageTest {
    // The packaged bundle contains "old", the downloaded one "new".
    BundleRepairTest() {
        // The newer generation is packed first and copied into memory, because the second Pack
        // makes "old" the packaged content.
        Pack({{"assets/ArtRes/UI/Icons/sword.json", "new"}});
        for (const char* file : {"ab", "ui/icons"}) newer[file] = ReadPackaged(file);
        newest = Hash128(newer["ui/icons"]).Text();
        Pack({{"assets/ArtRes/UI/Icons/sword.json", "old"}});
    }

    // Puts the newer files in place like a finished update. With listed false the bundle lies in
    // the folder without an entry in the version list. A failed ASSERT_TRUE leaves only this
    // function, not the test.
    void Download(bool listed = true) {
        ::Files::MakeFolders(ABManager::DownloadPath() + "/ui");
        for (const auto& [file, bytes] : newer) ASSERT_TRUE(::Files::Write(ABManager::DownloadPath() + "/" + file, bytes));
        ABVersionHelper::Init();
        if (listed) ABVersionHelper::Save("ui/icons", newest);
    }

    std::string Read() {
        auto load = LoadManager::LoadAsset<TextAsset>(kSword);
        t.Until([&] { return load.Done(); });
        // "nothing" keeps a failed load apart from both generations. The text is copied before the
        // asset is unloaded.
        std::string text = load.Result() ? load.Result()->text : "nothing";
        LoadManager::UnLoadAsset(kSword);
        return text;
    }

    static bool Downloaded(const std::string& file) { return ::Files::Exists(ABManager::DownloadPath() + "/" + file); }
    std::map<std::string, std::string> newer;
    std::string newest;
};

TEST_F(BundleRepairTest, DownloadedBundleTakesPrecedenceOverThePackagedOne) {
    EXPECT_EQ(Read(), "old");
    Download();
    ABManager::UpdateManifest(ABManager::OpenManifest(newer["ab"], "the newer list"));
    EXPECT_EQ(Read(), "new");
    // The listed hash equals the wanted one, so there is nothing to fetch. Once the file is
    // deleted, the entry alone no longer counts.
    EXPECT_FALSE(ABVersionHelper::CheckUpdate("ui/icons", newest));
    ::Files::Delete(ABManager::DownloadPath() + "/ui/icons");
    EXPECT_TRUE(ABVersionHelper::CheckUpdate("ui/icons", newest)) << "a deleted bundle should be downloaded again";
}

TEST_F(BundleRepairTest, DownloadsOfAnotherClientAreNotDeleted) {
    EXPECT_EQ(Read(), "old");
    Download();
    ::Files::MakeFolders(ABManager::DownloadPath() + "/ab.new");
    // Represents a file that is only partly written: the first 100 bytes of the list. Loading must
    // neither use nor remove it.
    const std::string halfWritten = "ab.new/0123.4711.new";
    ::Files::Write(ABManager::DownloadPath() + "/" + halfWritten, newer["ab"].substr(0, 100));
    EXPECT_EQ(Read(), "new");
    EXPECT_TRUE(Downloaded("ui/icons"));
    EXPECT_TRUE(Downloaded(halfWritten));
}

TEST_F(BundleRepairTest, WithdrawnDownloadIsDroppedEvenIfUnlisted) {
    Download(false);
    // The wanted hash is that of the packaged bundle, so no download is needed. The differing file
    // must go all the same, or Read would still find "new".
    EXPECT_FALSE(ABVersionHelper::CheckUpdate("ui/icons", Hash128(ReadPackaged("ui/icons")).Text()));
    EXPECT_EQ(Read(), "old");
}

TEST_F(BundleRepairTest, DamagedDownloadIsReplacedByThePackagedBundle) {
    t.ExpectError("ui/icons is damaged, or not signed by the game's owner");
    for (const char* content : {"", "no bundle at all"}) {
        Download();
        ::Files::Write(ABManager::DownloadPath() + "/ui/icons", *content ? content : newer["ui/icons"].substr(0, 100));
        EXPECT_EQ(Read(), "old");
        EXPECT_FALSE(Downloaded("ui/icons"));
        // Download had listed the newest hash, so this holds only if the discarded file also
        // counts as not present.
        EXPECT_TRUE(ABVersionHelper::CheckUpdate("ui/icons", newest)) << "a broken bundle should be downloaded again";
    }
}

TEST_F(BundleRepairTest, UnsignedDownloadIsDiscarded) {
    const auto at = newer["ui/icons"].find("new");
    ASSERT_NE(at, std::string::npos);
    Download();
    // Three letters replace three others, so length and layout stay the same and only a check of
    // the content can notice the change.
    const std::string odd = std::string(newer["ui/icons"]).replace(at, 3, "odd");
    ::Files::Write(ABManager::DownloadPath() + "/ui/icons", odd);
    ABVersionHelper::Save("ui/icons", Hash128(odd).Text());  // an attacker can also forge the stored hash
    t.ExpectError("is damaged, or not signed by the game's owner");
    EXPECT_EQ(Read(), "old");
    EXPECT_FALSE(Downloaded("ui/icons"));
}

TEST_F(BundleRepairTest, DamagedManifestIsReplacedByThePackagedOne) {
    Download();
    TruncateFile(ABManager::DownloadPath() + "/ab");
    t.ExpectError("/bundles/ab is not a valid bundle");
    ABManager::Init();
    // The names come from the packaged list, and the damaged copy is gone, so the next start does
    // not meet it again.
    EXPECT_EQ(ABManager::Active->Manifest()->Names(), std::vector<std::string>{"ui/icons"});
    EXPECT_FALSE(Downloaded("ab"));
}

TEST_F(BundleRepairTest, WithoutAnyManifestBundlesStillOpen) {
    ::Files::Delete(App::packageFolder + "/ab");
    t.ExpectError("ab cannot be read");
    // The bundle is found without any list that names it.
    EXPECT_EQ(Read(), "old");
}

TEST_F(BundleRepairTest, DamagedVersionListIsRewritten) {
    ::Files::MakeFolders(ABManager::DownloadPath());
    ::Files::Write(ABManager::DownloadPath() + "/tvqVer", R"({"tvq":[{"_name":)");
    // The file breaks off in the middle of its JSON. Init has to get past that, and Save then
    // writes a complete list with just the new entry.
    ABVersionHelper::Init();
    EXPECT_TRUE(ABVersionHelper::Save("ui/icons", "1"));
    EXPECT_EQ(::Files::Read(ABManager::DownloadPath() + "/tvqVer"), R"({"tvq":[{"_name":"ui/icons","_md5":"1"}]})");
}

TEST_F(BundleRepairTest, BundleNamesCannotMatchAListOrLeaveTheFolder) {
    // The names would reach the lists "ab" and "tvqVer", also in other letter cases or through
    // "./", lie below "ab" or "ab.new", lead out of the download folder, or name no file at all.
    for (const char* name :
         {"ab", "AB", "./ab", "ab/x", "ab.new/x", "tvqVer", "tvqver", "../prefs", "/etc/passwd", "ui/../../x", "", "."})
        EXPECT_ANY_THROW(ABVersionHelper::DownloadFile(name)) << name;
    EXPECT_EQ(ABVersionHelper::DownloadFile("ui/icons"), ABManager::DownloadPath() + "/ui/icons");
}

// ---- A new package is installed over the old one
TEST_F(BundleRepairTest, NewPackageReplacesOlderDownloads) {
    Download();
    ::Files::Write(ABManager::DownloadPath() + "/ui/others", "stays");
    // No "abMD5" is stored yet, so the package counts as new. Both lists and the bundle that the
    // package brings itself are deleted, while "ui/others", which it does not contain, stays.
    Ref<Manifest> packaged = ABVersionHelper::CheckNewPackage();
    ASSERT_TRUE(packaged);
    for (const char* file : {"ab", "tvqVer", "ui/icons"}) EXPECT_FALSE(Downloaded(file)) << file;
    EXPECT_TRUE(Downloaded("ui/others"));
    // An MD5 hash written as hexadecimal text has 32 digits.
    EXPECT_EQ(Prefs::Text("abMD5").size(), 32U);
    ABManager::Init(packaged);
    EXPECT_EQ(Read(), "old");
}

TEST_F(BundleRepairTest, UnchangedPackageKeepsTheDownloads) {
    // With the package's hash stored beforehand, it counts as known, and CheckNewPackage returns
    // null without deleting anything.
    Prefs::SetText("abMD5", Utility::GetMD5String(ReadPackaged("ab")));
    Download();
    EXPECT_FALSE(ABVersionHelper::CheckNewPackage());
    EXPECT_EQ(Read(), "new");
}

TEST_F(BundleRepairTest, DamagedPackageKeepsTheDownloads) {
    Download();
    TruncateFile(App::packageFolder + "/ab");
    t.ExpectError("the package's manifest is not a valid bundle");
    EXPECT_FALSE(ABVersionHelper::CheckNewPackage());
    // The hash of an unreadable package is not stored, so it is not taken for a known one later.
    EXPECT_EQ(Prefs::Text("abMD5"), "");
    EXPECT_EQ(Read(), "new");
}
}  // namespace
