#pragma once

#include <memory>
#include <vector>

#include "game/ai/state/AIPlayerState.h"
#include "game/rules/forum/CommodusSystem.h"
#include "game/rules/forum/NumeriusSystem.h"

namespace game::ai {

/// The data that all parts of a search share: the unchanging facts of the game, and the position on which moves are
/// made and undone.
struct AISearchPosition {
  /// Reads the game at a decision of the player. `level` is the strength of the search.
  AISearchPosition(const ReadableGame& gameModel, int32_t playerId, PlayerType level);

  /// The number of a move in the searched line of moves: 0 for the move that is decided now. `deepLevel` counts the
  /// other way and is 0 for the last move.
  int32_t ReversedDeepLevel(int32_t deepLevel) const { return howDeepSearchGlobal - 1 - deepLevel; }
  /// The state of a player. Null if his moves aren't searched.
  AIPlayerState* StateOf(int32_t playerId) const { return playerId == -1 ? nullptr : PlayerStates[playerId].get(); }

  // The gain of the current player from the forum tiles Commodus and Numerius.
  int32_t CommodusGain() const {
    return currentProvinces() / CommodusSystem::PerNProvinces * CommodusSystem::GoodCount;
  }
  int32_t NumeriusGain() const { return currentProvinces() * NumeriusSystem::Coins; }

  /// The game, which the search doesn't change.
  const ReadableGame& Model;
  AICardsHelper Cards;
  AIGameRules Rules;
  PlayerType aiLevel;
  int32_t mainPlayer;
  int32_t howManyRoundsToEnd;
  /// How many levels the search has.
  int32_t howDeepSearchGlobal;

  AIGameState GameState;
  /// Indexed by player id. Null for all players but the AI player and, in team play, his partner.
  std::vector<std::unique_ptr<AIPlayerState>> PlayerStates;
  /// The player whose move is searched now.
  AIPlayerState* Current;

private:
  int32_t currentProvinces() const {
    return GameState.board.CountProvinces(GameState.board.GetBoardKey(Current->playerId));
  }
};

}  // namespace game::ai
