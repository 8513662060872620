// The asset kinds for pictures, texts, sounds and videos.
#include <SDL_image.h>

#include <sstream>

#include "platform/assets/AssetKind.h"
#include "platform/render/RenderTexture.h"
#include "platform/render/SdlOwned.h"

// Returns 0 beyond the end of the file.
static std::uint64_t ReadNumber(const std::string& bytes, std::size_t at, int size, bool bigEndian = false) {
    std::uint64_t number = 0;
    if (at + static_cast<std::size_t>(size) > bytes.size()) return 0;
    for (int i = 0; i < size; ++i)
        number |= std::uint64_t{static_cast<unsigned char>(bytes[at + static_cast<std::size_t>(i)])}
                  << 8 * (bigEndian ? size - 1 - i : i);
    return number;
}

// Returns whether a PNG file has its final chunk. SDL_image would never return from reading a truncated file.
static bool IsComplete(const std::string& png) {
    for (std::size_t at = 8; at + 12 <= png.size(); at += 12 + ReadNumber(png, at, 4, true))
        if (png.compare(at + 4, 4, "IEND") == 0) return true;
    return false;
}

// Returns the larger of width and height from a picture's header. Returns 0 for a truncated PNG file, and for anything but PNG
// and JPEG, to keep out the many other formats that SDL_image reads.
static std::uint64_t LongestSide(const std::string& bytes) {
    auto longer = [&](std::size_t at, int size) {
        return std::max(ReadNumber(bytes, at, size, true), ReadNumber(bytes, at + std::size_t(size), size, true));
    };
    if (bytes.starts_with("\x89PNG")) return IsComplete(bytes) ? longer(16, 4) : 0;
    if (!bytes.starts_with("\xFF\xD8")) return 0;
    for (std::size_t at = 2; at + 9 < bytes.size();) {  // a JPEG file has its size in one of its segments
        const std::uint64_t part = ReadNumber(bytes, at + 1, 1);
        if (part >= 0xC0 && part <= 0xC3) return longer(at + 5, 2);
        at += part == 0xFF ? 1 : 2 + ReadNumber(bytes, at + 2, 2, true);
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

// Reads the text chunk "Border" of a PNG file: "left bottom right top", in pixels. Image programs may move it behind the pixels,
// so all chunks are searched.
static Vec4 ReadBorder(const std::string& bytes) {
    using namespace std::literals;
    Vec4 border(0);
    constexpr auto mark = "tEXtBorder\0"sv;
    constexpr std::size_t kSignature = 8, kLengthKindAndSum = 12;
    for (std::size_t at = kSignature, length = 0; at + kLengthKindAndSum <= bytes.size(); at += length + kLengthKindAndSum) {
        length = ReadNumber(bytes, at, 4, true);
        const std::string_view part = std::string_view(bytes).substr(at + 4, 4 + length);
        if (!part.starts_with(mark)) continue;
        std::istringstream(std::string(part.substr(mark.size()))) >> border.x >> border.y >> border.z >> border.w;
        break;
    }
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

static Owned<Asset> ReadText(AssetKind::File&& file) {
    auto text = MakeOwned<TextAsset>();
    text->text = std::move(file.bytes);
    return text;
}

// Makes a texture to render to. The file contains its size: "1280 720".
static Owned<Asset> ReadTarget(AssetKind::File&& file) {
    auto target = MakeOwned<RenderTexture>();
    std::istringstream(file.bytes) >> target->width >> target->height;
    return target;
}

// ---- Lengths, in seconds; 0 if unknown
static float Seconds(std::uint64_t length, std::uint64_t perSecond) {
    return perSecond ? static_cast<float>(static_cast<double>(length) / static_cast<double>(perSecond)) : 0;
}

static float SoundLength(const std::string& bytes) {
    if (bytes.starts_with("RIFF"))
        if (auto data = bytes.find("data"); data != bytes.npos)
            return Seconds(ReadNumber(bytes, data + 4, 4), ReadNumber(bytes, 28, 4));
    if (bytes.starts_with("OggS"))  // the last page contains the number of samples
        return Seconds(ReadNumber(bytes, bytes.rfind("OggS") + 6, 8), ReadNumber(bytes, bytes.find("\x01vorbis") + 12, 4));
    return 0;
}

static float VideoLength(const std::string& bytes) {
    auto header = bytes.find("mvhd");
    if (header == bytes.npos) return 0;
    bool large = ReadNumber(bytes, header + 4, 1) == 1;
    std::size_t at = header + (large ? 24 : 16);
    return Seconds(ReadNumber(bytes, at + 4, large ? 8 : 4, true), ReadNumber(bytes, at, 4, true));
}

static const bool registered =
    AssetKind::Add<Texture>({".png", ".jpg"}, [](AssetKind::File&& file) -> Owned<Asset> { return ReadTexture(file.bytes); }) &&
    AssetKind::Add<Sprite>({".png", ".jpg"}, ReadSprite) &&
    AssetKind::Add<TextAsset>({".bytes", ".json", ".txt", ".xml"}, ReadText) &&
    AssetKind::Add<AudioClip>({".wav", ".ogg", ".mp3"},
                              [](AssetKind::File&& file) -> Owned<Asset> {
                                  auto clip = MakeOwned<AudioClip>();
                                  clip->length = SoundLength(file.bytes);
                                  clip->bytes = std::move(file.bytes);
                                  return clip;
                              }) &&
    AssetKind::Add<VideoClip>({".mp4"},
                              [](AssetKind::File&& file) -> Owned<Asset> {
                                  auto clip = MakeOwned<VideoClip>();
                                  clip->length = VideoLength(file.bytes);
                                  clip->bytes = std::move(file.bytes);
                                  return clip;
                              }) &&
    AssetKind::Add<Texture>({".target"}, ReadTarget);
