/*
 * Plays clips of timed letters second by second and writes pictures and completions into one
 * string, which thereby shows their order.
 */
#include <gmock/gmock.h>

#include "engine/motion/ClipPlayer.h"

using namespace engine;

namespace {

struct ClipTest : testing::Test {
  ClipPlayer player{{{"spin", 3, {{0, "a"}, {1, "b"}, {2, "c"}}}, {"cut", 2, {{1, "X"}}}}};
  const Clip& spin = *player.Find("spin");
  const Clip& cut = *player.Find("cut");

  /// The pictures after each of the next seconds, a dot for none. A completed clip adds its first letter.
  std::string run(int seconds) {
    std::string seen;
    // Called during Advance, so the letter of a completion stands before the picture of the same
    // second.
    const auto completed = player.Completed.Subscribe([&](ClipEntry& entry) { seen += entry.Playing->Name[0]; });
    for (int second = 0; second < seconds; ++second) {
      player.Advance(1);
      seen += player.Picture().empty() ? "." : player.Picture();
    }
    return seen;
  }
};

}  // namespace

TEST_F(ClipTest, PlaysForwardsBackwardsAndInRounds) {
  EXPECT_EQ(run(1), ".");
  player.Play(0, spin, false);
  EXPECT_EQ(run(4), "bcscc");
  player.Current(0)->Speed = -1;
  EXPECT_EQ(run(4), "cbsaa");
  player.Play(0, spin, true);
  EXPECT_EQ(run(5), "bcsabc");
  player.Current(0)->Speed = -0.5;
  player.Speed = 2;
  // Both speeds multiply to -1. Backwards, the border between two rounds shows c, not a.
  EXPECT_EQ(run(4), "bsccb");
}

TEST_F(ClipTest, ClipsFollowEachOtherAndHideLowerTracks) {
  player.Queue(0, spin, true);
  player.Queue(0, cut, false, 1);
  player.Queue(0, spin, false);
  // The loop ends with its round at 3. After the delay of 1 the cut starts at 4 and shows X at 5.
  EXPECT_EQ(run(9), "bcs..Xcabcsc");
  player.Play(1, cut, false);
  EXPECT_EQ(run(2), "XcX");
  player.Clear(1);
  EXPECT_EQ(player.Picture(), "c");
}

TEST_F(ClipTest, WhoHearsOfTheEndMayChangeTheTrack) {
  auto& entry = player.Play(0, spin, false);
  const auto again = entry.Completed.Subscribe([&] { player.Play(0, cut, false); });
  player.Current(0)->Time = 3;
  // The cut begins at 0, without the second by which the first clip overshot.
  EXPECT_EQ(run(2), "s.X");
  const auto clear = player.Current(0)->Completed.Subscribe([&] { player.Clear(); });
  EXPECT_EQ(run(1), "c.");
}
