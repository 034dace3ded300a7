#pragma once

#include "engine/world/World.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// Hides the cards and forum tiles that a player's action has uncovered. Once they are revealed, that action can't be
/// undone, so that players can't look at a new card and then undo their purchase.
class SecretTagsSystem : public engine::System, public IAfterActionUpdate {
public:
  /// Reveals all secret cards and tiles after an action that can't be undone.
  void AfterActionUpdate(Entity currentActionEntity) override;
  /// Reveals all secret cards and tiles, and makes the action that uncovered them final. Leaves no undo record, so they
  /// stay revealed.
  void RevealSecretEntitiesAndMarkLastPotentiallyCantUndoActionAsCantUndo();
  bool AnySectretTagExists() const;  // Misspelt: AnySecretTagExists.
};

}  // namespace game
