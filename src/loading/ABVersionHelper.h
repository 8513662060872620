#pragma once
#include "platform/assets/Manifest.h"
#include "platform/base/OrderedMap.h"

// Which version of each bundle this device has: those of the package, and those downloaded since.
class ABVersionHelper {
public:
    static constexpr const char* verFile = "tvqVer";
    static void Init();  // once

    // A new package is installed over the old one: its bundles go before what was downloaded earlier. Gives its manifest,
    // or nothing when the package is the one seen before. Asked once, before the bundle manager starts.
    static Ref<Manifest> CheckNewPackage();

    static bool CheckUpdate(const std::string& bundle, const std::string& md5);  // whether that version has to be fetched
    static bool Save(const std::string& bundle, const std::string& md5);  // it was downloaded; false: not written
    static void RemoveFromDownload(const std::string& bundle);
    static bool RemoveAll();  // false: there is no download

    // The place of a downloaded bundle. Throws when a manifest names something else: a file outside, or one of our lists.
    static std::string DownloadFile(const std::string& bundle);

private:
    using Versions = OrderedMap<std::string, std::string>;  // bundle name and hash
    static Versions ReadList(const std::string& folder);
    static bool SaveDownload();

    static inline bool init = false, checkNew = false;
    static inline Versions s_streamingVer, s_downloadVer;
};
