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

/// Shows on the screen what players do, and tells when that is over.
///
/// Each animation holds a ticket from its start on. However it ends, the ticket is settled exactly once: by its end, by
/// an abort, or because nobody is left who could end it.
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

  // For the animations.
  const ReadableGame& Model() const { return *model; }
  ViewControllersManager& Windows() const;
  /// The next move of an opponent waits for it.
  void WaitFor(engine::Ticket end);
  /// The same for what calls back at its end.
  std::function<void()> Completion();
  /// The same for an animation of several steps.
  void Play(engine::Routine steps);
  /// Leads the player's eyes to these places before the rest of a routine, if he wants to follow.
  engine::Wait Travel(const std::vector<glm::vec3>& places);
  /// Shows something there.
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
  /// When something must have gone wrong.
  double animationResetTime = 0;
  /// Views may show what is no longer so. They hear of it when the move that caused this is through.
  bool wasAborted = false;
  /// The player has moved the board himself.
  bool cancelCameraMoveAnimations = false;
};

}  // namespace game
