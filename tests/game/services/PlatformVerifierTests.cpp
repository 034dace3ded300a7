#include <gmock/gmock.h>

#include "game/services/platform/MakerPages.h"
#include "game/services/platform/PlatformVerifier.h"

using namespace game;

TEST(PlatformVerifier, BuildIsForOneStoreAndRunsOnADesktop) {
  EXPECT_EQ(PlatformVerifier::PlatformName(), "GooglePlay");
  EXPECT_TRUE(PlatformVerifier::IsCurrentPlatformAnyAndroidPlatform());
  EXPECT_TRUE(PlatformVerifier::CanResolutionBeChangedOnCurrentPlatform());

  const auto others = PlatformVerifier::AllExceptOne(PlatformType::GooglePlay);
  EXPECT_EQ(others.size(), 10U);
  EXPECT_THAT(others, testing::Not(testing::Contains(PlatformType::GooglePlay)));
}

TEST(MakerPages, TellWhereTheVisitorComesFrom) {
  WebServerSettings settings;
  settings.HomePage = "https://maker.example/";
  settings.RedirectPage = "https://maker.example/go?to=";
  settings.CommunityPage = "https://people.example/a?b=1";
  EXPECT_EQ(AddressOf(MakerPage::Home, {}), "");
}
