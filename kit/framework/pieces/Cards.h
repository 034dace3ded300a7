#pragma once

#include "kit/framework/records/Entity_core.h"

namespace game {

/// Identifies a card. Each game derives its own class.
class ICardID : public ModelRecord {
public:
  virtual bool Equals(const ICardID& cardID) const { return *this == cardID; }
};

using CardList = std::vector<Owned<ICardID>>;

/// Cards in three piles. The last card of each is its top.
class Deck_core : public RecordOf<Deck_core, EntityRecord> {
public:
  CardList CardsOnDrawPile;
  CardList CardsRevealed;
  CardList CardsOnDiscard;
  using Contents = FieldsOf<&Deck_core::CardsOnDrawPile, &Deck_core::CardsRevealed, &Deck_core::CardsOnDiscard>;

  /// The top card of the draw pile, which stays there. Null if the pile is empty.
  const ICardID* GetCardFromDrawPileTop() const;
  /// The top cards of the draw pile, from the top down. The cards stay there. If the pile has fewer than `howMany`
  /// cards, all of them are returned.
  std::vector<const ICardID*> getCardsFromDrawpileTop(int32_t howMany) const;
  /// How many cards in the three piles together are equal to `card`.
  int32_t NumberOfCopiesInDeck(const ICardID& card) const;
};

}  // namespace game
