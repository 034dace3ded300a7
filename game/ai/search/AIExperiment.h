#pragma once

#include "game/ai/valuation/AIHeurisitcValues.h"

namespace game::ai {

/// How many cards a player considers buying with a Senator, by the number of his houses.
struct PlayStyle {
  /// The greatest number of cards to buy. 0 if the Senator isn't considered at all.
  constexpr int32_t CardsOfSenator(int32_t houses) const { return houses < Houses ? CardsBefore : 2; }

  int32_t CardsBefore = 0;
  /// From this number of houses on, two cards are considered.
  int32_t Houses = 0;
};

constexpr PlayStyle AIAlwaysConsiderSenator{};
constexpr PlayStyle AIConsiderSenatorToBuyOneCardBeforeHouse(int32_t houses) {
  return {1, houses};
}
constexpr PlayStyle AIDontConsiderSenatorBeforeHouses(int32_t houses) {
  return {0, houses};
}

/// Options for experiments with AI players. The defaults are those of the real game.
struct AIExperiment {
  int32_t WorthOfCoin = AIHeurisitcValues::HEUR_COIN;
  PlayStyle Style = AIDontConsiderSenatorBeforeHouses(3);
  /// Uses a Monte Carlo tree search in place of a full search.
  bool MonteCarlo = false;
};

}  // namespace game::ai
