#pragma once

#include <vector>

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// The Diplomat copies cards in the bank, too.
class LuciusFlaviusSystem : public AutomaticTile<ForumTileType::LuciusFlavius>, public IUndoResult {
public:
  std::vector<Entity> GetLegalCardsToChooseFromFromBank(int32_t playerId) const;

  void UndoResult(Entity entity) override;
};

}  // namespace game
