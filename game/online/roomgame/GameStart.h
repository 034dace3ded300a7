#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "game/online/protocol/RoomOptions.h"
#include "game/online/roomgame/Seat.h"

namespace game {

class GameModel;

struct RoomSettings {
  std::string DisplayRoomName = {};
  int32_t MaxPlayers = 0;
  RoomOptions Options = {};
};

bool IsTeamPlay(const RoomSettings& room);

/// Whether the game can start: there are enough players, all of them are ready, and all teams are complete.
bool CanGameStart(std::span<const Seat> seats, const RoomSettings& room);

/// Prepares the seats for a new game: sorts them by their slots, numbers the players in this order from 0, and gives
/// free colours to players without one.
void SeatPlayers(std::vector<Seat>& seats, const RoomSettings& room);

/// Creates the game with its board, for seats that SeatPlayers has prepared. All random events of the game follow from
/// `seed`. Throws a GameModelError if the rules don't allow such a game.
std::unique_ptr<GameModel> GetNewGameModel(const std::vector<Seat>& seats, const RoomSettings& room, int32_t seed);

}  // namespace game
