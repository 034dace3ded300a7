#pragma once

#include <vector>

#include "engine/interface/Element.h"
#include "engine/motion/Ticket.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"

namespace game {

class CardView;

/// Animations of cards that are played or bought: they fly across the screen, so that everybody notices them.
class FlyingCards : public engine::Element {
public:
  /// Animates a played card, which flies to the picture of the last played card in its owner's panel. An opponent's
  /// card stops in the middle of the screen, so that it can be read. The returned ticket is settled at the end.
  engine::Ticket Play(Entity card, PersonalityType playedAs, bool isOpponents);
  /// Animates bought cards: they stop side by side for a moment, and leave towards the players' panels. The returned
  /// ticket is settled at the end.
  engine::Ticket Buy(const std::vector<Entity>& cards);

private:
  struct Way {
    glm::vec2 From, Stop, To;
    double Stay = 0;
    /// The node where the card ends, smaller than before. Null if the card leaves the screen.
    engine::Ref<engine::Node> Pile;
  };
  engine::Ticket fly(CardView& card, const Way& way);
  engine::Routine run(engine::Ref<engine::Node> card, Way way, engine::Ticket end);
  CardView& addCard(Entity card, bool tellsOwner);
};

FlyingCards& AddFlyingCards(engine::Node& screen);

}  // namespace game
