#pragma once

namespace game {

/// The panel at the left edge with pages for players, points, provinces and past moves. BackToLastViewIfNeeded returns
/// to the page that the player had open.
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
