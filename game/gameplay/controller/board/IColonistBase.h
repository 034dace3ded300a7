#pragma once

namespace game {

/// A colonist's piece on a line of the board.
class IColonistBase {
public:
  virtual ~IColonistBase() = default;

  virtual void SetSelected(bool /*selected*/) {}
  virtual void SetAvailableToSelect(bool /*available*/) {}
};

}  // namespace game
