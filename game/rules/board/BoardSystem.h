#pragma once

#include <unordered_map>
#include <vector>

#include "engine/world/World.h"
#include "game/rules/board/ConnectionMap.h"
#include "game/rules/model/ActionStatus.h"

namespace game {

class ColonistHolderSystem;
class LinesSystem;

/// The board as a graph of places: which place leads to which one, and how far it is. The graph is not saved with the
/// world, so loading a game builds it again.
class BoardSystem : public engine::System {
public:
  const ConnectionMap& Map() const { return map; }
  void SetConnections(ConnectionMap connectionMap) { map = std::move(connectionMap); }
  /// The index of a place in the graph, or -1 if the entity is no place of this board.
  int32_t GetIndex(Entity place) const;
  /// All places with their indices in the graph.
  std::vector<std::pair<Entity, int32_t>> GetAllLinkedEntities() const;

  /// Places every player's first colonists on the starting places, without undo records.
  ActionStatus SetupColonists();

  /// The places that a colonist of the player reaches from `startPlace` in one step.
  std::vector<Entity> GetPossibleMovesList(int32_t playerId, ColonistType colonistType, Entity startPlace) const;
  /// Whether each place of a route leads to the next one, for this player's colonists of the type.
  bool ArePlacesLinked(const std::vector<Entity>& places, ColonistType colonistType, int32_t playerId) const;
  /// The length of a route in steps. Links that only exist for some players (see GetMapWithDynamicLinks) count as 0.
  int32_t GetLinkDistance(const std::vector<Entity>& places) const;
  /// The graph with the additional links of one player: on some maps, a line with one of his ships lets his land
  /// colonists pass, and a line with one of his land colonists lets his ships pass.
  ConnectionMap GetMapWithDynamicLinks(ColonistType linkType, int32_t playerId) const;
  /// Whether each place is closed to further colonists because one is already there. Cities are left out.
  std::unordered_map<Entity, bool> GetOccupationDict() const;

protected:
  void OnCreate() override;

private:
  ConnectionMap map;
  ColonistHolderSystem* colonistHolderSystem = nullptr;
  LinesSystem* linesSystem = nullptr;
};

}  // namespace game
