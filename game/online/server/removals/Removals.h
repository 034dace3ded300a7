#pragma once

#include "game/online/server/ServerPart.h"

namespace game::online {

class Accounts;
class Rooms;
class Chat;

// Statements by which the operator's commands remove accounts and rooms. They only write to the database what is to be
// removed. A running server finds that within a second and removes it, because servers also have accounts and rooms in
// memory.

Statement RemoveAccount(const std::string& userId);
Statement RemoveRoom(const std::string& name);
/// Lets the running servers disconnect the user's clients whose session has ended, after the operator has set a new
/// password.
Statement DisconnectEndedSessions(const std::string& userId);
/// Finds a row as long as the servers haven't finished what the statement `removal` has told them to do.
Statement FindRemoval(const Statement& removal);

class Removals : public ServerPart {
public:
  Removals(Office office, Accounts& accounts, Rooms& rooms, Chat& chat);

  bool Serve() override;

private:
  /// Locks the user out and gives up the user's seats in rooms. The rooms write the lost seats a little later. So this
  /// function is called again each second. Once no seat is left, it deletes the account.
  void continueRemoval(const std::string& subject, const std::string& userId);
  /// Writes these statements, and that the removal is finished. Then disconnects those clients of the user whose
  /// session has ended.
  void finish(const std::string& subject, const std::string& userId, std::vector<Statement> write);

  Office office;
  Accounts& accounts;
  Rooms& rooms;
  Chat& chat;
  int64_t nextLook = 0;
};

}  // namespace game::online
