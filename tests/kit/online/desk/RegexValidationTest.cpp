#include <gtest/gtest.h>

#include "kit/online/desk/RegexValidation_core.h"

namespace game {

namespace {

TEST(RegexValidation, TellsAddressesFromNames) {
  for (const char* address : {"anna@b.pl", "a.b@c.com", "o'neil+x@mail.example.info", "żółw@żółw.pl", "a@1.2.3.999",
                              "a@b-c.d_e.com", "アンナ@example.jp"}) {
    EXPECT_TRUE(RegexValidation_core::ValidateEmailFormat(address)) << address;
  }
  for (const char* name : {"", "anna", "anna@", "@b.pl", "anna@b", "anna@b.c", "anna@b.store", "a..b@c.com", ".a@c.com",
                           "a.@c.com", "a@b@c.com", "a b@c.com", "a@b..com", "a@1.2.3", "a@1.2.3.1000", "a—b@c.com"}) {
    EXPECT_FALSE(RegexValidation_core::ValidateEmailFormat(name)) << name;
  }
  EXPECT_EQ(RegexValidation_core::ValidateForEmailOrNickname("anna@b.pl").Email, "anna@b.pl");
  EXPECT_EQ(RegexValidation_core::ValidateForEmailOrNickname("anna@b.store").Username, "anna@b.store");
  EXPECT_FALSE(RegexValidation_core::ValidateForEmailOrNickname(""));
}

}  // namespace

}  // namespace game
