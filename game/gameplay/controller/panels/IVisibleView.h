#pragma once

namespace game {

/// A view that always shows the state of the game. The controller refreshes all of them after every change.
class IVisibleView {
public:
  virtual ~IVisibleView() = default;
  virtual void Refresh() = 0;
};

}  // namespace game
