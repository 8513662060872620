/*
 * Checks VideoReader on the bytes of a sample film and VideoPlayer in a running scene. The reader
 * returns the image due at a given time and the whole sound as a WAV file, and it throws for data
 * it cannot use. The player copies images into its target through Frame::drawList, which the tests
 * inspect in onFrame, and its sound is counted through SDL_mixer.
 */
#include <SDL_mixer.h>
#include <gmock/gmock.h>

#include "platform/audio/SoundDevice.h"
#include "platform/audio/VideoPlayer.h"
#include "platform/audio/VideoReader.h"
#include "platform/files/Files.h"
#include "platform/render/DrawList.h"
#include "platform/render/RenderTexture.h"
#include "platform/scene/Frame.h"
#include "support/Paths.h"
#include "support/Test.h"

namespace {
const std::string& Dawn() {  // a video of 13 seconds
    static const std::string video = Files::Read(std::string(kSourceFolder) + "/sample/assets/ArtRes/Film/dawn.mp4").value();
    return video;
}

std::string DawnWithUnsupportedSound() {
    std::string video = Dawn();
    // Only the first byte of the pair changes, so the file keeps its length and its offsets stay
    // valid. If the pair is not found, find returns npos and at() throws instead of letting the
    // tests run on an unchanged video.
    video.at(video.find("\x40\x15", video.find("esds"))) = '\x6B';  // MP3
    return video;
}

bool IsBlue(std::uint32_t pixel) { return (pixel >> 16 & 255) > (pixel & 255) + 40; }  // red is the lowest byte
}  // namespace

TEST(VideoReader, ReturnsEachImageOnceWhenItIsDue) {
    VideoReader video(Dawn());
    VideoReader::Image sky;
    ASSERT_TRUE(video.Read(0, sky));
    EXPECT_EQ(std::pair(sky.width, sky.height), std::pair(960, 540));
    EXPECT_TRUE(IsBlue(sky.pixels.at(480))) << "the upper part should show the sky";
    EXPECT_FALSE(IsBlue(sky.pixels.at(539 * 960 + 480))) << "the lower part should show meadows";
    EXPECT_FALSE(video.Read(0.01, sky));
    EXPECT_TRUE(video.Read(1, sky));
    // 100 seconds is past the end, yet an image that was not returned before is still due; after
    // it nothing is left.
    EXPECT_TRUE(video.Read(100, sky));
    EXPECT_FALSE(video.Read(200, sky)) << "the video should have ended";
}

TEST(VideoReader, ReturnsTheSoundAsAWaveFile) {
    const std::string sound = VideoReader::ReadSound(Dawn());
    EXPECT_TRUE(sound.starts_with("RIFF"));
    // One second takes 44100 samples of 4 bytes, so 13 seconds are 2293200 bytes. The tolerance of
    // 0.2 seconds, 35280 bytes, also covers the header.
    EXPECT_NEAR(static_cast<double>(sound.size()) / (44100 * 4), 13, 0.2);
    EXPECT_GT(std::ranges::count_if(sound, [](char c) { return c != 0; }), 1'000'000) << "the sound should not be silent";
}

TEST(VideoReader, RefusesOtherFormats) {
    for (const std::string& file :
         {std::string(), std::string("#EXTM3U\n/etc/hostname"), std::string(5000, 'x'), Dawn().substr(0, 2000)})
        EXPECT_ANY_THROW(VideoReader{file}) << file.size();
    EXPECT_ANY_THROW(VideoReader::ReadSound(DawnWithUnsupportedSound()));
}

TEST(VideoReader, SurvivesDamagedVideos) {
    std::string damaged = Dawn();
    // The first 50000 bytes stay whole. Inverting all bits guarantees that each chosen byte really
    // changes.
    for (std::size_t i = 50'000; i < damaged.size(); i += 997) damaged[i] = static_cast<char>(~damaged[i]);
    VideoReader video(damaged);
    VideoReader::Image image;
    video.Read(100, image);  // may return anything, but must not crash
}

TEST_F(PlayerTest, AVideoIsDrawnIntoItsTextureAndEnds) {
    Owned<VideoClip> clip = MakeOwned<VideoClip>();
    // This length ends the playback, not the 13 seconds of the film, so a run of 1.1 seconds is
    // enough for onEnd.
    clip->length = 1;
    clip->bytes = Dawn();
    Ref<VideoPlayer> player = Node::Make("video")->Add<VideoPlayer>();
    player->clip = clip;
    player->target = RenderTexture::Make(64, 36);
    int ends = 0, drawn = 0;
    player->onEnd.Subscribe(player, [&] { ++ends; });
    player->onFrame.Subscribe(player, [&] {
        for (const DrawItem& item : Frame::drawList)
            drawn += item.kind == DrawItem::Copy && item.target == player->target && item.texture;
    });
    player->Play();
    t.Run(1.1);
    EXPECT_EQ(ends, 1);
    EXPECT_GT(drawn, 15);
    EXPECT_FALSE(player->Playing());
}

TEST_F(PlayerTest, VideoWithUnsupportedSoundIsShownSilently) {  // and not with the sound of the previous video
    ASSERT_TRUE(SoundDevice::Open());
    Owned<VideoClip> first = MakeOwned<VideoClip>(), second = MakeOwned<VideoClip>();
    first->length = second->length = 1;
    first->bytes = Dawn();
    second->bytes = DawnWithUnsupportedSound();
    Ref<VideoPlayer> player = Node::Make("video")->Add<VideoPlayer>();
    player->target = RenderTexture::Make(64, 36);
    player->clip = first;
    player->Play();
    EXPECT_EQ(Mix_Playing(-1), 1);
    player->Stop();
    // Halts the channels at once, without a fade, so that the old sound cannot enter the next
    // count.
    Mix_HaltChannel(-1);

    t.ExpectError("the video has a track in an unsupported format");
    player->clip = second;
    player->Play();
    EXPECT_EQ(Mix_Playing(-1), 0);
    bool shown = false;
    player->onFrame.Subscribe(player, [&] {
        for (const DrawItem& item : Frame::drawList) shown = shown || item.kind == DrawItem::Copy;
    });
    t.Step();
    EXPECT_TRUE(shown);
    SoundDevice::Close();
}
