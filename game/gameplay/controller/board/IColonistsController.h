#pragma once

namespace game {

/// The colonists' pieces on the lines of the board.
class IColonistsController {
public:
  virtual ~IColonistsController() = default;

  virtual void Setup() {}
  /// A hard refresh also ends their flights.
  virtual void Refresh(bool /*hardRefresh*/) {}
};

}  // namespace game
