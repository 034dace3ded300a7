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
  struct StandIn;
  virtual ~ICameraControllerBase() = default;

  /// The camera has moved or zoomed.
  engine::Event<void()> OnCameraDimensionChanged;
  /// The player has dragged the board. Animations that move the camera should stop.
  engine::Event<void()> OnCameraDragged;

  virtual void InjectCameraLocker(ICameraLocker_core& locker) = 0;

  /// Moves the camera so that all positions are visible between the panels and windows. A greater `sizeFactor` leaves
  /// more room around them.
  void MoveClearViewToTransformList(const std::vector<glm::vec3>& positions, float sizeFactor) {
    MoveClearViewToAllOrFirst(positions, {}, sizeFactor);
  }
  /// Like MoveClearViewToTransformList, and includes as many of `others` as fit, in their order.
  virtual void MoveClearViewToAllOrFirst(const std::vector<glm::vec3>& positions, const std::vector<glm::vec3>& others,
                                         float sizeFactor) = 0;
  /// Shows positions for a while, for example the moves of opponents. ReturnFromVisit moves the camera back.
  virtual void VisitPlaces(const std::vector<glm::vec3>& positions, float sizeFactor) = 0;
  virtual bool IsVisiting() const = 0;
  virtual void ReturnFromVisit() = 0;
  /// Returns to the view that the player himself has chosen last.
  virtual void ReturnToPlayersView() = 0;
  /// Whether the position is on the screen and not behind a panel.
  virtual bool IsInClearView(const glm::vec3& position) const = 0;
  virtual void MoveCameraToPosition(const glm::vec3& position, bool animating) = 0;
  virtual bool IsAnimating() const = 0;
  /// The duration of a camera movement, in seconds.
  virtual double GetCameraMoveAnimationTime() const = 0;
  /// Calls `action` once, when the present camera movement has ended.
  virtual void AddAfterMoveAnimationAction(std::function<void()> action) = 0;

  /// The rotation that turns a piece towards the player, and its scale, which keeps pieces readable from afar.
  virtual glm::quat FacingRotation() const = 0;
  virtual float PieceScale() const = 0;
};

struct ICameraControllerBase::StandIn : ICameraControllerBase {
  void InjectCameraLocker(ICameraLocker_core&) override {}
  void MoveClearViewToAllOrFirst(const std::vector<glm::vec3>&, const std::vector<glm::vec3>&, float) override {}
  void VisitPlaces(const std::vector<glm::vec3>&, float) override {}
  bool IsVisiting() const override { return false; }
  void ReturnFromVisit() override {}
  void ReturnToPlayersView() override {}
  bool IsInClearView(const glm::vec3&) const override { return true; }
  void MoveCameraToPosition(const glm::vec3&, bool) override {}
  bool IsAnimating() const override { return false; }
  double GetCameraMoveAnimationTime() const override { return 0; }
  void AddAfterMoveAnimationAction(std::function<void()> action) override { action(); }
  glm::quat FacingRotation() const override { return {1, 0, 0, 0}; }
  float PieceScale() const override { return 1; }
};

}  // namespace game
