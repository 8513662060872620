#pragma once
#include "platform/assets/Manifest.h"
#include "platform/base/OrderedMap.h"

// Knows which versions of the bundles are on this device: those in the package, and those downloaded later.
class ABVersionHelper {
public:
    static constexpr const char* verFile = "tvqVer";
    static void Init();  // reads both lists, once

    // If a new package has been installed, deletes the downloaded copies of its bundles, which are older, and returns its
    // manifest. Returns nothing if the package is unchanged. Called once, before ABManager starts.
    static Ref<Manifest> CheckNewPackage();

    // Returns whether this version must be downloaded. If the package contains it, deletes any downloaded copy.
    static bool CheckUpdate(const std::string& bundle, const std::string& md5);
    static bool Save(const std::string& bundle, const std::string& md5);  // records a download; false if the list cannot be saved
    static void RemoveFromDownload(const std::string& bundle);
    static bool RemoveAll();  // returns false if there are no downloads, or they cannot be deleted

    // Path of a downloaded bundle. Throws if the name, which comes from a manifest, leads elsewhere or to one of our lists.
    static std::string DownloadFile(const std::string& bundle);

private:
    using Versions = OrderedMap<std::string, std::string>;  // bundle name and hash
    static Versions ReadList(const std::string& folder);
    static bool SaveDownload();

    static inline bool init = false;  // both lists have been read
    static inline bool checkNew = false;  // CheckNewPackage has been called
    static inline Versions s_streamingVer, s_downloadVer;  // the bundles in the package, and the downloaded ones
};
