#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// The cards on sale and the pile behind them.
class CardBankSystem : public engine::System, public IUndoResult {
public:
  void CreateAndSetupCardsInBank(const RulesDataContainer& rulesDataContainer);
  std::vector<Entity> GetAllCardsFromBank(bool includeCardsWithSecretTag) const;
  std::vector<Entity> GetAllCardsFromPile(bool includeCardsWithSecretTagInBank) const;
  Entity GetCardOnIndex(int32_t index) const;
  std::vector<GoodTypeWithQuantity> GetCardCost(Entity cardEntity) const;
  std::vector<GoodTypeWithQuantity> GetSlotCost(int32_t slotIndex, int32_t playerId) const;
  int32_t GetCardIndexBoughtByPreviousTeamMate() const;
  void ShiftCardsInBankIndexes(Entity requester, bool addResult);
  void AddCardInBankIndexChangedResult(Entity requester, Entity cardEntity, int32_t prevIndex);

  void UndoResult(Entity entity) override;
};

}  // namespace game
