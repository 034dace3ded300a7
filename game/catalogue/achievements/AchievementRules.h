#pragma once

#include <cstdint>
#include <vector>

#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class ReadableGame;

/// Checks the conditions of the achievements for the player at this device, and unlocks them.
struct AchievementRules {
  /// Checks the achievements for what a player does in one turn. To be called before the player's turn ends.
  static void CheckEndOfTurn(const ReadableGame& model, int32_t localPlayerId);
  /// Checks the achievements for a finished game. To be called after the final scoring.
  static void CheckEndOfGame(const ReadableGame& model, int32_t localPlayerId);
  /// Checks the achievements for goods that a Prefect brings. To be called when a player gains goods because a Prefect
  /// makes a province produce.
  static void CheckGoodsOfPrefect(const ReadableGame& model, int32_t localPlayerId, int32_t prefectPlayerId,
                                  int32_t gainingPlayerId, const std::vector<GoodTypeWithQuantity>& goods);
};

}  // namespace game
