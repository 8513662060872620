/*
 * Verifies that files are replaced as a whole, that failed writes leave the old content, and that
 * changes stay within the data folder. Each test works below the data folder and compares the
 * results with what is on the disk. Expected errors are announced with ExpectError before the call
 * that reports them.
 */
#include "platform/files/Files.h"

#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>

#include "platform/device/App.h"
#include "platform/files/FileLoad.h"
#include "support/Test.h"

namespace {
struct FilesTest : PlayerTest {
    std::string home = App::dataFolder;
};

// Counts direct entries only, without those of subfolders; the empty braces become the end
// iterator. Hidden leftovers of a write are counted too.
std::size_t CountIn(const std::string& folder) {
    return static_cast<std::size_t>(std::distance(std::filesystem::directory_iterator(folder), {}));
}
}  // namespace

TEST_F(FilesTest, WriteReplacesAFileWithoutLeftovers) {
    // The explicit length keeps the zero byte, at which a plain C string would end, and the bytes
    // after it.
    const std::string bytes("a\0b\n", 4);
    EXPECT_FALSE(Files::Read(home + "/a"));
    EXPECT_TRUE(Files::MakeFolders(home + "/x/y"));
    EXPECT_TRUE(Files::Write(home + "/x/y/a", "longer than the next"));
    EXPECT_TRUE(Files::Write(home + "/x/y/a", bytes));
    EXPECT_EQ(Files::Read(home + "/x/y/a"), bytes);
    EXPECT_EQ(FileLoad("file://" + home + "/x/y/a").Bytes(), bytes);
    EXPECT_EQ(CountIn(home + "/x/y"), 1U);
    EXPECT_TRUE(Files::Delete(home + "/x"));
    EXPECT_FALSE(Files::Exists(home + "/x"));
}

TEST_F(FilesTest, EndlessAndHugeFilesAreNotRead) {  // a foreign data folder may contain such files
    // Opening a pipe without a writer for reading would normally block, and /dev/zero has no end,
    // so neither may be read like a plain file.
    ASSERT_EQ(mkfifo((home + "/pipe").c_str(), 0600), 0);
    std::filesystem::create_symlink("/dev/zero", home + "/zeros");
    ASSERT_TRUE(Files::Write(home + "/huge", ""));
    // Sets the size to 2^40 bytes without writing that much data, so the file is refused although
    // it was cheap to make.
    std::filesystem::resize_file(home + "/huge", std::uintmax_t{1} << 40);
    for (const char* name : {"/pipe", "/zeros", "/huge"}) EXPECT_FALSE(Files::Read(home + name)) << name;
}

TEST_F(FilesTest, AFailedWriteLeavesTheOldFile) {
    // A folder cannot be replaced by a file, even if root runs the test.
    Files::MakeFolders(home + "/taken/inside");
    t.ExpectError("cannot write " + home + "/taken");
    EXPECT_FALSE(Files::Write(home + "/taken", "new"));
    EXPECT_TRUE(Files::Exists(home + "/taken/inside"));
    // Only the folder "taken" is left, so the failed write has cleaned up after itself.
    EXPECT_EQ(CountIn(home), 1U);
    t.ExpectError("cannot write " + home + "/missing/a");
    EXPECT_FALSE(Files::Write(home + "/missing/a", "new"));
}

TEST_F(FilesTest, NothingOutsideOfTheDataFolderIsChanged) {
    const std::string name = "client-outside-" + std::to_string(getpid());
    const std::string outside = std::filesystem::path(home).parent_path() / name;
    // The three paths are a sibling of the data folder, the same sibling reached through "..", and
    // a name that merely begins with the path of the data folder. The last one would pass a plain
    // prefix comparison.
    for (const std::string& path : {outside, home + "/../" + name, home + "-more"}) {
        t.ExpectError("cannot change " + path);
        EXPECT_FALSE(Files::MakeFolders(path)) << path;
        EXPECT_FALSE(Files::Write(path, "x")) << path;
        EXPECT_FALSE(Files::Delete(path)) << path;
    }
    EXPECT_FALSE(Files::Exists(outside));
    // The link occupies a name built from the target and the process id. A write that followed it
    // would create the outside file, so the check below shows that it is not followed.
    std::filesystem::create_symlink(outside, home + "/a." + std::to_string(getpid()) + ".new");
    EXPECT_TRUE(Files::Write(home + "/a", "x"));
    EXPECT_FALSE(Files::Exists(outside));
    EXPECT_TRUE(Files::MakeFolders(home));
    t.ExpectError("cannot change " + home);
    // The data folder itself may be requested from MakeFolders but not deleted, and the trailing
    // slash does not hide which folder is meant.
    EXPECT_FALSE(Files::Delete(home + "/"));
}

TEST_F(FilesTest, PathsThatLeaveTheirFolderAreRejected) {
    EXPECT_EQ(Files::SafePath("/d", "ui/mail.ab"), "/d/ui/mail.ab");
    EXPECT_EQ(Files::SafePath("/d", "a..b"), "/d/a..b");
    // Two dots are refused only as a whole part of the path, which is why "a..b" passes above. The
    // last entry gives its length so that the zero byte is part of the name.
    const std::string_view outside[] = {"", "..", "../a", "a/../../b", "/etc/passwd", "a\\b", "http://x/y", "C:x", {"a\0b", 3}};
    for (std::string_view name : outside) EXPECT_THROW(Files::SafePath("/d", name), std::invalid_argument) << name;
}

TEST_F(FilesTest, FailedFileLoadReportsAnError) {
    EXPECT_NE(FileLoad("file://" + home + "/none").Error(), "");
    EXPECT_NE(FileLoad("http://localhost/").Error(), "");
    EXPECT_FALSE(FileLoad("file://" + home + "/none").Bundle());
    Files::Write(home + "/text", "no bundle");
    // The file can be read, so the error comes from its content and names the path.
    t.ExpectError(home + "/text");
    EXPECT_FALSE(FileLoad("file://" + home + "/text").Bundle());
}
