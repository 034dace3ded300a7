#pragma once

namespace game {

/// The panel at the left edge, which shows one of several pages: players, points, provinces or past moves.
/// BackToLastViewIfNeeded opens the page again that the player had chosen.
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
