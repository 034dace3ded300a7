#pragma once

#include <memory>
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

/// Whoever has the lowest slot is player 0. Everybody gets his colour and his id in the game.
void SeatPlayers(std::vector<Seat>& seats, const RoomSettings& room);

/// A new game for players who sit in their places, on its board. A GameModelError where the rules allow none.
std::unique_ptr<GameModel> GetNewGameModel(const std::vector<Seat>& seats, const RoomSettings& room);

}  // namespace game
