#pragma once

namespace game {

/// Decides whether the player can move the camera of the board.
class ICameraLocker_core {
public:
  virtual ~ICameraLocker_core() = default;
  virtual bool ShouldCameraBeLocked() const = 0;
};

}  // namespace game
