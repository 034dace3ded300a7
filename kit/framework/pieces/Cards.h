#pragma once

#include "kit/framework/records/Entity_core.h"

namespace game {

/// Names a card. What it says is up to the game.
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

  /// Null for an empty pile. The card stays there.
  const ICardID* GetCardFromDrawPileTop() const;
  /// The top one first, and fewer where there are not so many. They stay there.
  std::vector<const ICardID*> getCardsFromDrawpileTop(int32_t howMany) const;
  /// In all three piles.
  int32_t NumberOfCopiesInDeck(const ICardID& card) const;
};

}  // namespace game
