#pragma once
#include <string>

// Small values that are kept between runs. Changes are written to disk by Save, every few seconds and at exit.
template <bool Secret>
struct PrefsOf {
    static bool Has(const std::string& key);
    static int Int(const std::string& key, int defaultValue = 0);
    static void SetInt(const std::string& key, int value);
    static std::string Text(const std::string& key, const std::string& defaultValue = "");
    static void SetText(const std::string& key, const std::string& value);
    static void Remove(const std::string& key);
    static bool Save();
};

using Prefs = PrefsOf<false>;
// Encrypted. The key lies in the same folder, in a file that only the user can read, so this does not protect against programs
// that run as the same user.
using SecretPrefs = PrefsOf<true>;
