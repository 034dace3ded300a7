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
    /// Colonists may pass but never stand here.
    bool OnlyVirtual = false;
    bool AllowMultipleColonists = false;
    bool AllowPassOverIfColonistPresent = false;
  };
  /// The second end is a city or a trading post.
  Entity CreateLineEntity(const LineKind& kind, Entity start, Entity end);

  std::vector<Entity> GetAllLines() const;
  /// The two places that a line joins.
  std::vector<Entity> GetEnds(Entity line) const;
  /// On a line for both kinds only ships count.
  std::vector<Entity> GetLinesWithColonistsOfPlayer(int32_t playerId) const;
  bool HasLineAnyColonist(Entity line) const;
  /// Whether some line lets a player pass where he has a colonist of the other kind.
  bool MapContainsDynamicLinks() const;
};

}  // namespace game
