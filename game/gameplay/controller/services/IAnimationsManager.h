#pragma once

#include <vector>

#include "engine/events/Event.h"
#include "game/rules/model/ActionInfo.h"

namespace game {

class ReadableGame;

/// Shows on the board what an action has done. The game waits for its end before the next move of an opponent.
class IAnimationsManager {
public:
  struct StandIn;
  virtual ~IAnimationsManager() = default;

  engine::Event<void()> RequestRefreshAfterAnimationFinished;
  engine::Event<void()> RequestRefreshPlayersPanels;

  virtual void Setup(const ReadableGame& model) = 0;
  virtual bool IsAnimating() const = 0;
  /// An action of the local player.
  virtual void ActionIntoAnimationCheckout(const ActionInfo& action) = 0;
  /// One of an opponent, or of a replay, among all of the same move.
  virtual void ActionIntoAnimationCheckout(const ActionInfo& action, bool isReplay,
                                           const std::vector<ActionInfo>& allActions, size_t currentAction) = 0;
  virtual void AbortAllAnimations() = 0;
  virtual void HideAiMoveWindow() = 0;
  /// The camera may follow animations again.
  virtual void ResetCancelCameraMoveAnimations() = 0;
};

struct IAnimationsManager::StandIn : IAnimationsManager {
  void Setup(const ReadableGame&) override {}
  bool IsAnimating() const override { return false; }
  void ActionIntoAnimationCheckout(const ActionInfo&) override {}
  void ActionIntoAnimationCheckout(const ActionInfo&, bool, const std::vector<ActionInfo>&, size_t) override {}
  void AbortAllAnimations() override {}
  void HideAiMoveWindow() override {}
  void ResetCancelCameraMoveAnimations() override {}
};

}  // namespace game
