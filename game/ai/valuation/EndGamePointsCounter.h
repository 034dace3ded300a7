#pragma once

#include <array>
#include <cstdint>

#include "game/ai/records/AIConst.h"

namespace game::ai {

class AICardsHelper;
class AIPlayerState;

/// How many victory points a player's cards bring for each thing on the board, by god.
struct EndGamePointsCounter {
  EndGamePointsCounter() = default;
  EndGamePointsCounter(const AIPlayerState& player, const AICardsHelper& cards);

  /// Points for each house outside brick cities (Jupiter), each province with a house (Saturnus), each kind of good
  /// (Mercurius) and each colonist on the board (Mars).
  int32_t Jupiter = 0;
  int32_t Saturnus = 0;
  int32_t Mercurius = 0;
  int32_t Mars = 0;
  /// Points for each house, by the good of its city. Salt counts as the best of the other goods.
  std::array<int32_t, AIConst::ResourcesTypesCount> Minerva{};
};

}  // namespace game::ai
