#pragma once

#include <array>

#include "game/ai/state/AISearchPosition.h"
#include "game/ai/valuation/AIHeuristicBoard.h"

namespace game::ai {

/// The weights by which a search rates a position. A victory point is 1000, a coin 70. Most weights depend on the stage
/// of the game and on what the player owns.
struct AIHeurisitcValues {  // Misspelt: AIHeuristicValues.
  AIHeurisitcValues() = default;
  AIHeurisitcValues(const AISearchPosition& search, const AIHeuristicBoard& counts);

  static constexpr int32_t HEUR_VP = 1000;
  static constexpr int32_t HEUR_COIN = 70;
  static constexpr int32_t HEUR_FISH = 560;
  static constexpr int32_t HEUR_CARD_ON_HAND = 30;
  static constexpr int32_t HEUR_CARD = 900;
  static constexpr int32_t HEUR_POINTS_FOR_ARCHITECT_AFTER_TRIBUN = -300;
  static constexpr int32_t HEUR_POINTS_FOR_SENATORCONSUL_AFTER_TRIBUN = -300;
  static constexpr int32_t HEUR_POINTS_FOR_TOO_MANY_FISH = -100;
  static constexpr int32_t HEUR_POINTS_FOR_FIRST_PORT_CITY = 500;
  static constexpr int32_t HEUR_POINTS_FOR_TRADE_POST = 7000;
  static constexpr int32_t HEUR_POINTS_FOR_ROMAN_CASTLE = 100;
  static constexpr int32_t howManyRoundsBeforeEndTurnOffBuy1stAtSenator = 12;
  static constexpr int32_t additional_Heruistic_For_First_Place_Card = 10000;
  static constexpr int32_t POINTS_FOR_FAST_END_GAME = 4;
  /// The bonus for ending the game, in victory points.
  static constexpr int32_t PointsByEndType(AIEndGameTriggerType type) {
    return type == AIEndGameTriggerType::Cards ? 9 : type == AIEndGameTriggerType::Houses ? 7 : 0;
  }
  /// The value of a house by the good of its city alone, in thousandths of a victory point.
  static constexpr int32_t GetHeuristicPointsForHouseType(AIResourceType good) {
    constexpr int32_t GoodsValues[] = {4, 7, 8, 9, 10, 13};
    return good <= AIResourceType::Salt ? GoodsValues[static_cast<size_t>(good)] * HEUR_COIN : 0;
  }
  /// How often a personality may be played in one line of moves.
  static int32_t MaximumInCombo(PersonalityType personality);

  // Weights for the board.
  int32_t HEUR_POINTS_FOR_HOUSE = 0;
  int32_t HEUR_POINTS_FOR_JUPITER_HOUSE = 0;
  int32_t HEUR_POINTS_FOR_PROVINCE = 0;
  /// The weight of a house, by the good of its city, from brick to salt.
  std::array<int32_t, AIConst::ResourcesTypesCount> HousesInCities{};
  int32_t HEUR_POINTS_FOR_DIFF_PRODUCTION_IN_CITY = 0;
  int32_t HEUR_POINTS_FOR_EACH_TYPE_YOU_PRODUCE = 0;
  /// The weight of the first colonist on the board, of the second one, and so on.
  std::array<int32_t, 6> HEUR_COLONIST_VALUE_ARRAY{};

  // Weights for the cards.
  std::array<int32_t, AIPlayerState::PersonalitiesCount> personalityHeuristic{};
  int32_t DOUBLE_ARCHITECT_PREMIUM = 0;
  int32_t FIRST_CONSUL_PREMIUM = 0;
  int32_t FIRST_SPECIALIST_PREMIUM = 0;
  /// A factor for the value of all cards, in thousandths.
  int32_t HEUR_CARDS_MULTIPLICATOR = 1000;
};

/// Computes a weight for the present stage of the game from its values at the start, in the middle and at the end.
class StageWeight {
public:
  StageWeight(const AISearchLimits& limits, int32_t turnNumber, int32_t turnLeft, int32_t deepSearch)
      : limits(limits), turnNumber(turnNumber), turnLeft(turnLeft), deepSearch(deepSearch) {}
  int32_t operator()(int32_t startValue, int32_t middleValue, int32_t endValue) const;

private:
  AISearchLimits limits;
  int32_t turnNumber, turnLeft, deepSearch;
};

}  // namespace game::ai
