#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/rules/cards/ScoringData.h"

namespace game {

/// The score of every player, god by god, as it stands now.
class ScoringSystem : public engine::System {
public:
  /// All players, the best first. Views ask often between two moves: the answer is kept until the game changes.
  const std::vector<PlayerScoringData>& GetScoring();
  /// Null for a player who is not there.
  const PlayerScoringData* GetScoring(int32_t playerId);
  void MakeCachedScoringDirty() { cachedScoring.clear(); }

  std::vector<PlayerScoringData> generateScoringForAllPlayers() const;

private:
  PlayerScoringData generateScoring(int32_t playerId) const;
  int32_t cardsOf(int32_t playerId, ScoringType god) const;
  int32_t wealthOf(int32_t playerId) const;
  MinervaScoringData getScoringForMinerva(int32_t playerId) const;
  VenusScoringData getScoringForVenus(int32_t playerId) const;

  std::vector<PlayerScoringData> cachedScoring;
};

}  // namespace game
