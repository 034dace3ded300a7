#pragma once

#include <functional>

#include "engine/interface/Element.h"
#include "game/rules/model/GoodType.h"

namespace engine {
struct Picture;
}

namespace game {

/// Lets goods and coins fly from the board to the panels of players.
class PlayerGoodsAnimationManager : public engine::Element {
public:
  /// Lets a good fly to `target` in `time` seconds. `startScale` is its size at the start, as a multiple of the size at
  /// the end.
  void Add(GoodType good, const glm::vec3& startWorldPosition, const engine::Node& target, double time,
           float startScale, std::function<void()> afterAnimation);
  /// Lets a coin fly to `target` in `time` seconds. All parameters have the same meaning as those of Add.
  void AddCoin(const glm::vec3& startWorldPosition, const engine::Node& target, double time, float startScale,
               std::function<void()> afterAnimation);
  bool IsAnimating() const { return flyingCount > 0; }

private:
  void fly(const engine::Picture* picture, const glm::vec3& startWorldPosition, const engine::Node& target, double time,
           float startScale, std::function<void()> afterAnimation);

  int32_t flyingCount = 0;
};

}  // namespace game
