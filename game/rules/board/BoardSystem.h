#pragma once

#include <unordered_map>
#include <vector>

#include "engine/world/World.h"
#include "game/rules/board/ConnectionMap.h"
#include "game/rules/model/ActionStatus.h"

namespace game {

class ColonistHolderSystem;
class LinesSystem;

/// The board as a graph: which places a colonist reaches from where, and how far it is. The map is not saved with the
/// world; whoever loads a game builds it again.
class BoardSystem : public engine::System {
public:
  const ConnectionMap& Map() const { return map; }
  void SetConnections(ConnectionMap connectionMap) { map = std::move(connectionMap); }
  /// The row of a place, or -1 for anything that is no place of this board.
  int32_t GetIndex(Entity place) const;
  /// Every place with its row.
  std::vector<std::pair<Entity, int32_t>> GetAllLinkedEntities() const;

  /// Puts every player's first colonists on the starting places. They belong to the start and leave no record.
  ActionStatus SetupColonists();

  /// The places one step from here for a colonist that the player has here.
  std::vector<Entity> GetPossibleMovesList(int32_t playerId, ColonistType colonistType, Entity startPlace) const;
  /// Whether each place of a route leads to the next one, for this player's colonists of the type.
  bool ArePlacesLinked(const std::vector<Entity>& places, ColonistType colonistType, int32_t playerId) const;
  /// The length of a route. Steps that exist only for a player add nothing.
  int32_t GetLinkDistance(const std::vector<Entity>& places) const;
  /// The map with what it holds for one player's colonists only: where he has a colonist of the other kind on a line
  /// that allows it, his colonists of this kind pass.
  ConnectionMap GetMapWithDynamicLinks(ColonistType linkType, int32_t playerId) const;
  /// For every place but the cities, whether a colonist keeps others from it.
  std::unordered_map<Entity, bool> GetOccupationDict() const;

protected:
  void OnCreate() override;

private:
  ConnectionMap map;
  ColonistHolderSystem* colonistHolderSystem = nullptr;
  LinesSystem* linesSystem = nullptr;
};

}  // namespace game
