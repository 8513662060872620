#pragma once
#include <algorithm>
#include <string_view>

// Compares the scheme of an address, ignoring case: "HTTPS://store.example" has the scheme "https".
inline bool HasScheme(std::string_view url, std::string_view scheme) {
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; };
    std::string_view written = url.substr(0, url.find("://"));
    return written.size() < url.size() && std::ranges::equal(written, scheme, {}, lower);
}
