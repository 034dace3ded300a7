#pragma once

#include <vector>

#include "engine/interface/Element.h"
#include "engine/motion/Ticket.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"

namespace game {

class CardView;

/// Cards that are played or bought cross the screen, so that everybody sees them.
class FlyingCards : public engine::Element {
public:
  /// An opponent's one stops in the middle, where it can be read. Then it goes to the picture of the last card in its
  /// owner's panel.
  engine::Ticket Play(Entity card, PersonalityType playedAs, bool isOpponents);
  /// They stand beside each other for a moment, and leave to the side of the players.
  engine::Ticket Buy(const std::vector<Entity>& cards);

private:
  struct Way {
    glm::vec2 From, Stop, To;
    double Stay = 0;
    /// Where it gets small, instead of leaving the screen.
    engine::Ref<engine::Node> Pile;
  };
  engine::Ticket fly(CardView& card, const Way& way);
  engine::Routine run(engine::Ref<engine::Node> card, Way way, engine::Ticket end);
  CardView& addCard(Entity card, bool tellsOwner);
};

FlyingCards& AddFlyingCards(engine::Node& screen);

}  // namespace game
