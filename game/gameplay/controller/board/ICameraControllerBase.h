#pragma once

#include <functional>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/events/Event.h"

namespace game {

class ICameraLocker_core;

/// The camera over the board. Positions are in board units. The greater a `sizeFactor` is, the more room is left around
/// the positions that the camera shows.
class ICameraControllerBase {
public:
  struct StandIn;
  virtual ~ICameraControllerBase() = default;

  /// The size factor with which places are shown if there is no reason for another one.
  static constexpr float RoomAroundPlaces = 1.25f;

  /// Raised when the camera has moved or zoomed.
  engine::Event<void()> OnCameraDimensionChanged;
  /// Raised when the player has dragged the board. Animations should no longer move the camera after that.
  engine::Event<void()> OnCameraDragged;

  virtual void InjectCameraLocker(ICameraLocker_core& locker) = 0;

  /// Moves the camera so that all positions are visible between the panels and windows. It stays there.
  virtual void MoveClearViewToTransformList(const std::vector<glm::vec3>& positions, float sizeFactor) = 0;
  /// Whether the position is visible on the screen, and not behind a panel.
  virtual bool IsInClearView(const glm::vec3& position) const = 0;
  virtual void MoveCameraToPosition(const glm::vec3& position, bool animating) = 0;
  virtual bool IsAnimating() const = 0;
  /// The duration of a camera movement, in seconds.
  virtual double GetCameraMoveAnimationTime() const = 0;
  /// Calls `action` once, when the current camera movement has ended.
  virtual void AddAfterMoveAnimationAction(std::function<void()> action) = 0;

  /// The rotation that turns a piece on the board towards the camera.
  virtual glm::quat FacingRotation() const = 0;
  /// The scale of pieces on the board. It keeps them readable while the camera is far away.
  virtual float PieceScale() const = 0;
};

struct ICameraControllerBase::StandIn : ICameraControllerBase {
  void InjectCameraLocker(ICameraLocker_core&) override {}
  void MoveClearViewToTransformList(const std::vector<glm::vec3>&, float) override {}
  bool IsInClearView(const glm::vec3&) const override { return true; }
  void MoveCameraToPosition(const glm::vec3&, bool) override {}
  bool IsAnimating() const override { return false; }
  double GetCameraMoveAnimationTime() const override { return 0; }
  void AddAfterMoveAnimationAction(std::function<void()> action) override { action(); }
  glm::quat FacingRotation() const override { return {1, 0, 0, 0}; }
  float PieceScale() const override { return 1; }
};

}  // namespace game
