#include <gtest/gtest.h>

#include <thread>

#include "engine/storage/Log.h"
#include "engine/storage/TemporaryFolder.h"
#include "game/online/host/Host.h"
#include "tools/online-load/Attacks.h"
#include "tools/online-load/PlainClient.h"

namespace game::online {

using namespace std::chrono_literals;

/// Runs each attack for a second. `online-load --attack all` measures how much the attacks slow a server down.
TEST(Attacks, StopNobodyElse) {
  constexpr auto Duration = 1s;
  constexpr auto Patience = 20s;
  const engine::LogCapture log;
  const engine::TemporaryFolder folder;
  const Host host({0, folder.Path()});
  const engine::ServerAddress server{"127.0.0.1", host.Port(), host.Mark()};
  load::PlainClient player(server, "127.0.0.1", {});
  const std::string device = "the device of anna";
  player.Ask(SignUp{"anna", "anna@example.com", "a good password", "anna", device});
  for (const auto& attack : load::Attacks()) {
    SCOPED_TRACE(attack.Name);
    const std::jthread enemy([&](std::stop_token stop) { attack.Run({server, server, "anna", std::move(stop)}); });
    std::chrono::nanoseconds longest{};
    for (const auto start = std::chrono::steady_clock::now(); std::chrono::steady_clock::now() < start + Duration;) {
      const auto asked = std::chrono::steady_clock::now();
      EXPECT_EQ(player.Ask(GetOwnAccount{}).Username, "anna");
      Error refused;
      load::PlainClient(server, "127.0.0.1", {}).Ask(SignIn{"anna", "a good password", device}, &refused);
      EXPECT_FALSE(refused) << refused.Message;
      longest = std::max(longest, std::chrono::steady_clock::now() - asked);
      std::this_thread::sleep_for(100ms);
    }
    EXPECT_LT(longest, Patience);
  }
}

}  // namespace game::online
