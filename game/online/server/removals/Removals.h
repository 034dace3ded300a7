#pragma once

#include "game/online/server/ServerPart.h"

namespace game::online {

class Accounts;
class Rooms;
class Chat;

// What the operator removes. The operator's command only writes it to the database. A running server finds it there
// within a second and carries it out, because it also has accounts and rooms in memory.

Statement RemoveAccount(const std::string& userId);
Statement RemoveRoom(const std::string& name);
/// Disconnects clients whose session has ended, after the operator has set a new password.
Statement DisconnectEndedSessions(const std::string& userId);
/// Finds a row as long as the removal isn't finished.
Statement FindRemoval(const Statement& removal);

class Removals : public ServerPart {
public:
  Removals(Office office, Accounts& accounts, Rooms& rooms, Chat& chat);

  bool Serve() override;

private:
  /// Locks the user out and gives up the user's seats. As rooms write that later, this is called again each second,
  /// until no seat is left: then it deletes the account.
  void continueRemoval(const std::string& subject, const std::string& userId);
  /// Writes these statements, and that the removal is done. Then disconnects the user's clients without a session.
  void finish(const std::string& subject, const std::string& userId, std::vector<Statement> write);

  Office office;
  Accounts& accounts;
  Rooms& rooms;
  Chat& chat;
  int64_t nextLook = 0;
};

}  // namespace game::online
