#pragma once

namespace game {

/// The panel whose pages tell of players, points, provinces and past moves. A page that it was switched to is left
/// again.
class ITopLeftPanelController {
public:
  struct StandIn;
  virtual ~ITopLeftPanelController() = default;

  virtual void ShowProvinces() = 0;
  virtual void ShowPersonalPoints() = 0;
  virtual void BackToLastViewIfNeeded() = 0;
};

struct ITopLeftPanelController::StandIn : ITopLeftPanelController {
  void ShowProvinces() override {}
  void ShowPersonalPoints() override {}
  void BackToLastViewIfNeeded() override {}
};

}  // namespace game
