#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <memory>

#include "game/rules/model/Entity.h"

namespace game {

/// The tokens that show which provinces have produced.
class IProvinceTokenViewController {
public:
  struct StandIn;
  virtual ~IProvinceTokenViewController() = default;

  virtual void Refresh() = 0;
  virtual void SetTokenWithAnim(Entity province, bool coinsToGet, std::function<void()> finished) = 0;
  /// Keeps the signs from showing that the bonus food has moved, as long as the returned object exists.
  virtual std::shared_ptr<void> HoldFood() = 0;
  /// Animates the bonus food on its way to another province. Call it after the game has changed.
  virtual void AnimateMoveFood(Entity from, Entity to, std::function<void()> finished) = 0;
  /// Shows the coins of `payer`, a province or a trading post. If `payer` is null, shows them at the sign with the
  /// coins that every Prefect gets on this map. The coins of the local player rise, those of others stay where they
  /// are. Returns the position in the world where the coins end.
  virtual glm::vec3 AnimateCoins(Entity payer, int32_t coins, bool isLocal, std::function<void()> finished) = 0;
};

struct IProvinceTokenViewController::StandIn : IProvinceTokenViewController {
  void Refresh() override {}
  void SetTokenWithAnim(Entity, bool, std::function<void()> finished) override {
    if (finished) finished();
  }
  std::shared_ptr<void> HoldFood() override { return nullptr; }
  void AnimateMoveFood(Entity, Entity, std::function<void()> finished) override {
    if (finished) finished();
  }
  glm::vec3 AnimateCoins(Entity, int32_t, bool, std::function<void()> finished) override {
    if (finished) finished();
    return {};
  }
};

}  // namespace game
