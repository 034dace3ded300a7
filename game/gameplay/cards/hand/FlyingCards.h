#pragma once

#include <vector>

#include "engine/interface/Element.h"
#include "engine/motion/Ticket.h"
#include "game/rules/model/Entity.h"

namespace game {

/// Cards that are played or bought cross the screen, so that everybody sees them.
class FlyingCards : public engine::Element {
public:
  /// To the middle, where it can be read, and away over the upper edge.
  engine::Ticket Play(Entity card, bool isOpponents);
  /// They stand beside each other for a moment, and leave to the side of the players.
  engine::Ticket Buy(const std::vector<Entity>& cards);

private:
  struct Way {
    glm::vec2 From, Stop, To;
    double Stay = 0;
    bool TellsOwner = false;
  };
  engine::Ticket fly(Entity card, const Way& way);
  engine::Routine run(engine::Ref<engine::Node> card, Way way, engine::Ticket end);
};

FlyingCards& AddFlyingCards(engine::Node& screen);

}  // namespace game
