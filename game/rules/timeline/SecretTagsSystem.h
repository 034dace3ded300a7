#pragma once

#include "engine/world/World.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// Cards and tiles that a player's action brought up stay hidden until they are shown, and then that action is final:
/// nobody looks at a new card and takes his purchase back.
class SecretTagsSystem : public engine::System, public IAfterActionUpdate {
public:
  /// An action that cannot be undone shows every secret.
  void AfterActionUpdate(Entity currentActionEntity) override;
  /// Leaves no record: what was seen stays seen.
  void RevealSecretEntitiesAndMarkLastPotentiallyCantUndoActionAsCantUndo();
  bool AnySectretTagExists() const;
};

}  // namespace game
