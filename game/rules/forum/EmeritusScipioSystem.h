#pragma once

#include "game/rules/forum/AutomaticTile.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// A Senator may act as a Consul, a Praetor as a Proconsul.
class EmeritusScipioSystem : public AutomaticTile<ForumTileType::EmeritusScipio>, public IUndoResult {
public:
  void UndoResult(Entity entity) override;
};

}  // namespace game
