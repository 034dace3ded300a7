#pragma once

#include <vector>

#include "engine/world/System.h"
#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/GoodTypeWithQuantity.h"
#include "game/rules/model/Interfaces.h"

namespace game {

enum class ScoringType : int32_t;

/// The cards on sale and the pile behind them: one row, of which the first seven lie open. A bought card leaves a gap
/// until the row moves up. What comes up from the pile stays secret until the purchase can no longer be taken back.
class CardBankSystem : public engine::System, public IUndoResult {
public:
  static constexpr int32_t RevealedCount = 7;

  void CreateAndSetupCardsInBank(const RulesDataContainer& rulesDataContainer);
  /// Decks begin with 0.
  static ScoringType GodOfDiplomatsIn(size_t deck);

  std::vector<Entity> GetAllCardsFromBank(bool includeCardsWithSecretTag) const;
  /// What the player on turn may buy, from left to right.
  std::vector<CardInBankData> GetAllCardFromBankSorted(bool includeCardsWithSecretTag) const;
  /// With the secret cards, which still count as part of the pile.
  std::vector<Entity> GetAllCardsFromPile(bool includeCardsWithSecretTagInBank) const;
  std::vector<CardInBankData> GetAllCardsFromPileSorted(bool includeCardsWithSecretTagInBank) const;
  Entity GetCardOnIndex(int32_t index) const;

  std::vector<GoodTypeWithQuantity> GetCardCost(Entity cardEntity) const;
  /// What a slot adds to the price of the card in it, by the rules alone and for one player.
  std::vector<GoodTypeWithQuantity> getSlotCost(int32_t slotIndex) const;
  static std::vector<GoodTypeWithQuantity> GetSlotCost(int32_t slotIndex, RuleVariantAlternativeBankCosts costs);
  std::vector<GoodTypeWithQuantity> GetSlotCost(int32_t slotIndex, int32_t playerId) const;
  /// After a Praetor his partner may not buy from the same slot. -1 where nothing is barred.
  int32_t GetCardIndexBoughtByPreviousTeamMate() const;

  void ShiftCardsInBankIndexes(Entity requester, bool addResult);
  /// To be called before the card leaves the bank.
  void AddCardInBankIndexChangedResult(Entity requester, Entity cardEntity, int32_t prevIndex);

  void UndoResult(Entity entity) override;

private:
  void createDeck(int32_t deck, const RulesDataContainer& rules, int32_t& nextIndex);
  std::vector<CardInBankData> sorted(const std::vector<Entity>& cards) const;
  int32_t indexOf(Entity card) const;
};

}  // namespace game
