#pragma once

#include <vector>

#include "game/rules/cards/ScoringData.h"

namespace game {

/// One thing that gives a player points now.
struct ScoreLine {
  ScoringType Source = ScoringType::NoType;
  /// Of a card of Minerva.
  game::GoodType GoodType = game::GoodType::NONE;
  /// How the points come about; empty for what simply is worth them.
  int32_t Cards = 0;
  int32_t Counted = 0;
  int32_t Multiplier = 0;
  int32_t Points = 0;

  bool IsSameAs(const ScoreLine& other) const { return Source == other.Source && GoodType == other.GoodType; }
};

/// Every god for whom he has cards, Minerva by goods; then what else there is.
std::vector<ScoreLine> LinesOf(const PlayerScoringData& scoring);

}  // namespace game
