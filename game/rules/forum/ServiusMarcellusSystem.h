#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// One more trade.
class ServiusMarcellusSystem : public AutomaticTile<ForumTileType::ServiusMarcellus>, public IUndoResult {
public:
  void UndoResult(Entity entity) override;
};

}  // namespace game
