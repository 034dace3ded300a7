#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/cards/ScoringData.h"
#include "game/rules/model/Entity.h"

namespace game {

/// Computes the present score of all players.
class ScoringSystem : public engine::System {
public:
  /// The scores of all players, the best first. The result is cached until the game changes.
  const std::vector<PlayerScoringData>& GetScoring() const;
  /// The score of one player; null if there is no such player.
  const PlayerScoringData* GetScoring(int32_t playerId) const;
  void MakeCachedScoringDirty() { cachedScoring.clear(); }

  std::vector<PlayerScoringData> generateScoringForAllPlayers() const;

private:
  PlayerScoringData generateScoring(int32_t playerId) const;
  int32_t countOf(const std::vector<Entity>& cards, ScoringType god) const;
  int32_t wealthOf(int32_t playerId) const;
  MinervaScoringData getScoringForMinerva(int32_t playerId, const std::vector<Entity>& cards) const;
  VenusScoringData getScoringForVenus(int32_t playerId, const std::vector<Entity>& cards) const;

  mutable std::vector<PlayerScoringData> cachedScoring;
};

}  // namespace game
