#pragma once

#include "game/ai/state/AIBoard.h"
#include "game/ai/state/AICardBank.h"
#include "game/ai/state/AIFishMarket.h"
#include "game/ai/state/AIForumTileBank.h"

namespace game::ai {

/// The part of the game that all players share: board, cards, forum tiles and fish market.
struct AIGameState {
  AIGameState(const ReadableGame& gameModel, const AICardsHelper& cards, const AIGameRules& rules, int32_t playerId);

  /// Copies only what moves change, except for what AIMovePerformer::undo restores. Both states must be of the same
  /// game. Allocates nothing.
  void CopySomeOfTheElements(const AIGameState& from);

  const AIGameRules* GameRules;
  /// The number of turns that the player has finished.
  int32_t turnNumber;
  AIBoard board;
  AICardBank aiCardBank;
  AIForumTileBank ForumTileBank;
  AIFishMarket FishMarket;
};

}  // namespace game::ai
