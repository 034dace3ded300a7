/*
 * Plays through the card offer by changing indexes, without moving any cards. Open cards get their
 * slot as ID and the cards of the pile get the IDs after them, so allCards stays fixed during the
 * search. RemoveCardsFromStack empties slots, and FillStack refills them by moving showPivot along
 * the pile.
 */
#include "game/ai/state/AICardBank.h"

#include <algorithm>

#include "game/ai/records/AIConst.h"
#include "game/ai/records/EnumsAI.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/model/State.h"

namespace game::ai {

AICardBank::AICardBank(const ReadableGame& gameModel, const AICardsHelper& aICardsHelper) {
  const auto& bank = gameModel.GetSystem<CardBankSystem>();
  showenStack.fill(AIConst::NoCard);
  // Reserves an entry for each slot, even an empty one, so that the first card of the pile gets
  // the ID maxCardsInBank, where showPivot starts.
  allCards.resize(maxCardsInBank);
  for (const Entity card : bank.GetAllCardsFromBank(false)) {
    const int32_t place = gameModel.GetComponentData<CardInBank>(card).Index;
    if (place < 0 || place >= maxCardsInBank) continue;
    allCards[place] = read(gameModel, aICardsHelper, card, place);
    showenStack[place] = place;
  }
  for (int32_t place = 0; place < maxCardsInBank; ++place) {
    positionCost[place] = EnumsAI::GetCost(bank.GetSlotCost(place, -1));
  }
  for (const CardInBankData& card : bank.GetAllCardsFromPileSorted(true)) {
    allCards.push_back(read(gameModel, aICardsHelper, card.CardEntity, static_cast<int32_t>(allCards.size())));
  }
}

AICardBank::AICardInBank AICardBank::read(const ReadableGame& gameModel, const AICardsHelper& cards, Entity entity,
                                          int32_t id) const {
  return {id, gameModel.GetComponentData<CardInBank>(entity).Index, cards.getId(entity),
          EnumsAI::GetCost(gameModel.GetSystem<CardBankSystem>().GetCardCost(entity))};
}

void AICardBank::RemoveCardsFromStack(std::span<const int32_t> cardIDs) {
  for (int32_t& place : showenStack) {
    if (std::ranges::find(cardIDs, place) != cardIDs.end()) place = AIConst::NoCard;
  }
  // IDs grow in the order of the pile, so sorting keeps older cards ahead of newer ones. With
  // three slots {0, 1, 2}, buying 1 and refilling gives {0, 2, 3}.
  std::ranges::sort(showenStack);
}

void AICardBank::FillStack() {
  for (int32_t& place : showenStack) {
    // Once the pile has run out, showPivot stops and the slot stays empty.
    if (place == AIConst::NoCard && showPivot < static_cast<int32_t>(allCards.size())) place = showPivot++;
  }
  std::ranges::sort(showenStack);
}

int32_t AICardBank::GetCardCountLeft() const {
  return maxCardsInBank - static_cast<int32_t>(std::ranges::count(showenStack, AIConst::NoCard));
}

int32_t AICardBank::GetSlotIndex(const AICardInBank& card) const {
  const auto place = std::ranges::find(showenStack, card.ID);
  return place == showenStack.end() ? -1 : static_cast<int32_t>(place - showenStack.begin());
}

const AICardBank::AICardInBank* AICardBank::CardAt(int32_t place) const {
  return showenStack[place] == AIConst::NoCard ? nullptr : &allCards[showenStack[place]];
}

bool AICardBank::WasOpenAtStart(const AICardInBank& card) const {
  return card.ID < maxCardsInBank;
}

}  // namespace game::ai
