#pragma once

#include "game/online/server/ServerPart.h"

namespace game::online {

class Accounts;
class Rooms;
class Chat;

// What the operator ends. His command only writes it down; the server does it, within a second or when it starts, since
// accounts and rooms are in its memory, too.

Statement RemoveAccount(const std::string& userId);
Statement RemoveRoom(const std::string& name);
/// Whoever came with a session that has ended. The account has a new password.
Statement RemoveIntruders(const std::string& userId);
/// Rows as long as some of this is still to be done.
Statement FindRemoval(const Statement& removal);

class Removals : public ServerPart {
public:
  Removals(Office office, Accounts& accounts, Rooms& rooms, Chat& chat);

  bool Serve() override;

private:
  /// Locks the user out and gives his seats away. Called again and again until he has no seat any more: then it deletes
  /// the account.
  void continueRemoval(const std::string& subject, const std::string& userId);
  void finish(const std::string& subject, const std::string& userId, std::vector<Statement> write);

  Office office;
  Accounts& accounts;
  Rooms& rooms;
  Chat& chat;
  int64_t nextLook = 0;
};

}  // namespace game::online
