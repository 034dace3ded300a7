#pragma once

#include <array>
#include <boost/container/static_vector.hpp>
#include <vector>

#include "game/ai/records/AIResources.h"
#include "game/ai/state/AICardsHelper.h"
#include "game/rules/cards/CardBankSystem.h"

namespace game::ai {

/// The cards on sale and the pile behind them, whose order the AI knows.
class AICardBank {
public:
  static constexpr int32_t maxCardsInBank = CardBankSystem::RevealedCount;

  struct AICardInBank {
    /// The position among all cards of the bank; it never changes.
    int32_t ID;
    /// The place that the rules gave the card.
    int32_t ModelBankID;
    int32_t CardHelperID;
    AICost Cost;
  };

  AICardBank(const ReadableGame& gameModel, const AICardsHelper& aICardsHelper);

  /// Takes over which cards lie open.
  void CopySomeOfElements(const AICardBank& from) {
    showenStack = from.showenStack;
    showPivot = from.showPivot;
  }

  /// Takes bought cards out of the row and closes the gaps.
  void RemoveCardsFromStack(std::span<const int32_t> cardIDs);
  /// Fills the row from the pile.
  void FillStack();
  int32_t GetCardCountLeft() const;
  /// Until the turn ends, the cards that take the place of bought ones lie face down.
  bool WasOpenAtStart(const AICardInBank& card) const;
  /// The place in the row, or -1.
  int32_t GetSlotIndex(const AICardInBank& card) const;
  /// Null for an empty place.
  const AICardInBank* CardAt(int32_t place) const;
  const AICardInBank& operator[](int32_t id) const { return allCards[id]; }
  const std::vector<AICardInBank>& AllCards() const { return allCards; }
  /// What a place adds to the price of its card.
  const AICost& PositionCost(int32_t place) const { return positionCost[place]; }

private:
  AICardInBank read(const ReadableGame& gameModel, const AICardsHelper& cards, Entity entity, int32_t id) const;

  std::vector<AICardInBank> allCards;
  std::array<AICost, maxCardsInBank> positionCost;
  /// For each place the position of its card, or NoCard.
  std::array<int32_t, maxCardsInBank> showenStack;
  int32_t showPivot = maxCardsInBank;
};

}  // namespace game::ai
