#pragma once

#include <functional>
#include <vector>

#include "game/rules/model/ReadableGame.h"

// Who acts now in a game, and who comes after him.

namespace game {

/// A player's place in the order of moves. Players with the same Order act at the same time. Those with Order 0 may act
/// now.
struct PlayerOrder {
  int32_t PlayerID;
  int32_t Order;

  friend bool operator==(const PlayerOrder&, const PlayerOrder&) = default;
};

/// Returns the players for whom `filter` returns true, in the order in which they act. Their places are counted without
/// all other players, so the first one has Order 0.
std::vector<PlayerOrder> GetPlayersIdInMoveOrder(const ReadableGame& game,
                                                 const std::function<bool(int32_t playerId)>& filter);

bool IsGameStarted(const ReadableGame& game);
/// Whether an AI player may act now.
bool IsAIActionExpected(const ReadableGame& game);
/// Whether the next action is one of the game itself, and not of a player.
bool IsControllerActionExpected(const ReadableGame& game);
/// Whether both games expect the same kinds of actions in the same order.
bool ExpectTheSame(const ReadableGame& first, const ReadableGame& second);

}  // namespace game
