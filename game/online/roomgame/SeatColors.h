#pragma once

#include <array>
#include <span>
#include <vector>

#include "game/online/roomgame/Seat.h"
#include "game/rules/model/TeamData.h"

// The colours and teams of the players in a room. In team play, slots 0 and 1 are the first team, 2 and 3 the second,
// and so on; the two colours of a team belong together.

namespace game {

inline constexpr int32_t MinPlayersNumber = 2;
inline constexpr int32_t MaxPlayersNumber = 6;
inline constexpr int32_t MinPlayersNumberInTeamPlay = 4;

/// The number of seats in a room with this limit. Without a limit, or with an impossible one, it is the highest number
/// of players.
int32_t PlacesFor(int32_t maxPlayers);

/// For each colour, by its index, whether it is free.
std::array<bool, MaxPlayersNumber> GetAvailablePlayerColorsFlagsArray(std::span<const Seat> seats);
std::vector<PlayerColor> GetUntakenPlayerColorsList(std::span<const Seat> seats);

/// The teams of a room, with the colours and slots that are taken. `maxPlayers` is the limit of the room.
std::vector<TeamData> GetTeamData(std::span<const Seat> seats, int32_t maxPlayers);
/// In team play: whether the player has a slot, and the pair of colours to which his colour belongs is used by his own
/// team only.
bool IsColorOfOwnTeam(const Seat& seat, std::span<const Seat> seats);
/// Whether every player has a slot, and each team has either two players or none.
bool AreTeamsComplete(std::span<const Seat> seats, int32_t maxPlayers);

/// Gives a free colour to each player without one. In team play, it is a colour of his team.
void FillInColors(std::vector<Seat>& seats, bool teamPlay, int32_t maxPlayers);

}  // namespace game
