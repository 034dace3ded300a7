#pragma once

#include "engine/world/System.h"
#include "game/rules/model/ActionInfo.h"

namespace game {

class CustomIDSystem;

/// Carries moves that were recorded in another copy of the game over to this one.
class EntityRemapperSystem : public engine::System {
public:
  /// The move with every entity replaced by the one of this world with the same custom id; null where there is none.
  /// A move without a map comes back unchanged.
  MoveInfo GetCorrectedMoveInfo(const MoveInfo& moveInfo) const;

protected:
  void OnCreate() override;

private:
  CustomIDSystem* customIDSystem = nullptr;
};

}  // namespace game
