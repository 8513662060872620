/*
 * Turns a host name into numeric address strings without making the caller wait for the system.
 * The constructor first tries to read the host as a numeric address; if that yields nothing, a
 * thread asks the system and stores the answer in a Result it shares with the object. Once the
 * thread runs, both sides use that Result under its mutex.
 */
#include "platform/net/NameLookup.h"

#include <netdb.h>
#include <sys/socket.h>

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <system_error>
#include <thread>

#include "platform/base/Log.h"

struct NameLookup::Result {
    std::mutex mutex;
    std::condition_variable changed;
    std::vector<std::string> addresses;
    bool done = false;
};

static std::vector<std::string> Resolve(const std::string& host, int flags) {
    addrinfo hints{}, *found = nullptr;
    hints.ai_flags = flags;
    // Without a socket type, getaddrinfo would list the same address once for each type.
    hints.ai_socktype = SOCK_STREAM;
    std::vector<std::string> addresses;
    if (host.empty() || getaddrinfo(host.c_str(), nullptr, &hints, &found) != 0) return addresses;
    for (const addrinfo* at = found; at; at = at->ai_next) {
        char text[NI_MAXHOST];
        if (getnameinfo(at->ai_addr, at->ai_addrlen, text, sizeof text, nullptr, 0, NI_NUMERICHOST) == 0)
            addresses.emplace_back(text);
    }
    freeaddrinfo(found);
    return addresses;
}

NameLookup::NameLookup(const std::string& host) : m_result(std::make_shared<Result>()) {
    // Needs no lock, as no other thread knows the Result yet.
    m_result->addresses = Resolve(host, AI_NUMERICHOST);
    m_result->done = host.empty() || !m_result->addresses.empty();
    if (m_result->done) return;
    try {
        // Detached, as the thread may hang in the system's lookup long after this object has been destroyed.
        std::thread([result = m_result, host] {
            // Runs before the mutex is taken, since Done and Addresses would otherwise block for
            // the whole lookup.
            auto addresses = Resolve(host, AI_ADDRCONFIG);
            std::lock_guard lock(result->mutex);
            result->addresses = std::move(addresses);
            result->done = true;
            result->changed.notify_all();
        }).detach();
    } catch (const std::system_error& error) {
        Log::Exception(error);
        // No thread will ever set this now, so waiting callers would always use up their full
        // time.
        m_result->done = true;
    }
}

bool NameLookup::Done() const { return Wait(0); }

std::vector<std::string> NameLookup::Addresses() const {
    if (!m_result) return {};
    std::lock_guard lock(m_result->mutex);
    return m_result->addresses;
}

bool NameLookup::Wait(double seconds) const {
    if (!m_result) return true;
    std::unique_lock lock(m_result->mutex);
    // With 0 seconds this only checks the flag, which is how Done uses it.
    return m_result->changed.wait_for(lock, std::chrono::duration<double>(seconds), [this] { return m_result->done; });
}
