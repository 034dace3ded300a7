#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// A Senator may act as a Consul, a Praetor as a Proconsul, and a fish more buys a card of the fish market at its own
/// price.
class EmeritusScipioSystem : public AutomaticTile<ForumTileType::EmeritusScipio>, public IUndoResult {
public:
  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;
  void UndoResult(Entity entity) override;

private:
  void offerChangesOfFishMarketPurchases(Entity action);
};

}  // namespace game
