#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// A good for salt before a Tribune's purchase of a colonist.
class TitusValeriusSystem : public AutomaticTile<ForumTileType::TitusValerius> {
public:
  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;

private:
  bool opensExchange(Entity action, int32_t ownerId) const;
};

}  // namespace game
