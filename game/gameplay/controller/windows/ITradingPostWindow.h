#pragma once

#include <functional>
#include <vector>

#include "game/rules/model/Enumerations.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window that tells which trading posts were reached.
class ITradingPostWindow : public ViewController {
public:
  void Refresh(bool /*animating*/) override {}
  virtual void Setup(const std::vector<TradingPostType>& /*posts*/, std::function<void()> /*confirmed*/) {}
};

}  // namespace game
