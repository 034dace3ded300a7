#pragma once

#include <array>
#include <cstdint>

#include "game/ai/records/AIConst.h"

namespace game::ai {

class AICardsHelper;
class AIPlayerState;

/// What a player's cards make each thing on the board worth, in victory points.
struct EndGamePointsCounter {
  EndGamePointsCounter() = default;
  EndGamePointsCounter(const AIPlayerState& player, const AICardsHelper& cards);

  /// For each house outside brick cities, each province with a house, each kind of good, each colonist on the board.
  int32_t Jupiter = 0;
  int32_t Saturnus = 0;
  int32_t Mercurius = 0;
  int32_t Mars = 0;
  /// For each house in a city of the good. Salt counts as the best of the others.
  std::array<int32_t, AIConst::ResourcesTypesCount> Minerva{};
};

}  // namespace game::ai
