#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/rules/model/Interfaces.h"

namespace game {

enum class ScoringType : int32_t;

/// The cards on sale and the pile behind them, as one row whose first seven cards are open. A bought card leaves a gap
/// until the row moves up. New cards from the pile stay secret until the purchase can no longer be undone.
class CardBankSystem : public engine::System, public IUndoResult {
public:
  static constexpr int32_t RevealedCount = 7;

  void CreateAndSetupCardsInBank(const RulesDataContainer& rulesDataContainer);
  /// The god of the Diplomats in a deck. Decks are numbered from 0.
  static ScoringType GodOfDiplomatsIn(size_t deck);

  std::vector<Entity> GetAllCardsFromBank(bool includeCardsWithSecretTag) const;
  /// The open cards, from left to right. `includeCardsWithSecretTag` adds the cards that are still secret, which the
  /// current player can't buy.
  std::vector<CardInBankData> GetAllCardFromBankSorted(bool includeCardsWithSecretTag) const;
  /// The cards of the pile. `includeCardsWithSecretTagInBank` adds the cards that have come up from the pile but are
  /// still secret.
  std::vector<Entity> GetAllCardsFromPile(bool includeCardsWithSecretTagInBank) const;
  std::vector<CardInBankData> GetAllCardsFromPileSorted(bool includeCardsWithSecretTagInBank) const;
  Entity GetCardOnIndex(int32_t index) const;

  std::vector<GoodTypeWithQuantity> GetCardCost(Entity cardEntity) const;
  /// What a slot adds to the price of its card.
  std::vector<GoodTypeWithQuantity> getSlotCost(int32_t slotIndex) const;
  static std::vector<GoodTypeWithQuantity> GetSlotCost(int32_t slotIndex, RuleVariantAlternativeBankCosts costs);
  std::vector<GoodTypeWithQuantity> GetSlotCost(int32_t slotIndex, int32_t playerId) const;
  /// The slot from which the player can't buy, because his partner has just bought there with a Praetor; -1 if there is
  /// none.
  int32_t GetCardIndexBoughtByPreviousTeamMate() const;

  void ShiftCardsInBankIndexes(Entity requester, bool addResult);
  /// Adds an undo record with the old slot of a card. To be called before the card leaves the bank.
  void AddCardInBankIndexChangedResult(Entity requester, Entity cardEntity, int32_t prevIndex);

  void UndoResult(Entity entity) override;

private:
  void createDeck(int32_t deck, const RulesDataContainer& rules, int32_t& nextIndex);
  std::vector<CardInBankData> sorted(const std::vector<Entity>& cards) const;
  int32_t indexOf(Entity card) const;
};

}  // namespace game
