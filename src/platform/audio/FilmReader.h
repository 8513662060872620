#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// Decodes the pictures and the sound of a film. Films are downloaded, so it accepts nothing but H.264 and AAC in an MP4 file.
// Only FilmReader.cpp includes the decoding library.
class FilmReader {
public:
    struct Image {
        int width = 0, height = 0;
        std::vector<std::uint32_t> pixels;  // in the format of Texture::pixels
    };
    // `file` holds the film's bytes and has to outlive the reader. Throws if they are no such film.
    explicit FilmReader(const std::string& file);
    ~FilmReader();
    FilmReader(const FilmReader&) = delete;

    // Reads the latest picture up to the second `until`. Returns false if there is none newer than the last one read.
    bool Read(double until, Image& image);
    static std::string ReadSound(const std::string& file);  // the whole sound track as a WAV file; empty if there is none

private:
    struct Decoder;
    std::unique_ptr<Decoder> m_decoder;
};
