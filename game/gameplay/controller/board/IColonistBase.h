#pragma once

namespace game {

/// A colonist's piece on a line of the board.
class IColonistBase {
public:
  struct StandIn;
  virtual ~IColonistBase() = default;

  virtual void SetSelected(bool selected) = 0;
  virtual void SetAvailableToSelect(bool available) = 0;
};

struct IColonistBase::StandIn : IColonistBase {
  void SetSelected(bool) override {}
  void SetAvailableToSelect(bool) override {}
};

}  // namespace game
