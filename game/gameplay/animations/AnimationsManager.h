#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/motion/Ticket.h"
#include "engine/scene/Component.h"
#include "game/gameplay/controller/services/IAnimationsManager.h"
#include "game/rules/model/CardTypes.h"

namespace game {

class ViewControllersManager;

/// Plays the animations for players' actions, and knows when all of them have ended. Each animation has a ticket, which
/// is settled exactly once: at its end, when it is aborted, or when its completion function is destroyed without having
/// been called.
class AnimationsManager : public engine::Component, public IAnimationsManager {
public:
  void Setup(const ReadableGame& game) override { model = &game; }
  bool IsAnimating() const override;
  void ActionIntoAnimationCheckout(const ActionInfo& action) override;
  void ActionIntoAnimationCheckout(const ActionInfo& action, bool isReplay, const std::vector<ActionInfo>& allActions,
                                   size_t currentAction) override;
  void AbortAllAnimations() override;
  void HideAiMoveWindow() override;
  void ResetCancelCameraMoveAnimations() override { cancelCameraMoveAnimations = false; }

  // Used by the functions that show actions.
  const ReadableGame& Model() const { return *model; }
  ViewControllersManager& Windows() const;
  /// Keeps IsAnimating true until the ticket is settled. The next move of an opponent waits for that.
  void WaitFor(engine::Ticket end);
  /// Returns a completion function for an animation that starts now. IsAnimating stays true until it is called.
  std::function<void()> Completion();
  /// Starts an animation that consists of several steps. IsAnimating stays true until its end.
  void Play(engine::Routine steps);
  /// Moves the camera to these places, unless the settings or the player's own movements forbid it. A routine can wait
  /// for the result.
  engine::Wait Travel(const std::vector<glm::vec3>& places);
  /// Moves the camera to these places as Travel does, and then calls `task`.
  void PlayAt(const std::vector<glm::vec3>& places, std::function<void()> task);

protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;

private:
  void show(const ActionInfo& action, bool isReplay, PersonalityType playedAs);
  static engine::Routine playToEnd(engine::Routine steps, std::function<void()> finished);
  void returnCamera();
  engine::Routine travelAndExecute(std::vector<glm::vec3> places, std::function<void()> task);

  const ReadableGame* model = nullptr;
  std::vector<engine::Ticket> running;
  /// The time at which animations that are still running are aborted, because something must have gone wrong.
  double animationResetTime = 0;
  /// Whether animations were aborted, so that views may be out of date. They are refreshed in the next frame, after the
  /// action that caused it.
  bool wasAborted = false;
  /// Whether the player has moved the board himself during an animation. The camera then no longer follows the actions.
  bool cancelCameraMoveAnimations = false;
};

}  // namespace game
