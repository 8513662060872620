#pragma once
#include <string>

#include "platform/base/Object.h"

class Bundle;

// Reads the file behind an address "file:///…". Can be waited on.
class FileLoad {
public:
    explicit FileLoad(const std::string& address);
    bool Done() const { return true; }  // a local file is read sooner than a thread for it would have begun
    const std::string& Error() const { return m_error; }  // empty when it was read
    const std::string& Bytes() const { return m_bytes; }
    Ref<::Bundle> Bundle() const;  // opened by this call; empty when the bytes are none

private:
    std::string m_address, m_error, m_bytes;
};
