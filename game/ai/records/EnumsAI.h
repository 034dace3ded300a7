#pragma once

#include <vector>

#include "game/ai/records/AIResources.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/rules/model/LogicConsts.h"

namespace game::ai::EnumsAI {

AIResourceType GetAIGoodType(GoodType good);
/// Two fish have a type of their own; any other quantity but one is an error, answered with Empty.
AIResourceType GetAIGoodType(const GoodTypeWithQuantity& good);
GoodType GetGood(AIResourceType type);
GoodTypeWithQuantity GetGoodWithQuantity(const AIResourceWithQuantity& resource);
AICost GetCost(const std::vector<GoodTypeWithQuantity>& goods);

AIResourceTypeFlag ConvertToFlaggedType(AIResourceType type);
/// Throws for more than one bit.
AIResourceType ConvertToNormalType(AIResourceTypeFlag flag);

constexpr bool IsCheap(AIResourceType type) {
  return type == AIResourceType::Brick || type == AIResourceType::Food;
}
constexpr bool IsTradeable(AIResourceType type) {
  return type < AIResourceType::Fish || type > AIResourceType::Colonist;
}
/// In coins.
constexpr int32_t GetStorageValue(AIResourceType type) {
  using Rules = LogicConsts;
  constexpr int32_t Highest = Rules::DefaultClothValue;
  // Salt and a good to choose are worth as much as the best one.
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

/// Spots of the mountain market have a big action and a small one.
int32_t ConvertToActionIndex(AIFishOperationType operation, RuleVariantFishMarket fishMarket);

}  // namespace game::ai::EnumsAI
