#include "platform/audio/VideoReader.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace {
template <class T, void (*free)(T**)>
struct Deleter {
    void operator()(T* object) const { free(&object); }
};

struct ContextDeleter {
    void operator()(AVIOContext* context) const {
        av_freep(&context->buffer);
        avio_context_free(&context);
    }
};

struct ScalerDeleter {
    void operator()(SwsContext* scaler) const { sws_freeContext(scaler); }
};

// Lets the library read a file from memory.
struct Source {
    const std::string& file;
    std::size_t at = 0;

    static int Read(void* from, std::uint8_t* to, int size) {
        Source& source = *static_cast<Source*>(from);
        const std::size_t count = std::min(static_cast<std::size_t>(size), source.file.size() - source.at);
        if (count == 0) return AVERROR_EOF;
        std::memcpy(to, source.file.data() + source.at, count);
        source.at += count;
        return static_cast<int>(count);
    }

    static std::int64_t Seek(void* from, std::int64_t offset, int whence) {
        Source& source = *static_cast<Source*>(from);
        const auto size = static_cast<std::int64_t>(source.file.size());
        if (whence == AVSEEK_SIZE) return size;
        std::int64_t to = offset;
        if (whence == SEEK_CUR) to += static_cast<std::int64_t>(source.at);
        if (whence == SEEK_END) to += size;
        if (to < 0 || to > size) return -1;
        source.at = static_cast<std::size_t>(to);
        return to;
    }
};

// Decodes one track of a video, frame by frame.
class Track {
public:
    Track(const std::string& file, AVMediaType kind) : m_source{file} {
        av_log_set_level(AV_LOG_QUIET);  // a damaged video would fill the log
        constexpr int kBuffer = 1 << 16;
        auto* buffer = static_cast<std::uint8_t*>(av_malloc(kBuffer));
        m_input.reset(avio_alloc_context(buffer, kBuffer, 0, &m_source, &Source::Read, nullptr, &Source::Seek));
        AVFormatContext* container = avformat_alloc_context();
        container->pb = m_input.get();
        container->codec_whitelist = av_strdup("h264,aac");
        container->protocol_whitelist = av_strdup("");  // a video must not open other files
        if (avformat_open_input(&container, nullptr, av_find_input_format("mp4"), nullptr) < 0)
            throw std::runtime_error("it is damaged or not a video");
        m_container.reset(container);
        if (avformat_find_stream_info(container, nullptr) < 0) throw std::runtime_error("the video is damaged");
        const AVCodec* codec = nullptr;
        m_track = av_find_best_stream(container, kind, -1, -1, &codec, 0);
        if (m_track < 0) return;
        m_decoder.reset(avcodec_alloc_context3(codec));
        m_decoder->codec_whitelist = av_strdup(container->codec_whitelist);
        const AVCodecParameters* parameters = container->streams[m_track]->codecpar;
        if (avcodec_parameters_to_context(m_decoder.get(), parameters) < 0 || avcodec_open2(m_decoder.get(), codec, nullptr) < 0)
            throw std::runtime_error("the video has a track in an unsupported format");
    }

    explicit operator bool() const { return m_track >= 0; }  // false: the video has no such track

    const AVFrame* Next() {  // null at the end; damaged packets are skipped
        for (;;) {
            const int state = avcodec_receive_frame(m_decoder.get(), m_frame.get());
            if (state == 0) return m_frame.get();
            if (state != AVERROR(EAGAIN)) return nullptr;
            const bool more = av_read_frame(m_container.get(), m_packet.get()) >= 0;
            if (!more || m_packet->stream_index == m_track) avcodec_send_packet(m_decoder.get(), more ? m_packet.get() : nullptr);
            av_packet_unref(m_packet.get());
        }
    }

    double TimeOf(const AVFrame& frame) const {
        return static_cast<double>(frame.best_effort_timestamp) * av_q2d(m_container->streams[m_track]->time_base);
    }

private:
    Source m_source;
    std::unique_ptr<AVIOContext, ContextDeleter> m_input;
    std::unique_ptr<AVFormatContext, Deleter<AVFormatContext, &avformat_close_input>> m_container;
    std::unique_ptr<AVCodecContext, Deleter<AVCodecContext, &avcodec_free_context>> m_decoder;
    std::unique_ptr<AVFrame, Deleter<AVFrame, &av_frame_free>> m_frame{av_frame_alloc()};
    std::unique_ptr<AVPacket, Deleter<AVPacket, &av_packet_free>> m_packet{av_packet_alloc()};
    int m_track = -1;
};
}  // namespace

// ---- Images
struct VideoReader::Decoder {
    Track track;
    const AVFrame* next = nullptr;  // decoded, but not due yet
    std::unique_ptr<SwsContext, ScalerDeleter> scaler;

    void Convert(const AVFrame& frame, Image& image) {
        constexpr int kMaxSide = 4096;
        if (frame.width > kMaxSide || frame.height > kMaxSide) throw std::runtime_error("the video is too large");
        scaler.reset(sws_getCachedContext(scaler.release(), frame.width, frame.height, static_cast<AVPixelFormat>(frame.format),
                                          frame.width, frame.height, AV_PIX_FMT_RGBA, SWS_FAST_BILINEAR, nullptr, nullptr,
                                          nullptr));
        if (!scaler) throw std::runtime_error("the video has an unsupported pixel format");
        image.width = frame.width;
        image.height = frame.height;
        image.pixels.resize(static_cast<std::size_t>(frame.width) * static_cast<std::size_t>(frame.height));
        std::uint8_t* rows = reinterpret_cast<std::uint8_t*>(image.pixels.data());
        const int length = frame.width * 4;
        sws_scale(scaler.get(), frame.data, frame.linesize, 0, frame.height, &rows, &length);
    }
};

VideoReader::VideoReader(const std::string& file) : m_decoder(new Decoder{Track(file, AVMEDIA_TYPE_VIDEO), nullptr, nullptr}) {
    if (!m_decoder->track) throw std::runtime_error("the video has no images");
}

VideoReader::~VideoReader() = default;

bool VideoReader::Read(double until, Image& image) {
    bool newer = false;
    for (;;) {
        if (!m_decoder->next) m_decoder->next = m_decoder->track.Next();
        if (!m_decoder->next || m_decoder->track.TimeOf(*m_decoder->next) > until) return newer;
        m_decoder->Convert(*std::exchange(m_decoder->next, nullptr), image);
        newer = true;
    }
}

// ---- Sound
static std::string LittleEndian(std::uint32_t number, std::size_t size) { return {reinterpret_cast<const char*>(&number), size}; }

// Returns what precedes the samples in a WAV file. `bytesPerSample`: of all channels together.
static std::string WavHeader(std::uint32_t sampleRate, std::uint32_t channels, std::uint32_t bytesPerSample, std::size_t size) {
    constexpr std::uint32_t kUncompressed = 1, kFormatSize = 16, kHeaderSize = 36;
    const auto dataSize = static_cast<std::uint32_t>(size);
    const std::uint32_t bitsPerValue = 8 * bytesPerSample / channels;
    std::string header = "RIFF" + LittleEndian(kHeaderSize + dataSize, 4) + "WAVE";
    header += "fmt " + LittleEndian(kFormatSize, 4) + LittleEndian(kUncompressed, 2) + LittleEndian(channels, 2);
    header += LittleEndian(sampleRate, 4) + LittleEndian(sampleRate * bytesPerSample, 4);
    header += LittleEndian(bytesPerSample, 2) + LittleEndian(bitsPerValue, 2);
    return header + "data" + LittleEndian(dataSize, 4);
}

std::string VideoReader::ReadSound(const std::string& file) {
    constexpr int kSampleRate = 44100, kChannels = 2;
    constexpr int kBytesPerSample = 2 * kChannels;
    constexpr std::size_t kMaxSeconds = 600;
    constexpr std::size_t kMaxBytes = kMaxSeconds * kSampleRate * kBytesPerSample;
    Track track(file, AVMEDIA_TYPE_AUDIO);
    if (!track) return "";
    const std::unique_ptr<SwrContext, Deleter<SwrContext, &swr_free>> converter(swr_alloc());
    std::string samples;
    while (const AVFrame* frame = samples.size() < kMaxBytes ? track.Next() : nullptr) {
        const std::unique_ptr<AVFrame, Deleter<AVFrame, &av_frame_free>> stereo(av_frame_alloc());
        stereo->ch_layout = AV_CHANNEL_LAYOUT_STEREO;
        stereo->format = AV_SAMPLE_FMT_S16;
        stereo->sample_rate = kSampleRate;
        if (swr_convert_frame(converter.get(), stereo.get(), frame) < 0)
            swr_close(converter.get());  // the sound's format has changed: the next frame sets the new one
        else
            samples.append(reinterpret_cast<const char*>(stereo->data[0]),
                           static_cast<std::size_t>(stereo->nb_samples * kBytesPerSample));
    }
    return WavHeader(kSampleRate, kChannels, kBytesPerSample, samples.size()) + samples;
}
