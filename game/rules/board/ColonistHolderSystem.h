#pragma once

#include "engine/world/World.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/ColonistType.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// Counts the colonists of every player on every place, on land and at sea. The player id -1 stands for all players.
class ColonistHolderSystem : public engine::System, public IUndoResult {
public:
  /// Gives a new place its holders, with nobody in them.
  void SetupColonistsHolder(Entity place, ColonistType colonistType);

  /// 0 where the place has no such holder, and for any type but land or sea.
  int32_t GetColonistsCount(Entity place, ColonistType colonistType, int32_t playerId) const;
  int32_t GetColonistsCount(Entity place) const;
  /// The first player with a colonist of the type here, or -1.
  int32_t PlayerIdWihColonist(Entity place, ColonistType colonistType) const;
  bool HasHolderOfType(Entity place, ColonistType colonistType) const;

  ActionStatus ChangeColonistsCount(Entity requester, int32_t playerId, ColonistType colonistType, int32_t change,
                                    Entity place, bool addResult);
  void UndoResult(Entity entity) override;
};

}  // namespace game
