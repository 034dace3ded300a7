#pragma once

#include "game/online/server/ServerPart.h"

namespace game::online {

/// The channels in which everybody may talk. The server says who speaks, and when.
class Chat : public ServerPart {
public:
  explicit Chat(Office office);

  void Answer(Caller& caller, const EnterChat& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const SubscribeChannel& request, Reply<std::vector<Dictionary>> reply);
  void Answer(Caller& caller, const Publish& request, Reply<Nothing> reply);
  /// Nothing that he has said is kept.
  void Forget(const std::string& userId);
  /// Somebody spoke at another server.
  void Hear(const News& news) override;

private:
  /// Under a number that no other message of the channel has.
  void publish(const std::string& channel, Dictionary message, const Reply<Nothing>& reply);

  void tell(const std::string& channel, const Dictionary& message);

  Office office;
  int64_t lastNumber = 0;
};

}  // namespace game::online
