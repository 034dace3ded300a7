#pragma once

#include <functional>
#include <vector>

#include "game/rules/model/Entity.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// The colonists' pieces on the board.
class IColonistsController {
public:
  virtual ~IColonistsController() = default;

  virtual void Setup() {}
  /// A hard refresh also ends their flights.
  virtual void Refresh(bool /*hardRefresh*/) {}
  /// Shows a move that the rules have made already: from the first of these places along the others to the last one.
  /// Who is still on his way goes on from there.
  virtual void MoveColonistWithAnimation(int32_t /*playerId*/, ColonistType /*type*/,
                                         const std::vector<Entity>& /*way*/, std::function<void()> afterAnimation) {
    afterAnimation();
  }
};

}  // namespace game
