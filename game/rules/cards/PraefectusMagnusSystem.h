#pragma once

#include "engine/world/System.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The title that passes from player to player, against the turn order, and adds to production.
class PraefectusMagnusSystem : public engine::System {
public:
  bool PassPreafectusMagnusTagToTheNextPlayer(Entity requester, bool addResult);

  // -1 while nobody holds the title.
  int32_t GetPlayerIdWithPreafectusMagnusTag() const;
  int32_t GetOrderIdWithPreafectusMagnusTag() const;
  /// How many times the title must be passed to reach the player.
  int32_t GetDistanceToPreafectusMagnusTagWithGivenOrderId(int32_t playerId,
                                                           int32_t currentOrderIdWithPreafectusMagnus) const;
  bool AddBonusIfNeeded(int32_t playerId, GoodTypeWithQuantity& goodTypeWithQuantity) const;

  // For scripted games: without an undo record.
  void ForceRemovePraefectusMagnus();
  void ForceAddPraefectusMagnus(Entity playerEntity);

private:
  Entity holder() const;
};

}  // namespace game
