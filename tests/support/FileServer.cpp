#include "support/FileServer.h"

#include "support/PendingData.h"

void FileServer::Step() {
    WaitForPendingData();
    while (m_listener.HasConnection()) m_connections.push_back(m_listener.Accept());
    std::erase_if(m_connections, [this](TestConnection& client) {
        if (!client.CanRead()) return false;
        Respond(client);
        return true;
    });
    WaitForPendingData();
}

void FileServer::Respond(TestConnection& client) {
    const std::string request = client.ReadUntil("\r\n\r\n");
    if (!request.ends_with("\r\n\r\n")) return;  // the client has disconnected before completing its request
    const std::size_t start = std::string_view("GET /").size();
    const std::string url = request.substr(start, request.find(" HTTP") - start);
    const std::string name = url.substr(0, url.find('?'));
    requestedFiles.push_back(name);
    const auto file = files.find(name);
    const bool exists = file != files.end();
    const std::string status = exists ? "200 OK" : "404 Not Found";
    const std::string body = exists ? file->second : "";
    client.Send("HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\nConnection: close\r\n\r\n" +
                body);
}
