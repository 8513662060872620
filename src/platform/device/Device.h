#pragma once
#include <string>

// What the client tells its servers about the device. Contains no serial numbers or other ids of the hardware.
struct Device {
    static inline std::string id;  // random; created on the first start and stored in the data folder
    static inline std::string model, system;
    static inline std::string language;  // "en", "zh-TW"

    static void Load();  // requires App::dataFolder
};
