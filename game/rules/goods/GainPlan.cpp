#include "game/rules/goods/GainPlan.h"

#include <algorithm>
#include <utility>

#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/Actions.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ReadableGame.h"

namespace game {

namespace {

constexpr int32_t FishInPlace = 2;

int32_t placesOf(const GoodTypeWithQuantity& good) {
  return good.GoodType == GoodType::FISH ? (good.Quantity + 1) / FishInPlace : good.Quantity;
}

int32_t mostIn(int32_t places, GoodType good) {
  return good == GoodType::FISH ? places * FishInPlace : places;
}

/// Builds a GainPlan. All goods begin in Rest, and Take moves them to Taken.
class Plan {
public:
  explicit Plan(const std::vector<GoodTypeWithQuantity>& goods) { EnumsLogic::Add(result.Rest, goods); }

  void Take(GoodType type, int32_t most) {
    for (auto& good : result.Rest) {
      const int32_t taken = good.GoodType == type ? std::min(good.Quantity, most) : 0;
      if (taken < 1) continue;
      good.Quantity -= taken;
      EnumsLogic::Add(result.Taken, {{type, taken}});
    }
    std::erase_if(result.Rest, [](const auto& good) { return good.Quantity < 1; });
  }
  int32_t PlacesOfRest() const {
    int32_t places = 0;
    for (const auto& good : result.Rest) places += placesOf(good);
    return places;
  }

  GainPlan result;
};

}  // namespace

GainPlan PlanGain(const std::vector<GoodTypeWithQuantity>& goods, int32_t space, int32_t heldFish) {
  Plan plan(goods);
  const auto& rest = plan.result.Rest;
  // Two fish share a place, so that an odd fish in the storehouse has room for another one.
  if (heldFish % FishInPlace == 1) plan.Take(GoodType::FISH, 1);
  const auto takeAsMuchAsFits = [&] {
    for (const GoodTypeWithQuantity good : std::vector(rest)) {
      plan.Take(good.GoodType, mostIn(space, good.GoodType));
    }
  };
  if (plan.PlacesOfRest() <= space) {
    takeAsMuchAsFits();
    return plan.result;
  }

  const bool isSaltOrFish = std::ranges::all_of(
      rest, [](const auto& good) { return good.GoodType == GoodType::SALT || good.GoodType == GoodType::FISH; });
  // Salt is taken without a choice, unless the other goods are fish: no other good is worth more to the player.
  if (!isSaltOrFish) {
    const int32_t before = plan.PlacesOfRest();
    plan.Take(GoodType::SALT, space);
    space -= before - plan.PlacesOfRest();
  }
  if (space == 0) return plan.result;
  if (rest.size() == 1) {
    takeAsMuchAsFits();
    return plan.result;
  }
  plan.result.Places = space;
  for (const auto& [good, quantity] : rest) {
    plan.result.Offer[EnumsLogic::ToIndex(good)] = std::min(quantity, mostIn(space, good));
  }
  return plan.result;
}

GainPlan PlanGain(const ReadableGame& model, int32_t playerId, const std::vector<GoodTypeWithQuantity>& goods) {
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = model.GetStorehouseEntityWithPlayerID(playerId);
  return PlanGain(goods, storehouses.GetStorageSpaceLeft(storehouse),
                  storehouses.GetGoodCount(storehouse, GoodType::FISH));
}

bool IsGainGoodsAutomatic(const ReadableGame& model, Entity expected) {
  if (!model.HasComponent<GainGoodE>(expected) || !model.HasComponent<PlayerID>(expected)) return false;
  const int32_t player = model.GetComponentData<PlayerID>(expected).Value;
  const auto& gains = model.GetSystem<GainGoodSystem>();
  const auto goods = gains.GetGoodsListFromExpected(expected);
  return gains.IsGainGoodActionAutomatic(player, StorehouseSystem::GetCostArray(goods)) &&
         PlanGain(model, player, goods).Places == 0;
}

}  // namespace game
