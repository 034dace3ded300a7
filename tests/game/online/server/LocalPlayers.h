#pragma once

#include <gtest/gtest.h>

#include "game/online/client/RoomClient.h"
#include "game/online/protocol/RoomOptions.h"
#include "tests/game/online/server/LocalServer.h"

namespace game::online {

/// A room that anybody may make.
inline CreateRoom Ostia(int32_t places = 6, TimeLimitForMove limit = TimeLimitForMove::NoLimit) {
  return {.Name = {}, .MaxPlayers = places, .Properties = {{"n", "Harbour"}, {"mn", MapName::Italy}, {"tlm", limit}}};
}

/// One person with a client of his own, who has an account and is in the lobby.
struct LocalPlayer {
  LocalPlayer(LocalServer& server, std::string name)
      : Name(std::move(name)),
        Line([&server] { return server.Dial(); }, [&server] { return server.SteadyNow(); }),
        Rooms(Line) {
    toLobby = Rooms.OnStateChanged.Subscribe([this](ClientState, ClientState now) {
      if (now == ClientState::AtMaster) Rooms.JoinLobby();
    });
  }

  std::string Name;
  Connection Line;
  RoomClient Rooms;
  online::Account Account;

private:
  engine::Subscription toLobby;
};

/// People at one server in one process.
class LocalPlayers {
public:
  /// They are called "A", "B" and so on, sign up and join the lobby.
  explicit LocalPlayers(int count, std::vector<MakePart> more = {}) : Server(std::move(more)) {
    for (int i = 0; i < count; ++i) {
      auto& player =
          *players.emplace_back(std::make_unique<LocalPlayer>(Server, std::string(1, static_cast<char>('A' + i))));
      player.Line.Ask(SignUp{player.Name, player.Name + "@example.com", Password, player.Name},
                      [&player](const Error& error, const SignedIn& in) { admit(player, error, in); });
      Settle();
      EXPECT_EQ(player.Rooms.State(), ClientState::JoinedLobby);
    }
  }

  LocalPlayer& operator[](size_t index) { return *players[index]; }

  /// Everybody and the server are served until nobody has anything left to say.
  void Settle() {
    for (bool any = true; any;) {
      any = Server.Serve();
      for (const auto& player : players) player->Line.Serve();
    }
  }

  /// The player creates a room. Returns its name, which is empty where the server has refused it.
  std::string Open(size_t who, const CreateRoom& room = Ostia()) {
    auto& rooms = players[who]->Rooms;
    rooms.CreateRoom(room);
    Settle();
    return rooms.Room() ? rooms.Room()->Name : "";
  }

  /// Back to the lobby, on a new connection.
  static void SignIn(LocalPlayer& player) {
    player.Line.Ask(online::SignIn{player.Name, Password},
                    [&player](const Error& error, const SignedIn& in) { admit(player, error, in); });
  }

  LocalServer Server;

private:
  static constexpr const char* Password = "caduceus";

  static void admit(LocalPlayer& player, const Error& error, const SignedIn& in) {
    EXPECT_EQ(error.Message, "");
    player.Account = in.Account;
    player.Line.Ask(GetServiceToken{Service::Rooms}, [&player](const Error&, const std::string& token) {
      player.Rooms.Connect("1.0.0", player.Name, token);
    });
  }

  std::vector<std::unique_ptr<LocalPlayer>> players;
};

}  // namespace game::online
