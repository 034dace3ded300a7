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

  /// It stands elsewhere now.
  engine::Event<void()> OnCameraDimensionChanged;
  /// The player moves the board by hand: what wants to show him another place gives up.
  engine::Event<void()> OnCameraDragged;

  virtual void InjectCameraLocker(ICameraLocker_core& locker) = 0;

  /// Moves so that all of them are seen beside the windows. The factor leaves room around them.
  void MoveClearViewToTransformList(const std::vector<glm::vec3>& positions, float sizeFactor) {
    MoveClearViewToAllOrFirst(positions, {}, sizeFactor);
  }
  /// The same, with those of the others, in their order, for which it can go far enough away.
  virtual void MoveClearViewToAllOrFirst(const std::vector<glm::vec3>& positions, const std::vector<glm::vec3>& others,
                                         float sizeFactor) = 0;
  /// The same for what others do, and for a short look around. From there it returns to where it was.
  virtual void VisitPlaces(const std::vector<glm::vec3>& positions, float sizeFactor) = 0;
  virtual bool IsVisiting() const = 0;
  virtual void ReturnFromVisit() = 0;
  /// To what he has chosen himself, wherever the game has led him since.
  virtual void ReturnToPlayersView() = 0;
  /// Neither behind a panel nor beyond the screen.
  virtual bool IsInClearView(const glm::vec3& position) const = 0;
  virtual void MoveCameraToPosition(const glm::vec3& position, bool animating) = 0;
  virtual bool IsAnimating() const = 0;
  /// Seconds.
  virtual double GetCameraMoveAnimationTime() const = 0;
  /// Runs once, when it has arrived.
  virtual void AddAfterMoveAnimationAction(std::function<void()> action) = 0;

  /// How a piece stands that shows the player its face, and how much larger it is drawn to be read from afar.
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
