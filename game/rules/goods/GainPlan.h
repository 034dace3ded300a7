#pragma once

#include <vector>

#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class ReadableGame;

/// Which of the gained goods a player takes in any case, and among which he can choose because his storehouse hasn't
/// room for all.
struct GainPlan {
  /// Goods that the player takes in any case.
  std::vector<GoodTypeWithQuantity> Taken;
  /// All other goods. Only some of them find room, in the free places that are left.
  std::vector<GoodTypeWithQuantity> Rest;
  /// The number of free places for which the player chooses goods from Rest. Two fish share a place.
  int32_t Places = 0;
  /// How many of each good in Rest the player can choose at most.
  GoodsArray Offer{};
};

/// Plans a gain for a storehouse with `space` free places and `heldFish` fish. A good of type ANY is still to be
/// chosen.
GainPlan PlanGain(const std::vector<GoodTypeWithQuantity>& goods, int32_t space, int32_t heldFish);
GainPlan PlanGain(const ReadableGame& model, int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods);

/// Whether the action gives the player goods without any choice. False if the action isn't a gain of goods.
bool IsGainGoodsAutomatic(const ReadableGame& model, Entity expected);

}  // namespace game
