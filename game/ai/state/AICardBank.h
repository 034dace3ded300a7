#pragma once

#include <array>
#include <boost/container/static_vector.hpp>
#include <vector>

#include "game/ai/records/AIResources.h"
#include "game/ai/state/AICardsHelper.h"
#include "game/rules/cards/CardBankSystem.h"

namespace game::ai {

/// The cards on offer and the draw pile. The AI knows the order of the pile.
class AICardBank {
public:
  static constexpr int32_t maxCardsInBank = CardBankSystem::RevealedCount;

  struct AICardInBank {
    /// The index of the card in AllCards(), which never changes.
    int32_t ID;
    /// The index that the rules use for the card.
    int32_t ModelBankID;
    int32_t CardHelperID;
    AICost Cost;
  };

  AICardBank(const ReadableGame& gameModel, const AICardsHelper& aICardsHelper);

  /// Copies which cards are on offer.
  void CopySomeOfElements(const AICardBank& from) {
    showenStack = from.showenStack;
    showPivot = from.showPivot;
  }

  /// Removes bought cards from the offer and closes the gaps.
  void RemoveCardsFromStack(std::span<const int32_t> cardIDs);
  /// Fills empty slots from the draw pile.
  void FillStack();
  int32_t GetCardCountLeft() const;
  /// Whether the card was on offer when the search began. Cards that come up later are still face down for the player.
  bool WasOpenAtStart(const AICardInBank& card) const;
  /// The slot of the card, or -1 if it isn't on offer.
  int32_t GetSlotIndex(const AICardInBank& card) const;
  /// The card in a slot. Null if the slot is empty.
  const AICardInBank* CardAt(int32_t place) const;
  const AICardInBank& operator[](int32_t id) const { return allCards[id]; }
  const std::vector<AICardInBank>& AllCards() const { return allCards; }
  /// The surcharge of a slot.
  const AICost& PositionCost(int32_t place) const { return positionCost[place]; }

private:
  AICardInBank read(const ReadableGame& gameModel, const AICardsHelper& cards, Entity entity, int32_t id) const;

  std::vector<AICardInBank> allCards;
  std::array<AICost, maxCardsInBank> positionCost;
  /// The index in allCards of the card in each slot; NoCard for an empty slot.
  std::array<int32_t, maxCardsInBank> showenStack;
  int32_t showPivot = maxCardsInBank;
};

}  // namespace game::ai
