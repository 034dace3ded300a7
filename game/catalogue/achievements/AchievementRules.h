#pragma once

#include <cstdint>
#include <vector>

#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class ReadableGame;

/// Unlocks the achievements of the game for the player at this device, at the moments at which he can reach them.
struct AchievementRules {
  /// Before his turn ends.
  static void CheckEndOfTurn(const ReadableGame& model, int32_t localPlayerId);
  /// When the final scoring stands.
  static void CheckEndOfGame(const ReadableGame& model, int32_t localPlayerId);
  /// When somebody gains goods because a province produced for a Prefect.
  static void CheckGoodsOfPrefect(const ReadableGame& model, int32_t localPlayerId, int32_t prefectPlayerId,
                                  int32_t gainingPlayerId, const std::vector<GoodTypeWithQuantity>& goods);
};

}  // namespace game
