/*
 * Fixes the exact output of the seeded generator, since another algorithm or order of draws would
 * change what a given seed produces. It also covers the ends of the int32 range, reversed and
 * empty input, and the clock seed.
 */
#include <gmock/gmock.h>

#include <limits>
#include <memory>

#include "game/foundation/Randomizer_core.h"

using namespace game;
using testing::ElementsAre;

TEST(Randomizer, DrawsTheSameNumbersOnEveryDevice) {
  EXPECT_EQ(SubtractiveGenerator(0).Next(), 1559595546);
  EXPECT_THAT(Randomizer_core(1).RandomListInRange(1, 7, 6, 0), ElementsAre(2, 1, 3, 5, 4, 3));
  EXPECT_THAT(Randomizer_core(7).Shuffle(std::vector{1, 2, 3, 4, 5}, 0), ElementsAre(2, 5, 3, 1, 4));
}

TEST(Randomizer, EndsOfTheNumbers) {
  constexpr auto least = std::numeric_limits<int32_t>::min();
  constexpr auto greatest = std::numeric_limits<int32_t>::max();
  const Randomizer_core random(greatest);
  // The range spans 2^32 values, so its width does not fit into int32_t.
  EXPECT_EQ(random.RandomListInRange(least, greatest, 9, 1),
            Randomizer_core(greatest).RandomListInRange(least, greatest, 9, 0));
  EXPECT_EQ(random.RandomValueInRange(5, 5, 3), 5);
  EXPECT_THROW(random.RandomValueInRange(6, 5, 3), std::out_of_range);
  EXPECT_TRUE(random.Shuffle(std::vector<std::unique_ptr<int>>(), 0).empty());
}

TEST(Randomizer, ClockSeedAddsTheHourToTheDay) {
  // The argument is 9:58:30 UTC on day 18 of month 12. The day gives 12180000 and the hour 95830,
  // together 12275830.
  EXPECT_EQ(Randomizer_core::GetNewTimeSeed(1766051910), 12275830);
}
