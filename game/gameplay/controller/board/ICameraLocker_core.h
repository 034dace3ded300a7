#pragma once

namespace game {

/// Is asked by the board's camera whether it must stand still.
class ICameraLocker_core {
public:
  virtual ~ICameraLocker_core() = default;
  virtual bool ShouldCameraBeLocked() const = 0;
};

}  // namespace game
