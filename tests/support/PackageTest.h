#pragma once
#include "support/Test.h"

// Gives the client a small installation package, built by the real packer from files that the test provides:
// "tables/Hero.json", "templates/Prefabs/UI/UI_Bag.json", "assets/ArtRes/…". Missing images are generated.
class PackageTest : public PlayerTest {
protected:
    using Files = std::map<std::string, std::string>;
    PackageTest();
    void Pack(const Files& files);  // replaces the package
    static void RunPacker(const std::string& world, const std::string& sources, const std::string& package);
    static std::string ReadPackaged(const std::string& file);  // a file of the package, such as "ab" or "ui/icons"
    static void TruncateFile(const std::string& path);  // to half its size
    static std::string SilentWav(double seconds);
};
