#include <gmock/gmock.h>

#include "game/services/PlatformVerifier.h"

using namespace game;

TEST(PlatformVerifier, BuildIsForOneStoreAndRunsOnADesktop) {
  EXPECT_EQ(PlatformVerifier::PlatformName(), "GooglePlay");
  EXPECT_TRUE(PlatformVerifier::IsCurrentPlatformAnyAndroidPlatform());
  EXPECT_TRUE(PlatformVerifier::CanResolutionBeChangedOnCurrentPlatform());

  EXPECT_THAT(
      PlatformVerifier::GetDozezHomeURL(),
      testing::EndsWith("/?utm_source=Crosspromo&utm_medium=app&utm_campaign=GooglePlay&utm_content=Tolvarine"));

  const auto others = PlatformVerifier::AllExceptOne(PlatformType::GooglePlay);
  EXPECT_EQ(others.size(), 10U);
  EXPECT_THAT(others, testing::Not(testing::Contains(PlatformType::GooglePlay)));
}
