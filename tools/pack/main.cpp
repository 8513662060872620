// Packs the sample world into the folder that the client takes as its installation package.
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <stdexcept>

#include "Package.h"

std::string ReadFile(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error(path + " cannot be read");
    return {std::istreambuf_iterator<char>(file), {}};
}

void WriteFile(const std::string& path, const std::string& bytes) {
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    std::ofstream file(path, std::ios::binary);
    file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    if (!file.flush()) throw std::runtime_error(path + " cannot be written");
}

int main(int count, char** arguments) try {
    if (count != 5) {
        std::fprintf(stderr, "usage: pack SAMPLE_FOLDER SOURCE_FOLDER KEY_FILE PACKAGE_FOLDER\n");
        return 2;
    }
    std::string sampleFolder = arguments[1], sources = arguments[2], package = arguments[4];
    const std::string key = PrivateKey(arguments[3]);
    Sample sample = CollectSample(sampleFolder, key);
    RemoveWindowsWithoutClass(sample, sources);
    AddMissingModels(sample, sampleFolder, sources);
    DrawMissingPictures(sample, sampleFolder, sources);
    std::filesystem::remove_all(package);
    WriteBundles(sample, key, package);
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "pack: %s\n", error.what());
    return 1;
}
