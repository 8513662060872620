#include "platform/files/FileLoad.h"

#include "platform/files/Files.h"

FileLoad::FileLoad(const std::string& address) {
    static constexpr std::string_view kScheme = "file://";
    if (!address.starts_with(kScheme)) {
        m_error = "no file address: " + address;
        return;
    }
    std::string path = address.substr(kScheme.size());
    if (auto bytes = Files::Read(path))
        m_bytes = std::move(*bytes);
    else
        m_error = "cannot read " + path;
}
