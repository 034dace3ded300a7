#pragma once

#include <cstdint>

#include "game/foundation/Enums.h"

namespace game {

/// The special rules of a map.
struct MapRules {
  MapName Map = MapName::Invalid;
  /// Whether a page about the map's rules is shown before the first card is chosen.
  bool HasPage = false;
  /// Whether there are lines on which no colonist may stay.
  bool Crossings = false;
  /// Whether there is no capital. Each player then starts with two ships at sea, and his land colonists can pass where
  /// his ships are.
  bool Islands = false;
  bool TradingPosts = false;
  bool BonusFood = false;
  bool SharedLines = false;
  bool FreeChoiceProvince = false;
  bool TwoCapitals = false;
  bool RomanCastles = false;
  /// Whether ships wait at sea until their player has a house in a harbour city.
  bool Harbors = false;
  /// Whether the map has many cities. There is then one more good marker for the cities of each CityType.
  bool ManyCities = false;
  int32_t StepsOfShips = 1;
  /// Additional coins when a Prefect takes the coins of the provinces.
  int32_t PrefectCoins = 0;
};

/// The special rules of a map. An invalid map has none.
const MapRules& RulesOf(MapName map);

}  // namespace game
