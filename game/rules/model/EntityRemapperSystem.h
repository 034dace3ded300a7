#pragma once

#include "engine/world/System.h"
#include "game/rules/model/ActionInfo.h"

namespace game {

class CustomIDSystem;

/// Converts moves from another copy of the game, so that they can be made in this one.
class EntityRemapperSystem : public engine::System {
public:
  /// Replaces each entity of the move by this world's entity with the same custom id, or null if there is none. A move
  /// without a table of custom ids (MoveInfo::Map) is returned unchanged.
  MoveInfo GetCorrectedMoveInfo(const MoveInfo& moveInfo) const;

protected:
  void OnCreate() override;

private:
  CustomIDSystem* customIDSystem = nullptr;
};

}  // namespace game
