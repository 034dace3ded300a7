/*
 * Checks how clips are read, how they give values between their keys, and how a player runs,
 * queues and completes them. The player tests move time only by Advance, and several let follow
 * write the name of each completed entry into a text that they compare.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "engine/graphics/ClipPlayer.h"
#include "engine/graphics/Clips.h"
#include "engine/graphics/Pictures.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Log.h"

namespace engine {
namespace {

class ClipPlayerTests : public testing::Test {
protected:
  std::shared_ptr<ClipPlayer::Entry> follow(std::shared_ptr<ClipPlayer::Entry> entry) {
    // The subscription is kept, because a handler leaves its event as soon as its subscription is
    // dropped.
    subscriptions.push_back(entry->Completed.Subscribe([this, name = entry->What->Name] { completed += name + " "; }));
    return entry;
  }

  // The wave lasts 2 and the nod 0.5, the times of their last keys.
  ClipPlayer player{std::make_shared<std::vector<Clip>>(ReadClips(R"({
      "wave": {"arm": [{"time": 0, "picture": "a"}, {"time": 1, "rotation": 90}, {"time": 2, "picture": "b"}]},
      "nod": {"head": [{"time": 0}, {"time": 0.5, "position": [0, 8]}]}})"))};
  std::string completed;
  std::vector<Subscription> subscriptions;
};

TEST_F(ClipPlayerTests, MovesPicturesBetweenTheirKeys) {
  const ClipPart& arm = player.Clips()[0].Parts[0];
  // Halfway between the keys at 0 and 1, the rotation is halfway from 0 to 90. A picture instead
  // holds until the next key that names one, so a is still shown at 1.9.
  EXPECT_FLOAT_EQ(arm.At(0.5f).Rotation, 45);
  EXPECT_EQ(arm.At(1.9f).Picture, "a");
  EXPECT_EQ(arm.At(7).Picture, "b");
  EXPECT_FLOAT_EQ(arm.At(7).Rotation, 90);
}

TEST_F(ClipPlayerTests, PlaysTheQueueAfterTheRoundThatRuns) {
  follow(player.Play(0, "nod", true));
  // Two rounds of 0.5 are over and the third has run for 0.2. Of the next step of 1, it takes 0.3
  // to end, which leaves 0.7 for the wave.
  player.Advance(1.2f);
  EXPECT_EQ(completed, "nod nod ");
  const auto wave = follow(player.Queue(0, "wave"));
  player.Advance(1);
  EXPECT_EQ(completed, "nod nod nod ");
  EXPECT_EQ(player.Current(0), wave);
  EXPECT_NEAR(wave->Time, 0.7f, 1e-5f);
  player.Advance(10);
  player.Advance(10);
  EXPECT_EQ(completed, "nod nod nod wave ");
  EXPECT_FALSE(player.IsMoving());
}

TEST_F(ClipPlayerTests, PlaysBackwardsFromWhereItIsPut) {
  const auto wave = follow(player.Play(1, "wave"));
  wave->Speed = -2;
  wave->Time = 2;
  player.Advance(0.75f);
  // 2 - 2 * 0.75 = 0.5. The next step would pass 0, where a clip that runs backwards is complete.
  EXPECT_FLOAT_EQ(wave->Time, 0.5f);
  player.Advance(0.5f);
  EXPECT_EQ(completed, "wave ");
}

TEST_F(ClipPlayerTests, MayBeToldToPlayAnotherClipAtTheEndOfOne) {
  const auto chain = player.Completed.Subscribe([&](ClipPlayer::Entry&) { player.Play(0, "wave"); });
  player.Play(0, "nod");
  // The nod ends at 0.5, and the handler starts the wave while the player is still advancing.
  player.Advance(0.6f);
  EXPECT_EQ(player.Current(0)->What->Name, "wave");
  EXPECT_EQ(player.Play(0, "dance"), nullptr);
}

TEST_F(ClipPlayerTests, WaitsForItsDelay) {
  const auto wave = follow(player.Play(0, "wave"));
  wave->Delay = 1;
  player.Advance(0.5f);
  EXPECT_EQ(wave->Time, 0);
  player.Advance(1);
  EXPECT_FLOAT_EQ(wave->Time, 0.5f);
}

TEST(ClipTests, NamesThePlaceOfAFault) {
  for (const auto& [json, reason] : {std::pair(R"({"wave": {"arm": []}})", "part \"arm\": it has no keys"),
                                     std::pair(R"({"wave": {"arm": [{"time": 1}, {"time": 0}]}})", "not in order")}) {
    EXPECT_THAT([json = json] { ReadClips(json); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(reason)));
  }
}

TEST(ClipTests, FilesAreSoundAndHaveTheirPictures) {
  const LogCapture log;
  Clips figures;
  const Pictures pictures;
  for (const auto& file : std::filesystem::directory_iterator(AssetsFolder() / "clips")) {
    for (const Clip& clip : *figures.Find(file.path().stem().string())) {
      for (const ClipPart& part : clip.Parts) {
        for (const ClipKey& key : part.Keys) EXPECT_TRUE(pictures.Has(key.Picture)) << file.path() << key.Picture;
      }
    }
  }
  EXPECT_THAT(log.Errors(), testing::IsEmpty());
  EXPECT_TRUE(figures.Find("Unicorn")->empty());
  // None were logged before, so the one error comes from the unknown name.
  EXPECT_EQ(log.Errors().size(), 1);
}

}  // namespace
}  // namespace engine
