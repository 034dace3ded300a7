#pragma once

#include <functional>
#include <vector>

#include "game/rules/model/ReadableGame.h"

// Who acts now in a game, and who comes after him.

namespace game {

/// Players of one group act at the same time. Those of group 0 may act now.
struct PlayerOrder {
  int32_t PlayerID;
  int32_t Order;

  friend bool operator==(const PlayerOrder&, const PlayerOrder&) = default;
};

/// All players whom the filter lets pass. The others take no place, so that the next of these has group 0.
std::vector<PlayerOrder> GetPlayersIdInMoveOrder(const ReadableGame& game,
                                                 const std::function<bool(int32_t playerId)>& filter);

bool IsGameStarted(const ReadableGame& game);
/// An AI player may act now.
bool IsAIActionExpected(const ReadableGame& game);
/// The game itself has something to do.
bool IsControllerActionExpected(const ReadableGame& game);
/// Whether both expect the same.
bool ExpectTheSame(const ReadableGame& first, const ReadableGame& second);

}  // namespace game
