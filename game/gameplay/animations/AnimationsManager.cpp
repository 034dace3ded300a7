#include "game/gameplay/animations/AnimationsManager.h"

#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/board/IColonistsController.h"
#include "game/rules/model/Answers.h"

namespace game {

void AnimationsManager::ActionIntoAnimationCheckout(const ActionInfo& action) {
  if (action.Skipped || action.ComponentDataList.empty() || action.BufferElementDataList.empty()) return;
  const auto& answer = action.ComponentDataList.front();
  if (answer.Type() != engine::ComponentTypes::Of<MoveColonistsA>()) return;
  std::vector<Entity> way;
  for (const auto& step : action.BufferElementDataList.front()) way.push_back(step.As<MoveData>().Place);
  ++currentlyAnimatedCount;
  GetNode().FindAbove<ViewControllersManager>()->ColonistsController().MoveColonistWithAnimation(
      action.PlayerID, answer.As<MoveColonistsA>().ColonistType, way, [this] { --currentlyAnimatedCount; });
}

void AnimationsManager::ActionIntoAnimationCheckout(const ActionInfo& action, bool, const std::vector<ActionInfo>&,
                                                    size_t) {
  ActionIntoAnimationCheckout(action);
}

void AnimationsManager::AbortAllAnimations(int32_t, int32_t) {
  GetNode().FindAbove<ViewControllersManager>()->ColonistsController().Refresh(true);
}

}  // namespace game
