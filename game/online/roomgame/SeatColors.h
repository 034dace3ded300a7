#pragma once

#include <array>
#include <span>
#include <vector>

#include "game/online/roomgame/Seat.h"
#include "game/rules/model/TeamData.h"

// Who plays which colour. In team play, slots 0 and 1 are the first team, 2 and 3 the second, and so on; the two
// colours of a team belong together.

namespace game {

inline constexpr int32_t MinPlayersNumber = 2;
inline constexpr int32_t MaxPlayersNumber = 6;
inline constexpr int32_t MinPlayersNumberInTeamPlay = 4;

/// How many can play in a room for so many: it may have no limit, or one that nobody can have meant.
int32_t PlacesFor(int32_t maxPlayers);

/// For each colour, by its index, whether nobody has it.
std::array<bool, MaxPlayersNumber> GetAvailablePlayerColorsFlagsArray(std::span<const Seat> seats);
std::vector<PlayerColor> GetUntakenPlayerColorsList(std::span<const Seat> seats);

/// The teams of a room for so many players.
std::vector<TeamData> GetTeamData(std::span<const Seat> seats, int32_t maxPlayers);
/// In team play: whether the seat has a slot, and its colour belongs to the colours of its own team alone.
bool IsColorOfOwnTeam(const Seat& seat, std::span<const Seat> seats);
/// Whether every seat has a slot, and each team both its players, or none.
bool AreTeamsComplete(std::span<const Seat> seats, int32_t maxPlayers);

/// Gives a colour to everybody who has none, as long as there are any.
void FillInColors(std::vector<Seat>& seats, bool teamPlay, int32_t maxPlayers);

}  // namespace game
