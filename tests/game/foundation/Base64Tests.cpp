#include <gtest/gtest.h>

#include "game/foundation/Base64.h"

using namespace game;

TEST(Base64, WritesAndReadsBytes) {
  const std::pair<std::string, std::string> texts[] = {
      {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {std::string("\xfb\xff\0", 3), "+/8A"}};
  for (const auto& [bytes, text] : texts) {
    EXPECT_EQ(ToBase64(bytes), text);
    EXPECT_EQ(FromBase64(text), bytes);
  }
  for (const auto* text : {"Z", "Zg=", "Z===", "====", "Zm 9", "Zm9v\n", "Zm9v\n\n\n\n", "Zm9*", "Zm\xc3\xb3"}) {
    EXPECT_THROW(FromBase64(text), std::invalid_argument) << text;
  }
}
