#pragma once

#include <boost/pfr/core.hpp>
#include <type_traits>

#include "game/foundation/EnumNames.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/GoodType.h"

namespace game {

/// The greatest accepted number in received records. Numbers in real games are far smaller, and sums of several
/// accepted numbers can't overflow.
constexpr int32_t LargestNumber = 100'000;

/// All valid bits of a bit flag enumeration; 0 for other enumerations.
template <typename Enum>
constexpr int32_t AllBits = 0;
template <>
inline constexpr int32_t AllBits<GoodType> = 127;
template <>
inline constexpr int32_t AllBits<ColonistType> = 3;
template <>
inline constexpr int32_t AllBits<TradeActionType> = 3;
template <>
inline constexpr int32_t AllBits<CardCostType> = 3;

/// Whether all values of a record are possible in a game: members of enumerations, and numbers up to LargestNumber.
template <typename T>
bool HasKnownValues(const T& value) {
  if constexpr (std::is_enum_v<T>) {
    const auto number = static_cast<int32_t>(value);
    return AllBits<T> != 0 ? (number & ~AllBits<T>) == 0 : !NameOf(value).empty();
  } else if constexpr (std::is_same_v<T, int32_t>) {
    return value >= -LargestNumber && value <= LargestNumber;
  } else if constexpr (std::is_same_v<T, Entity> || std::is_same_v<T, engine::Text64> ||
                       std::is_same_v<T, engine::ComponentType> || !std::is_aggregate_v<T>) {
    return true;
  } else {
    bool isKnown = true;
    boost::pfr::for_each_field(value, [&](const auto& field) { isKnown = isKnown && HasKnownValues(field); });
    return isKnown;
  }
}

}  // namespace game
