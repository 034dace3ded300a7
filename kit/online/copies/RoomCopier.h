#pragma once

#include "game/online/protocol/RoomCopies.h"
#include "kit/online/copies/RoomTesterRoomsData_core.h"
#include "kit/online/systems/connection/GameServerConnection.h"

namespace game {

/// A developer's account. The fields are named as in its JSON file.
struct TesterAccount {
  /// The address of the server, in the form of engine::ServerAddress.
  std::string server = {};
  std::string email = {};
  std::string password = {};
};

/// A connection to one server with a developer's account.
class ServerConnectionData_core {
public:
  ServerConnectionData_core(online::Connection::Dial dial, std::function<int64_t()> clock, TesterAccount account)
      : connection(std::move(dial), std::move(clock)), account(std::move(account)) {}
  ~ServerConnectionData_core() { connection.Close(); }

  /// Handles received messages. To be called in each frame.
  void Serve() { Client.Serve(); }
  /// Signs in, unless the connection is signed in already. Doesn't make an account.
  online::systems::Task<online::systems::Session> SignIn() {
    return Client.AuthenticateEmail(account.email, account.password, {}, false);
  }
  /// The ids of the users who were online last.
  online::systems::Task<std::vector<std::string>> FindLastUsers();

private:
  online::Connection connection;
  const TesterAccount account;

public:
  online::systems::GameServerConnection Client{connection};
};

/// Finds running games on the main server, and copies them to the test server. Nothing changes on the main server.
/// Failed requests throw a ServerError.
class RoomCopier {
public:
  RoomCopier(ServerConnectionData_core& main, ServerConnectionData_core& test, const online::RoomCopyCalls& calls)
      : main(main), test(test), calls(calls) {}

  /// The ids of the users who were online last.
  online::systems::Task<std::vector<std::string>> FindUsers();
  /// The running games of these users.
  online::systems::Task<std::vector<RoomInfo_core>> FindRooms(std::vector<std::string> users);
  /// Copies a room to the test server, where the tester gets the seat of `userId`. Returns the id of the copy.
  online::systems::Task<std::string> Copy(std::string userId, std::string roomId);
  online::systems::Task<> Delete(std::string copy);

private:
  ServerConnectionData_core& main;
  ServerConnectionData_core& test;
  const online::RoomCopyCalls& calls;
};

}  // namespace game
