#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The action of buying a good that a forum tile offers.
class BuyGoodFromForumTileSystem : public ActionSystem<BuyGoodFromForumTileE, BuyGoodFromForumTileA> {
public:
  Entity CreateBuyGoodFromForumTileSystemExpected(int32_t playerId, GoodType goodType, int32_t maxQuantity,
                                                  int32_t alternativecCostPerGood);
  int32_t GetPrice(Entity purchase, const GoodTypeWithQuantity& good) const;
  /// Whether the player has the coins and the room for at least one good that this action offers.
  bool CanAnythingBeBought(Entity purchase) const;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
};

}  // namespace game
