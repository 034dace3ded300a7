#include "kit/framework/pieces/Cards.h"

#include <ranges>

namespace game {

const ICardID* Deck_core::GetCardFromDrawPileTop() const {
  return CardsOnDrawPile.empty() ? nullptr : CardsOnDrawPile.back().get();
}

std::vector<const ICardID*> Deck_core::getCardsFromDrawpileTop(int32_t howMany) const {
  std::vector<const ICardID*> cards;
  for (const auto& card : CardsOnDrawPile | std::views::reverse | std::views::take(std::max(howMany, 0))) {
    cards.push_back(card.get());
  }
  return cards;
}

int32_t Deck_core::NumberOfCopiesInDeck(const ICardID& card) const {
  std::ptrdiff_t copies = 0;
  for (const auto* pile : {&CardsOnDrawPile, &CardsRevealed, &CardsOnDiscard}) {
    copies += std::ranges::count_if(*pile, [&](const auto& one) { return one->Equals(card); });
  }
  return static_cast<int32_t>(copies);
}

}  // namespace game
