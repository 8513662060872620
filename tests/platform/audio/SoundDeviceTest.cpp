#include "platform/audio/SoundDevice.h"

#include <SDL_mixer.h>
#include <unistd.h>

#include "support/PackageTest.h"

TEST_F(PackageTest, AStoppedSoundFreesItsChannelAlsoWhenItWasFadedToSilence) {
    ASSERT_TRUE(SoundDevice::Open());
    for (float volume : {1.0F, 0.0F}) SoundDevice::Stop(SoundDevice::Play(Sound(0.5), true, volume));
    usleep(300'000);
    EXPECT_EQ(Mix_Playing(-1), 0);
    SoundDevice::Close();
}
