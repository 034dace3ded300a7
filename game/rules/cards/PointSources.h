#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "game/rules/model/ScoringType.h"

namespace game {

class ReadableGame;
struct PlayerScoringData;
struct ScoringDataBase;

/// All that single sources of points are. Their names and pictures follow from their types.
struct PointSource {
  ScoringType Type;
  int32_t (*PointsOf)(const PlayerScoringData&);
  /// The god's record; null for what is no god.
  const ScoringDataBase* (*GodOf)(const PlayerScoringData&);
  /// Null where it counts as soon as somebody has points from it.
  bool (*IsInGame)(const ReadableGame&);

  // Gods need none of these: their cards and their records tell as much.
  /// What each piece or card that it counts is worth.
  int32_t PointsEach = 0;
  /// The key of its rule.
  std::string_view Description = {};
  /// The key of the sentence that names its owner, where only one player can have it.
  std::string_view Owner = {};
};

/// In the order of the tables of points.
std::span<const PointSource> PointSources();
/// In the order in which a player's points are counted: the gods come first.
std::span<const PointSource> PointSourcesAsCounted();
/// Null for what is none, as the sum of all.
const PointSource* FindPointSource(ScoringType type);

}  // namespace game
