/*
 * Checks sounds, music and colors against the real SDL_mixer and the engine's scene. Time passes
 * only through RunFrame, so lengths, fades and delays are tested by choosing how long a frame
 * lasts. Volumes are set through the user's preferences, and the sound and music services are
 * expected to follow them. One test compares the sound names in the source code with the files
 * that can be read.
 */
#include <SDL_mixer.h>
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "engine/graphics/WorldPicture.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Music.h"
#include "engine/sound/SoundFile.h"
#include "engine/sound/Sounds.h"
#include "game/foundation/FreshSettings.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/services/media/ImageProcessing.h"
#include "game/services/media/MusicLooper_Core.h"

using namespace game;

namespace {

struct SoundFx : testing::Test {
  const FreshSettings settings;
  engine::Scene scene;
  FxSingleton_core& fx = FxSingleton_core::Instance();

  int PlayedIn(const std::function<void()>& act) {
    // -1 means all channels. Stopping them first makes the number returned below the count of
    // sounds that the action started and that are still playing.
    Mix_HaltChannel(-1);
    act();
    return Mix_Playing(-1);
  }
  void RunFrames(int count) {
    for (int i = 0; i < count; ++i) scene.RunFrame(0.01);
  }
};

}  // namespace

TEST_F(SoundFx, SaysWhenASoundHasBeenHeardAndNothingOfMissingOnes) {
  int finished = 0;
  const double length = fx.GetAudioClipLengthForSoundName("SOUND_CLICK");
  ASSERT_GT(length, 0);
  fx.PlayFx(SoundType::Click, [&] { ++finished; });
  // 0.9 and 0.2 of the length add up to 1.1, so the end of the sound lies inside the second frame.
  scene.RunFrame(length * 0.9);
  EXPECT_EQ(finished, 0);
  scene.RunFrame(length * 0.2);
  EXPECT_EQ(finished, 1);
  // Neither number has a sound. Nothing may play, and the callback must stay silent even after 300
  // frames, which are three seconds.
  EXPECT_EQ(PlayedIn([&] { fx.PlayFx(SoundType(-1), [&] { ++finished; }); }), 0);
  EXPECT_EQ(PlayedIn([&] { fx.PlayFx(SoundType(30), [&] { ++finished; }); }), 0);
  RunFrames(300);
  EXPECT_EQ(finished, 1);
}

TEST_F(SoundFx, WindowsThatChangeTogetherMakeOneSound) {
  // Opening and closing in the same moment must merge into one sound, heard within four frames or
  // 0.04 seconds. The second half shows that a window opening alone is still heard.
  EXPECT_EQ(PlayedIn([&] {
              fx.PlayWindowOpenFx();
              fx.PlayWindowCloseFx();
              RunFrames(4);
            }),
            1);
  EXPECT_EQ(PlayedIn([&] {
              fx.PlayWindowOpenFx();
              RunFrames(4);
            }),
            1);
}

TEST_F(SoundFx, FollowsTheVolumeOfTheUser) {
  auto& volume = GlobalPrefs_core::Instance().SoundFxVolume;
  auto& sounds = scene.Service<engine::Sounds>();
  // 0.01 is the lowest volume that is heard. On the mixer's scale up to 128 the first two values
  // are 1.15 and 1.28, so rounding alone would not tell them apart.
  for (const auto& [chosen, muted] : {std::pair(0.009F, true), {0.01F, false}, {0.7F, false}}) {
    volume.Set(chosen);
    // A volume of -1 asks for the current one without changing it.
    EXPECT_EQ(Mix_Volume(-1, -1) == 0, muted) << chosen;
    EXPECT_FLOAT_EQ(sounds.Volume(), chosen);
  }
}

TEST(SoundFiles, AreThereForEachNameInTheCode) {
  std::set<std::string> names(MenuMusic.begin(), MenuMusic.end());
  names.insert(GameMusic.begin(), GameMusic.end());
  const std::regex sound("\"(SOUND_[A-Z_]+)\"");
  for (const auto& file : std::filesystem::recursive_directory_iterator("game")) {
    if (!file.is_regular_file()) continue;
    std::ifstream stream(file.path());
    const std::string code(std::istreambuf_iterator<char>(stream), {});
    for (std::sregex_iterator found(code.begin(), code.end(), sound), end; found != end; ++found) {
      names.insert((*found)[1]);
    }
  }
  // Guards against a scan that finds no source files and would then have nothing to check.
  ASSERT_GT(names.size(), 30u);
  for (const auto& name : names) EXPECT_TRUE(engine::ReadSound(name)) << name;
}

TEST(MusicLooper, PlaysAllPiecesBeforeOneComesAgain) {
  const FreshSettings settings;
  engine::Scene scene;
  auto& music = scene.Service<engine::Music>();
  scene.AddRoot("music").Add<MusicLooper_Core>();
  double previous = 0;
  for (int i = 0; i < 10; ++i) {
    EXPECT_TRUE(music.IsPlaying());
    // Pieces are told apart by their length, each compared with the one before. Stopping the music
    // and running a frame makes the looper go on to the next.
    EXPECT_NE(music.Length(), previous);
    previous = music.Length();
    music.Stop();
    scene.RunFrame(0.01);
  }
}

TEST(MusicLooper, ANewVolumeHoldsAtOnceButForPiecesThatFadeOut) {
  const FreshSettings settings;
  engine::Scene scene;
  auto& music = scene.Service<engine::Music>();
  auto& volume = GlobalPrefs_core::Instance().MusicVolume;
  volume.Set(0.8F);
  auto& looper = scene.AddRoot("music").Add<MusicLooper_Core>();
  // After 1.5 seconds the piece is still fading in and below half of 0.8. A new volume ends that
  // fade, and the next frame has the full 0.6.
  scene.RunFrame(1.5);
  EXPECT_LT(music.Volume(), 0.4F);
  volume.Set(0.6F);
  scene.RunFrame(0.01);
  EXPECT_FLOAT_EQ(music.Volume(), 0.6F);
  looper.FadeOut(1);
  scene.RunFrame(0.5);
  volume.Set(0.9F);
  // Half of the one-second fade is over, so 0.6 has sunk to 0.3. Had the new volume been taken up,
  // it would be 0.45.
  EXPECT_FLOAT_EQ(music.Volume(), 0.3F);
}

TEST(ImageProcessing, ColorsAreTexts) {
  EXPECT_EQ(ImageProcessing::Hex2RGB("FF000080"), glm::vec4(1, 0, 0, 128 / 255.F));
  // Seven digits, no digits and letters beyond F all give opaque white.
  for (const auto* broken : {"FF00008", "", "GG0000"}) EXPECT_EQ(ImageProcessing::Hex2RGB(broken), glm::vec4(1));
  // RGB2Hex cuts fractions off: 0.999 * 255 is 254.7 and becomes FE, 0.5 * 255 is 127.5 and
  // becomes 7F. The percentage below is rounded to 80 instead, and held between 00 and FF.
  EXPECT_EQ(ImageProcessing::RGB2Hex({0.999F, 0.5F, 0, 1}), "FE7F00FF");
  EXPECT_EQ(ImageProcessing::FloatPercentageToHexString(0.5F), "80");
  EXPECT_EQ(ImageProcessing::FloatPercentageToHexString(-1), "00");
  EXPECT_EQ(ImageProcessing::FloatPercentageToHexString(2), "FF");
}

TEST(ImageProcessing, InactiveShapesKeepTheirAlpha) {
  engine::Scene scene;
  auto& parent = scene.AddRoot("parent");
  auto& seen = parent.AddChild("seen").Add<engine::WorldPicture>();
  auto& hidden = parent.AddChild("hidden").Add<engine::WorldPicture>();
  hidden.GetNode().SetActive(false);
  seen.SetColor(engine::Material::Color, {0.5, 0.25, 1, 1});
  ImageProcessing::ChangeSpriteGroupAlpha(parent, 0.3F);
  EXPECT_EQ(seen.Color(engine::Material::Color), glm::vec4(0.5, 0.25, 1, 0.3F));
  EXPECT_EQ(hidden.Color(engine::Material::Color), glm::vec4(1));
}
