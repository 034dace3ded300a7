#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// The forum tile Servius Marcellus: one more trade after the other trades.
class ServiusMarcellusSystem : public AutomaticTile<ForumTileType::ServiusMarcellus>, public IUndoResult {
public:
  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;
  void UndoResult(Entity entity) override;

private:
  void addTrade(Entity currentAction, int32_t ownerId);
  void keepDirection(Entity currentAction);
};

}  // namespace game
