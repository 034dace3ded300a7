#pragma once

#include <memory>
#include <vector>

#include "game/ai/state/AIPlayerState.h"
#include "game/rules/forum/CommodusSystem.h"
#include "game/rules/forum/NumeriusSystem.h"

namespace game::ai {

/// What all parts of a search share: what it knows of the game, and the position that moves change and undo.
struct AISearchPosition {
  /// Where the player is about to decide, for a search of some strength.
  AISearchPosition(const ReadableGame& gameModel, int32_t playerId, PlayerType level);

  /// The step of the line at a depth: 0 for the move that is decided now.
  int32_t ReversedDeepLevel(int32_t deepLevel) const { return howDeepSearchGlobal - 1 - deepLevel; }
  /// Null for those whose moves are not searched.
  AIPlayerState* StateOf(int32_t playerId) const { return playerId == -1 ? nullptr : PlayerStates[playerId].get(); }

  // What two forum tiles would give the current player.
  int32_t CommodusGain() const {
    return currentProvinces() / CommodusSystem::PerNProvinces * CommodusSystem::GoodCount;
  }
  int32_t NumeriusGain() const { return currentProvinces() * NumeriusSystem::Coins; }

  /// It never changes during the search.
  const ReadableGame& Model;
  AICardsHelper Cards;
  AIGameRules Rules;
  PlayerType aiLevel;
  int32_t mainPlayer;
  int32_t howManyRoundsToEnd;
  /// How many levels the search has.
  int32_t howDeepSearchGlobal;

  AIGameState GameState;
  /// By player: the AI player and, in team play, his partner.
  std::vector<std::unique_ptr<AIPlayerState>> PlayerStates;
  /// Whose move it is.
  AIPlayerState* Current;

private:
  int32_t currentProvinces() const {
    return GameState.board.CountProvinces(GameState.board.GetBoardKey(Current->playerId));
  }
};

}  // namespace game::ai
