#pragma once

#include <vector>

#include "engine/interface/Element.h"
#include "engine/motion/Ticket.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

class CardView;

/// Cards that are played or bought cross the screen, so that everybody sees them.
class FlyingCards : public engine::Element {
public:
  /// To the middle, where it can be read, and away over the upper edge. From there, the signs of what it is played as
  /// go to its owner's panel: of all its personalities, if it is NoType.
  engine::Ticket Play(Entity card, PersonalityType playedAs, bool isOpponents);
  /// They stand beside each other for a moment, and leave to the side of the players.
  engine::Ticket Buy(const std::vector<Entity>& cards);

private:
  struct Way {
    glm::vec2 From, Stop, To;
    double Stay = 0;
  };
  engine::Ticket fly(CardView& card, const Way& way);
  engine::Routine run(engine::Ref<engine::Node> card, Way way, engine::Ticket end);
  CardView& addCard(Entity card, bool tellsOwner);
  engine::Routine sendSigns(std::vector<PersonalityType> personalities, engine::Ref<engine::Node> place, double delay);
};

FlyingCards& AddFlyingCards(engine::Node& screen);

}  // namespace game
