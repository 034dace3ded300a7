/*
 * Checks how the sign-in helpers for Facebook and Apple report their results to subscribers. A
 * scripted network answers the Facebook helper within the call itself, so results can be compared
 * right after LogIn(), while the Apple helper is handed a finished log-in. The captured log shows
 * what was written meanwhile.
 */
#include <gmock/gmock.h>

#include "engine/storage/Log.h"
#include "game/foundation/FreshSettings.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "kit/controls/accounts/AppleUserAuthorizationHelper_core.h"
#include "kit/controls/accounts/FacebookHelper_core.h"

using namespace game;
using testing::ElementsAre;

namespace {

/// A network whose user has a name but shares no address.
class Network : public SocialNetwork {
public:
  bool SignedIn = false;
  // While set, a log-in ends with an empty error and nobody signed in, which the helper reports as
  // canceled.
  bool Cancels = false;

  bool IsLoggedIn() override { return SignedIn; }
  std::string AccessToken() override { return SignedIn ? "token" : ""; }
  void LogIn(std::function<void(const std::string&)> onResult) override {
    SignedIn = !Cancels;
    onResult("");
  }
  void LogOut() override { SignedIn = false; }
  void AskFor(std::string_view field, std::function<void(const std::string&, const std::string&)> onResult) override {
    onResult(field == "first_name" ? "Livia" : "", "");
  }
  void Share(const Post&, std::function<void(const std::string&)> onResult) override {
    onResult("no more posts today");
  }
};

}  // namespace

TEST(SocialSignIn, SaysHowItWentAndLogsNothingPersonal) {
  Network network;
  FacebookHelper_core helper;
  // Without a network the helper refuses by its return value.
  EXPECT_FALSE(helper.IsFacebookFeatureAvailable());
  EXPECT_FALSE(helper.LogIn());
  helper.SetNetwork(&network);
  const engine::LogCapture log;
  std::vector<std::string> results;
  const auto subscription =
      helper.OnUserLoggedToFacebook.Subscribe([&](bool success, const std::string& token, const std::string& error) {
        results.push_back(success ? token : error);
      });

  network.Cancels = true;
  // LogIn() tells whether a request was made, not how it ended: the canceled one returns true as
  // well. The third call makes no request, so only two results arrive.
  EXPECT_TRUE(helper.LogIn());
  network.Cancels = false;
  EXPECT_TRUE(helper.LogIn());
  EXPECT_FALSE(helper.LogIn()) << "already signed in";
  EXPECT_THAT(results, ElementsAre("Operation failure: User has canceled log-in request.", "token"));
  EXPECT_EQ(helper.FirstName(), "Livia");
  EXPECT_EQ(helper.Email(), "");
  for (const auto& line : log.Lines()) EXPECT_THAT(line.Text, testing::Not(testing::HasSubstr("Livia")));
  helper.Share({.LinkURL = "https://example.org"});
  EXPECT_THAT(log.Lines().back().Text, testing::HasSubstr("no more posts today"));
}

TEST(SocialSignIn, APlatformThatFailsWithoutAWordHasAnUnknownError) {
  const FreshSettings settings;
  const engine::LogCapture log;
  AppleUserAuthorizationHelper_core helper;
  std::string message;
  const auto subscription =
      helper.OnUserSignedIn.Subscribe([&](bool, const std::string&, const std::string& error) { message = error; });
  AppleUserInfo info;
  info.userId = "7";
  // Nothing in the answer explains the failure, so a fallback text is reported. The user info is
  // saved all the same, and a helper made later knows of it.
  helper.OnLoginCompleted(0, info);
  EXPECT_EQ(message, "Unkown error");
  EXPECT_EQ(AppleUserSetting().Get(), info);
  EXPECT_TRUE(AppleUserAuthorizationHelper_core().WereUserAuthorizedAtLeastOnce()) << "also after a new start";
}
