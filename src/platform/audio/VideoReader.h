#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// Decodes the images and the sound of a video. Videos are downloaded, so only H.264 and AAC in an MP4 file are accepted.
// Only VideoReader.cpp includes the decoding library.
class VideoReader {
public:
    struct Image {
        int width = 0, height = 0;
        std::vector<std::uint32_t> pixels;  // in the format of Texture::pixels
    };
    // `file` holds the video's bytes and has to outlive the reader. Throws if it is not such a video.
    explicit VideoReader(const std::string& file);
    ~VideoReader();
    VideoReader(const VideoReader&) = delete;

    // Reads the latest image up to the second `until`. Returns false if there is none newer than the last one read.
    bool Read(double until, Image& image);
    // Returns the sound track as a WAV file, or at most its first ten minutes. Empty if there is none.
    static std::string ReadSound(const std::string& file);

private:
    struct Decoder;
    std::unique_ptr<Decoder> m_decoder;
};
