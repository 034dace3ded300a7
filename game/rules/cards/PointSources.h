#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "game/rules/model/ScoringType.h"

namespace game {

class ReadableGame;
struct PlayerScoringData;
struct ScoringDataBase;

/// The properties of a source of points. Its name and picture follow from its type.
struct PointSource {
  ScoringType Type;
  int32_t (*PointsOf)(const PlayerScoringData&);
  /// Returns the god's part of a player's score; null for sources that aren't gods.
  const ScoringDataBase* (*GodOf)(const PlayerScoringData&);
  /// Whether the source exists in a game. Without this function, the source is shown as soon as a player has points
  /// from it.
  bool (*IsInGame)(const ReadableGame&);

  // The following fields are only for sources that aren't gods.
  /// Points for each counted piece or card.
  int32_t PointsEach = 0;
  /// The key of the text that explains the rule.
  std::string_view Description = {};
  /// The key of the sentence that names the owner of the points, if only one player can have them.
  std::string_view Owner = {};
};

/// All sources, in the order of the scoring tables.
std::span<const PointSource> PointSources();
/// All sources, in the order in which points are counted: gods first.
std::span<const PointSource> PointSourcesAsCounted();
/// Finds a source by its type. Returns null for types that aren't a source, such as Summary.
const PointSource* FindPointSource(ScoringType type);

}  // namespace game
