#pragma once

#include <functional>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/events/Event.h"

namespace game {

class ICameraLocker_core;

/// The camera over the board.
class ICameraControllerBase {
public:
  virtual ~ICameraControllerBase() = default;

  /// It stands elsewhere now.
  engine::Event<void()> OnCameraDimensionChanged;
  /// The player moves the board by hand: what wants to show him another place gives up.
  engine::Event<void()> OnCameraDragged;

  virtual void InjectCameraLocker(ICameraLocker_core& /*locker*/) {}

  /// Moves so that all of them are seen beside the windows. The factor leaves room around them.
  virtual void MoveClearViewToTransformList(const std::vector<glm::vec3>& /*positions*/, float /*sizeFactor*/) {}
  /// The same for what others do. From there it returns to the view that the player has chosen.
  virtual void VisitPlaces(const std::vector<glm::vec3>& /*positions*/, float /*sizeFactor*/) {}
  virtual bool IsVisiting() const { return false; }
  virtual void ReturnFromVisit() {}
  /// Neither behind a panel nor beyond the screen.
  virtual bool IsInClearView(const glm::vec3& /*position*/) const { return true; }
  virtual void MoveCameraToPosition(const glm::vec3& /*position*/, bool /*animating*/) {}
  virtual bool IsAnimating() const { return false; }
  /// Seconds.
  virtual double GetCameraMoveAnimationTime() const { return 0; }
  /// Runs once, when it has arrived.
  virtual void AddAfterMoveAnimationAction(std::function<void()> action) { action(); }

  /// How a piece stands that shows the player its face, and how much larger it is drawn to be read from afar.
  virtual glm::quat FacingRotation() const { return {1, 0, 0, 0}; }
  virtual float PieceScale() const { return 1; }
};

}  // namespace game
