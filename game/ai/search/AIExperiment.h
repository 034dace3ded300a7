#pragma once

#include "game/ai/valuation/AIHeurisitcValues.h"

namespace game::ai {

/// A matter of taste rather than of valuation: how many cards a player thinks of buying with a Senator.
struct PlayStyle {
  /// None where the move isn't thought of at all.
  constexpr int32_t CardsOfSenator(int32_t houses) const { return houses < Houses ? CardsBefore : 2; }

  int32_t CardsBefore = 0;
  /// From so many houses on it is two.
  int32_t Houses = 0;
};

constexpr PlayStyle AIAlwaysConsiderSenator{};
constexpr PlayStyle AIConsiderSenatorToBuyOneCardBeforeHouse(int32_t houses) {
  return {1, houses};
}
constexpr PlayStyle AIDontConsiderSenatorBeforeHouses(int32_t houses) {
  return {0, houses};
}

/// What developers try out with AI players. Players get the values that stand here.
struct AIExperiment {
  int32_t WorthOfCoin = AIHeurisitcValues::HEUR_COIN;
  PlayStyle Style = AIDontConsiderSenatorBeforeHouses(3);
  /// Searches by chosen samples instead of the whole tree.
  bool MonteCarlo = false;
};

}  // namespace game::ai
