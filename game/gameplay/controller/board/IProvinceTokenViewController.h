#pragma once

#include <functional>

#include "game/rules/model/Entity.h"

namespace game {

/// The tokens that tell which provinces have produced.
class IProvinceTokenViewController {
public:
  virtual ~IProvinceTokenViewController() = default;

  virtual void Refresh(bool /*animating*/) {}
  virtual void SetTokenWithAnim(Entity /*province*/, bool /*coinsToGet*/, bool /*animating*/,
                                std::function<void()> finished) {
    if (finished) finished();
  }
};

}  // namespace game
