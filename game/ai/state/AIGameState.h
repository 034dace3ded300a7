#pragma once

#include "game/ai/state/AIBoard.h"
#include "game/ai/state/AICardBank.h"
#include "game/ai/state/AIFishMarket.h"
#include "game/ai/state/AIForumTileBank.h"

namespace game::ai {

/// What all players share, in the form that the search changes thousands of times.
struct AIGameState {
  AIGameState(const ReadableGame& gameModel, const AICardsHelper& cards, const AIGameRules& rules, int32_t playerId);

  /// Takes over what a move changes and its undo does not take back. Both states show the same game; nothing allocates.
  void CopySomeOfTheElements(const AIGameState& from);

  const AIGameRules* GameRules;
  /// Turns that the player had before.
  int32_t turnNumber;
  AIBoard board;
  AICardBank aiCardBank;
  AIForumTileBank ForumTileBank;
  AIFishMarket FishMarket;
};

}  // namespace game::ai
