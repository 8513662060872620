/*
 * Checks SoundDevice against the counts that SDL_mixer itself reports. Each test opens the device,
 * plays silent WAV data and closes the device again, because Sounding counts whatever is playing
 * on it. Stop can fade a sound out, so the tests poll through FadesTo or sleep before they count.
 */
#include "platform/audio/SoundDevice.h"

#include <SDL_mixer.h>
#include <unistd.h>

#include "platform/audio/AudioSource.h"
#include "support/PackageTest.h"

// A channel of -1 asks for the number of all playing channels; music is on none of them and adds 0
// or 1.
static int Sounding() { return Mix_Playing(-1) + Mix_PlayingMusic(); }

static bool FadesTo(int sounds) {  // waits up to five seconds, as the machine may be busy
    for (int i = 0; i < 5000 && Sounding() != sounds; ++i) usleep(1000);
    return Sounding() == sounds;
}

TEST_F(PackageTest, StoppedSoundFreesItsChannelEvenAtVolumeZero) {
    ASSERT_TRUE(SoundDevice::Open());
    for (float volume : {1.0F, 0.0F}) SoundDevice::Stop(SoundDevice::Play(SilentWav(0.5), true, volume));
    EXPECT_TRUE(FadesTo(0));
    SoundDevice::Close();
}

TEST_F(PackageTest, StoppingAFinishedSoundStopsNoLaterOne) {  // although a later sound reuses its channel
    ASSERT_TRUE(SoundDevice::Open());
    const int brief = SoundDevice::Play(SilentWav(0.01), false, 1);
    while (Mix_Playing(-1)) usleep(1000);
    SoundDevice::Play(SilentWav(5), false, 1);
    SoundDevice::Stop(brief);
    // A wrong Stop would fade the new sound out; the wait gives such a fade time to end before the
    // count.
    usleep(300'000);
    EXPECT_EQ(Sounding(), 1);
    SoundDevice::Close();
}

TEST_F(PackageTest, LoopingSoundsAreStoppedIndependently) {  // SDL_mixer can stream only one of them as music
    ASSERT_TRUE(SoundDevice::Open());
    const int first = SoundDevice::Play(SilentWav(0.5), true, 1);
    const int second = SoundDevice::Play(SilentWav(0.5), true, 1);
    SoundDevice::Stop(first);
    EXPECT_TRUE(FadesTo(1));
    EXPECT_EQ(Mix_PlayingMusic(), 0);
    SoundDevice::Stop(second);
    EXPECT_TRUE(FadesTo(0));
    SoundDevice::Close();
}

TEST_F(PackageTest, NewMusicIsStreamedWhileTheLastOneFadesOut) {
    ASSERT_TRUE(SoundDevice::Open());
    const int last = SoundDevice::Play(SilentWav(5), true, 1);
    usleep(50'000);  // a sound that has not begun to play stops without fading
    SoundDevice::Stop(last);
    const int next = SoundDevice::Play(SilentWav(5), true, 1);
    EXPECT_EQ(Mix_Playing(-1), 0);
    // last is stopped already, so a second Stop must leave the music that follows it alone.
    SoundDevice::Stop(last);
    usleep(200'000);
    EXPECT_EQ(Mix_PlayingMusic(), 1);
    SoundDevice::Stop(next);
    EXPECT_TRUE(FadesTo(0));
    SoundDevice::Close();
}

TEST_F(PackageTest, AudioSourceStopsItsSoundEvenWithoutItsClip) {
    ASSERT_TRUE(SoundDevice::Open());
    Ref<AudioSource> source = Node::Make("rain")->Add<AudioSource>();
    Owned<AudioClip> clip = MakeOwned<AudioClip>();
    clip->bytes = SilentWav(0.5);
    source->clip = clip;
    source->loop = true;
    source->Play();
    // Drops the test's owning handle, so Stop must find its sound without help from the clip.
    clip = {};
    source->Stop();
    EXPECT_TRUE(FadesTo(0));
    SoundDevice::Close();
}
