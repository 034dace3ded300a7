#pragma once

#include <cstdint>

#include "game/foundation/Enums.h"

namespace game {

/// What sets a map apart from a plain one.
struct MapRules {
  MapName Map = MapName::Invalid;
  /// Players read of its rules before they choose their first card.
  bool HasPage = false;
  /// Lines where no colonist may stay.
  bool Crossings = false;
  /// There is no Capital: everybody starts with two ships at sea, and his land colonists pass where his ships are.
  bool Islands = false;
  bool TradingPosts = false;
  bool BonusFood = false;
  bool SharedLines = false;
  bool FreeChoiceProvince = false;
  bool TwoCapitals = false;
  bool RomanCastles = false;
  /// Ships wait on the open sea, until they sail from a harbour.
  bool Harbors = false;
  /// The cities of each letter draw from one good more.
  bool ManyCities = false;
  int32_t StepsOfShips = 1;
  /// Whenever a Prefect takes the coins of the provinces.
  int32_t PrefectCoins = 0;
};

/// The row of a map. What is no map has a plain one.
const MapRules& RulesOf(MapName map);

}  // namespace game
