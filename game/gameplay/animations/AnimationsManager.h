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

/// Plays the animations of players' actions. IsAnimating is true until all animations have ended or were aborted.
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

  // Functions for the code that animates one kind of action, such as the functions in BoardShows.h.
  const ReadableGame& Model() const { return *model; }
  ViewControllersManager& Windows() const;
  /// Keeps IsAnimating true until the ticket is settled. The next move of an opponent waits until IsAnimating is false.
  void WaitFor(engine::Ticket end);
  /// Returns a function that has to be called at the end of an animation. IsAnimating stays true until then.
  std::function<void()> Completion();
  /// Starts an animation that consists of several steps. IsAnimating stays true until its end.
  void Play(engine::Routine steps);
  /// Moves the camera to these places, unless the user has switched that off, or has moved the board himself during an
  /// animation. Returns the seconds until the camera has arrived.
  double Travel(const std::vector<glm::vec3>& places);
  /// Moves the camera to these places as Travel does, and calls `task` when the camera has arrived.
  void PlayAt(const std::vector<glm::vec3>& places, std::function<void()> task);

protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;

private:
  void show(const ActionInfo& action, bool isReplay, PersonalityType playedAs);
  static engine::Routine playToEnd(engine::Routine steps, std::function<void()> finished);
  engine::Routine travelAndExecute(std::vector<glm::vec3> places, std::function<void()> task);

  const ReadableGame* model = nullptr;
  std::vector<engine::Ticket> running;
  /// The time of the scene's clock, in seconds, at which all animations are aborted that are still running, because
  /// they must have got stuck.
  double animationResetTime = 0;
  /// Whether animations were aborted, so that views may be out of date. All views are refreshed in the next frame.
  bool wasAborted = false;
  /// Whether the player has moved the board himself during an animation. The camera then no longer moves to the places
  /// of actions.
  bool cancelCameraMoveAnimations = false;
};

}  // namespace game
