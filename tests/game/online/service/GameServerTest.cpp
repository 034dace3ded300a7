#include <gtest/gtest.h>

#include "game/online/client/GameServer.h"

namespace game::online {

TEST(GameServer, StaysChosenWhenAWordIsNotTheWholeAddressOfAnother) {
  const std::string line = "192.168.1.5:4000/0123456789abcdef0123456789abcdef";
  ASSERT_TRUE(ChooseGameServer(line));
  for (const auto* word : {"--help", "help", "192.168.1.5:4000", "192.168.1.5:4000/…"}) {
    EXPECT_FALSE(ChooseGameServer(word)) << word;
    EXPECT_EQ(GameServer()->Text(), line) << word;
  }
  EXPECT_TRUE(ChooseGameServer("play.example.com"));
  EXPECT_EQ(GameServer()->Host, "play.example.com");
}

}  // namespace game::online
