#pragma once

#include "engine/world/World.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// Counts the colonists on each place, by player and type. The player id -1 means all players.
class ColonistHolderSystem : public engine::System, public IUndoResult {
public:
  /// Prepares a new place for colonists of these types.
  void SetupColonistsHolder(Entity place, ColonistType colonistType);

  /// The number of the player's colonists of one type, land or sea. 0 if the place doesn't take this type.
  int32_t GetColonistsCount(Entity place, ColonistType colonistType, int32_t playerId) const;
  int32_t GetColonistsCount(Entity place) const;
  /// The first player who has a colonist of this type here, or -1.
  int32_t PlayerIdWihColonist(Entity place, ColonistType colonistType) const;
  bool HasHolderOfType(Entity place, ColonistType colonistType) const;

  ActionStatus ChangeColonistsCount(Entity requester, int32_t playerId, ColonistType colonistType, int32_t change,
                                    Entity place, bool addResult);
  void UndoResult(Entity entity) override;
};

}  // namespace game
