#include <gmock/gmock.h>

#include "tests/game/online/server/LocalPlayers.h"

namespace game::online {

/// A server that keeps all messages that it sends.
class RememberingServer : public LocalServer {
public:
  std::vector<std::shared_ptr<const std::string>> Sent;

  void Send(ConnectionId connection, std::shared_ptr<const std::string> message) override {
    Sent.push_back(message);
    LocalServer::Send(connection, std::move(message));
  }
};

TEST(Lobby, PacksItsListOnceForAll) {
  RememberingServer server;
  std::vector<std::unique_ptr<LocalPlayer>> players;
  const auto settle = [&] {
    for (bool any = true; any;) {
      any = server.Serve();
      for (const auto& player : players) player->Line.Serve();
    }
  };
  for (const std::string name : {"A", "B", "C"}) {
    auto& player = *players.emplace_back(std::make_unique<LocalPlayer>(server, name));
    player.Line.Ask(SignUp{name, name + "@example.com", "caduceus", name}, [](const Error&, const SignedIn&) {});
    settle();
    LocalPlayers::SignIn(player);
    settle();
  }
  std::vector<const std::string*> lists;
  for (const auto& message : server.Sent) {
    const auto unpacked = Unpack<ServerMessage>(*message);
    const auto* update = std::get_if<LobbyUpdate>(&unpacked);
    if (update && update->IsWhole) lists.push_back(message.get());
  }
  EXPECT_EQ(lists.size(), 3U);
  EXPECT_THAT(lists, testing::Each(lists.front()));
}

}  // namespace game::online
