#include "platform/files/FileLoad.h"

#include "platform/assets/Bundle.h"
#include "platform/files/Files.h"

FileLoad::FileLoad(const std::string& address) : m_address(address) {
    static constexpr std::string_view kScheme = "file://";
    if (!address.starts_with(kScheme)) {
        m_error = "no file address: " + address;
        return;
    }
    std::string path = address.substr(kScheme.size());
    if (auto bytes = Files::Read(path)) m_bytes = std::move(*bytes);
    else m_error = "cannot read " + path;
}

Ref<::Bundle> FileLoad::Bundle() const { return m_error.empty() ? ::Bundle::Open(m_bytes, m_address) : Ref<::Bundle>(); }
