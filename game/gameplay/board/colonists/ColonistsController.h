#pragma once

#include <list>

#include "engine/motion/Motion.h"
#include "game/gameplay/board/colonists/ColonistBase.h"
#include "game/gameplay/controller/board/IColonistsController.h"

namespace game {

class BoardCanvas;

/// Animates the moves of colonists over the board. Colonists that don't move are shown by the views of their lines and
/// cities.
class ColonistsController : public engine::Component, public IColonistsController {
public:
  engine::Ref<BoardCanvas> Canvas;

  void Refresh(bool hardRefresh) override;
  void MoveColonistWithAnimation(int32_t playerId, ColonistType type, const std::vector<Entity>& way, double delay,
                                 std::function<void()> afterAnimation) override;

private:
  struct Flight {
    int32_t Player;
    Entity Target;
    engine::Ref<engine::Node> Place;
    std::function<void()> AfterAnimation;
  };

  void land(std::list<Flight>::iterator flight);

  std::list<Flight> flights;
};

}  // namespace game
