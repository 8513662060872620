#include "platform/assets/Zip.h"

#include <zip.h>

#include <memory>
#include <stdexcept>

ZipReader::ZipReader(std::string bytes) : m_bytes(std::move(bytes)) {
    zip_error_t error;
    zip_error_init(&error);
    zip_source_t* source = zip_source_buffer_create(m_bytes.data(), m_bytes.size(), 0, &error);
    m_zip = source ? zip_open_from_source(source, ZIP_RDONLY | ZIP_CHECKCONS, &error) : nullptr;
    std::string problem = m_zip ? "" : zip_error_strerror(&error);
    zip_error_fini(&error);
    if (!m_zip) {
        if (source) zip_source_free(source);
        throw std::runtime_error(problem);
    }
    for (zip_int64_t i = 0, count = zip_get_num_entries(m_zip, 0); i < count; ++i)
        if (const char* name = zip_get_name(m_zip, static_cast<zip_uint64_t>(i), 0))
            m_entries[name] = static_cast<std::uint64_t>(i);
}

ZipReader::~ZipReader() { zip_discard(m_zip); }

std::string ZipReader::Read(const std::string& name, std::uint64_t maxSize) const {
    std::uint64_t index = m_entries.at(name);
    zip_stat_t stat;
    if (zip_stat_index(m_zip, index, 0, &stat) != 0 || stat.size > maxSize) throw std::runtime_error("its size is wrong");
    std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(m_zip, index, 0), &zip_fclose);
    if (!file) throw std::runtime_error(zip_strerror(m_zip));
    std::string bytes(stat.size, '\0');
    zip_int64_t read = zip_fread(file.get(), bytes.data(), bytes.size());
    char more;  // the checksum is only verified once the end of the file has been read
    if (read != static_cast<zip_int64_t>(bytes.size()) || zip_fread(file.get(), &more, 1) != 0)
        throw std::runtime_error("it is damaged");
    return bytes;
}
