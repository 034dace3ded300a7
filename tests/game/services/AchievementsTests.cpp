/*
 * Drives achievements and statistics through managers built from small tables written in the
 * tests, apart from the check of titles and descriptions, which walks the list of the shared
 * instance. An achievement is unlocked either directly by its key name or by a statistic that
 * grows far enough, and the tests read the result back through the same controllers. The fixture
 * holds FreshSettings for the length of a test, since unlocks and statistics are kept as settings.
 */
#include <gmock/gmock.h>

#include "game/foundation/FreshSettings.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/Setting.h"
#include "game/services/statistics/PlayerStatisticsAndAchievementsManager.h"

using namespace game;

namespace {

class Achievements : public testing::Test {
protected:
  const FreshSettings settings;
};

}  // namespace

TEST_F(Achievements, StayUnlockedAndCannotBeWrittenByHand) {
  PlayerStatisticsAndAchievementsManager manager({{7, "A_07"}, {12, "A_12"}}, {});
  auto& achievements = manager.AchievementsController;
  std::vector<std::string> unlocked;
  const auto subscription = achievements.OnAchievementUnlocked.Subscribe(
      [&](const Achievement& achievement) { unlocked.push_back(achievement.KeyName); });

  EXPECT_TRUE(achievements.UnlockAchievementWithKeyName("A_07"));
  EXPECT_FALSE(achievements.UnlockAchievementWithKeyName("A_07"));
  // A repeated unlock and an unknown key both return false and raise no event, which is why the
  // list below holds a single entry.
  EXPECT_FALSE(achievements.UnlockAchievementWithKeyName("A_99"));
  EXPECT_THAT(unlocked, testing::ElementsAre("A_07"));
  EXPECT_GT(achievements.GetAchievementUnlockDate("A_07"), 0);

  // The value is made from the key "A_07" but stored under "A_12". It must not count there, even
  // with a date beside it.
  WriteSetting("A_12", GlobalPrefs_core::GetHash("A_07"));
  WriteSetting("A_12_DATE", int64_t{1});
  EXPECT_FALSE(achievements.IsAchievementUnlockedInData("A_12"));
}

TEST_F(Achievements, AllHaveATitleAndADescription) {
  for (const auto& achievement :
       PlayerStatisticsAndAchievementsManager::Instance().AchievementsController.Achievements()) {
    EXPECT_THAT(achievement.GetLocalizedTitle(), testing::Not(testing::StartsWith("LKey_")));
    EXPECT_THAT(achievement.GetLocalizedDescription(), testing::Not(testing::StartsWith("LKey_")));
  }
}

TEST_F(Achievements, StatisticsUnlockThem) {
  PlayerStatisticsAndAchievementsManager manager({{1, "Trader", "Trades", 2.9F}},
                                                 {{1, "Trades"}, {2, "Hours", ValueBaseType_core::Float}});
  auto& statistics = manager.StatisticsController;
  // -1 means that there is no whole number to give: here nothing is stored yet, and further down
  // "Hours" is a float statistic.
  EXPECT_EQ(statistics.GetIntStatValue("Trades"), -1);
  EXPECT_TRUE(statistics.IncreaseStatValue("Trades", 1));
  EXPECT_FALSE(statistics.IncreaseStatValue("Trades", 0));
  EXPECT_FALSE(manager.AchievementsController.IsAchievementUnlockedInData("Trader"));
  // 1 + 1.5 leaves a count of 2, and that already unlocks "Trader" although its table entry says
  // 2.9.
  EXPECT_TRUE(statistics.IncreaseStatValue("Trades", 1.5F));
  EXPECT_TRUE(manager.AchievementsController.IsAchievementUnlockedInData("Trader"));
  EXPECT_EQ(statistics.GetIntStatValue("Trades"), 2);

  // A float has 24 bits of precision and can't hold 20,000,001, so this would fail if whole
  // numbers passed through one on their way.
  EXPECT_TRUE(statistics.SetStatValue("Trades", 20'000'000));
  EXPECT_TRUE(statistics.IncreaseStatValue("Trades", 1));
  EXPECT_EQ(statistics.GetIntStatValue("Trades"), 20'000'001) << "large numbers stay exact";
  EXPECT_TRUE(statistics.IncreaseStatValue("Hours", 0.5F));
  EXPECT_FLOAT_EQ(statistics.GetFloatStatValue("Hours"), 0.5F);
  EXPECT_EQ(statistics.GetIntStatValue("Hours"), -1);
}
