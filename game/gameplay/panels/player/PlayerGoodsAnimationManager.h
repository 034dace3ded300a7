#pragma once

#include <functional>

#include "engine/interface/Element.h"
#include "game/rules/model/Enumerations.h"

namespace game {

/// Goods fly from the board into the player's storehouse.
class PlayerGoodsAnimationManager : public engine::Element {
public:
  /// The slots of the storehouse.
  engine::Ref<engine::Node> Target;

  /// Seconds, and how much larger the good begins.
  void Add(GoodType good, const glm::vec3& startWorldPosition, double time, float startScale,
           std::function<void()> afterAnimation);
  bool IsAnimating() const { return flying > 0; }

private:
  int32_t flying = 0;
};

}  // namespace game
