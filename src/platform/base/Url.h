#pragma once
#include <algorithm>
#include <string_view>

// Returns whether the address has this scheme, which must be in lower case: "HTTPS://store.example" has the scheme "https".
inline bool HasScheme(std::string_view url, std::string_view scheme) {
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; };
    const std::size_t end = url.find("://");
    return end != url.npos && std::ranges::equal(url.substr(0, end), scheme, {}, lower);
}
