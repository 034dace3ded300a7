#pragma once

#include "game/online/server/ServerPart.h"

namespace game::online {

/// The one channel in which everybody may talk. The server says who speaks, and when.
class Chat : public ServerPart {
public:
  explicit Chat(Office office);

  void Answer(Caller& caller, const EnterChat& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const SubscribeChannel& request, Reply<std::vector<Dictionary>> reply);
  void Answer(Caller& caller, const Publish& request, Reply<Nothing> reply);
  /// What forgets all that he has said.
  void FindLinesOf(const std::string& userId, std::function<void(std::vector<Statement>)> handler);
  /// Somebody spoke at another server.
  void Hear(const News& news) override;

private:
  struct Saying {
    Dictionary Line;
    online::Reply<Nothing> Reply;
  };

  /// Whatever waits to be said, until there is nothing more.
  void write();
  /// Forgets an older line for the next one.
  void makeRoom(std::vector<Dictionary>& history, const Dictionary& next, std::vector<Statement>& write) const;
  void tell(const Dictionary& line);

  Office office;
  std::vector<Saying> said;
  /// Lives while some of it is being written.
  std::weak_ptr<bool> writing;
};

}  // namespace game::online
