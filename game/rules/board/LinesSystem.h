#pragma once

#include <vector>

#include "engine/world/World.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The land routes and sea lanes of the board.
class LinesSystem : public engine::System {
public:
  struct LineKind {
    game::ColonistType ColonistType;
    /// Whether colonists may only pass here, and never stay.
    bool OnlyVirtual = false;
    bool AllowMultipleColonists = false;
    bool AllowPassOverIfColonistPresent = false;
  };
  /// Creates a line between two places. `end` is a city or a trading post.
  Entity CreateLineEntity(const LineKind& kind, Entity start, Entity end);

  std::vector<Entity> GetAllLines() const;
  /// The two places that a line joins.
  std::vector<Entity> GetEnds(Entity line) const;
  /// The lines on which the player has colonists. On a line that is open to land colonists and ships, only his ships
  /// count.
  std::vector<Entity> GetLinesWithColonistsOfPlayer(int32_t playerId) const;
  bool HasLineAnyColonist(Entity line) const;
  /// Whether the map has lines that a player's land colonists may pass only if one of his ships is there, or his ships
  /// only if one of his land colonists is there.
  bool MapContainsDynamicLinks() const;
};

}  // namespace game
