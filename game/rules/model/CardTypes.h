#pragma once

#include <cstdint>

// Saved games, rooms and texts hold the numbers and the names: both stay as they are.

namespace game {

enum class PersonalityType : int32_t {
  NoType,
  Tribune,
  Architect,
  Prefect,
  Mercator3,
  Mercator5,
  Diplomat,
  Magister,
  Colonist,
  Mason,
  Farmer,
  Smith,
  Vintner,
  Weaver,
  Senator,
  Praetor,
  Consul,
  Proconsul,
  Zerevod,
};

/// How cards are sorted in a hand. A card of two personalities has a place of its own.
enum class CardSortPersonalityType : int32_t {
  NoType,
  Tribune,
  Architect,
  Architect_Prefect,
  Architect_Mercator5,
  Prefect,
  Mercator3,
  Mercator5,
  Mercator5_Prefect,
  Diplomat,
  Magister,
  Colonist,
  Mason,
  Farmer,
  Smith,
  Vintner,
  Weaver,
  Senator,
  Praetor,
  Consul,
  Proconsul,
  Zerevod,
};

/// Bits: what a bought card costs.
enum class CardCostType : int32_t { NONE = 0, COST_ON_CARD = 1, COST_IN_BANK = 2, FULL_COST = 3 };

enum class CardsGroup : int32_t { Invalid, OnHand, Played };

}  // namespace game
