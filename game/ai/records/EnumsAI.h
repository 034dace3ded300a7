#pragma once

#include <vector>

#include "game/ai/records/AIResources.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/rules/model/LogicConsts.h"

namespace game::ai::EnumsAI {

AIResourceType GetAIGoodType(GoodType good);
/// The good as a type of the AI. Two fish have a type of their own. Any other quantity but 1 is an error and returns
/// Empty.
AIResourceType GetAIGoodType(const GoodTypeWithQuantity& good);
GoodType GetGood(AIResourceType type);
GoodTypeWithQuantity GetGoodWithQuantity(const AIResourceWithQuantity& resource);
AICost GetCost(const std::vector<GoodTypeWithQuantity>& goods);

AIResourceTypeFlag ConvertToFlaggedType(AIResourceType type);
/// The good of a flag. Throws if more than one bit is set.
AIResourceType ConvertToNormalType(AIResourceTypeFlag flag);

constexpr bool IsCheap(AIResourceType type) {
  return type == AIResourceType::Brick || type == AIResourceType::Food;
}
constexpr bool IsTradeable(AIResourceType type) {
  return type < AIResourceType::Fish || type > AIResourceType::Colonist;
}
/// The worth of a good in coins.
constexpr int32_t GetStorageValue(AIResourceType type) {
  using Rules = LogicConsts;
  constexpr int32_t Highest = Rules::DefaultClothValue;
  // Salt and a good that is still to be chosen are worth as much as the dearest good.
  constexpr int32_t Values[AIResourceTypesCount] = {Rules::DefaultBrickValue,
                                                    Rules::DefaultFoodValue,
                                                    Rules::DefaultToolValue,
                                                    Rules::DefaultWineValue,
                                                    Highest,
                                                    Highest,
                                                    0,
                                                    0,
                                                    Highest};
  return Values[static_cast<int32_t>(type)];
}

/// Index of the action on its spot. Spots of the mountain market have two: the big one is 0, the small one 1.
int32_t ConvertToActionIndex(AIFishOperationType operation, RuleVariantFishMarket fishMarket);

}  // namespace game::ai::EnumsAI
