#pragma once

#include "engine/scene/Component.h"
#include "game/gameplay/controller/services/IAnimationsManager.h"

namespace game {

/// Shows on the board what players do.
class AnimationsManager : public engine::Component, public IAnimationsManager {
public:
  bool IsAnimating() const override { return currentlyAnimatedCount > 0; }
  void ActionIntoAnimationCheckout(const ActionInfo& action) override;
  void ActionIntoAnimationCheckout(const ActionInfo& action, bool isReplay, const std::vector<ActionInfo>& allActions,
                                   size_t currentAction) override;
  void AbortAllAnimations(int32_t playerCount, int32_t lastHumanLocalPlayerId) override;

private:
  int32_t currentlyAnimatedCount = 0;
};

}  // namespace game
