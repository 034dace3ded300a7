#pragma once

#include <functional>

#include "engine/interface/Element.h"
#include "game/rules/model/GoodType.h"

namespace engine {
struct Picture;
}

namespace game {

/// Goods fly from the board into the panels of players.
class PlayerGoodsAnimationManager : public engine::Element {
public:
  /// Seconds, and how much larger the good begins.
  void Add(GoodType good, const glm::vec3& startWorldPosition, const engine::Node& target, double time,
           float startScale, std::function<void()> afterAnimation);
  /// The same for a coin.
  void AddCoin(const glm::vec3& startWorldPosition, const engine::Node& target, double time, float startScale,
               std::function<void()> afterAnimation);
  bool IsAnimating() const { return flyingCount > 0; }

private:
  void fly(const engine::Picture* picture, const glm::vec3& startWorldPosition, const engine::Node& target, double time,
           float startScale, std::function<void()> afterAnimation);

  int32_t flyingCount = 0;
};

}  // namespace game
