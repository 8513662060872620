#pragma once
#include <string>

// What the client may tell its servers about the machine it runs on. Nothing in it is taken from the hardware.
struct Device {
    static inline std::string id;  // random, made on the first start and kept in the data folder
    static inline std::string model, system;
    static inline std::string language;  // "en", "zh-TW"

    static void Load();  // once App::dataFolder is set
};
