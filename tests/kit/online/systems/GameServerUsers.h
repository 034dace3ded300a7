#pragma once

#include <gtest/gtest.h>

#include "kit/online/records/Json.h"
#include "kit/online/systems/connection/GameServerConnection.h"
#include "tests/kit/online/server/MatchServer.h"

namespace game::online::systems {

/// A client of the second layer of online play (see kit/README.md), without the layer's systems.
struct GameServerUser {
  explicit GameServerUser(LocalServer& server)
      : Line([&server] { return server.Dial(); }, [&server] { return server.Now(); }), Server(Line) {
    heard = Server.ReceivedMatchState.Subscribe([this](const MatchState& state) { Heard.push_back(state); });
  }

  /// Returns the codes of all operations that have been received since the last call.
  std::vector<RoomOpCode> TakeHeard() {
    std::vector<RoomOpCode> codes;
    for (const auto& state : std::exchange(Heard, {})) codes.push_back(state.OpCode);
    return codes;
  }

  online::Connection Line;
  GameServerConnection Server;
  online::systems::Session Session;
  std::vector<MatchState> Heard;

private:
  engine::Subscription heard;
};

/// Several clients at one server.
class GameServerUsers {
public:
  /// Creates accounts with the names "A", "B" and so on, and signs them in.
  explicit GameServerUsers(int count) {
    for (int i = 0; i < count; ++i) {
      const std::string name(1, static_cast<char>('A' + i));
      auto& user = *users.emplace_back(std::make_unique<GameServerUser>(Server));
      user.Session = Get(user.Server.AuthenticateEmail(name + "@example.com", "caduceus", name, true));
      Get(user.Server.Connect(user.Session));
    }
  }

  GameServerUser& operator[](size_t index) { return *users[index]; }

  /// Serves the server and its clients until no message is left.
  void Settle() {
    for (bool any = true; any;) {
      any = Server.Serve();
      for (const auto& user : users) user->Server.Serve();
    }
  }

  /// Returns the result of the task, or throws its error.
  template <typename T>
  T Get(Task<T> task) {
    Settle();
    EXPECT_TRUE(task.await_ready());
    return task.await_resume();
  }

  /// Returns the error message of the task; empty if it succeeds.
  std::string Refusal(Task<> task) {
    try {
      Get(std::move(task));
    } catch (const ServerError& error) {
      return error.what();
    }
    return {};
  }

  template <typename T>
  std::string Send(size_t user, const std::string& match, RoomOpCode code, const T& record) {
    return Refusal(users[user]->Server.SendMatchState(match, code, ToJson(record)));
  }

  MatchServer Server;

private:
  std::vector<std::unique_ptr<GameServerUser>> users;
};

}  // namespace game::online::systems
