#include "platform/files/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <stdexcept>

#include "platform/base/Log.h"
#include "platform/device/App.h"

namespace fs = std::filesystem;

namespace {
struct OpenFile {
    int fd;
    OpenFile(const std::string& path, int flags) : fd(::open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;
    ~OpenFile() { Close(); }
    bool Close() { return fd < 0 || ::close(std::exchange(fd, -1)) == 0; }

    bool Write(std::string_view bytes) {
        while (!bytes.empty()) {
            ssize_t written = ::write(fd, bytes.data(), bytes.size());
            if (written < 0 && errno != EINTR) return false;
            if (written > 0) bytes.remove_prefix(static_cast<std::size_t>(written));
        }
        return true;
    }

    bool Read(std::string& bytes) {
        constexpr off_t kMaxSize = 1 << 30;
        struct stat about{};
        if (::fstat(fd, &about) != 0 || !S_ISREG(about.st_mode) || about.st_size > kMaxSize) return false;
        char part[1 << 16];
        for (;;) {
            ssize_t count = ::read(fd, part, sizeof part);
            if (count == 0) return true;
            if (count < 0 && errno != EINTR) return false;
            if (count > 0) bytes.append(part, static_cast<std::size_t>(count));
        }
    }
};
}  // namespace

static std::string FailureText(const std::string& what, const std::string& path, const std::string& reason) {
    return "cannot " + what + " " + path + ": " + reason;
}

static bool LogFailure(const std::string& what, const std::string& path, const std::string& reason) {
    Log::Error(FailureText(what, path, reason));
    return false;
}

static constexpr const char* kOutsideDataFolder = "it lies outside the data folder";

static bool IsInDataFolder(const std::string& path, bool orDataFolder = false) {
    std::error_code error;
    fs::path home = fs::weakly_canonical(App::dataFolder, error);
    fs::path target = fs::weakly_canonical(path, error);
    for (fs::path* each : {&home, &target})
        if (each->filename().empty()) *each = each->parent_path();  // the path ends with a slash
    auto [rest, below] = std::mismatch(home.begin(), home.end(), target.begin(), target.end());
    return !error && !App::dataFolder.empty() && rest == home.end() && (orDataFolder || below != target.end());
}

static bool CanChange(const std::string& path, bool orDataFolder = false) {
    return IsInDataFolder(path, orDataFolder) || LogFailure("change", path, kOutsideDataFolder);
}

std::optional<std::string> Files::Read(const std::string& path) {
    OpenFile file(path, O_RDONLY | O_NONBLOCK);  // without O_NONBLOCK, opening a pipe would block
    std::string bytes;
    if (file.fd < 0 || !file.Read(bytes)) return std::nullopt;
    return bytes;
}

bool Files::Write(const std::string& path, std::string_view bytes) {
    const std::string failure = TryWrite(path, bytes);
    if (!failure.empty()) Log::Error(failure);
    return failure.empty();
}

std::string Files::TryWrite(const std::string& path, std::string_view bytes) {
    if (!IsInDataFolder(path)) return FailureText("change", path, kOutsideDataFolder);
    // Writes a second file and renames it, so that even after a crash there is either the complete old file or the new one.
    std::string temporary = path + "." + std::to_string(::getpid()) + ".new";
    ::unlink(temporary.c_str());  // a symbolic link of that name could lead out of the folder
    OpenFile file(temporary, O_WRONLY | O_CREAT | O_EXCL);
    if (file.fd >= 0 && file.Write(bytes) && ::fsync(file.fd) == 0 && file.Close() &&
        ::rename(temporary.c_str(), path.c_str()) == 0)
        return "";
    std::string reason = std::strerror(errno);
    ::unlink(temporary.c_str());
    return FailureText("write", path, reason);
}

bool Files::Move(const std::string& from, const std::string& to) {
    if (!CanChange(from) || !CanChange(to)) return false;
    std::error_code error;
    fs::rename(from, to, error);
    return !error || LogFailure("rename", from, error.message());
}

bool Files::MakeFolders(const std::string& path) {
    if (!CanChange(path, true)) return false;
    std::error_code error;
    fs::create_directories(path, error);
    return !error || LogFailure("make the folder", path, error.message());
}

bool Files::Exists(const std::string& path) {
    std::error_code error;
    return fs::exists(path, error);
}

bool Files::Delete(const std::string& path) {
    if (!CanChange(path)) return false;
    std::error_code error;
    fs::remove_all(path, error);
    return !error || LogFailure("delete", path, error.message());
}

std::string Files::SafePath(const std::string& folder, std::string_view name) {
    bool outside =
        name.empty() || name.front() == '/' || name.find_first_of(std::string_view("\\:\0", 3)) != std::string_view::npos;
    for (const fs::path& part : fs::path(name)) outside = outside || part == "..";
    if (outside) throw std::invalid_argument("not a valid file name in " + folder + ": " + std::string(name));
    return folder + "/" + std::string(name);
}
