#include "game/rules/model/EnumsLogic.h"

#include <algorithm>
#include <iterator>
#include <string>

#include "game/foundation/EnumNames.h"
#include "game/foundation/Enums.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/ScoringType.h"

namespace game::EnumsLogic {
namespace {

struct GoodRow {
  GoodType Good;
  std::string_view Key;
  int32_t Value;
  int32_t MinervaMultiplier;
  PersonalityType Specialist;
};

/// The properties of each good, in the order of ToIndex, from 1.
constexpr GoodRow Goods[] = {
    {GoodType::BRICK, "LKey_Brick", LogicConsts::DefaultBrickValue, 3, PersonalityType::Mason},
    {GoodType::FOOD, "LKey_Food", LogicConsts::DefaultFoodValue, 3, PersonalityType::Farmer},
    {GoodType::TOOL, "LKey_Tools", LogicConsts::DefaultToolValue, 3, PersonalityType::Smith},
    {GoodType::WINE, "LKey_Wine", LogicConsts::DefaultWineValue, 4, PersonalityType::Vintner},
    {GoodType::CLOTH, "LKey_Cloth", LogicConsts::DefaultClothValue, 5, PersonalityType::Weaver},
    {GoodType::SALT, "LKey_Salt", 7, 0, PersonalityType::NoType},
    {GoodType::FISH, "LKey_Fish", LogicConsts::DefaultFishValue, 0, PersonalityType::NoType},
};

struct ColorRow {
  Color32 Player, Group, Partner;
};

constexpr Color32 rgb(uint32_t value) {
  return {static_cast<uint8_t>(value >> 16), static_cast<uint8_t>(value >> 8), static_cast<uint8_t>(value), 255};
}
constexpr Color32 White = rgb(0xFFFFFF);

/// The colours of each PlayerColor, in the order of its values.
constexpr ColorRow PlayerColors[] = {
    {rgb(0xBCA85A), rgb(0xBCA85A), rgb(0xBCA85A)},  // Invalid
    {rgb(0xD33535), rgb(0x8C3318), rgb(0xF2860F)},  // Red
    {rgb(0xEDC70C), rgb(0xF2860F), rgb(0x8C3318)},  // Yellow
    {rgb(0x82CC33), rgb(0x067F0C), rgb(0xA7CE2E)},  // Green
    {rgb(0xF2860F), rgb(0xA7CE2E), rgb(0x067F0C)},  // Orange
    {rgb(0x2DB3C9), rgb(0x374EAF), rgb(0x6ABFCE)},  // Blue
    {rgb(0x6D3DE2), rgb(0x6ABFCE), rgb(0x374EAF)},  // Purple
};

/// The colour of each StandardColor, in the order of its values.
constexpr Color32 StandardColors[] = {White,         White,         rgb(0x000000), rgb(0xEBE1C5),
                                      rgb(0x301E19), rgb(0xBD3C39), rgb(0x237C03)};

/// The recommended number of players for each map, in the order of MapName.
constexpr int32_t RecommendedPlayers[] = {5, 6, 5, 6, 5, 5, 4, 4, 6, 4, 3, 4, 6, 5, 3, 5};
static_assert(std::size(RecommendedPlayers) == MembersOf<MapName>().size() + 1, "A board has no number of players.");

const GoodRow* find(GoodType goodType) {
  const auto row = std::ranges::find(Goods, goodType, &GoodRow::Good);
  return row == std::end(Goods) ? nullptr : row;
}

template <typename Row, size_t Size, typename Enum>
const Row* at(const Row (&table)[Size], Enum value) {
  const auto index = static_cast<size_t>(value);
  return index < Size ? &table[index] : nullptr;
}

Color32 playerColor(PlayerColor color, Color32 ColorRow::*column) {
  const auto* row = at(PlayerColors, color);
  return row ? row->*column : White;
}

}  // namespace

GoodType ToGoodType(int32_t index) {
  return index >= 1 && index <= LogicConsts::GoodTypesCount ? Goods[index - 1].Good : GoodType::NONE;
}

std::string_view ToLKey(GoodType goodType) {
  const auto* row = find(goodType);
  return row ? row->Key : std::string_view();
}

int32_t GetValue(GoodType goodType, bool checkSaltValue) {
  const auto* row = find(goodType);
  return row && (goodType != GoodType::SALT || checkSaltValue) ? row->Value : 0;
}

int32_t GetValue(const GoodTypeWithQuantity& good) {
  if (good == GoodTypeWithQuantity{GoodType::FISH, 2}) return LogicConsts::ClaudiusPompeiusTwoFishSellValue;
  return good.Quantity * GetValue(good.GoodType, true);
}

void Add(std::vector<GoodTypeWithQuantity>& list, const std::vector<GoodTypeWithQuantity>& toAdd) {
  for (const auto& good : toAdd) {
    const auto same = std::ranges::find(list, good.GoodType, &GoodTypeWithQuantity::GoodType);
    if (same == list.end()) {
      list.push_back(good);
    } else {
      same->Quantity += good.Quantity;
    }
  }
}

bool IsSpecialistPersonality(PersonalityType personalityType) {
  return GetGoodTypeForSpecialistPersonality(personalityType) != GoodType::NONE;
}

bool IsMercatorPersonality(PersonalityType personalityType) {
  return personalityType == PersonalityType::Mercator3 || personalityType == PersonalityType::Mercator5;
}

GoodType GetGoodTypeForSpecialistPersonality(PersonalityType personalityType) {
  if (personalityType == PersonalityType::NoType) return GoodType::NONE;
  const auto row = std::ranges::find(Goods, personalityType, &GoodRow::Specialist);
  return row == std::end(Goods) ? GoodType::NONE : row->Good;
}

PersonalityType GetSpecialistPersonalityfromGoodType(GoodType goodType) {
  const auto* row = find(goodType);
  return row ? row->Specialist : PersonalityType::NoType;
}

CardSortPersonalityType GetCardSortPersonalityTypeFromPersonalityList(
    const std::vector<PersonalityType>& personalities) {
  if (personalities.empty()) return CardSortPersonalityType::NoType;
  std::string name(NameOf(personalities[0]));
  if (personalities.size() > 1) name.append("_").append(NameOf(personalities[1]));
  return FromName<CardSortPersonalityType>(name).value_or(CardSortPersonalityType::NoType);
}

int32_t GetScoringMultiplierForMinerva(GoodType goodType) {
  const auto* row = find(goodType);
  return row ? row->MinervaMultiplier : 0;
}

int32_t GetScoringMultiplierForVenus(bool teamPlay) {
  return teamPlay ? 1 : 2;
}

int32_t GetScoringMultiplier(ScoringType scoringType, bool teamPlay) {
  if (scoringType == ScoringType::Venus) return GetScoringMultiplierForVenus(teamPlay);
  return scoringType == ScoringType::Mercurius || scoringType == ScoringType::Mars ? 2 : 1;
}

int32_t ToRecommendedPlayersCount(MapName mapName) {
  const auto* count = at(RecommendedPlayers, mapName);
  return count ? *count : RecommendedPlayers[0];
}

bool IsAnyFishMarketEnabled(RuleVariantFishMarket fishMarket) {
  return fishMarket == RuleVariantFishMarket::EnabledCaostal ||
         fishMarket == RuleVariantFishMarket::EnabledMountainside;
}

GroupColor ToGroupColor(PlayerColor color) {
  const bool exists = color > PlayerColor::Invalid && color <= PlayerColor::Purple;
  return exists ? static_cast<GroupColor>((ToIndex(color) / LogicConsts::PlayersInTeam) + 1) : GroupColor::Invalid;
}

std::vector<PlayerColor> ToPlayerColors(GroupColor color) {
  if (color <= GroupColor::Invalid || color > GroupColor::Blue) return {};
  const int32_t first = ToIndex(color) * LogicConsts::PlayersInTeam;
  return {ToPlayerColor(first), ToPlayerColor(first + 1)};
}

Color32 GetPlayerColor32(PlayerColor color) {
  return playerColor(color, &ColorRow::Player);
}
Color32 GetPlayerGroupColor32(PlayerColor color) {
  return playerColor(color, &ColorRow::Group);
}
Color32 GetPartnerGroupColor32(PlayerColor color) {
  return playerColor(color, &ColorRow::Partner);
}

Color32 GetStandardColor32(StandardColor color) {
  const auto* found = at(StandardColors, color);
  return found ? *found : White;
}

}  // namespace game::EnumsLogic
