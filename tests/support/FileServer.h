#pragma once
#include <map>
#include <vector>

#include "support/TestListener.h"

// A web server that serves files from memory. It has no thread of its own: call Step() before each frame to answer requests.
struct FileServer {
    void Step();
    std::string Url() const { return "http://127.0.0.1:" + std::to_string(m_listener.Port()); }

    std::map<std::string, std::string> files;
    std::vector<std::string> requestedFiles;  // the names of all requested files, in order

private:
    void Respond(TestConnection& client);

    TestListener m_listener;
    std::vector<TestConnection> m_connections;
};
