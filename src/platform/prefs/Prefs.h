#pragma once
#include <string>

// Small values that outlive the run, by key. Changes reach the disk with Save, every few seconds and at exit.
template <bool Secret>
struct PrefsOf {
    static bool Has(const std::string& key);
    static int Int(const std::string& key, int otherwise = 0);
    static void SetInt(const std::string& key, int value);
    static std::string Text(const std::string& key, const std::string& otherwise = "");
    static void SetText(const std::string& key, const std::string& value);
    static void Remove(const std::string& key);
    static bool Save();
};
using Prefs = PrefsOf<false>;
// Encrypted with a key in a file that only the user can read: hidden from whoever sees the disk, not more.
using SecretPrefs = PrefsOf<true>;
