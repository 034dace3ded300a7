#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// The Diplomat copies cards in the bank, too.
class LuciusFlaviusSystem : public AutomaticTile<ForumTileType::LuciusFlavius>, public IUndoResult {
public:
  /// None for a player without the tile.
  std::vector<Entity> GetLegalCardsToChooseFromFromBank(int32_t playerId) const;

  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;
  void UndoResult(Entity entity) override;
};

}  // namespace game
