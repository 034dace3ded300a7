#pragma once

#include <functional>
#include <vector>

#include "game/rules/model/ColonistType.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The colonists' pieces on the board.
class IColonistsController {
public:
  struct StandIn;
  virtual ~IColonistsController() = default;

  /// A hard refresh also ends their flights.
  virtual void Refresh(bool hardRefresh) = 0;
  /// Shows a move that the rules have made already: from the first of these places along the others to the last one.
  /// Who is still on his way goes on from there.
  virtual void MoveColonistWithAnimation(int32_t playerId, ColonistType type, const std::vector<Entity>& way,
                                         std::function<void()> afterAnimation) = 0;
};

struct IColonistsController::StandIn : IColonistsController {
  void Refresh(bool) override {}
  void MoveColonistWithAnimation(int32_t, ColonistType, const std::vector<Entity>&,
                                 std::function<void()> afterAnimation) override {
    afterAnimation();
  }
};

}  // namespace game
