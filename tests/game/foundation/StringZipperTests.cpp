#include <gtest/gtest.h>

#include <random>

#include "game/foundation/StringZipper_core.h"

using game::StringZipper_core;

TEST(StringZipper, UnpacksWhatItPacked) {
  std::string noise(200'000, '\0');
  std::mt19937 random(3);
  for (auto& c : noise) c = static_cast<char>(random());
  for (const auto& text : {std::string(), std::string("Żółć, Рим, 罗马"), std::string(3'000'000, 'x'), noise}) {
    const auto bytes = StringZipper_core::Zip(text);
    EXPECT_EQ(bytes.substr(0, 3), "\x1f\x8b\x08");
    EXPECT_EQ(StringZipper_core::Unzip(bytes), text);
  }
}

TEST(StringZipper, RefusesDamagedAndEndlessTexts) {
  const auto whole = StringZipper_core::Zip("a game of trade, a game of ships");
  auto changed = whole;
  changed[whole.size() - 6] ^= 1;
  const auto bomb = StringZipper_core::Zip(std::string(StringZipper_core::MaximumSize + 1, '\0'));
  for (const auto& bytes :
       {std::string(), std::string("plain text"), whole.substr(0, whole.size() - 1), changed, bomb}) {
    EXPECT_THROW(StringZipper_core::Unzip(bytes), std::runtime_error);
  }
}
