#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/cards/ScoringData.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The score of every player, god by god, as it stands now.
class ScoringSystem : public engine::System {
public:
  /// All players, the best first. Views ask often between two moves: the answer is kept until the game changes.
  const std::vector<PlayerScoringData>& GetScoring() const;
  /// Null for a player who is not there.
  const PlayerScoringData* GetScoring(int32_t playerId) const;
  /// As it would be if he had these cards, too, and had paid for them with goods of that worth.
  PlayerScoringData GetScoringWith(int32_t playerId, const std::vector<Entity>& moreCards, int32_t price) const;
  void MakeCachedScoringDirty() { cachedScoring.clear(); }

  std::vector<PlayerScoringData> generateScoringForAllPlayers() const;

private:
  PlayerScoringData generateScoring(int32_t playerId, const std::vector<Entity>& cards, int32_t wealth) const;
  int32_t countOf(const std::vector<Entity>& cards, ScoringType god) const;
  int32_t wealthOf(int32_t playerId) const;
  MinervaScoringData getScoringForMinerva(int32_t playerId, const std::vector<Entity>& cards) const;
  VenusScoringData getScoringForVenus(int32_t playerId, const std::vector<Entity>& cards) const;

  mutable std::vector<PlayerScoringData> cachedScoring;
};

}  // namespace game
