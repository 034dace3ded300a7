#pragma once

#include "game/online/protocol/AccountMessages.h"

namespace game::online {

struct EnterChat {
  using Answer = Nothing;
  std::string Token;
};

/// What was said there last, the oldest first.
struct SubscribeChannel {
  using Answer = std::vector<Dictionary>;
  std::string Channel;
};

/// Its author gets it back like everybody else. The server writes his id and name into it.
struct Publish {
  using Answer = Nothing;
  std::string Channel;
  Dictionary Message;
};

}  // namespace game::online
