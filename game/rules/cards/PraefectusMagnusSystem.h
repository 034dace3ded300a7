#pragma once

#include "engine/world/System.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The title that passes from player to player and adds to production.
class PraefectusMagnusSystem : public engine::System {
public:
  bool PassPreafectusMagnusTagToTheNextPlayer(Entity requester, bool addResult);
  int32_t GetPlayerIdWithPreafectusMagnusTag() const;
  int32_t GetDistanceToPreafectusMagnusTagWithGivenOrderId(int32_t playerId,
                                                           int32_t currentOrderIdWithPreafectusMagnus) const;
  bool AddBonusIfNeeded(int32_t playerId, GoodTypeWithQuantity& goodTypeWithQuantity);
};

}  // namespace game
