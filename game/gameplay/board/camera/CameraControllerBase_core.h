#pragma once

#include <optional>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Rect.h"
#include "engine/motion/Motion.h"
#include "game/gameplay/controller/board/ICameraControllerBase.h"

namespace game {

/// Base of the controllers for the board's camera. It moves the camera when the player or the game wants it; derived
/// classes define the projection. The clear area is the part of the screen that no panel covers. Positions are in board
/// units.
class CameraControllerBase_core : public engine::Component, public ICameraControllerBase {
public:
  engine::Ref<engine::Camera> Camera;
  /// The node whose rectangle is the clear area.
  engine::Ref<engine::Node> ClearView;

  /// Sets the size of the board in board units, which limits the camera, and shows the middle of the board. A large
  /// board can be seen from farther away.
  void SetBoard(const glm::vec2& size, bool isLarge);
  /// The point of the board that is visible at a pixel of the screen, in board units.
  glm::vec2 PointAt(const glm::vec2& pixel) const;
  /// Whether the camera is clearly farther away than at the beginning of a game.
  bool IsFarAway() const { return current.Distance > 1.1f * limits.Start; }
  /// The part of the screen that no panel covers, in pixels.
  engine::Rect ClearArea() const;

  // Movements by the player. All points are pixels of the screen.
  /// Stops the board where it is, as a press on it does. So the player hits the place at which he has aimed.
  void Hold();
  /// Moves the board with a pointer that has moved from one pixel to another. The point of the board that was under the
  /// pointer when the drag began stays there, as far as the edge of the board allows.
  void Drag(const glm::vec2& from, const glm::vec2& to);
  /// Ends a drag. If the board was still moving and `mayGlide` is true, it glides on for a moment.
  void EndDrag(bool mayGlide);
  void Zoom(float lines, const glm::vec2& pixel);
  /// Begins a movement with two fingers.
  void BeginPinch(const glm::vec2& finger, const glm::vec2& other);
  /// Moves and zooms with two fingers. Each point of the board stays under its finger, as far as the limits allow.
  void Pinch(const glm::vec2& finger, const glm::vec2& other);

  void InjectCameraLocker(ICameraLocker_core& value) override { locker = &value; }
  void MoveClearViewToTransformList(const std::vector<glm::vec3>& positions, float sizeFactor) override;
  bool IsInClearView(const glm::vec3& position) const override;
  void MoveCameraToPosition(const glm::vec3& position, bool animating) override;
  bool IsAnimating() const override { return engine::HasMotions(*this); }
  double GetCameraMoveAnimationTime() const override;
  void AddAfterMoveAnimationAction(std::function<void()> action) override;

protected:
  /// A view of the camera. Middle is the point of the board in the middle of the screen. Distance is the camera's
  /// height above the board; for an orthographic camera, half the height of the visible part. All values are in board
  /// units.
  struct CameraView {
    glm::vec2 Middle{0};
    float Distance = 1;
    bool operator==(const CameraView&) const = default;
  };
  struct Distances {
    float Nearest;
    float Farthest;
    float Start;
    /// The change of the distance by one line of the mouse wheel.
    float WheelLine;
    /// The longest distance that the board glides on after a drag, in board units.
    float Glide;
    /// The smallest distance between the middle of the screen and the edge of the board, as a part of the screen's
    /// height.
    glm::vec2 Border{0.25f};
  };
  /// How a camera moves.
  struct Manner {
    /// The duration of a movement, in seconds.
    double MoveTime;
    /// The duration of a movement that also changes the distance, in seconds.
    double ZoomTime;
    /// Whether the board follows a gamepad's stick smoothly, as it follows keys, and not at once.
    bool IsStickSmooth;
    /// Whether the pointer keeps its point of the board when the board stops at its edge. Otherwise the board moves
    /// again as soon as the pointer turns back.
    bool KeepsPointAtEdge;
  };

  virtual Distances distances(bool isSmallScreen, bool isLargeBoard) const = 0;
  virtual Manner manner() const = 0;
  virtual void aim(const CameraView& view) = 0;
  /// The pixel at which the board doesn't move while the player turns the mouse wheel with the pointer at `pointer`.
  virtual glm::vec2 steadyPixel(const glm::vec2& pointer) const = 0;

  glm::vec2 screen() const;
  /// Zooms to this distance of the camera with an animation. The point of the board at `pixel` stays there.
  void travelTo(float distance, const glm::vec2& pixel);
  /// The height of the main canvas, in its own units.
  float canvasHeight() const;
  /// The scale of pieces on this screen: above 1 on small screens, where texts are also larger.
  float magnifier() const;
  void OnStarted() override;
  void OnUpdate() override;

private:
  /// The movement of the board after a drag has ended.
  struct Glide {
    glm::vec2 Speed;
    float Time = 0;
  };

  /// The beginning of a movement with two fingers.
  struct PinchStart {
    /// The point of the board between the fingers.
    glm::vec2 Point;
    /// The distance between the fingers, in pixels.
    float Spread;
    float Distance;
  };

  bool isLocked() const;
  /// Returns the view, changed so that it keeps the limits of the distance and doesn't leave the board.
  CameraView within(CameraView view);
  void show(const CameraView& view);
  void travel(const CameraView& to, double moveTime, double zoomTime, engine::Ease curve);
  void travel(const CameraView& to);
  /// Ends all movements. The camera stays where it is.
  void halt();
  void stopTravel();
  void callAfterMove();
  /// The view from this distance in which a place on the board is at `pixel`.
  CameraView viewWith(const glm::vec2& place, const glm::vec2& pixel, float distance);
  /// The view from another distance in which the same point of the board is at `pixel`.
  CameraView zoomed(const CameraView& from, float distance, const glm::vec2& pixel);
  /// The view from this distance in which the place is in the middle of the clear area.
  CameraView centred(const glm::vec2& place, float distance);
  /// Whether all positions are in the clear area in this view. The area that they cover may only be as large as the
  /// clear area divided by `sizeFactor`.
  bool isClear(const std::vector<glm::vec3>& positions, const CameraView& view, float sizeFactor);
  void glide(float seconds);
  void followKeysAndSticks(float seconds);
  void endPush();
  glm::vec2 edgeDirection() const;

  Distances limits{1, 2, 1, 1, 1};
  glm::vec2 half{1};
  CameraView current;
  /// The view at the end of the current animation, or the one that keys, a stick or the mouse at the edge move ahead of
  /// the camera.
  CameraView goal;
  bool isPushed = false;
  PinchStart pinch{};
  /// The point of the board that a pointer drags.
  std::optional<glm::vec2> grip;
  std::optional<Glide> gliding;
  glm::vec2 dragSpeed{0};
  int dragFrame = -1;
  std::vector<std::function<void()>> afterMove;
  ICameraLocker_core* locker = nullptr;
};

}  // namespace game
