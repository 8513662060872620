#include "support/FileServer.h"

#include "support/PendingData.h"

void FileServer::Step() {
    WaitForPendingData();
    while (m_listener.HasConnection()) m_connections.push_back(m_listener.Accept());
    std::erase_if(m_connections, [this](TestConnection& peer) {
        if (!peer.CanRead()) return false;
        const std::string request = peer.ReadUntil("\r\n\r\n");
        if (!request.ends_with("\r\n\r\n")) return true;  // the client has disconnected before completing its request
        const std::size_t start = std::string_view("GET /").size();
        const std::string path = request.substr(start, request.find(" HTTP") - start);
        requestedFiles.push_back(path.substr(0, path.find('?')));
        auto found = files.find(requestedFiles.back());
        std::string body = found == files.end() ? "" : found->second;
        peer.Send((found == files.end() ? "HTTP/1.1 404 Not Found\r\n" : "HTTP/1.1 200 OK\r\n") +
                  ("Content-Length: " + std::to_string(body.size())) + "\r\nConnection: close\r\n\r\n" + body);
        return true;
    });
    WaitForPendingData();
}
