#pragma once

#include "game/online/protocol/AccountMessages.h"

namespace game::online {

struct EnterChat {
  using Answer = Nothing;
  std::string Token;
};

/// Subscribes to a channel of the chat. The answer is the channel's last messages, the oldest first.
struct SubscribeChannel {
  using Answer = std::vector<Dictionary>;
  std::string Channel;
};

/// Sends a message to all subscribers of a channel, its author included. The server adds the author's id and name.
struct Publish {
  using Answer = Nothing;
  std::string Channel;
  Dictionary Message;
};

}  // namespace game::online
