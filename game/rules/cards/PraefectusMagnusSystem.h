#pragma once

#include "engine/world/System.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// The title of Praefectus Magnus, which adds to production. The title passes from player to player, against the turn
/// order.
class PraefectusMagnusSystem : public engine::System {
public:
  bool PassPreafectusMagnusTagToTheNextPlayer(Entity requester, bool addResult);  // Misspelt: Praefectus.

  // The holder of the title: his player id, and his place in the turn order. -1 if there is none.
  int32_t GetPlayerIdWithPreafectusMagnusTag() const;
  int32_t GetOrderIdWithPreafectusMagnusTag() const;  // Misspelt: GetOrderIdWithPraefectusMagnusTag.
  /// How many times the title has to be passed until the player gets it.
  int32_t GetDistanceToPreafectusMagnusTagWithGivenOrderId(int32_t playerId,
                                                           int32_t currentOrderIdWithPreafectusMagnus) const;
  bool AddBonusIfNeeded(int32_t playerId, GoodTypeWithQuantity& goodTypeWithQuantity) const;

  // Take the title from its holder, or give it to a player, without an undo record. Only the tutorial calls these
  // functions.
  void ForceRemovePraefectusMagnus();
  void ForceAddPraefectusMagnus(Entity playerEntity);

private:
  Entity holder() const;
};

}  // namespace game
