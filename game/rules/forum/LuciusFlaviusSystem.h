#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// The forum tile Lucius Flavius: the Diplomat may also copy cards in the bank.
class LuciusFlaviusSystem : public AutomaticTile<ForumTileType::LuciusFlavius>, public IUndoResult {
public:
  /// The cards in the bank that the Diplomat may copy; empty for a player without the tile.
  std::vector<Entity> GetLegalCardsToChooseFromFromBank(int32_t playerId) const;

  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;
  void UndoResult(Entity entity) override;
};

}  // namespace game
