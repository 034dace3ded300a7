#pragma once

#include "game/online/protocol/AccountMessages.h"

namespace game::online {

/// Somebody looks for others to play with. The answer is the ticket's id; a MatchmakerFound follows.
struct AddTicket {
  static constexpr uint8_t Kind = 41;
  using Answer = std::string;
  /// What the others have to be like: "+properties.roomType:1 +properties.elo:>=1000 ".
  std::string Query;
  int32_t MinCount = 0;
  int32_t MaxCount = 0;
  /// What he is like.
  std::map<std::string, std::string> Properties;
};

struct RemoveTicket {
  static constexpr uint8_t Kind = 42;
  using Answer = Nothing;
  std::string Id;
};

/// A room waits for him, and for nobody but those who were found with him.
struct MatchmakerFound {
  static constexpr uint8_t Kind = 7;
  std::string Match;
  std::string Ticket;
};

}  // namespace game::online
