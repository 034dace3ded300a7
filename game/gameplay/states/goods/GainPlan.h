#pragma once

#include <string>
#include <vector>

#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class ICurrentPlayerPanelController;
class ReadableGame;

/// What a player can take of the goods that he gains, and what is his choice.
struct GainPlan {
  /// These come in any case.
  std::vector<GoodTypeWithQuantity> Taken;
  /// These find no room, but for the places that are left.
  std::vector<GoodTypeWithQuantity> Rest;
  /// So many of the rest the player chooses. Two fish share a place.
  int32_t Places = 0;
  /// As much of each as there are places.
  GoodsArray Offer{};
};

/// Into a storehouse with so much room and so many fish. ANY is a good that is still to be chosen.
GainPlan PlanGain(const std::vector<GoodTypeWithQuantity>& goods, int32_t space, int32_t heldFish);
GainPlan PlanGain(const ReadableGame& model, int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods);

/// So many goods are lost, whatever the player chooses.
int32_t CountLostGoods(const GainPlan& plan);
/// A warning for him before he confirms. Empty where nothing is lost.
std::string DescribeLostGoods(const GainPlan& plan);

/// One slot for each unit.
void AddSlots(std::vector<StorehouseGoodStatus>& slots, const std::vector<GoodTypeWithQuantity>& goods,
              StorehouseSlotViewType type);
/// What he has, and beside it what comes and what finds no room.
void ShowGain(ICurrentPlayerPanelController& panel, const ReadableGame& model, int32_t playerId, const GainPlan& plan);

}  // namespace game
