#pragma once

#include "game/rules/forum/AutomaticTile.h"

namespace game {

/// The forum tile Emeritus Scipio: a Senator may be played as a Consul, and a Praetor as a Proconsul. In the fish
/// market, one more fish removes the cost of the slot from a bought card.
class EmeritusScipioSystem : public AutomaticTile<ForumTileType::EmeritusScipio>, public IUndoResult {
public:
  void AfterActionUpdate(Entity currentAction, int32_t ownerId) override;
  void UndoResult(Entity entity) override;

private:
  void offerChangesOfFishMarketPurchases(Entity action);
};

}  // namespace game
