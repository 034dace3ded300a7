#pragma once

#include "game/online/protocol/AccountMessages.h"

namespace game::online {

/// Starts a search for other players. The answer is the id of the search's ticket; a MatchmakerFound follows when
/// players are found.
struct AddTicket {
  static constexpr uint8_t Kind = 41;
  using Answer = std::string;
  /// The conditions for the other players, such as "+properties.roomType:1 +properties.elo:>=1000 ". `+` stands before
  /// what must be, `-` before what must not be.
  std::string Query;
  int32_t MinCount = 0;
  int32_t MaxCount = 0;
  /// The properties of the searching user, against which the queries of other users are checked.
  std::map<std::string, std::string> Properties;
};

struct RemoveTicket {
  static constexpr uint8_t Kind = 42;
  using Answer = Nothing;
  std::string Id;
};

/// Tells a searching user that other players were found. Match is the id of a new room that only they can enter.
struct MatchmakerFound {
  static constexpr uint8_t Kind = 7;
  std::string Match;
  std::string Ticket;
};

}  // namespace game::online
