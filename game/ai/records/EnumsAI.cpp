#include "game/ai/records/EnumsAI.h"

#include <bit>
#include <stdexcept>

#include "game/foundation/DebugLogger_core.h"

namespace game::ai::EnumsAI {

AIResourceType GetAIGoodType(GoodType good) {
  if (good == GoodType::ANY) return AIResourceType::Any;
  const auto bits = static_cast<uint32_t>(good);
  if (!std::has_single_bit(bits) || good > GoodType::FISH) return AIResourceType::Empty;
  return static_cast<AIResourceType>(std::countr_zero(bits));
}

AIResourceType GetAIGoodType(const GoodTypeWithQuantity& good) {
  if (good.Quantity == 1) return GetAIGoodType(good.GoodType);
  if (good.Quantity == 2 && good.GoodType == GoodType::FISH) return AIResourceType::TwoFish;
  DebugLogger_core::LogError("GetAIGoodType was asked for goods that are none");
  return AIResourceType::Empty;
}

GoodType GetGood(AIResourceType type) {
  if (type == AIResourceType::Any) return GoodType::ANY;
  if (type > AIResourceType::Any) return GoodType::NONE;
  return static_cast<GoodType>(1 << std::min(static_cast<int32_t>(type), static_cast<int32_t>(AIResourceType::Fish)));
}

GoodTypeWithQuantity GetGoodWithQuantity(const AIResourceWithQuantity& resource) {
  return {GetGood(resource.ResourceType), resource.Quantity};
}

AICost GetCost(const std::vector<GoodTypeWithQuantity>& goods) {
  AICost cost;
  for (const auto& good : goods) cost.push_back({GetAIGoodType(good.GoodType), good.Quantity});
  return cost;
}

AIResourceTypeFlag ConvertToFlaggedType(AIResourceType type) {
  if (type == AIResourceType::Any) return AIResourceTypeFlag::AnyNormal;
  if (type > AIResourceType::Any) return AIResourceTypeFlag::Empty;
  return static_cast<AIResourceTypeFlag>(1 << static_cast<int32_t>(type));
}

AIResourceType ConvertToNormalType(AIResourceTypeFlag flag) {
  const auto bits = static_cast<uint32_t>(flag);
  if (bits == 0) return AIResourceType::Empty;
  if (!std::has_single_bit(bits)) throw std::invalid_argument("This set of bits is no single one");
  return static_cast<AIResourceType>(std::countr_zero(bits));
}

int32_t ConvertToActionIndex(AIFishOperationType operation, RuleVariantFishMarket fishMarket) {
  const bool small = operation >= AIFishOperationType::CoinsSmall && operation <= AIFishOperationType::AddWineCloth;
  return fishMarket == RuleVariantFishMarket::EnabledMountainside && small ? 1 : 0;
}

}  // namespace game::ai::EnumsAI
