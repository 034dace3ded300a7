#pragma once

#include "game/online/server/ServerPart.h"

namespace game::online {

class Rooms;
class Chat;

// What the operator deletes. His command only writes it down; the server does it, within a second or when it starts,
// since accounts and rooms are in its memory, too.

Statement RemoveAccount(const std::string& userId);
Statement RemoveRoom(const std::string& name);
/// Rows as long as some of it is still to be done.
Statement FindRemovals();

class Removals : public ServerPart {
public:
  /// Takes somebody out of all that his connection was.
  using SignOutUser = std::function<void(const std::string& userId)>;

  Removals(Office office, Rooms& rooms, Chat& chat, SignOutUser signOut);

  bool Serve() override;
  /// Another server has deleted an account.
  void Hear(const News& news) override;

private:
  void removeAccount(const std::string& subject, const std::string& userId);

  Office office;
  Rooms& rooms;
  Chat& chat;
  SignOutUser signOut;
  int64_t nextLook = 0;
};

}  // namespace game::online
