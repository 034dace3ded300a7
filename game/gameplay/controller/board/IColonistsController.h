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

  /// Puts the pieces where the colonists are in the game. With `hardRefresh`, also ends running animations.
  virtual void Refresh(bool hardRefresh) = 0;
  /// Animates a move that the game has already made. `way` contains all places of the move, from the first to the last
  /// one. A piece that is still moving starts from where it is. Any other piece stays at the first place for `delay`
  /// seconds.
  virtual void MoveColonistWithAnimation(int32_t playerId, ColonistType type, const std::vector<Entity>& way,
                                         double delay, std::function<void()> afterAnimation) = 0;
};

struct IColonistsController::StandIn : IColonistsController {
  void Refresh(bool) override {}
  void MoveColonistWithAnimation(int32_t, ColonistType, const std::vector<Entity>&, double,
                                 std::function<void()> afterAnimation) override {
    afterAnimation();
  }
};

}  // namespace game
