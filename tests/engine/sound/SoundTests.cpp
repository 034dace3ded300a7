#include <SDL_mixer.h>
#include <gmock/gmock.h>

#include <atomic>
#include <chrono>
#include <set>
#include <span>
#include <thread>

#include "engine/motion/Motion.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Music.h"
#include "engine/sound/Piece.h"
#include "engine/sound/SoundFile.h"
#include "engine/sound/Sounds.h"
#include "engine/storage/Log.h"

using namespace engine;
using testing::DoubleNear;
using testing::Gt;

namespace {

constexpr auto Fanfare = "SOUND_FINAL_SCREEN_IF_YOU_WIN";

/// Records what is sent to the sound device.
struct SoundTest : testing::Test {
  SoundTest() {
    Mix_SetPostMix(
        [](void* test, Uint8* stream, int size) {
          static_cast<SoundTest*>(test)->hear({reinterpret_cast<const Sint16*>(stream), size / sizeof(Sint16)});
        },
        this);
  }
  ~SoundTest() override { Mix_SetPostMix(nullptr, nullptr); }

  /// Waits for some sound and returns its loudest sample.
  int Listen() {
    // The buffers that are being mixed may be from before the call.
    waitForPieces(2);
    loudest = 0;
    waitForPieces(8);
    return loudest;
  }

  Scene scene;
  Sounds& sounds = scene.Service<Sounds>();
  Music& music = scene.Service<Music>();

private:
  void hear(std::span<const Sint16> piece) {
    for (const int sample : piece) loudest = std::max(loudest.load(), std::abs(sample));
    ++pieces;
  }
  void waitForPieces(int count) {
    for (const int end = pieces + count; pieces < end;) std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }

  std::atomic<int> loudest = 0;
  std::atomic<int> pieces = 0;
};

}  // namespace

TEST_F(SoundTest, EffectsOverlapAndFollowTheirVolume) {
  EXPECT_EQ(Listen(), 0);
  sounds.Play(Fanfare);
  sounds.Play(Fanfare);
  EXPECT_EQ(Mix_Playing(-1), 2);
  const int full = Listen();
  EXPECT_GT(full, 1000);
  sounds.SetVolume(0.1f);
  const int soft = Listen();
  EXPECT_GT(soft, 0);
  EXPECT_LT(soft, full / 3);
  sounds.Mute(true);
  EXPECT_EQ(Listen(), 0);
  sounds.Mute(false);
  EXPECT_GT(Listen(), 0);
}

TEST_F(SoundTest, FurtherTakesArePlayedInTurn) {
  std::set<const Mix_Chunk*> takes;
  const auto playAgain = [&](int channel) {
    sounds.Play("SOUND_CLICK");
    return takes.insert(Mix_GetChunk(channel)).second;
  };
  int channel = 0;
  while (playAgain(channel)) ++channel;
  EXPECT_GT(takes.size(), 1u);
  EXPECT_EQ(Mix_GetChunk(channel), Mix_GetChunk(0)) << "all have been heard before one comes again";
}

TEST_F(SoundTest, MissingSoundsAreSilentAndNamedOnce) {
  const LogCapture log;
  EXPECT_FALSE(sounds.Load("NO_SUCH_SOUND"));
  sounds.Play("NO_SUCH_SOUND");
  EXPECT_EQ(sounds.Length("NO_SUCH_SOUND"), 0);
  EXPECT_EQ(log.Lines().size(), 1u);
  for (int i = 0; i < 2; ++i) music.Play("NO_SUCH_MUSIC");
  EXPECT_FALSE(music.IsPlaying());
  EXPECT_EQ(music.Length(), 0);
  EXPECT_EQ(log.Lines().size(), 2u);
}

TEST_F(SoundTest, MusicKnowsWhereItIsAndFades) {
  music.Play(Fanfare);
  EXPECT_TRUE(music.IsPlaying());
  EXPECT_THAT(music.Length(), DoubleNear(sounds.Length(Fanfare), 0.01));
  EXPECT_GT(Listen(), 1000);
  EXPECT_THAT(music.Position(), Gt(0.05));

  auto& player = scene.AddRoot("player");
  Move(VolumeOf(music, player), 0, {.Duration = 2, .Curve = Ease::Linear});
  scene.RunFrame(1);
  EXPECT_FLOAT_EQ(music.Volume(), 0.5f);
  scene.RunFrame(1);
  EXPECT_EQ(Listen(), 0);
  EXPECT_TRUE(music.IsPlaying());
  music.Stop();
  EXPECT_FALSE(music.IsPlaying());
}

TEST_F(SoundTest, EffectsAreHeardOverSilencedMusic) {
  music.SetVolume(0);
  music.Play(Fanfare);
  EXPECT_EQ(Listen(), 0) << "a new piece keeps the volume";
  sounds.Play(Fanfare);
  EXPECT_GT(Listen(), 0);
}

TEST_F(SoundTest, MusicIsWhatItsFileHoldsAlsoAfterSilence) {
  const auto file = ReadSound(Fanfare).value();
  const std::unique_ptr<Mix_Chunk, decltype(&Mix_FreeChunk)> whole(
      Mix_LoadWAV_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1), Mix_FreeChunk);
  std::vector<Uint8> expected(whole->abuf, whole->abuf + whole->alen);
  std::vector<Uint8> heard(expected.size());
  Piece piece(file);
  constexpr size_t Bite = 4000;
  for (size_t begin = 0; begin < heard.size(); begin += Bite) {
    const auto bite = std::span(heard).subspan(begin, std::min(Bite, heard.size() - begin));
    const bool isSilent = begin / Bite % 50 > 30;
    if (isSilent) std::ranges::fill(std::span(expected).subspan(begin, bite.size()), 0);
    EXPECT_FALSE(piece.IsOver());
    piece.MixInto(bite, isSilent ? 0 : MIX_MAX_VOLUME);
  }
  EXPECT_TRUE(piece.IsOver());
  EXPECT_TRUE(heard == expected);
}

TEST(SoundWithoutDevice, GoesItsWayInSilence) {
  // The first driver exists, but its device can't be opened.
  setenv("SDL_DISKAUDIOFILE", "/no/such/folder/sounds", true);
  for (const auto* driver : {"disk", "no such driver"}) {
    setenv("SDL_AUDIODRIVER", driver, true);
    const LogCapture log;
    Scene scene;
    auto& music = scene.Service<Music>();
    scene.Service<Sounds>().Play(Fanfare);
    music.Play(Fanfare);
    EXPECT_TRUE(music.IsPlaying()) << driver;
    EXPECT_GT(music.Length(), 1);
    EXPECT_EQ(log.Lines().size(), 1u);
  }
  setenv("SDL_AUDIODRIVER", "dummy", true);
}
