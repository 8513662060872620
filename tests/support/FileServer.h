#pragma once
#include <map>
#include <vector>

#include "support/Loopback.h"

// A web server with a few files, in the test's own thread: Step() before each frame answers all that has arrived.
struct FileServer {
    void Step();
    std::string Url() const { return "http://127.0.0.1:" + std::to_string(ear.Port()); }

    std::map<std::string, std::string> files;
    std::vector<std::string> asked;  // the names, in order

private:
    Loopback ear;
    std::vector<Peer> m_open;
};
