/*
 * Checks how PlatformHelperBase_core shares one slow question among several callers and how it
 * judges texts off the main thread. SlowPlatform supplies the answers and counts how often it is
 * asked. Permission checks run as routines of the scene, so a test starts them and runs frames
 * until they are done. Answers about words arrive in frames too, but the work behind them takes
 * real time.
 */
#include <gmock/gmock.h>

#include "engine/scene/Scene.h"
#include "game/foundation/Enums.h"
#include "game/services/platform/PlatformHelper_core.h"

using namespace game;
using State = OnlineFeaturePermissionState;

namespace {

/// A platform that needs two frames to tell whether its user may play online, and that censors one word.
class SlowPlatform : public PlatformHelperBase_core {
public:
  bool IsConnected = true;
  int Questions = 0;

  bool IsParentalControlEnabled() override { return true; }

protected:
  bool isConnectedToNetwork() override { return IsConnected; }

  // The count goes up before the wait, so a second question shows even if its routine never
  // finishes.
  engine::Routine validateUserOnlinePermissons(OnlineFeatureType, bool) override {
    ++Questions;
    co_await engine::Frames(2);
    setPermissions(State::Allowed);
  }

  std::optional<bool> isWordLegalProfanityWise(const std::string& word, Language) override { return word != "bad"; }
  // No value means that this platform has no masked text to offer. The caller then gets its own
  // text back with 0 masked words.
  std::optional<MaskedText> replaceProfanity(const std::string&, Language) override { return std::nullopt; }
};

struct PlatformHelper : testing::Test {
  State Multiplayer() { return platform.GetPermissionStateForOnlineFeature(OnlineFeatureType::Multiplayer); }
  engine::RoutineHandle Verify(bool background = false) {
    return scene.StartRoutine(
        platform.VerifyOnlineFeaturePermissionIfNeeded(OnlineFeatureType::Multiplayer, background));
  }

  SlowPlatform platform;
  engine::Scene scene;
};

}  // namespace

TEST_F(PlatformHelper, AsksThePlatformOnceForAllWhoWait) {
  const auto first = Verify();
  auto second = Verify();
  EXPECT_EQ(Multiplayer(), State::Veryfing);
  // Stopping one of the two callers must not take the answer from the other.
  second.Stop();
  // Three frames are enough for the two that the platform waits.
  for (int i = 0; i < 3; ++i) scene.RunFrame(0);
  EXPECT_EQ(Multiplayer(), State::Allowed);
  EXPECT_FALSE(first.IsRunning());
  // Once the permission is known, a further check ends as soon as it starts.
  EXPECT_FALSE(Verify().IsRunning());
  EXPECT_EQ(platform.Questions, 1);
}

TEST_F(PlatformHelper, AsksAgainWhenTheNetworkIsBack) {
  platform.IsConnected = false;
  // Without a network a background check gives up at once, while an ordinary one keeps waiting for
  // a few frames. Neither gets as far as asking the platform.
  EXPECT_FALSE(Verify(true).IsRunning());
  const auto reconnecting = Verify();
  EXPECT_TRUE(reconnecting.IsRunning());
  for (int i = 0; i < 3; ++i) scene.RunFrame(0);
  EXPECT_FALSE(reconnecting.IsRunning());
  EXPECT_EQ(Multiplayer(), State::NetworkNotAvaible);
  EXPECT_EQ(platform.Questions, 0);

  platform.IsConnected = true;
  // The handle is dropped here, yet the routine runs on in the scene.
  Verify();
  for (int i = 0; i < 3; ++i) scene.RunFrame(0);
  EXPECT_EQ(Multiplayer(), State::Allowed);
}

TEST_F(PlatformHelper, JudgesWordsOnAnotherThreadAndAnswersOnTheRequester) {
  struct Requester : engine::Component {};
  auto& requester = scene.AddRoot("Chat").Add<Requester>();
  std::vector<std::optional<bool>> legal;
  for (const auto* word : {"good", "bad"}) {
    platform.IsWordLegalProfanityWise(Language::English, word, requester,
                                      [&](auto isLegal) { legal.push_back(isLegal); });
  }
  std::string masked;
  PlatformHelper_core::CurrentPlatform().ReplaceProfanity(Language::English, "any text", requester, [&](auto text) {
    masked = text->Text;
    EXPECT_EQ(text->MaskedWordsCount, 0);
  });
  // No answer may arrive before a frame has run, even if the other thread is already done.
  EXPECT_TRUE(legal.empty());
  // Waits in real time, at most about 20 seconds, and stops as soon as all three answers are
  // there. The two verdicts may come in either order.
  for (int i = 0; i < 20'000 && (legal.size() < 2 || masked.empty()); ++i) {
    usleep(1000);
    scene.RunFrame(0);
  }
  EXPECT_THAT(legal, testing::UnorderedElementsAre(true, false));
  EXPECT_EQ(masked, "any text");
}
