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

  /// Puts the pieces where the colonists are. With `hardRefresh`, running animations end, too.
  virtual void Refresh(bool hardRefresh) = 0;
  /// Shows a move that was already made, along `way` from its first place to the last. A piece that is still moving
  /// goes on from where it is.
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
