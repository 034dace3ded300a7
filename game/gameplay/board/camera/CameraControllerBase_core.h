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
  /// A thing that stands on the board and is turned to the camera. `Room` is the area that it covers, relative to its
  /// place, in board units.
  struct Piece {
    glm::vec3 Place;
    engine::Rect Room{};
    /// Whether the player has colonists at the place of the piece.
    bool IsOwn = false;
  };

  engine::Ref<engine::Camera> Camera;
  /// The node whose rectangle is the clear area.
  engine::Ref<engine::Node> ClearView;

  /// Sets the size of the board in board units, which limits the camera, and shows the middle of the board. A large
  /// board can be seen from farther away.
  void SetBoard(const glm::vec2& size, bool isLarge);
  /// Shows the first view of a game, without an animation: all pieces, from as near as possible. If the names of cities
  /// were too small in that view, shows the player's own pieces instead, with as much around them as fits while names
  /// can be read.
  void Begin(std::vector<Piece> all);
  /// The point of the board that is visible at a pixel of the screen, in board units.
  glm::vec2 PointAt(const glm::vec2& pixel) const;
  /// The part of the screen that no panel covers, in pixels.
  engine::Rect ClearArea() const;

  // Movements by the player. All points are pixels of the screen.
  void Drag(const glm::vec2& from, const glm::vec2& to);
  /// Ends a drag. If the board was still moving, it glides on for a moment.
  void EndDrag();
  void Zoom(float lines, const glm::vec2& pixel);
  /// Zooms with two fingers. One finger rests at `resting`, while the other one moves from `from` to `to`.
  void Pinch(const glm::vec2& resting, const glm::vec2& from, const glm::vec2& to);

  void InjectCameraLocker(ICameraLocker_core& value) override { locker = &value; }
  void MoveClearViewToAllOrFirst(const std::vector<glm::vec3>& positions, const std::vector<glm::vec3>& others,
                                 float sizeFactor) override;
  void VisitPlaces(const std::vector<glm::vec3>& positions, float sizeFactor) override;
  bool IsVisiting() const override { return viewBeforeVisit.has_value(); }
  void ReturnFromVisit() override;
  void ReturnToPlayersView() override;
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
    /// The largest distance of the camera that the game chooses by itself. The player can also zoom out until he sees
    /// the whole board.
    float Farthest;
    float Start;
    /// The longest distance that the board glides on after a drag, in board units.
    float Glide;
  };

  virtual Distances distances(bool isSmallScreen, bool isLargeBoard) const = 0;
  virtual void aim(const CameraView& view) = 0;
  /// The pixel at which the board doesn't move while the player turns the mouse wheel with the pointer at `pointer`.
  virtual glm::vec2 steadyPixel(const glm::vec2& pointer) const = 0;

  glm::vec2 screen() const;
  /// Zooms to this distance of the camera with an animation. The point of the board at `pixel` stays there.
  void travelTo(float distance, const glm::vec2& pixel);
  float farthest() const { return limits.Farthest; }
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

  /// The sizes for which the view of the whole board was calculated.
  struct ScreenSizes {
    glm::vec2 Screen{0};
    engine::Rect Clear;
    bool operator==(const ScreenSizes& other) const {
      return Screen == other.Screen && Clear.Min == other.Clear.Min && Clear.Size == other.Clear.Size;
    }
  };

  bool isLocked() const;
  /// The nearest view that has all pieces in the clear area.
  CameraView viewOfAll();
  float farthestOfAll() { return std::max(limits.Farthest, viewOfAll().Distance); }
  /// The corners of the areas that these pieces cover on the board, if the camera shows them from this distance.
  std::vector<glm::vec3> cornersOf(const std::vector<Piece>& seen, float distance);
  /// The scale at which pieces appear on the screen if the camera has this distance. On usual screens, 1 means that a
  /// text on the board is as large as a text of the interface with the same font size.
  float sizeOfPieces(float distance);
  /// Shows the first view of a game, as described at Begin.
  void showFirst();
  /// Shows the player's own pieces, and as many other pieces around them as fit while names can be read.
  void showOwn();
  /// Called when the sizes of the panels have changed. If the camera still has the first view of the game, calculates
  /// that view again.
  void adjustToPanels();
  CameraView within(CameraView view);
  /// Returns the view, moved so that it doesn't leave the board. The distance stays the same.
  CameraView keptOnBoard(CameraView view);
  void moveToSee(const std::vector<glm::vec3>& positions, float sizeFactor, const CameraView& from);
  /// The nearest view of all positions, with a distance between `nearest` and `farthest`; nullopt if there is none.
  std::optional<CameraView> viewOf(const std::vector<glm::vec3>& positions, float sizeFactor, float nearest,
                                   float farthest);
  void show(const CameraView& view);
  void travel(const CameraView& to, const engine::Pace& pace);
  void stopTravel();
  /// Stores the current view as the one that the player has chosen.
  void keepPlayersView();
  /// The view from another distance in which the same point of the board is at `pixel`.
  CameraView zoomed(const CameraView& from, float distance, const glm::vec2& pixel);
  /// The view from this distance in which the place is in the middle of the clear area.
  CameraView centred(const glm::vec2& place, float distance);
  CameraView framed(const std::vector<glm::vec3>& positions, float distance);
  /// Returns `positions`, and as many of `others` as fit into a view from this distance, in their order.
  std::vector<glm::vec3> withOthers(std::vector<glm::vec3> positions, const std::vector<glm::vec3>& others,
                                    float distance);
  bool isClear(const std::vector<glm::vec3>& positions, const CameraView& view, float sizeFactor);
  bool isWithin(const engine::Rect& area, const std::vector<glm::vec3>& positions, const CameraView& view,
                float sizeFactor);
  /// The part of the clear area in which places are shown. While the camera shows an opponent's move, the upper part is
  /// left out, because a text about the move is there.
  engine::Rect areaForPlaces() const;
  /// Moves the view `from` towards the view `to` only as far as necessary to have all positions in the clear area, and
  /// returns the result. Along each axis of the board, the view only moves if it has to.
  CameraView firstClear(const std::vector<glm::vec3>& positions, const CameraView& from, const CameraView& to,
                        float room);
  /// Returns the first view on the straight way from `from` to `to` that has all positions in the clear area. If there
  /// is none before `to`, returns `to`.
  CameraView firstOnWay(const std::vector<glm::vec3>& positions, const CameraView& from, const CameraView& to,
                        float room);
  void glide(float seconds);
  void followKeysAndSticks(float seconds);
  glm::vec2 edgeDirection() const;

  Distances limits{1, 2, 1, 1};
  glm::vec2 half{1};
  /// All pieces that have to be visible when the camera shows the whole board. The empty margins of the board needn't
  /// be visible.
  std::vector<Piece> pieces;
  CameraView current;
  /// The view at the end of the current animation.
  CameraView goal;
  /// The view before the game moved the camera to an opponent's action. nullopt if the camera doesn't show such an
  /// action now.
  std::optional<CameraView> viewBeforeVisit;
  CameraView playersView;
  CameraView first;
  std::optional<ScreenSizes> sizesOfWhole;
  CameraView whole;
  std::optional<Glide> gliding;
  glm::vec2 dragSpeed{0};
  int dragFrame = -1;
  std::vector<std::function<void()>> afterMove;
  ICameraLocker_core* locker = nullptr;
};

}  // namespace game
