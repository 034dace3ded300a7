#pragma once

#include <cstdint>

// Enumerators must keep their numbers and names, since saved games, online rooms and keys of texts contain them.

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

/// The order of cards in a hand. Cards with two personalities have members of their own.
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

/// Bit flags: the parts of a card's price that have to be paid.
enum class CardCostType : int32_t { NONE = 0, COST_ON_CARD = 1, COST_IN_BANK = 2, FULL_COST = 3 };

enum class CardsGroup : int32_t { Invalid, OnHand, Played };

}  // namespace game
