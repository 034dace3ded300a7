#pragma once

namespace game {

/// A view that shows the state of the game as long as it is visible. The controller refreshes all these views after
/// every change of the game.
class IVisibleView {
public:
  virtual ~IVisibleView() = default;
  virtual void Refresh() = 0;
};

}  // namespace game
