#pragma once
#include "support/Test.h"

// A client with an installation package of its own, packed by the real packer from a few files of a sample world:
// "tables/Hero.json", "templates/Prefabs/UI/UI_Bag.json", "assets/ArtRes/…". Pictures that they name are drawn.
class PackageTest : public PlayerTest {
protected:
    using Files = std::map<std::string, std::string>;
    PackageTest();
    void Pack(const Files& files);  // replaces the package
    static void PackWorld(const std::string& world, const std::string& sources, const std::string& package);
    static std::string ReadPackaged(const std::string& file);  // "ab", "ui/icons"
    static void Damage(const std::string& path);  // cuts the file in the middle
    static std::string Sound(double seconds);  // a silent .wav file
};
