#pragma once

#include <boost/unordered/unordered_flat_map.hpp>
#include <vector>

#include "game/ai/state/AISearchPosition.h"
#include "game/ai/valuation/AIHeurisitcValues.h"
#include "game/ai/valuation/AIHeuristicBoard.h"
#include "game/ai/valuation/EndGamePointsCounter.h"

namespace game::ai {

/// Rates positions for the search. Early in the game, it values what a position promises; late, the victory points that
/// the position would score now; and in between, a blend of both.
class AIHeuristicManager {
public:
  /// `worthOfCoin` is the value of a coin, in thousandths of a victory point. Only experiments change it.
  explicit AIHeuristicManager(const AISearchPosition& search, int32_t worthOfCoin = AIHeurisitcValues::HEUR_COIN);

  /// The value of the position for a player, at the end of a line of `howDeep` moves, in thousandths of a victory
  /// point. `printDebugInfo` logs its parts.
  int32_t calculateHeuristic(const AIPlayerState& player, int32_t howDeep, bool printDebugInfo = false) const;
  /// Whether the personality may be played once more in the searched line of moves.
  bool CanDoThatMove(PersonalityType personalityType, const AIPlayerState& player) const;

  // Values of houses. A PlayerKey is a set of cities; single cities are places as in AIConst.h.
  int32_t HeuristicBoard(PlayerKey houseKey) const;
  /// The free cities, sorted by what a house there adds to the value. `tileTypeHash` is the forum tile that changes the
  /// prices of houses now.
  const std::vector<int32_t>& BestPlacesToBuildWithCoinPrice(const AIPlayerState& player, PlayerKey key,
                                                             int32_t howDeep, ForumTileType tileTypeHash) const;
  int32_t GetCurrentCityCost(const AICity& city, const AIPlayerState& player) const;
  /// Whether the price of a house in coins counts. The price doesn't count while the forum tile Mamercus pays it.
  bool IncludeCityCoinsPrice = true;

  const AIHeurisitcValues& Values() const { return values; }

private:
  std::vector<int32_t> findRivals() const;
  bool isPerson(int32_t player) const;
  int32_t mostPointsAhead() const;
  int32_t CalculateStartGameHeuristic(const AIPlayerState& player, PlayerKey key, bool printDebugInfo) const;
  int32_t CalculateEndHeuristic(const AIPlayerState& player, PlayerKey key, bool printDebugInfo) const;
  int32_t withoutRunningAhead(int32_t value, const AIPlayerState& player) const;
  int32_t BasicHeuristicValue(PlayerKey key) const;
  int32_t VPHeuristic(PlayerKey key, const EndGamePointsCounter& gods) const;
  int32_t CalculateColonistHeuristic(int32_t colonistOnMap) const;
  int32_t CalculatePenaltyForGivingResourcesToOther(const AIPlayerState& player) const;
  int32_t ForumTileHeuristic(const AIPlayerState& player) const;
  static int32_t GetEndGamePoints(const AIPlayerState& player);

  struct RankingKey {
    PlayerKey Houses;
    int32_t Player, HowDeep;
    ForumTileType Tile;

    friend bool operator==(const RankingKey&, const RankingKey&) = default;
    friend size_t hash_value(const RankingKey& key) {
      return key.Houses * 0x9E3779B97F4A7C15u ^
             static_cast<size_t>(key.Player << 16 | key.HowDeep << 8 | static_cast<int32_t>(key.Tile));
    }
  };

  const AISearchPosition& search;
  const int32_t worthOfCoin;
  AIHeuristicBoard counts;
  AIHeurisitcValues values;
  /// The present value of the best rival's position, with and without his forum tiles. Only set if the player has to
  /// hold back.
  int32_t BestPlayerHeuristic = -1;
  int32_t BestPlayerHeuristicNoForum = -1;
  AISearchLimits::HoldingBack holdingBack = AISearchLimits::AmongAIPlayers;
  mutable boost::unordered_flat_map<PlayerKey, int32_t> boardValues;
  mutable boost::unordered_flat_map<RankingKey, std::unique_ptr<std::vector<int32_t>>> rankings;
};

}  // namespace game::ai
