#pragma once

#include <array>
#include <span>
#include <vector>

#include "game/online/roomgame/Seat.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/TeamData.h"

// The colours and teams of the players in a room. In team play, slots 0 and 1 are the first team, 2 and 3 the second,
// and so on; the two colours of a team belong together.

namespace game {

/// Returns the number of seats in a room. `maxPlayers` is the room's own limit. If it is 0 or impossible, the room has
/// as many seats as a game may have players.
int32_t PlacesFor(int32_t maxPlayers);

/// Returns for each colour, by its index, whether no player has it.
std::array<bool, LogicConsts::MaxPlayersNumber> GetAvailablePlayerColorsFlagsArray(std::span<const Seat> seats);
std::vector<PlayerColor> GetUntakenPlayerColorsList(std::span<const Seat> seats);

/// Returns the teams of a room, each with the colours and slots that are already taken. `maxPlayers` is the room's
/// limit for players.
std::vector<TeamData> GetTeamData(std::span<const Seat> seats, int32_t maxPlayers);
/// Whether the player has a slot, and his colour fits his team. In team play, the members of a team have two colours
/// that belong together, and no other team may use these.
bool IsColorOfOwnTeam(const Seat& seat, std::span<const Seat> seats);
/// Whether every player has a slot, and each team has either two players or none.
bool AreTeamsComplete(std::span<const Seat> seats, int32_t maxPlayers);

/// Gives a free colour to each player without one. In team play, it is a colour of his team.
void FillInColors(std::vector<Seat>& seats, bool teamPlay, int32_t maxPlayers);

}  // namespace game
