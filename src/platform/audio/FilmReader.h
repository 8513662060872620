#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// The pictures and the sound of a film: H.264 and AAC in an MP4 file and nothing else, as films come in by downloads.
// FilmReader.cpp alone knows the library.
class FilmReader {
public:
    struct Picture {
        int width = 0, height = 0;
        std::vector<std::uint32_t> pixels;  // as in a Texture
    };
    explicit FilmReader(const std::string& file);  // which outlives it; throws what is no such film
    ~FilmReader();
    FilmReader(const FilmReader&) = delete;

    bool Read(double until, Picture& picture);  // the last one up to that second; false: none that is newer
    static std::string Sound(const std::string& file);  // all of it as a sound file; empty: it is silent

private:
    struct Parts;
    std::unique_ptr<Parts> m_parts;
};
