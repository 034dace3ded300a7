#pragma once

#include <vector>

#include "engine/events/Event.h"
#include "game/rules/model/ActionInfo.h"

namespace game {

class ReadableGame;

/// Starts the animations of players' actions. The controller only makes the next move of an opponent when all
/// animations have ended, or while the player has to decide something himself.
class IAnimationsManager {
public:
  struct StandIn;
  virtual ~IAnimationsManager() = default;

  engine::Event<void()> RequestRefreshAfterAnimationFinished;
  engine::Event<void()> RequestRefreshPlayersPanels;

  virtual void Setup(const ReadableGame& model) = 0;
  virtual bool IsAnimating() const = 0;
  /// Animates an action of the local player. Call it after the game has changed.
  virtual void ActionIntoAnimationCheckout(const ActionInfo& action) = 0;
  /// Animates an action of an opponent or of a replay. `allActions` is the whole move, and `currentAction` the index of
  /// this action in it.
  virtual void ActionIntoAnimationCheckout(const ActionInfo& action, bool isReplay,
                                           const std::vector<ActionInfo>& allActions, size_t currentAction) = 0;
  virtual void AbortAllAnimations() = 0;
  virtual void HideAiMoveWindow() = 0;
  /// Lets the camera follow animations again. It stops following them when the player moves the board during an
  /// animation.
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
