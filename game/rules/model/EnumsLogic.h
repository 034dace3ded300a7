#pragma once

#include <bit>
#include <cstdint>
#include <string_view>
#include <vector>

#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/GameTypes.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

enum class CardSortPersonalityType : int32_t;
enum class GroupColor : int32_t;
enum class PersonalityType : int32_t;
enum class ScoringType : int32_t;
enum class StandardColor : int32_t;
enum class MapName : int32_t;
enum class PlayerColor : int32_t;

struct Color32 {
  uint8_t R, G, B, A;

  friend bool operator==(const Color32&, const Color32&) = default;
};

/// Properties of the members of the rules' enumerations. For values outside of a table, the answer is neutral: 0, the
/// member 0, white or an empty text.
namespace EnumsLogic {

// Indices in lists. Goods begin with 1 (0 is NONE and 8 is ANY); maps and colours begin with 0.
constexpr int32_t ToIndex(GoodType goodType) {
  if (goodType == GoodType::ANY) return 8;
  const auto bits = static_cast<uint32_t>(goodType);
  return std::has_single_bit(bits) && bits <= static_cast<uint32_t>(GoodType::FISH) ? std::bit_width(bits) : 0;
}
GoodType ToGoodType(int32_t index);
constexpr int32_t ToIndex(MapName mapName) {
  return static_cast<int32_t>(mapName) - 1;
}
constexpr int32_t ToIndex(GroupColor color) {
  return static_cast<int32_t>(color) - 1;
}
constexpr int32_t ToIndex(PlayerColor color) {
  return static_cast<int32_t>(color) - 1;
}
constexpr GroupColor ToGroupColor(int32_t index) {
  return static_cast<GroupColor>(index + 1);
}
constexpr PlayerColor ToPlayerColor(int32_t index) {
  return static_cast<PlayerColor>(index + 1);
}

// Goods.
std::string_view ToLKey(GoodType goodType);
int32_t GetValue(GoodType goodType, bool checkSaltValue);
/// The value of a quantity. Two fish are worth more together than separately.
int32_t GetValue(const GoodTypeWithQuantity& good);
/// Adds quantities to a list. Goods that it doesn't contain yet are appended.
void Add(std::vector<GoodTypeWithQuantity>& list, const std::vector<GoodTypeWithQuantity>& toAdd);

// Personalities.
bool IsSpecialistPersonality(PersonalityType personalityType);
bool IsMercatorPersonality(PersonalityType personalityType);
GoodType GetGoodTypeForSpecialistPersonality(PersonalityType personalityType);
PersonalityType GetSpecialistPersonalityfromGoodType(GoodType goodType);
/// The place of a card with these one or two personalities in a sorted hand.
CardSortPersonalityType GetCardSortPersonalityTypeFromPersonalityList(
    const std::vector<PersonalityType>& personalities);

// Scoring.
int32_t GetScoringMultiplierForMinerva(GoodType goodType);
int32_t GetScoringMultiplierForVenus(bool teamPlay);
int32_t GetScoringMultiplier(ScoringType scoringType, bool teamPlay);

// Maps and variants.
int32_t ToRecommendedPlayersCount(MapName mapName);
bool IsAnyFishMarketEnabled(RuleVariantFishMarket fishMarket);

// Colours. Each team has two neighbouring colours.
GroupColor ToGroupColor(PlayerColor color);
std::vector<PlayerColor> ToPlayerColors(GroupColor color);
Color32 GetPlayerColor32(PlayerColor color);
Color32 GetPlayerGroupColor32(PlayerColor color);
Color32 GetPartnerGroupColor32(PlayerColor color);
Color32 GetStandardColor32(StandardColor color);

}  // namespace EnumsLogic
}  // namespace game
