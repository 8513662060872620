/*
 * Keeps texts in a map and writes them to the folder on a background thread, one write at a time.
 * Reading, writing and destruction first wait for the running write, because it changes the same
 * map without a mutex. A file lock taken in the constructor decides whether this object may save
 * at all.
 */
#include "server/WorldFiles.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "platform/base/Log.h"
#include "platform/files/Files.h"

WorldFiles::WorldFiles(std::string folder) : m_folder(std::move(folder)) {
    if (m_folder.empty()) return;
    m_lock = ::open((m_folder + "/world.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (m_lock < 0) {
        Log::Warning("no progress will be saved: the data folder cannot be written");
    } else if (::flock(m_lock, LOCK_EX | LOCK_NB) != 0) {
        Log::Warning("no progress will be saved: another client is open");
        ::close(std::exchange(m_lock, -1));
    }
}

// The write must end before the descriptor is closed, as closing it gives up the lock and lets
// another client use the files.
WorldFiles::~WorldFiles() {
    FinishWriting();
    if (m_lock >= 0) ::close(m_lock);
}

std::optional<std::string> WorldFiles::Read(const std::string& name) {
    FinishWriting();
    // A text still in the map was not saved, so it is newer than the file.
    if (auto text = m_texts.find(name); text != m_texts.end()) return text->second;
    if (m_folder.empty() || !Files::Exists(FileOf(name))) return std::nullopt;
    return Files::Read(FileOf(name));
}

void WorldFiles::Write(const std::string& name, const std::string& text) {
    FinishWriting();
    m_texts[name] = text;  // kept until it is on the disk: if that is full, the next call tries again
    if (!CanSave()) return;
    m_writing = std::async(std::launch::async, [this] {  // writing may take longer than a frame
        std::string failed;
        std::erase_if(m_texts, [&](const auto& entry) {
            const std::string error = Files::TryWrite(FileOf(entry.first), entry.second);
            if (!error.empty()) failed = error;
            return error.empty();
        });
        return failed;
    });
}

void WorldFiles::FinishWriting() {
    // get() also empties the future, so each error is logged once.
    const std::string failed = m_writing.valid() ? m_writing.get() : "";
    if (!failed.empty()) Log::Error(failed);
}
