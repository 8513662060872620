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
    constexpr std::uint32_t kSamplesPerSecond = 8000, kBytesPerSample = 1;
    constexpr std::uint32_t kPcm = 1, kChannels = 1, kFormatSize = 16;
    auto number = [](std::uint32_t value, std::size_t bytes) {
        return std::string(reinterpret_cast<const char*>(&value), bytes);
    };
    const std::string samples(static_cast<std::size_t>(seconds * kSamplesPerSecond), '\x80');
    const std::string format = number(kPcm, 2) + number(kChannels, 2) + number(kSamplesPerSecond, 4) +
                               number(kSamplesPerSecond * kBytesPerSample, 4) + number(kBytesPerSample, 2) +
                               number(8 * kBytesPerSample, 2);
    const std::string content =
        "WAVEfmt " + number(kFormatSize, 4) + format + "data" + number(static_cast<std::uint32_t>(samples.size()), 4) + samples;
    return "RIFF" + number(static_cast<std::uint32_t>(content.size()), 4) + content;
}
