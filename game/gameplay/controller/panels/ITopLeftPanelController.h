#pragma once

namespace game {

/// The panel whose pages tell of players, points, provinces and past moves. A page that it was switched to is left
/// again.
class ITopLeftPanelController {
public:
  virtual ~ITopLeftPanelController() = default;

  virtual void ShowProvinces() {}
  virtual void ShowPersonalPoints() {}
  virtual void BackToLastViewIfNeeded() {}
};

}  // namespace game
