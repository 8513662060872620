#include "support/PackageTest.h"

#include <filesystem>
#include <fstream>

#include "platform/device/App.h"
#include "platform/files/Files.h"
#include "support/Paths.h"

namespace fs = std::filesystem;

static void WriteFile(const fs::path& file, const std::string& bytes) {
    fs::create_directories(file.parent_path());
    std::ofstream(file, std::ios::binary) << bytes;
}

PackageTest::PackageTest() { App::packageFolder = App::dataFolder + "/package"; }

void PackageTest::Pack(const Files& files) {
    fs::path world = App::dataFolder + "/world";
    fs::remove_all(world);
    fs::create_directories(world / "no sources");
    WriteFile(world / "settings.json", R"({"tableKey":"5a17c3e9402b8d76"})");
    for (const auto& [name, bytes] : files) WriteFile(world / name, bytes);
    RunPacker(world, world / "no sources", App::packageFolder);
}

void PackageTest::RunPacker(const std::string& world, const std::string& sources, const std::string& package) {
    std::string command = std::string(kBuildFolder) + "/pack";
    for (const std::string& argument : {world, sources, App::dataFolder + "/key", package}) command += " '" + argument + "'";
    ASSERT_EQ(std::system(command.c_str()), 0);
}

std::string PackageTest::ReadPackaged(const std::string& file) { return ::Files::Read(App::packageFolder + "/" + file).value(); }
void PackageTest::TruncateFile(const std::string& path) { fs::resize_file(path, fs::file_size(path) / 2); }

std::string PackageTest::SilentWav(double seconds) {
    constexpr std::uint32_t kPerSecond = 8000;
    auto number = [](std::uint32_t n, std::size_t size) { return std::string(reinterpret_cast<const char*>(&n), size); };
    std::string samples(static_cast<std::size_t>(seconds * kPerSecond), '\x80');
    auto size = static_cast<std::uint32_t>(samples.size());
    return "RIFF" + number(36 + size, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) + number(kPerSecond, 4) +
           number(kPerSecond, 4) + number(1, 2) + number(8, 2) + "data" + number(size, 4) + samples;
}
