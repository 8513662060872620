// The asset kinds for pictures, texts, sounds and videos.
#include <SDL_image.h>

#include <sstream>

#include "platform/assets/AssetKind.h"
#include "platform/render/RenderTexture.h"
#include "platform/render/SdlOwned.h"

// Returns 0 beyond the end of the file.
static std::uint64_t ReadNumber(std::string_view bytes, std::size_t at, int size, bool bigEndian = false) {
    std::uint64_t number = 0;
    if (at + static_cast<std::size_t>(size) > bytes.size()) return 0;
    for (int i = 0; i < size; ++i)
        number |= std::uint64_t{static_cast<unsigned char>(bytes[at + static_cast<std::size_t>(i)])}
                  << 8 * (bigEndian ? size - 1 - i : i);
    return number;
}

// ---- Pictures
// Finds the first chunk of a PNG file that begins with `start`. A chunk is returned with its kind, such as "IEND", in front of
// its content.
static std::optional<std::string_view> FindPngChunk(std::string_view png, std::string_view start) {
    constexpr std::size_t kSignature = 8, kLength = 4, kKind = 4, kChecksum = 4;  // sizes in bytes
    std::size_t at = kSignature;
    while (at + kLength + kKind + kChecksum <= png.size()) {
        const std::size_t size = kKind + ReadNumber(png, at, kLength, true);
        const std::string_view chunk = png.substr(at + kLength, size);
        if (chunk.starts_with(start)) return chunk;
        at += kLength + size + kChecksum;
    }
    return std::nullopt;
}

// Returns the larger of width and height from a picture's header. Returns 0 for a truncated PNG file, which SDL_image would read
// forever, and for anything but PNG and JPEG, to keep out the many other formats that SDL_image knows.
static std::uint64_t LongestSide(const std::string& bytes) {
    auto longerOfTwo = [&](std::size_t at, int size) {  // of two numbers, one after the other
        return std::max(ReadNumber(bytes, at, size, true), ReadNumber(bytes, at + std::size_t(size), size, true));
    };
    if (bytes.starts_with("\x89PNG")) return FindPngChunk(bytes, "IEND") ? longerOfTwo(16, 4) : 0;
    if (!bytes.starts_with("\xFF\xD8")) return 0;
    for (std::size_t at = 2; at + 9 < bytes.size();) {  // a JPEG file has its size in one of its segments
        const std::uint64_t segment = ReadNumber(bytes, at + 1, 1);
        const bool hasSize = segment >= 0xC0 && segment <= 0xC3;
        if (hasSize) return longerOfTwo(at + 5, 2);
        const bool isPadding = segment == 0xFF;
        at += isPadding ? 1 : 2 + ReadNumber(bytes, at + 2, 2, true);
    }
    return 0;
}

static Owned<Texture> ReadTexture(const std::string& bytes) {
    constexpr std::uint64_t kMaxSide = 8192;  // a few kilobytes can unpack to gigabytes
    const std::uint64_t side = LongestSide(bytes);
    if (side > kMaxSide) throw std::runtime_error("the image is too large");
    SDL_RWops* source = side > 0 ? SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())) : nullptr;
    SdlOwned<SDL_Surface> read(source ? IMG_Load_RW(source, 1) : nullptr);
    if (!read) throw std::runtime_error("it is damaged or not an image");
    SdlOwned<SDL_Surface> picture(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!picture) throw std::runtime_error(SDL_GetError());
    auto texture = MakeOwned<Texture>();
    texture->width = picture->w;
    texture->height = picture->h;
    texture->pixels.resize(static_cast<std::size_t>(picture->w) * static_cast<std::size_t>(picture->h));
    for (int y = 0; y < picture->h; ++y)
        std::memcpy(&texture->pixels[static_cast<std::size_t>(y) * static_cast<std::size_t>(picture->w)],
                    static_cast<const char*>(picture->pixels) + y * picture->pitch, static_cast<std::size_t>(picture->w) * 4);
    return texture;
}

namespace {
struct SpriteWithTexture : Sprite {
    Owned<Texture> ownTexture;
    void OnEnd() override { ownTexture = {}; }
};
}  // namespace

// Reads the text chunk "Border" of a PNG file: "left bottom right top", in pixels.
static Vec4 ReadBorder(const std::string& png) {
    using namespace std::literals;
    constexpr auto kStart = "tEXtBorder\0"sv;
    Vec4 border(0);
    if (auto chunk = FindPngChunk(png, kStart))
        std::istringstream(std::string(chunk->substr(kStart.size()))) >> border.x >> border.y >> border.z >> border.w;
    return border;
}

static Owned<Asset> ReadSprite(AssetKind::File&& file) {
    auto sprite = MakeOwned<SpriteWithTexture>();
    sprite->ownTexture = ReadTexture(file.bytes);
    sprite->ownTexture->name = BaseName(file.path);
    sprite->texture = sprite->ownTexture;
    sprite->border = ReadBorder(file.bytes);
    return sprite;
}

// Makes a texture to render to. The file contains its size: "1280 720".
static Owned<Asset> ReadTarget(AssetKind::File&& file) {
    auto target = MakeOwned<RenderTexture>();
    std::istringstream(file.bytes) >> target->width >> target->height;
    return target;
}

// ---- Texts, sounds and videos
static Owned<Asset> ReadText(AssetKind::File&& file) {
    auto text = MakeOwned<TextAsset>();
    text->text = std::move(file.bytes);
    return text;
}

static float Seconds(std::uint64_t length, std::uint64_t perSecond) {  // 0 if unknown
    return perSecond ? static_cast<float>(static_cast<double>(length) / static_cast<double>(perSecond)) : 0;
}

static float WavLength(const std::string& bytes) {
    const std::size_t data = bytes.find("data");
    if (data == bytes.npos) return 0;
    // A program that writes to a pipe does not know the size, and states the largest possible one.
    const std::uint64_t size = std::min<std::uint64_t>(ReadNumber(bytes, data + 4, 4), bytes.size() - data);
    const std::uint64_t bytesPerSecond = ReadNumber(bytes, 28, 4);
    return Seconds(size, bytesPerSecond);
}

static float OggLength(const std::string& bytes) {
    const std::uint64_t samples = ReadNumber(bytes, bytes.rfind("OggS") + 6, 8);  // the last page has their total number
    const std::size_t vorbis = bytes.find("\x01vorbis");
    const std::uint64_t samplesPerSecond =
        vorbis == bytes.npos ? 48000 : ReadNumber(bytes, vorbis + 12, 4);  // always 48000 in Opus
    return Seconds(samples, samplesPerSecond);
}

struct Mp3Frame {
    std::uint64_t size;  // in bytes
    float length;  // in seconds
};

// Reads the first four bytes of a frame. Returns an empty frame of one byte for anything else, such as a tag.
static Mp3Frame ReadMp3Frame(std::uint64_t header) {
    // By version: 2.5, unused, 2 and 1
    constexpr std::uint64_t kSamplesPerSecond[4][4] = {{11025, 12000, 8000}, {}, {22050, 24000, 16000}, {44100, 48000, 32000}};
    constexpr std::uint64_t kKilobitsPerSecond[2][16] = {
        {0, 8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112, 128, 144, 160},
        {0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320}};  // version 1
    const std::uint64_t version = header >> 19 & 3;
    const bool isVersion1 = version == 3;
    const std::uint64_t samplesPerSecond = kSamplesPerSecond[version][header >> 10 & 3];
    const std::uint64_t bytesPerSecond = kKilobitsPerSecond[isVersion1 ? 1 : 0][header >> 12 & 15] * 1000 / 8;
    const bool isMp3 = header >> 21 == 0x7FF && (header >> 17 & 3) == 1;
    if (!isMp3 || samplesPerSecond == 0 || bytesPerSecond == 0) return {1, 0};
    const std::uint64_t samples = isVersion1 ? 1152 : 576;
    const std::uint64_t padding = header >> 9 & 1;
    return {samples * bytesPerSecond / samplesPerSecond + padding, Seconds(samples, samplesPerSecond)};
}

// Returns the size of the tag at the beginning. It may contain a picture, in which some bytes look like frames.
static std::uint64_t Mp3TagSize(const std::string& bytes) {
    if (!bytes.starts_with("ID3")) return 0;
    std::uint64_t size = 0;
    for (std::size_t at = 6; at < 10; ++at) size = size << 7 | ReadNumber(bytes, at, 1);
    return 10 + size;
}

static float Mp3Length(const std::string& bytes) {  // the file does not contain it
    float length = 0;
    for (std::size_t at = Mp3TagSize(bytes); at < bytes.size();) {
        const Mp3Frame frame = ReadMp3Frame(ReadNumber(bytes, at, 4, true));
        length += frame.length;
        at += frame.size;
    }
    return length;
}

static float Mp4Length(const std::string& bytes) {
    const std::size_t header = bytes.find("mvhd");
    if (header == bytes.npos) return 0;
    const bool isLong = ReadNumber(bytes, header + 4, 1) == 1;  // the second version of the header, with longer numbers
    const std::size_t at = header + (isLong ? 24 : 16);
    const std::uint64_t unitsPerSecond = ReadNumber(bytes, at, 4, true);
    const std::uint64_t units = ReadNumber(bytes, at + 4, isLong ? 8 : 4, true);
    return Seconds(units, unitsPerSecond);
}

static Owned<Asset> ReadSound(AssetKind::File&& file) {
    auto clip = MakeOwned<AudioClip>();
    if (file.bytes.starts_with("RIFF")) clip->length = WavLength(file.bytes);
    else if (file.bytes.starts_with("OggS")) clip->length = OggLength(file.bytes);
    else clip->length = Mp3Length(file.bytes);
    clip->bytes = std::move(file.bytes);
    return clip;
}

static Owned<Asset> ReadVideo(AssetKind::File&& file) {
    auto clip = MakeOwned<VideoClip>();
    clip->length = Mp4Length(file.bytes);
    clip->bytes = std::move(file.bytes);
    return clip;
}

static const bool registered =
    AssetKind::Add<Texture>({".png", ".jpg"}, [](AssetKind::File&& file) -> Owned<Asset> { return ReadTexture(file.bytes); }) &&
    AssetKind::Add<Sprite>({".png", ".jpg"}, ReadSprite) &&
    AssetKind::Add<TextAsset>({".bytes", ".json", ".txt", ".xml"}, ReadText) &&
    AssetKind::Add<AudioClip>({".wav", ".ogg", ".mp3"}, ReadSound) && AssetKind::Add<VideoClip>({".mp4"}, ReadVideo) &&
    AssetKind::Add<Texture>({".target"}, ReadTarget);
