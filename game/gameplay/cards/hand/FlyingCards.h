#pragma once

#include <optional>
#include <vector>

#include "engine/interface/Element.h"
#include "engine/motion/Ticket.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"

namespace game {

class CardView;

/// Cards that fly across the screen: those that are played or bought, and the card that the player takes out of his
/// hand.
class FlyingCards : public engine::Element {
public:
  /// Animates a played card: it flies to the middle of the screen, the icons of its personalities fly to the panel of
  /// its owner, and it leaves over the upper edge. `playedAs` is the personality that the owner has chosen for it, or
  /// NoType. The returned ticket is settled at the end.
  engine::Ticket Play(Entity card, PersonalityType playedAs, bool isOpponents);
  /// Animates bought cards: they stop side by side for a moment, and leave over the left edge. The returned ticket is
  /// settled at the end.
  engine::Ticket Buy(const std::vector<Entity>& cards);

  // The card that the player is about to play. Play continues from its place.
  /// Adds a copy of this card at the same place, above everything else.
  void Take(const CardView& card);
  bool HasTaken() const { return static_cast<bool>(taken); }
  /// Moves the taken card together with a pointer, whose position is given in pixels.
  void Carry(const glm::vec2& pixel);
  /// Moves the taken card below the options from which the player chooses.
  void LayBelowOptions();
  /// Lets a copy of the partner's card fly from the same place to the edge of the screen where others' cards come from.
  void GiveBack(const CardView& card);
  /// Lets the taken card fly back to `home`, the card in the hand, and removes it there. Without a home, removes it at
  /// once.
  engine::Ticket PutBack(const CardView* home);

private:
  CardView& addCard(Entity card);
  glm::vec2 placeOf(const engine::Node& node) const;
  engine::Routine sendIcons(engine::Ref<CardView> card, PersonalityType playedAs);

  engine::Ref<CardView> taken;
  /// The distance from the pointer to the card while it is carried.
  std::optional<glm::vec2> grip;
  /// The owner of the card that was played last. The icons only fly for his first card in a row.
  int32_t lastPlayer = -1;
};

FlyingCards& AddFlyingCards(engine::Node& screen);

}  // namespace game
