#pragma once

#include <functional>
#include <vector>

#include "game/rules/model/CityType.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window that shows which trading posts the player has reached.
class ITradingPostWindow : public ViewController {
public:
  struct StandIn;

  virtual void Setup(const std::vector<TradingPostType>& posts, std::function<void()> confirmed) = 0;
};

struct ITradingPostWindow::StandIn : ITradingPostWindow {
  void Setup(const std::vector<TradingPostType>&, std::function<void()>) override {}
};

}  // namespace game
