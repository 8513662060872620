#include "core/SoundManager.h"

#include <filesystem>
#include <regex>

#include "core/GameManager.h"
#include "loading/LoadManager.h"
#include "platform/assets/Template.h"
#include "platform/files/Files.h"
#include "platform/ui/Button.h"
#include "support/PackageTest.h"
#include "support/Paths.h"
#include "ui/UISound.h"

namespace {
using Names = std::vector<std::string>;

std::string SilentMp3() {  // three seconds
    const std::string frame = "\xFF\xFB\x14\xC0" + std::string(92, '\0');  // 1152 samples at 48 kHz
    std::string file("ID3\3\0\0\0\0\7\x40", 10);  // a tag, whose content looks like ten frames
    for (int i = 0; i < 10 + 125; ++i) file += frame;
    return file;
}

struct SoundManagerTest : PackageTest {
    SoundManagerTest() {
        Pack({{"assets/ArtRes/Sound/city.wav", SilentWav(60)},
              {"assets/ArtRes/Sound/fight.wav", SilentWav(60)},
              {"assets/ArtRes/Sound/click.wav", SilentWav(0.2)},
              {"assets/ArtRes/Sound/win.wav", SilentWav(2)},
              {"assets/ArtRes/Sound/rain.mp3", SilentMp3()},
              {"templates/Prefabs/Sound.json", R"({"at":[0,0,0],"SoundManager":{"m_myac":[
                  {"_clip":"Assets/ArtRes/Sound/city.wav","_volume":0.8},{"_clip":"Assets/ArtRes/Sound/fight.wav","_volume":0.5},
                  {"_clip":"Assets/ArtRes/Sound/click.wav"},{"_clip":"Assets/ArtRes/Sound/win.wav"},
                  {"_clip":"Assets/ArtRes/Sound/rain.mp3"}]}})"}});
        GameManager::SetEnableMusic(true);
        GameManager::SetEnableSF(true);
        auto load = loads.Load<Template>("Assets/Prefabs/Sound.prefab");
        t.Until([&] { return load.Done(); });
        load.Result()->Make();
        sounds = SoundManager::Active;
        music = sounds->node().All<AudioSource>().back();
    }

    std::string Playing() const { return music->Playing() ? music->clip->name : ""; }
    Loads loads;
    Ref<SoundManager> sounds;
    Ref<AudioSource> music;
};

TEST_F(SoundManagerTest, MusicFadesIntoTheNextTrack) {
    sounds->PlayBGM("city", true, 0.5F, 0.5F);
    EXPECT_EQ(music->Volume(), 0);
    t.Run(0.25);
    EXPECT_NEAR(music->Volume(), 0.4, 0.05);
    t.Run(0.3);
    EXPECT_FLOAT_EQ(music->Volume(), 0.8F);

    sounds->PlayBGM("fight", true, 0.5F, 0.5F);
    t.Run(0.25);
    EXPECT_EQ(Playing(), "city");
    EXPECT_NEAR(music->Volume(), 0.4, 0.05);
    t.Run(0.3);
    EXPECT_EQ(Playing(), "fight");
    t.Run(0.6);
    EXPECT_FLOAT_EQ(music->Volume(), 0.5F);
    EXPECT_EQ(t.Sounds(), (Names{"city", "fight"}));

    sounds->PlayBGM("fight", true, 0.5F, 0.5F);  // is already playing
    sounds->PlayBGM("unheard of", true, 0.5F, 0.5F);
    t.Run(1);
    EXPECT_EQ(t.Sounds(), (Names{"city", "fight"}));
}

TEST_F(SoundManagerTest, StoppingEffectsDoesNotStopAMusicFade) {
    sounds->PlayBGM("city", true, 0.5F, 0.5F);
    t.Run(0.2);
    sounds->StopAll(false);
    t.Run(0.4);
    EXPECT_FLOAT_EQ(music->Volume(), 0.8F);
    sounds->PlayBGM("fight", true, 0.5F, 0.5F);
    t.Run(0.2);
    sounds->StopAll(false);
    t.Run(1);
    EXPECT_EQ(Playing(), "fight");
    EXPECT_FLOAT_EQ(music->Volume(), 0.5F);
    sounds->StopAll(true);
    EXPECT_EQ(Playing(), "");
}

TEST_F(SoundManagerTest, MusicStartsOnceItIsEnabled) {
    GameManager::SetEnableMusic(false);
    sounds->PlayBGM("city", true, 0.5F, 0.5F);
    EXPECT_EQ(Playing(), "");
    GameManager::SetEnableMusic(true);
    sounds->EnableBGM(true);
    EXPECT_EQ(Playing(), "city");
}

TEST_F(SoundManagerTest, MusicResumesAfterAnEffect) {
    sounds->PlayBGM("city", true, 0.5F, 0.5F);
    sounds->PlaySoundEffect("nothing", FXSettings::FX_StopBGMAuto, false);
    EXPECT_EQ(Playing(), "city");
    sounds->PlaySoundEffect("win", FXSettings::FX_StopBGMAuto, false);
    EXPECT_EQ(Playing(), "");
    t.Run(1.5);
    EXPECT_EQ(Playing(), "");
    t.Run(1);
    EXPECT_EQ(Playing(), "city");
}

TEST_F(SoundManagerTest, SixthEffectReplacesTheOldest) {
    std::vector<int> channels;
    for (int i = 0; i < 7; ++i) {
        channels.push_back(sounds->PlaySoundEffect("win", false, false));
        t.Step();
    }
    EXPECT_EQ(channels, (std::vector<int>{0, 1, 2, 3, 4, 0, 1}));
    GameManager::SetEnableSF(false);
    EXPECT_EQ(sounds->PlaySoundEffect("win", false, false), -1);
}

TEST_F(SoundManagerTest, Mp3EffectKeepsItsChannelUntilItEnds) {
    EXPECT_EQ(sounds->PlaySoundEffect("rain", false, false), 0);
    t.Run(2.9);
    EXPECT_EQ(sounds->PlaySoundEffect("click", false, false), 1);
    t.Run(0.2);
    EXPECT_EQ(sounds->PlaySoundEffect("click", false, false), 0);
}

TEST_F(SoundManagerTest, ButtonPlaysItsSoundWhenPressed) {
    Ref<Node> node = Node::Make("Button");
    Ref<Button> button = node->Add<Button>();
    node->SetActive(false);
    Ref<UISound> sound = node->Add<UISound>();
    sound->m_ClipsName = {"click", "win"};
    node->SetActive(true);
    button->onClick.Raise(*button);
    sound->PlaySound(1);
    sound->PlaySound(2);
    EXPECT_EQ(t.Sounds(), (Names{"click", "win"}));
    sound->m_Type = UISound::PlayType::TogetherType;
    sound->PlaySound();
    EXPECT_EQ(t.Sounds(), (Names{"click", "win", "click", "win"}));
    UISound::silent = true;
    sound->PlaySound();
    UISound::silent = false;
    sound->m_Type = UISound::PlayType::RandomType;
    sound->m_ClipsName.clear();
    sound->PlaySound();
    EXPECT_EQ(t.Sounds().size(), 4U);
}

TEST_F(SoundManagerTest, FirstSoundManagerStaysActive) {
    Node::Make("another")->Add<SoundManager>();
    t.Step();
    EXPECT_EQ(SoundManager::Active, sounds);
}

// The client silently skips sounds that are not in the list.
TEST(SampleSounds, EveryReferencedSoundIsInTheSoundList) {
    const std::string sample = std::string(kSourceFolder) + "/sample/";
    const std::string list = Files::Read(sample + "templates/Prefabs/UI/SoundManager.json").value();
    const std::regex naming(R"re("(?:m_ClipsName|SoundEffectPath|Music)": (\[[^\]]*\]|"\w+"))re");
    const std::regex name(R"(\w+)");
    for (const char* folder : {"skills", "tables", "templates"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(sample + folder)) {
            std::string text = file.is_regular_file() ? Files::Read(file.path().string()).value() : "";
            for (std::sregex_iterator place(text.begin(), text.end(), naming), end; place != end; ++place) {
                std::string names = (*place)[1];
                for (std::sregex_iterator one(names.begin(), names.end(), name); one != end; ++one)
                    if (list.find("/" + one->str() + ".ogg") == list.npos)
                        ADD_FAILURE() << file.path().string() << " names the sound " << one->str()
                                      << ", which is not in SoundManager.json";
            }
        }
}
}  // namespace
