#pragma once
#include <map>
#include <vector>

#include "support/Loopback.h"

// A web server that serves files from memory. It has no thread of its own: call Step() before each frame to answer requests.
struct FileServer {
    void Step();
    std::string Url() const { return "http://127.0.0.1:" + std::to_string(ear.Port()); }

    std::map<std::string, std::string> files;
    std::vector<std::string> asked;  // the names of all requested files, in order

private:
    Loopback ear;
    std::vector<Peer> m_open;
};
