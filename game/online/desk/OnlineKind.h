#pragma once

#include <cstddef>
#include <string_view>

namespace game {

/// What one generation of online play has otherwise than another. Its windows are the same.
struct OnlineKind {
  /// Whoever is there when online play closes is signed out, too.
  bool SignsOutWhenClosed;

  // The lobby.
  std::string_view AbandonKey;
  /// Otherwise this program compares it with that of the room.
  bool ServerChecksPassword;
  bool InvitationsCanBeRefused;
  /// Seconds between two looks at the lists, and looks between two questions to the server.
  double ListPeriod;
  int ListsPerQuestion;

  // Rooms.
  /// Seconds between two looks at the seats.
  double SeatPeriod;
};

inline constexpr OnlineKind FirstOnlineKind{
    .SignsOutWhenClosed = true,
    .AbandonKey = "Core_Abandon",
    .ServerChecksPassword = false,
    .InvitationsCanBeRefused = true,
    .ListPeriod = 2,
    .ListsPerQuestion = 10,
    .SeatPeriod = 0.65,
};

}  // namespace game
