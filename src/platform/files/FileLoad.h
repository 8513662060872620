#pragma once
#include <string>

#include "platform/base/Object.h"

class Bundle;

// Reads the file at an address "file:///…". Routines can await it.
class FileLoad {
public:
    explicit FileLoad(const std::string& address);
    bool Done() const { return true; }  // the constructor reads the file: for a local one, a thread would take longer
    const std::string& Error() const { return m_error; }  // empty if the file was read
    const std::string& Bytes() const { return m_bytes; }
    Ref<::Bundle> Bundle() const;  // opens the file as a bundle; empty if it is not one

private:
    std::string m_address, m_error, m_bytes;
};
