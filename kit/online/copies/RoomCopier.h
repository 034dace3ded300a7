#pragma once

#include "game/online/protocol/RoomCopies.h"
#include "kit/online/copies/RoomTesterRoomsData_core.h"
#include "kit/online/systems/connection/GameServerConnection.h"

namespace game {

/// A developer's account. The names of the fields are those of the file in which it stands.
struct TesterAccount {
  /// An engine::ServerAddress.
  std::string server = {};
  std::string email = {};
  std::string password = {};
};

/// One server, asked in the name of a developer.
class ServerConnectionData_core {
public:
  ServerConnectionData_core(online::Connection::Dial dial, std::function<int64_t()> clock, TesterAccount account)
      : connection(std::move(dial), std::move(clock)), account(std::move(account)) {}
  ~ServerConnectionData_core() { connection.Close(); }

  /// To be called in each frame.
  void Serve() { Client.Serve(); }
  /// Where nobody is signed in any more. No account is made by it.
  online::systems::Task<online::systems::Session> SignIn() {
    return Client.AuthenticateEmail(account.email, account.password, {}, false);
  }
  /// Who was there last.
  online::systems::Task<std::vector<std::string>> FindLastUsers();

private:
  online::Connection connection;
  const TesterAccount account;

public:
  online::systems::GameServerConnection Client{connection};
};

/// Finds the games that people play at the main server, and takes copies of them to the test server. Nothing changes at
/// the main one. A failure is a ServerError.
class RoomCopier {
public:
  RoomCopier(ServerConnectionData_core& main, ServerConnectionData_core& test, const online::RoomCopyCalls& calls)
      : main(main), test(test), calls(calls) {}

  /// The games of those who were there last.
  online::systems::Task<RoomTesterRoomsData_core> FindRooms();
  /// The tester has the seat of the room's user in it. The answer is the copy's id.
  online::systems::Task<std::string> Copy(std::string userId, std::string roomId);
  online::systems::Task<> Delete(std::string copy);

private:
  ServerConnectionData_core& main;
  ServerConnectionData_core& test;
  const online::RoomCopyCalls& calls;
};

}  // namespace game
