#pragma once

#include <vector>

#include "game/rules/model/GameTypes.h"
#include "game/rules/model/GoodType.h"
#include "game/rules/model/ScoringType.h"

namespace game {

/// The points that a player gets from one god: the number of his cards of this god, times something that the god
/// counts.
struct ScoringDataBase {
  int32_t CardsCount = 0;

  virtual ~ScoringDataBase() = default;
  virtual game::ScoringType ScoringType() const = 0;
  /// The number that the god counts for the player.
  virtual int32_t Counted() const = 0;
  virtual int32_t GetScoringMultiplier() const;
  virtual int32_t GetTotalPoints() const { return CardsCount * Counted() * GetScoringMultiplier(); }
};

template <ScoringType God>
struct GodScoringData : ScoringDataBase {
  game::ScoringType ScoringType() const override { return God; }
};

struct VestaScoringData : GodScoringData<ScoringType::Vesta> {
  /// The player's coins, including the value of all his goods.
  int32_t CoinsCount = 0;

  int32_t Counted() const override { return CoinsCount; }
  int32_t GetTotalPoints() const override { return CardsCount * (CoinsCount / 10); }
};

struct JupiterScoringData : GodScoringData<ScoringType::Jupiter> {
  /// The number of cities with a house of the player, except for those that produce brick.
  int32_t CitiesCount = 0;

  int32_t Counted() const override { return CitiesCount; }
};

struct SaturnusScoringData : GodScoringData<ScoringType::Saturnus> {
  /// The number of provinces with a house of the player.
  int32_t ProvinceCount = 0;

  int32_t Counted() const override { return ProvinceCount; }
};

struct MercuriusScoringData : GodScoringData<ScoringType::Mercurius> {
  /// The number of different goods, except salt, that are produced in cities with a house of the player.
  int32_t DifferentGoodTypeCount = 0;

  int32_t Counted() const override { return DifferentGoodTypeCount; }
};

struct MarsScoringData : GodScoringData<ScoringType::Mars> {
  /// The number of the player's colonists on the board.
  int32_t ColonistsCount = 0;

  int32_t Counted() const override { return ColonistsCount; }
};

struct MinervaSingleGoodScoringData : GodScoringData<ScoringType::Minerva> {
  game::GoodType GoodType = game::GoodType::NONE;
  /// The number of cities with a house of the player that produce the good.
  int32_t CitiesCount = 0;

  int32_t GetScoringMultiplier() const override;

  int32_t Counted() const override { return CitiesCount; }
};

/// The points from Minerva, which are the sum of the points for each good. The inherited fields aren't used.
struct MinervaScoringData : GodScoringData<ScoringType::Minerva> {
  std::vector<MinervaSingleGoodScoringData> MinevraScorings;  // Misspelt: MinervaScorings.

  int32_t GetScoringMultiplier() const override;
  int32_t GetTotalPoints() const override;

  int32_t Counted() const override { return 0; }
};

struct VenusScoringData : GodScoringData<ScoringType::Venus> {
  /// The number of provinces with at least two houses of the player. In team play, the houses of both partners count
  /// together.
  int32_t ProvincesCount = 0;
  bool TeamPlay = false;
  int32_t allProvincesCount = 0;

  int32_t GetScoringMultiplier() const override;
  int32_t GetTotalPoints() const override;

  int32_t Counted() const override { return ProvincesCount; }
};

/// The score of one player.
struct PlayerScoringData {
  int32_t PlayerID = 0;
  /// The player's place in the result, from 1.
  int32_t Place = 1;
  game::EndGameReason EndGameReason = game::EndGameReason::Invalid;
  int32_t DistanceToPreafectusMagnusTag = -1;  // Misspelt: DistanceToPraefectusMagnusTag.
  game::VestaScoringData VestaScoringData;
  game::JupiterScoringData JupiterScoringData;
  game::SaturnusScoringData SaturnusScoringData;
  game::MercuriusScoringData MercuriusScoringData;
  game::MarsScoringData MarsScoringData;
  game::MinervaScoringData MinervaScoringData;
  game::VenusScoringData VenusScoringData;
  int32_t ForumTilePoints = 0;
  int32_t TradingPostsPoints = 0;

  bool HasTolvarineCard() const { return EndGameReason != game::EndGameReason::Invalid; }
  int32_t GetTolvarineCardScore() const;
  int32_t GetToalScore() const;  // Misspelt: GetTotalScore.
  /// The score of a god; null for other sources of points.
  const ScoringDataBase* GetScoreOfType(ScoringType scoringType) const;
};

}  // namespace game
