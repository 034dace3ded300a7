#pragma once

#include <vector>

#include "engine/events/Event.h"
#include "game/rules/model/ActionInfo.h"

namespace game {

class GameModel;

/// Shows on the board what an action has done. The game waits for its end before the next move of an opponent.
class IAnimationsManager {
public:
  virtual ~IAnimationsManager() = default;

  engine::Event<void()> RequestRefreshAfterAnimationFinished;
  engine::Event<void()> RequestRefreshPlayersPanels;

  virtual void Setup(GameModel& /*model*/) {}
  virtual bool IsAnimating() const { return false; }
  /// An action of the local player.
  virtual void ActionIntoAnimationCheckout(const ActionInfo& /*action*/) {}
  /// One of an opponent, or of a replay, among all of the same move.
  virtual void ActionIntoAnimationCheckout(const ActionInfo& /*action*/, bool /*isReplay*/,
                                           const std::vector<ActionInfo>& /*allActions*/, size_t /*currentAction*/) {}
  virtual void AbortAllAnimations() {}
  virtual void HideAiMoveWindow() {}
  /// The camera may follow animations again.
  virtual void ResetCancelCameraMoveAnimations() {}
};

}  // namespace game
