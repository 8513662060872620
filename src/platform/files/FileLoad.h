#pragma once
#include <string>

// Reads the file behind an address "file:///…". Can be waited on.
class FileLoad {
public:
    explicit FileLoad(const std::string& address);
    bool Done() const { return true; }  // a local file is read sooner than a thread for it would have begun
    const std::string& Error() const { return m_error; }  // empty when it was read
    const std::string& Bytes() const { return m_bytes; }

private:
    std::string m_error, m_bytes;
};
