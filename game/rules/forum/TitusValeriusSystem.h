#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// The forum tile Titus Valerius: exchanging a good for salt before buying a colonist with a Tribune.
class TitusValeriusSystem : public AutomaticTile<ForumTileType::TitusValerius> {
public:
  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;

private:
  bool opensExchange(Entity action, int32_t ownerId) const;
};

}  // namespace game
