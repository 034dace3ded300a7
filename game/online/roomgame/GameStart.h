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

/// Whether all are ready who are needed.
bool CanGameStart(std::span<const Seat> seats, const RoomSettings& room);

/// Whoever has the lowest slot is player 0. Everybody gets his colour and his id in the game.
void SeatPlayers(std::vector<Seat>& seats, const RoomSettings& room);

/// A new game for players who sit in their places, on its board; the seed is its chance. A GameModelError where the
/// rules allow none.
std::unique_ptr<GameModel> GetNewGameModel(const std::vector<Seat>& seats, const RoomSettings& room, int32_t seed);

}  // namespace game
